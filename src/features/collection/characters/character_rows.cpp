#include "features/collection/characters/character_rows.h"

#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "core/tools/string_key.h"
#include "features/collection/inventory_manager.h"
#include "features/rewards/pictures/rarity_palette.h"
#include "model/shop/product_types.h"
#include "ui/fx.h"

REGISTER(HeroListItemLayout, BaseListItemLayout).Needs<View>();
REGISTER(AccessoryListItemLayout, BaseListItemLayout).Needs<View>();
REGISTER(LevelListItemLayout, BaseListItemLayout);

// ---- What they have in common

template <class ListItem>
void CharacterRow<ListItem>::SetData(const Ref<ListItem>& item) {
  mItem = item;
  Post([this] { Refresh(); });
}

template <class ListItem>
void CharacterRow<ListItem>::Select() {
  if (mItem && !mItem->isSelected) SendEvent(EVENT_SELECTED, mItem);
}

template <class ListItem>
void CharacterRow<ListItem>::Hear(Ears& on) {
  auto refresh = [this] { RefreshMarks(); };
  on(EVENT_SELECTED, refresh);
  on(InventoryManager::EVENT_HERO_EQUIPPED, refresh);
  on(InventoryManager::EVENT_ACCESSORY_EQUIPPED, refresh);
  on(InventoryManager::EVENT_ACCESSORY_UNEQUIPPED, refresh);
}

template <class ListItem>
void CharacterRow<ListItem>::SetListeners() {
  BaseListItemLayout::SetListeners();
  vThis->SetOnClickAction([this] { Select(); });
}

template <class ListItem>
void CharacterRow<ListItem>::PrepareUi() {
  BaseListItemLayout::PrepareUi();
  InvokeRepeatingAction(5, [this] { PulseNew(); }, true);
}

template <class ListItem>
void CharacterRow<ListItem>::PulseNew() {
  Tween::Kill(*trNew);
  trNew->SetScale(1);
  Tween::PunchScale(*trNew, {0.25f, 0.25f}, 0.25f).Loops(2);
}

template <class ListItem>
void CharacterRow<ListItem>::OnEnabled() {
  BaseListItemLayout::OnEnabled();
  RefreshMarks();
}

template <class ListItem>
void CharacterRow<ListItem>::RefreshMarks() {
  if (!mItem) return;
  trSelected->SetActive(mItem->isSelected);
  imgEquipped->GetNode().SetActive(mItem->isEquipped);
}

template <class ListItem>
void CharacterRow<ListItem>::Refresh() {
  const ListItem& item = *mItem;
  const char* name = RarityPalette::NAME.Get(item.rarity);
  tvRarity->SetString(name ? name : StringKey::RARITY_COMMON);
  tvRarity->SetColor(RarityPalette::COLLECTION.Get(item.rarity));
  imgBg->SetSprite(
      GetSpriteFromAtlas(std::string("character_list_item_bg_") + item.GetRarityColorName(), AtlasType::UI));
  SetColorHex(*imgBand, RarityPalette::BAND.Get(item.rarity));
  imgLock->GetNode().SetActive(item.isLocked && !item.isClaimed &&
                               !item.isClaimable);  // enough cards open it
  trNew->SetActive(item.isClaimable);
  trNotClaimed->SetActive(!item.isClaimed && !item.isClaimable);
  trExclusiveFlag->SetActive(item.rarity == RarityType::EXCLUSIVE && !item.isClaimed);
  RefreshMarks();
}

// The rarity makes room for them.
template <class ListItem>
void CharacterRow<ListItem>::ShowCards(bool isVisible) {
  tvCardCount->SetVisible(isVisible);
  tvCardCount->SetText(std::to_string(mItem->currentCardCount) + "/" +
                       std::to_string(mItem->requiredCardCount));
  tvCardCount->SetColor(RarityPalette::COLLECTION.Get(mItem->rarity));
}

// ---- Heroes

void HeroListItemLayout::PrepareUi() {
  CharacterRow::PrepareUi();
  Fx::Bob(*rtUpgrade);
}

void HeroListItemLayout::Refresh() {
  CharacterRow::Refresh();
  const HeroListItem& item = *mItem;
  ivHero->SetHero(item.hero, item.GetLevel(), false);
  trLevel->SetActive(item.isClaimed);
  tvLevel->SetText(std::to_string(item.GetLevel()));
  rtUpgrade->SetActive(item.IsUpgradable());
  bool isExclusive = item.rarity == RarityType::EXCLUSIVE && !item.isClaimed;
  const bool isLocked = item.isLocked && !item.isClaimed;
  ShowCards(!item.IsUpgradable() && !isLocked && !item.isClaimable && !item.IsMaxLevel() && !isExclusive);
}

// ---- Accessories

void AccessoryListItemLayout::Refresh() {
  CharacterRow::Refresh();
  const AccessoryListItem& item = *mItem;
  ivAccessory->SetImage(item.accessory->key + "_ui");
  ShowCards(!item.isClaimed && !item.isLocked && !item.isClaimable && item.rarity != RarityType::EXCLUSIVE);
}

// ---- The list

std::string CharacterListAdapter::GetViewPrefabName(int dataIndex) {
  const CharacterListItem& item = mItems[size_t(dataIndex)];
  return item.heroListItem        ? "HeroListItemLayout"
         : item.accessoryListItem ? "AccessoryListItemLayout"
                                  : "LevelListItemLayout";
}

float CharacterListAdapter::GetViewSize(CellScroller&, int dataIndex) {
  return mItems[size_t(dataIndex)].level == -1 ? 320 : 180;
}

void CharacterListAdapter::BindView(Cell& cell, int dataIndex) {
  const CharacterListItem& item = mItems[size_t(dataIndex)];
  if (item.heroListItem) return static_cast<HeroListItemLayout&>(cell).SetData(item.heroListItem);
  if (item.accessoryListItem)
    return static_cast<AccessoryListItemLayout&>(cell).SetData(item.accessoryListItem);
  static_cast<LevelListItemLayout&>(cell).SetData(item.level);
}
