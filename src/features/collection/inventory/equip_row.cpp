/*
 * Draws an item's row: ground, marks and picture from its record, and a glow while it is chosen.
 * SetData stores the record and posts Refresh, which does the common part and then calls the
 * kind's ShowPicture. Kinds with a ground of their own override Refresh and call the base first,
 * so that their SetBg comes last and wins.
 */
#include "features/collection/inventory/equip_row.h"

#include "features/rewards/pictures/effect_views.h"
#include "ui/widgets/addressable_image_view.h"

REGISTER(EquipRow, BaseLayout);

void EquipRow::SetData(const Ref<EquippableItem>& item) {
  // The record is stored at once, not in the posted call, since the page compares GetItem on a tap
  // and PrepareUi reads isSelected.
  mItem = item;
  Post([this] { Refresh(); });
}

void EquipRow::PrepareUi() {
  BaseLayout::PrepareUi();
  // The glow is put out first, so a row starts dark unless its record is marked as selected.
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
  // Tapping the chosen row again starts this anew, so the running endless tween must go first.
  StopSelectedAnim();
  lbSelected->GetNode().SetActive(true);
  // The blur swings between 5 and 10, half a second each way, until StopSelectedAnim kills it.
  Tween::To<&BoxGraphic::GetBlur, &BoxGraphic::SetBlur>(*lbSelected, 10.f, 0.5f)
      .From(5.f)
      .Loops(Tween::ENDLESS, Tween::YOYO);
}

void EquipRow::StopSelectedAnim() {
  Tween::Kill(*lbSelected);
  lbSelected->GetNode().SetActive(false);
}

// ---- How each kind looks. Pages make them by their names

class InventoryBallListItemLayout final : public EquipRow {
 private:
  void Refresh() override;
  void ShowPicture() override { imageView->SetImage(mItem->key + "_ui"); }

  Child<AddressableImageView> imageView{this, "ImageView"};
  Child<Node> trNotClaimed{this, "NotClaimed"};
};

class InventoryBallTrailListItemLayout final : public EquipRow {
 private:
  void ShowPicture() override { ballTrailView->SetKey(mItem->key); }

  Child<BallTrailView> ballTrailView{this, "BallTrailView"};
};

class InventoryGoalCelebrationListItemLayout final : public EquipRow {
 private:
  void ShowPicture() override { goalCelebrationView->SetKey(mItem->key); }

  Child<GoalCelebrationView> goalCelebrationView{this, "GoalCelebrationView"};
};

class InventoryGoalExplosionListItemLayout final : public EquipRow {
 private:
  void ShowPicture() override { goalExplosionView->SetStillKey(mItem->key); }

  Child<GoalExplosionView> goalExplosionView{this, "GoalExplosionView"};
};

class InventoryScoreBannerListItemLayout final : public EquipRow {
 private:
  void Refresh() override;
  void ShowPicture() override;

  Child<AddressableImageView> ivScoreBanner{this, "ScoreBannerImage"};
};

REGISTER(InventoryBallListItemLayout, EquipRow);
REGISTER(InventoryBallTrailListItemLayout, EquipRow);
REGISTER(InventoryGoalCelebrationListItemLayout, EquipRow);
REGISTER(InventoryGoalExplosionListItemLayout, EquipRow);
REGISTER(InventoryScoreBannerListItemLayout, EquipRow);

void InventoryBallListItemLayout::Refresh() {
  EquipRow::Refresh();
  // The ground shows the rarity here instead of black or grey, so trNotClaimed is what marks a
  // ball that isn't owned.
  SetBg(static_cast<const Ball&>(*mItem).GetRarityColorName());
  trNotClaimed->SetActive(!mItem->isBought);
}

void InventoryScoreBannerListItemLayout::Refresh() {
  EquipRow::Refresh();
  // This replaces the base's ground with the wide one: an owned banner ends with
  // inventory_item_bg_black_wide.
  SetBg(mItem->isBought ? "black_wide" : "grey_wide");
}

void InventoryScoreBannerListItemLayout::ShowPicture() {
  const bool isDefault = static_cast<const ScoreBanner&>(*mItem).IsDefault();
  // The default banner has a fixed picture, as its key isn't used for one.
  ivScoreBanner->SetImage(isDefault ? "sb_default_1" : mItem->key);
}
