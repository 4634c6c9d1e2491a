/*
 * Opens the heroes' screen from the main screen and keeps the two marks on its button up to date.
 * The marks are worked out anew from the lists of the character manager, once when the button is
 * prepared and then after each event that can change them. No state is kept here, so an added
 * event needs nothing but a call of the same refresh.
 */
#include "features/collection/characters/main_fragment_characters_button_layout.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "features/collection/character_manager.h"
#include "features/collection/characters/character_fragment.h"
#include "features/collection/inventory_manager.h"
#include "model/shop/product_types.h"

REGISTER(MainFragmentCharactersButtonLayout, MainButton);

void MainFragmentCharactersButtonLayout::Hear(Ears& on) {
  MainButton::Hear(on);
  using Things = InventoryManager;
  auto refresh = [this] { RefreshNewAndUpIconsVisibilities(); };
  on(Things::EVENT_HERO_CLAIMED, refresh);
  on(Things::EVENT_HERO_UPGRADED, refresh);
  on(Things::EVENT_ACCESSORY_CLAIMED, refresh);
  on(Things::EVENT_PRODUCT_REWARDED, [=](const ProductType* type) {
    // Currency brings no hero or accessory, so it can't change the marks; an event without a type
    // is passed over as well.
    if (type && !type->IsCurrency()) refresh();
  });
}

void MainFragmentCharactersButtonLayout::SetListeners() {
  MainButton::SetListeners();
  SetOnClickAction([this] { StartFragment<CharacterFragment>(); });
}

void MainFragmentCharactersButtonLayout::PrepareUi() {
  MainButton::PrepareUi();
  RefreshNewAndUpIconsVisibilities();
}

void MainFragmentCharactersButtonLayout::RefreshNewAndUpIconsVisibilities() {
  const CharacterManager& characters = *CharacterManager::GetInstance();
  auto isAnyClaimable = [](const auto& items) {
    return std::ranges::any_of(items, [](const auto& item) { return item->isClaimable; });
  };
  const auto heroes = characters.GetHeroListItems();
  bool isNew = isAnyClaimable(heroes) || isAnyClaimable(characters.GetGlassesListItems()) ||
               isAnyClaimable(characters.GetCollarListItems());
  trNew->SetActive(isNew);
  // The two marks exclude each other: with a collar to claim and a hero to upgrade, only "New" is
  // shown.
  trUp->SetActive(!isNew &&
                  std::ranges::any_of(heroes, [](const auto& hero) { return hero->IsUpgradable(); }));
}
