#include "model/collection/item_records.h"

#include "model/account/user_records.h"
#include "model/collection/cosmetic_items.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/record_table.h"
#include "model/shop/product_types.h"

RECORD_TABLE(ItemProperties, Item, InventoryItem, Inventory)

const ProductType* Item::GetProductType() const {
  switch (type) {
#define SAME(name)     \
  case ItemType::name: \
    return ProductType::name;
    SAME(GEM)
    SAME(COIN)
    SAME(CASH)
    SAME(BOOSTER_EXP_2X)
    SAME(BOOSTER_TROPHY_2X)
    SAME(BOOSTER_PASS_2X)
    SAME(EMOJI)
    SAME(BALL_TRAIL)
    SAME(BALL)
    SAME(GOAL_CELEBRATION)
    SAME(GOAL_EMOJI)
    SAME(GOAL_EXPLOSION)
    SAME(HERO)
    SAME(ACCESSORY)
    SAME(HERO_CARD)
    SAME(ACCESSORY_CARD)
    SAME(SCORE_BANNER)
#undef SAME
    case ItemType::NO_ADS:
      return ProductType::REMOVE_ADS;
    default:
      return ProductType::NONE;
  }
}

Ref<ItemProperties> Item::GetItemProperties() {
  if (!itemProperties) itemProperties = FromJson<ItemProperties>(properties);
  return itemProperties;
}

const EmojiType* Item::GetEmojiType() {
  Ref<ItemProperties> known = GetItemProperties();
  return known ? EmojiType::GetById(known->emojiType) : nullptr;
}

template <class T>
static T ToCosmetic(const Item& item) {
  T cosmetic;
  cosmetic.id = item.id;
  cosmetic.key = item.key;
  if constexpr (requires { cosmetic.rarity; }) cosmetic.rarity = item.rarity;
  if constexpr (requires { cosmetic.isPrefab; }) cosmetic.isPrefab = item.isPrefab;
  return cosmetic;
}

Ball Item::ToBall() const { return ToCosmetic<Ball>(*this); }
BallTrail Item::ToBallTrail() const { return ToCosmetic<BallTrail>(*this); }
GoalCelebration Item::ToGoalCelebration() const { return ToCosmetic<GoalCelebration>(*this); }
GoalExplosion Item::ToGoalExplosion() const { return ToCosmetic<GoalExplosion>(*this); }
ScoreBanner Item::ToScoreBanner() const { return ToCosmetic<ScoreBanner>(*this); }
GoalEmoji Item::ToGoalEmoji() const { return ToCosmetic<GoalEmoji>(*this); }

Emoji Item::ToEmoji() {
  Emoji emoji = ToCosmetic<Emoji>(*this);
  emoji.type = GetEmojiType();
  return emoji;
}

Card Item::ToCard() const {
  Card card{.hero = hero, .accessory = accessory, .rarity = rarity};
  if (hero) {
    const User* me = GetUser();
    Ref<InventoryItem> owned = me && me->inventory ? me->inventory->GetHero(hero->id) : nullptr;
    card.level = owned ? owned->level.value_or(1) : 1;
  }
  return card;
}

ItemType InventoryItem::GetItemType() const {
  Ref<Item> item = GetItem();
  return item ? item->type : ItemType::NONE;
}

PriceType GetPriceType(ItemType currency) {
  switch (currency) {
    case ItemType::GEM:
      return PriceType::GEM;
    case ItemType::COIN:
      return PriceType::COIN;
    case ItemType::CASH:
      return PriceType::CASH;
    default:
      return PriceType::NONE;
  }
}

PriceType InventoryItem::GetDuplicatePriceType() const { return GetPriceType(duplicatePriceType); }

bool InventoryItem::IsSendableToMediator() const {
  if (!isEquipped) return false;
  switch (GetItemType()) {
    case ItemType::SKIN:
    case ItemType::BALL_TRAIL:
    case ItemType::GOAL_CELEBRATION:
    case ItemType::GOAL_EXPLOSION:
    case ItemType::HERO:
    case ItemType::ACCESSORY:
    case ItemType::SCORE_BANNER:
      return true;
    default:
      return false;
  }
}
