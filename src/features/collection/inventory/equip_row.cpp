#include "features/collection/inventory/equip_row.h"

REGISTER(EquipRow, BaseLayout);
REGISTER(InventoryBallListItemLayout, EquipRow);
REGISTER(InventoryBallTrailListItemLayout, EquipRow);
REGISTER(InventoryGoalCelebrationListItemLayout, EquipRow);
REGISTER(InventoryGoalExplosionListItemLayout, EquipRow);
REGISTER(InventoryScoreBannerListItemLayout, EquipRow);

void EquipRow::SetData(const Ref<EquippableItem>& item) {
  mItem = item;
  Post([this] { Refresh(); });
}

void EquipRow::PrepareUi() {
  BaseLayout::PrepareUi();
  StopSelectedAnim();
  if (mItem && mItem->isSelected) StartSelectedAnim();
}

void EquipRow::Refresh() {
  SetBg(mItem->isBought ? "black" : "grey");
  const bool isForAds = mItem->IsWatchAdForBuyEnabled();
  trLock->SetActive(!mItem->isBought && !isForAds);
  trAdIcon->SetActive(!mItem->isBought && isForAds);
  trNew->SetActive(mItem->isNew);
  RefreshEquipped();
  ShowPicture();
}

void EquipRow::SetBg(const std::string& name) {
  imgBg->SetSprite(GetSpriteFromAtlas("inventory_item_bg_" + name, AtlasType::UI));
}

void EquipRow::RefreshEquipped() { trEquipped->SetActive(mItem->isEquipped); }

void EquipRow::StartSelectedAnim() {
  StopSelectedAnim();
  lbSelected->GetNode().SetActive(true);
  Tween::To<&BoxGraphic::GetBlur, &BoxGraphic::SetBlur>(*lbSelected, 10.f, 0.5f)
      .From(5.f)
      .Loops(Tween::ENDLESS, Tween::YOYO);
}

void EquipRow::StopSelectedAnim() {
  Tween::Kill(*lbSelected);
  lbSelected->GetNode().SetActive(false);
}

void InventoryBallListItemLayout::Refresh() {
  EquipRow::Refresh();
  SetBg(static_cast<const Ball&>(*mItem).GetRarityColorName());
  trNotClaimed->SetActive(!mItem->isBought);
}

void InventoryScoreBannerListItemLayout::Refresh() {
  EquipRow::Refresh();
  SetBg(mItem->isBought ? "black_wide" : "grey_wide");
}

void InventoryScoreBannerListItemLayout::ShowPicture() {
  const bool isDefault = static_cast<const ScoreBanner&>(*mItem).IsDefault();
  ivScoreBanner->SetImage(isDefault ? "sb_default_1" : mItem->key);
}
