#include "features/collection/characters/card_state.h"

#include "core/tools/string_key.h"
#include "core/tools/texts.h"
#include "model/shop/product_types.h"

namespace {

template <class ListItem>
CardState GetBar(const ListItem& item, bool isComplete, const std::string& completeText) {
  if (item.rarity == RarityType::EXCLUSIVE && !item.isClaimed)
    return {.barColor = "red", .barText = GetString(StringKey::RARITY_EXCLUSIVE)};
  if (isComplete) return {.barColor = "green", .barText = completeText};
  return {.barColor = "yellow", .count = item.currentCardCount, .needed = item.requiredCardCount};
}

// Of what isn't the player's yet.
template <class ListItem>
CardAction GetActionOfUnclaimed(const ListItem& item, float price) {
  if (item.rarity == RarityType::EXCLUSIVE && !item.isLocked) return CardAction::BUY;
  if (item.isClaimable) return price != 0 ? CardAction::CLAIM : CardAction::CLAIM_FREE;
  return item.isLocked ? CardAction::LOCKED : CardAction::GET_CARDS;
}

CardAction GetAction(const HeroListItem& item) {
  if (item.isClaimed) {
    if (item.IsUpgradable()) return CardAction::UPGRADE;
    return item.IsMaxLevel() ? CardAction::MAX_LEVEL : CardAction::GET_CARDS;
  }
  if (item.isPassItem) return item.isClaimable ? CardAction::CLAIM_FREE : CardAction::ACTIVATE_PASS;
  Ref<HeroLevel> first = GetHeroLevel(item.hero->id, 1);
  return GetActionOfUnclaimed(item, first ? float(first->upgradePrice) : 0);
}

CardAction GetAction(const AccessoryListItem& item, bool isPassPremium) {
  if (item.isClaimed) return item.isEquipped ? CardAction::UNEQUIP : CardAction::EQUIP;
  if (!item.isPassItem) return GetActionOfUnclaimed(item, item.accessory->price);
  if (item.isClaimable) return CardAction::CLAIM_FREE;
  return isPassPremium ? CardAction::OPEN_PASS : CardAction::ACTIVATE_PASS;
}

}  // namespace

CardState GetCardState(const HeroListItem& item) {
  CardState state = GetBar(item, item.IsMaxLevel(), GetString(StringKey::GLOBAL_MAX));
  state.action = GetAction(item);
  return state;
}

CardState GetCardState(const AccessoryListItem& item, bool isPassPremium) {
  CardState state = GetBar(item, item.isClaimed, GetString(StringKey::CHARACTER_FRAGMENT_CLAIMED));
  state.action = GetAction(item, isPassPremium);
  return state;
}
