#include "features/events/pages/game_event_hero_layout.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "features/collection/character_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/shop/bundles/bundle_dialog.h"
#include "features/shop/bundles/bundle_manager.h"
#include "features/shop/shop_fragment.h"
#include "model/collection/character.h"
#include "model/collection/item_types.h"
#include "model/events/records.h"
#include "model/leagues/types.h"
#include "model/shop/bundle_records.h"
#include "model/shop/types.h"
#include "ui/base_activity.h"

REGISTER(GameEventHeroLayout, BaseLayout);

void GameEventHeroLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  on(InventoryManager::EVENT_HERO_EQUIPPED, &GameEventHeroLayout::RefreshButtons);
  on(InventoryManager::EVENT_HERO_CLAIMED, [this](const Ref<HeroListItem>& claimed) {
    if (!mHero || claimed->hero->id != mHero->id) return;
    if (std::exchange(mIsWaitingForHeroClaim, false)) Select();
    RefreshButtons();
  });
  on(InventoryManager::EVENT_PRODUCT_REWARDED, &GameEventHeroLayout::RefreshButtons);
  on(BundleManager::EVENT_BUNDLE_BOUGHT, &GameEventHeroLayout::RefreshButtons);
}

void GameEventHeroLayout::SetListeners() {
  BaseLayout::SetListeners();
  btnSelect->SetOnClickAction({this, &GameEventHeroLayout::Select});
  btnGetCards->SetOnClickAction({this, &GameEventHeroLayout::GetCards});
}

void GameEventHeroLayout::SetHeroEvent(const HeroEvent& event) {
  const Ref<Item> item = FindInCatalogue<Item>(event.boosterHeroItemId);
  mHero = item ? item->hero : nullptr;
  mBundleId = event.relatedBundleId;
  SetVisible(mHero != nullptr);
  if (!mHero) return;
  tvHeroName->SetText(mHero->name);
  heroImageLayout->SetHero(mHero, 1, false);
  const auto* target =
      event.steps.empty() ? nullptr : GameEventTargetType::GetById(event.steps.front()->targetType);
  tvBenefit->SetText("2x" + (target ? " " + target->GetDisplayName() : ""));
  RefreshButtons();
}

void GameEventHeroLayout::RefreshButtons() {
  if (!mHero) return;
  const CharacterManager& characters = *CharacterManager::GetInstance();
  const Ref<Hero> worn = GetInventory()->GetCharacter()->hero;
  const bool isSelected = worn && worn->id == mHero->id;
  const bool isSelectable = characters.IsHeroClaimed(mHero->id) || characters.IsHeroClaimable(mHero->id);
  trSelected->SetActive(isSelected);
  btnSelect->SetVisible(!isSelected && isSelectable);
  btnGetCards->SetVisible(!isSelected && !isSelectable);
}

// A hero who isn't the player's yet is claimed first.
void GameEventHeroLayout::Select() {
  CharacterManager& characters = *CharacterManager::GetInstance();
  const Ref<HeroListItem> hero = characters.GetHeroListItem(mHero->id);
  if (hero->heroInventoryItem) {
    InventoryManager::GetInstance()->SendEquipInventoryItemRequest(hero->heroInventoryItem->id,
                                                                   ItemType::HERO);
  } else {
    mIsWaitingForHeroClaim = true;
    characters.SendClaimHeroRequest(hero, true);
  }
}

void GameEventHeroLayout::GetCards() {
  BaseActivity& activity = *GetActivity();
  const auto& bundles = BundleManager::GetInstance()->GetAvailableBundles();
  if (mBundleId && std::ranges::count(bundles, *mBundleId, &Bundle::id) > 0)
    return BundleDialog::Show(activity, *mBundleId);
  ShopFragment::Start(activity, ShopMenuType::CARD_PACK);
}
