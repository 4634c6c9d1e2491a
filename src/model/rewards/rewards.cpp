#include "model/rewards/rewards.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/rewards/records.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"

int CurrencyReward::GetCount() const {
  if (earnedGem > 0) return earnedGem;
  return earnedCoin > 0 ? earnedCoin : earnedCash;
}

float HeroReward::GetAvgPower() const {
  Ref<HeroLevel> stats = hero ? GetHeroLevel(hero->id, level) : nullptr;
  return stats ? (stats->strength + stats->agility + stats->flair) / 3 : 0;
}

std::string HeroReward::GetAvgPowerStr() const { return std::to_string(int(GetAvgPower())); }

CurrencyReward Reward::GetCurrencyReward() const {
  CurrencyReward reward;
  Ref<Item> item = GetItem();
  if (!item) return reward;
  int count = 0;
  for (const Ref<InventoryItem>& entry : inventoryItems) {
    if (entry->GetItemType() != item->type) continue;
    count = entry->count;
    break;
  }
  const ProductType* type = item->GetProductType();
  if (type->IsGem()) reward.earnedGem = count;
  if (type->IsCoin()) reward.earnedCoin = count;
  if (type->IsCash()) reward.earnedCash = count;
  if (type->IsCurrency()) reward.productType = type;
  return reward;
}

HeroReward Reward::GetHeroReward() const {
  Ref<Item> item = inventoryItems.empty() ? nullptr : inventoryItems.front()->GetItem();
  if (!item) return {};
  // A hero or accessory that can't grow any more comes as a duplicate, without a level.
  const Ref<InventoryItem> owned = item->hero && GetUser() && GetUser()->inventory
                                       ? GetUser()->inventory->GetHero(item->hero->id)
                                       : nullptr;
  const int level = owned && inventoryItems.front()->isDuplicateItem ? owned->level.value_or(1) : 1;
  return {item->hero, item->rarity, inventoryItems.front()->level.value_or(level)};
}

AccessoryReward Reward::GetAccessoryReward() const {
  Ref<Item> item = inventoryItems.empty() ? nullptr : inventoryItems.front()->GetItem();
  if (!item) return {};
  return {item->accessory, item->rarity};
}

CardPackReward Reward::GetCardPackReward() const {
  Ref<Offer> offer = GetOffer();
  return {offer ? offer->GetProductType() : ProductType::NONE, GetCards(), GetCardRewards()};
}

namespace {

// The cards of one item come in up to two entries with the same id: those of use, and the duplicates.
struct CardGroup {
  Ref<InventoryItem> regular;
  Ref<InventoryItem> duplicate;

  const InventoryItem& First() const { return regular ? *regular : *duplicate; }

  std::vector<Card> GetCards() const {
    std::vector<Card> cards;
    Ref<Item> item = First().GetItem();
    int count = (regular ? regular->count : 0) + (duplicate ? duplicate->count : 0);
    for (int i = 0; item && i < count; i++) {
      cards.push_back(item->ToCard());
      cards.back().index = i;
    }
    return cards;
  }
};

std::vector<CardGroup> GroupCards(const List<Ref<InventoryItem>>& entries) {
  std::vector<CardGroup> groups;
  for (const Ref<InventoryItem>& entry : entries) {
    Ref<Item> item = entry->GetItem();
    if (!item || (!item->hero && !item->accessory)) continue;  // newer than the catalogue that the device has
    auto partner = std::ranges::find_if(entries, [&](const Ref<InventoryItem>& other) {
      return other->id == entry->id && other->isDuplicateItem != entry->isDuplicateItem;
    });
    bool isAlone = partner == entries.end();
    if (!entry->isDuplicateItem) {
      groups.push_back({entry, isAlone ? nullptr : *partner});
    } else if (isAlone) {
      groups.push_back({nullptr, entry});
    }
  }
  return groups;
}

template <class T>
void MoveAccessoriesToEnd(std::vector<T>& cards) {
  std::stable_partition(cards.begin(), cards.end(), [](const T& card) { return !card.accessory; });
}

CardReward ToCardReward(const CardGroup& group, const Inventory& inventory) {
  const InventoryItem& entry = group.First();
  std::vector<Card> cards = group.GetCards();
  CardReward reward;
  if (!cards.empty()) reward.card = cards.front();
  if (Ref<Item> item = entry.GetItem()) {
    reward.hero = item->hero;
    reward.accessory = item->accessory;
    reward.rarity = item->rarity;
  }

  const Ref<InventoryItem> owned = FindOrNull(inventory.inventoryItems, entry.id, &InventoryItem::id);
  int ownedCount = owned ? owned->count : 0;
  if (group.regular) {
    reward.rewardedCardCount = entry.count;
    reward.currentCardCount = std::max(0, ownedCount - entry.count);
  } else {
    reward.currentCardCount = ownedCount;
    reward.isMaxCardCount = !owned;
  }

  Ref<InventoryItem> claimed;
  if (reward.hero) {
    claimed = inventory.GetHero(reward.hero->id);
    reward.maxCardCount = reward.hero->GetMaxCardCount();
  } else if (reward.accessory) {
    claimed = inventory.GetAccessory(reward.accessory->id);
    reward.maxCardCount = reward.requiredCardCount = reward.accessory->requiredCardCount;
  }
  reward.isClaimed = claimed != nullptr;
  reward.level = claimed ? claimed->level.value_or(1) : 1;
  if (reward.hero && !claimed) {
    reward.requiredCardCount = reward.hero->GetFirstLevelRequiredCardCount();
  } else if (reward.hero) {
    Ref<HeroLevel> next = GetHeroLevel(reward.hero->id, reward.level + 1);
    reward.isUpgradable = next != nullptr;
    reward.requiredCardCount = next ? next->requiredCardCount : 0;
  }

  if (group.duplicate) {
    reward.isDuplicated = true;
    reward.duplicatedCardCount = group.duplicate->count;
    reward.duplicatePrice = float(group.duplicate->duplicatePrice) * float(group.duplicate->count);
    reward.duplicatePriceType = group.duplicate->GetDuplicatePriceType();
  }
  return reward;
}

}  // namespace

std::vector<Card> Reward::GetCards() const {
  std::vector<Card> cards;
  for (const CardGroup& group : GroupCards(inventoryItems)) {
    for (const Card& card : group.GetCards()) cards.push_back(card);
  }
  MoveAccessoriesToEnd(cards);
  return cards;
}

std::vector<CardReward> Reward::GetCardRewards() const {
  const User* me = GetUser();
  const Inventory nothing;
  const Inventory& inventory = me && me->inventory ? *me->inventory : nothing;
  std::vector<CardReward> rewards;
  for (const CardGroup& group : GroupCards(inventoryItems)) rewards.push_back(ToCardReward(group, inventory));
  std::ranges::stable_sort(rewards, {}, &CardReward::rarity);
  MoveAccessoriesToEnd(rewards);
  return rewards;
}

// A reward for each entry of the type: the cosmetic, and what it's worth when the player has it already.
template <class CosmeticReward, class ToCosmetic>
static std::vector<CosmeticReward> CosmeticRewards(const Reward& reward, ItemType type,
                                                   ToCosmetic toCosmetic) {
  std::vector<CosmeticReward> rewards;
  for (const Ref<InventoryItem>& entry : reward.inventoryItems) {
    if (entry->GetItemType() != type) continue;
    auto cosmetic = toCosmetic(*entry->GetItem());
    cosmetic.isBought = true;
    if constexpr (requires { cosmetic.inventoryItemId; }) cosmetic.inventoryItemId = entry->id;
    rewards.push_back(
        {cosmetic, entry->isDuplicateItem, float(entry->duplicatePrice), entry->GetDuplicatePriceType()});
  }
  return rewards;
}

std::vector<EmojiReward> Reward::GetEmojiRewards() const {
  return CosmeticRewards<EmojiReward>(*this, ItemType::EMOJI, [](Item& item) { return item.ToEmoji(); });
}
std::vector<BallReward> Reward::GetBallRewards() const {
  return CosmeticRewards<BallReward>(*this, ItemType::BALL, [](Item& item) { return item.ToBall(); });
}
std::vector<GoalCelebrationReward> Reward::GetGcRewards() const {
  return CosmeticRewards<GoalCelebrationReward>(*this, ItemType::GOAL_CELEBRATION,
                                                [](Item& item) { return item.ToGoalCelebration(); });
}

template <class Cosmetic>
static std::optional<Cosmetic> FirstCosmetic(const Reward& reward, ItemType type,
                                             Cosmetic (Item::*toCosmetic)() const) {
  for (const Ref<InventoryItem>& entry : reward.inventoryItems) {
    if (entry->GetItemType() != type) continue;
    Cosmetic cosmetic = ((*entry->GetItem()).*toCosmetic)();
    cosmetic.isBought = true;
    return cosmetic;
  }
  return std::nullopt;
}

std::optional<ScoreBanner> Reward::GetScoreBannerReward() const {
  return FirstCosmetic(*this, ItemType::SCORE_BANNER, &Item::ToScoreBanner);
}
std::optional<GoalEmoji> Reward::GetGoalEmojiReward() const {
  return FirstCosmetic(*this, ItemType::GOAL_EMOJI, &Item::ToGoalEmoji);
}
std::optional<GoalExplosion> Reward::GetGoalExplosionReward() const {
  return FirstCosmetic(*this, ItemType::GOAL_EXPLOSION, &Item::ToGoalExplosion);
}
std::optional<BallTrail> Reward::GetBallTrailReward() const {
  return FirstCosmetic(*this, ItemType::BALL_TRAIL, &Item::ToBallTrail);
}
