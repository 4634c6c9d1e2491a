#include "features/collection/characters/character_fragment.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "features/collection/character_manager.h"
#include "features/collection/characters/hero_level_info_dialog.h"
#include "features/collection/characters/hero_upgrade_fragment.h"
#include "features/collection/inventory_manager.h"
#include "features/passes/pass_manager.h"
#include "model/collection/item_types.h"
#include "model/shop/product_types.h"
#include "ui/fx.h"

REGISTER(CharacterFragment, BaseFragment);

namespace {

enum Tab { HEROES, COLLARS, GLASSES };

const Hero& GetThing(const HeroListItem& item) { return *item.hero; }
const Accessory& GetThing(const AccessoryListItem& item) { return *item.accessory; }
const Ref<InventoryItem>& GetEntry(const HeroListItem& item) { return item.heroInventoryItem; }
const Ref<InventoryItem>& GetEntry(const AccessoryListItem& item) { return item.accessoryInventoryItem; }
CharacterListItem MakeRow(const Ref<HeroListItem>& item) { return {.heroListItem = item}; }
CharacterListItem MakeRow(const Ref<AccessoryListItem>& item) { return {.accessoryListItem = item}; }

template <class ListItem>
bool IsAnyClaimable(const std::vector<Ref<ListItem>>& items) {
  return std::ranges::any_of(items, [](const auto& item) { return item->isClaimable; });
}

template <class ListItem>
void MarkEquippedIn(const std::vector<Ref<ListItem>>& items, int entryId) {
  for (const auto& item : items) item->isEquipped = GetEntry(*item) && GetEntry(*item)->id == entryId;
}

}  // namespace

// ---- A tab's things

template <class ListItem>
void CharacterFragment::Shelf<ListItem>::Take(std::vector<Ref<ListItem>> newItems) {
  items = std::move(newItems);
  if (selected) return Select(selected);
  auto found = std::ranges::find_if(items, [](const auto& item) { return item->isSelected; });
  if (found != items.end()) selected = *found;
}

// By its id: it may be an older list item of the same thing.
template <class ListItem>
void CharacterFragment::Shelf<ListItem>::Select(const Ref<ListItem>& wanted) {
  int id = GetThing(*wanted).id;
  selected = nullptr;
  for (const auto& item : items) {
    item->isSelected = GetThing(*item).id == id;
    if (item->isSelected) selected = item;
  }
}

template <class ListItem>
void CharacterFragment::Shelf<ListItem>::SelectEquipped() {
  selected = nullptr;
  for (const auto& item : items) {
    item->isSelected = item->isEquipped;
    if (item->isEquipped) selected = item;
  }
}

template <class ListItem>
void CharacterFragment::Shelf<ListItem>::FillRows() {
  rows.clear();
  int lastLevel = 0;
  for (const auto& item : items) {
    const auto& thing = GetThing(*item);
    if (!item->isClaimed && thing.isCardRequiredForListing && item->currentCardCount <= 0) continue;
    if (thing.unlockLevel > lastLevel) rows.push_back({.level = lastLevel = thing.unlockLevel});
    rows.push_back(MakeRow(item));
  }
}

template <class ListItem>
Ref<Accessory> CharacterFragment::Shelf<ListItem>::GetAccessory() const {
  return selected ? selected->accessory : nullptr;
}

// ---- The screen

void CharacterFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(HeroListItemLayout::EVENT_SELECTED, &CharacterFragment::HandleHeroSelected);
  on(AccessoryListItemLayout::EVENT_SELECTED, &CharacterFragment::HandleAccessorySelected);
  on(CharacterFragmentCardsLayout::EVENT_UPGRADE_BUTTON_CLICKED, &CharacterFragment::OpenUpgrade);
  using Things = InventoryManager;
  auto claimed = [this] {
    AudioManager::Play(AudioType::CLAIM);
    RefreshAll();
  };
  on(Things::EVENT_HERO_CLAIMED, claimed);
  on(Things::EVENT_ACCESSORY_CLAIMED, claimed);
  on(PassManager::EVENT_PASS_CHANGED, &CharacterFragment::RefreshAll);
  on(Things::EVENT_HERO_EQUIPPED, &CharacterFragment::HandleHeroEquipped);
  on(Things::EVENT_ACCESSORY_EQUIPPED, &CharacterFragment::HandleAccessoryEquipped);
  on(Things::EVENT_ACCESSORY_UNEQUIPPED, &CharacterFragment::HandleAccessoryUnequipped);
}

void CharacterFragment::SetListeners() {
  BaseFragment::SetListeners();
  tabView->SetListener(this);
  btnSelect->SetOnClickAction([this] {
    if (!mHeroes.selected || !mHeroes.selected->heroInventoryItem) return;
    InventoryManager::GetInstance()->SendEquipInventoryItemRequest(mHeroes.selected->heroInventoryItem->id,
                                                                   ItemType::HERO);
  });
  vPowerInfo->SetOnClickAction({this, &CharacterFragment::ShowLevels});
  vCharacterLayout->SetOnClickAction({this, &CharacterFragment::ShowLevels});
}

void CharacterFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  characterLayout->SetIdleAnimationEnable(true);
  rvHero->SetAdapter(mHeroes.adapter);
  rvCollar->SetAdapter(mCollars.adapter);
  rvGlasses->SetAdapter(mGlasses.adapter);
  tabView->SetSelectedIndex(HEROES);
  Fx::Bob(*trHeroUpgrade);
  InvokeRepeatingAction(5, {this, &CharacterFragment::PulseNew}, true);
}

void CharacterFragment::PulseNew() {
  Tween::Kill(*trHeroNew);
  trHeroNew->SetScale(1);
  Tween::PunchScale(*trHeroNew, {0.25f, 0.25f}, 0.25f).Loops(2);
}

void CharacterFragment::OnResume() {
  BaseFragment::OnResume();
  InvokeDelayedAction(0.25f, {this, &CharacterFragment::RefreshAll}, true);
}

void CharacterFragment::RefreshAll() {
  const CharacterManager& characters = *CharacterManager::GetInstance();
  mHeroes.Take(characters.GetHeroListItems());
  mCollars.Take(characters.GetCollarListItems());
  mGlasses.Take(characters.GetGlassesListItems());
  ShowPreview(false);
  RefreshTabs();
  mHeroes.FillRows();
  mCollars.FillRows();
  mGlasses.FillRows();
  for (const auto* list : {&rvHero, &rvCollar, &rvGlasses}) (*list)->NotifyDataSetChanged(false);
  ShowTab();
}

void CharacterFragment::RefreshTabs() {
  bool isNew = IsAnyClaimable(mHeroes.items);
  trHeroNew->SetActive(isNew);
  trHeroUpgrade->SetActive(
      !isNew && std::ranges::any_of(mHeroes.items, [](const auto& hero) { return hero->IsUpgradable(); }));
  trCollarNew->SetActive(IsAnyClaimable(mCollars.items));
  trGlassesNew->SetActive(IsAnyClaimable(mGlasses.items));
}

void CharacterFragment::OnTabSelect(int index) {
  if (!IsOnStartCalled() || index == mSelectedTabIndex) return;
  mHeroes.SelectEquipped();
  mCollars.SelectEquipped();
  mGlasses.SelectEquipped();
  mSelectedTabIndex = index;
  ShowPreview(true);
  ShowTab();
}

// The list begins with the rows before the chosen one.
void CharacterFragment::ShowTab() {
  rvHero->GetNode().SetActive(mSelectedTabIndex == HEROES);
  rvCollar->GetNode().SetActive(mSelectedTabIndex == COLLARS);
  rvGlasses->GetNode().SetActive(mSelectedTabIndex == GLASSES);
  const int ROWS_BEFORE = 3;
  auto jump = [](RecyclerView& list, const auto& all, const auto& isChosen) {
    auto found = std::ranges::find_if(all, isChosen);
    if (found != all.end()) list.JumpToDataIndex(int(found - all.begin()) - ROWS_BEFORE);
  };
  if (mSelectedTabIndex == HEROES) {
    ShowHero();
    jump(*rvHero, mHeroes.rows,
         [this](const auto& row) { return row.heroListItem && row.heroListItem == mHeroes.selected; });
  } else {
    bool isCollar = mSelectedTabIndex == COLLARS;
    const auto& shelf = isCollar ? mCollars : mGlasses;
    ShowAccessory(shelf.selected);
    jump(isCollar ? *rvCollar : *rvGlasses, shelf.items,
         [&](const auto& item) { return item == shelf.selected; });
  }
  RefreshBg();
}

// ---- What is chosen

void CharacterFragment::HandleHeroSelected(const Ref<HeroListItem>& item) {
  mHeroes.Select(item);
  ShowHero();
  RefreshBg();
}

void CharacterFragment::HandleAccessorySelected(const Ref<AccessoryListItem>& item) {
  (item->accessory->type == AccessoryType::COLLAR ? mCollars : mGlasses).Select(item);
  ShowAccessory(item);
  RefreshBg();
}

void CharacterFragment::ShowHero() {
  const Ref<HeroListItem>& hero = mHeroes.selected;
  tvName->SetText(hero ? hero->hero->name : "");
  starsLayout->GetNode().SetActive(hero != nullptr);
  if (hero) starsLayout->SetHeroListItem(*hero);
  cardsLayout->SetHeroListItem(hero);
  accessoryPowerLayout->SetData(nullptr);
  ShowPreview(true);
  RefreshCenterButtons();
}

void CharacterFragment::ShowAccessory(const Ref<AccessoryListItem>& item) {
  tvName->SetText(item ? item->accessory->name : "");
  starsLayout->GetNode().SetActive(false);
  cardsLayout->SetAccessoryListItem(item);
  accessoryPowerLayout->SetData(item);
  ShowPreview(true);
  RefreshCenterButtons();
}

// Only what changes moves.
void CharacterFragment::ShowPreview(bool isAnimate) {
  const Ref<HeroListItem>& hero = mHeroes.selected;
  characterLayout->SetHero(hero ? hero->hero : nullptr, hero ? hero->GetLevel() : 1, isAnimate, false);
  characterLayout->SetCollar(mCollars.GetAccessory(), isAnimate);
  characterLayout->SetGlasses(mGlasses.GetAccessory(), isAnimate);
  powerLayout->SetData(hero, mCollars.selected, mGlasses.selected);
  if (hero) podium->Show(hero->rarity);
}

void CharacterFragment::RefreshCenterButtons() {
  const Ref<HeroListItem>& hero = mHeroes.selected;
  bool isOffered = mSelectedTabIndex == HEROES && hero && hero->isClaimed;
  btnSelect->SetVisible(isOffered && !hero->isEquipped);
  btnSelected->SetVisible(isOffered && hero->isEquipped);
}

void CharacterFragment::RefreshBg() {
  const auto& accessory = mSelectedTabIndex == COLLARS ? mCollars.selected : mGlasses.selected;
  if (mSelectedTabIndex != HEROES && accessory) return bg->Show(accessory->rarity);
  bg->Show(mHeroes.selected ? mHeroes.selected->rarity : RarityType::COMMON);
}

// ---- What is worn

void CharacterFragment::HandleHeroEquipped(const Ref<InventoryItem>& entry) {
  AudioManager::Play(AudioType::HERO_EQUIP);
  MarkEquippedIn(mHeroes.items, entry->id);
  RefreshCenterButtons();
}

void CharacterFragment::HandleAccessoryEquipped(const Ref<InventoryItem>& entry) {
  AudioManager::Play(AudioType::ACCESSORY_EQUIP);
  MarkEquipped(*entry, entry->id);
}

void CharacterFragment::HandleAccessoryUnequipped(const Ref<InventoryItem>& entry) {
  AudioManager::Play(AudioType::ACCESSORY_UNEQUIP);
  const int NOTHING = -1;
  MarkEquipped(*entry, NOTHING);
}

void CharacterFragment::MarkEquipped(const InventoryItem& changed, int equippedId) {
  Ref<Item> item = changed.GetItem();
  if (!item || !item->accessory) return;
  MarkEquippedIn((item->accessory->type == AccessoryType::COLLAR ? mCollars : mGlasses).items, equippedId);
}

// ---- Where it leads

void CharacterFragment::ShowLevels() {
  if (mHeroes.selected) HeroLevelInfoDialog::Show(*GetActivity(), mHeroes.selected);
}

void CharacterFragment::OpenUpgrade() {
  StartFragment<HeroUpgradeFragment>().SetData(mHeroes.selected, mGlasses.selected, mCollars.selected);
}
