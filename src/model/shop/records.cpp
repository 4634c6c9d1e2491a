#include "model/shop/records.h"

#include <algorithm>
#include <cmath>

#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/record_table.h"
#include "model/shop/product_types.h"
#include "model/shop/types.h"
#include "model/start/config_records.h"

RECORD_TABLE(OfferItem, Offer, PackItem, Pack, PackInfo, PackSlot, Box, StoreItem, GemBankLevel, UserGemBank,
             WatchAndEarnReward, WatchAndEarnLevel, UserWatchAndEarn, VisualProduct, IAPProduct, AdWatchPrefs)

namespace {

using enum OfferType;

struct OfferKind {
  OfferType type;
  const ProductType* productType;
  const EmojiType* emojiType = EmojiType::NONE;
};
constexpr OfferKind OFFER_KINDS[] = {
    {CHARACTER_PACK_SMALL, ProductType::CHARACTER_PACK_COMMON},
    {CHARACTER_PACK_REGULAR, ProductType::CHARACTER_PACK_RARE},
    {CHARACTER_PACK_LARGE, ProductType::CHARACTER_PACK_LEGENDARY},
    {CHARACTER_PACK_MEGA, ProductType::CHARACTER_PACK_MEGA},
    {CHARACTER_PACK_FREE, ProductType::CHARACTER_PACK_FREE},
    {CHARACTER_PACK_ULTRA, ProductType::CHARACTER_PACK_ULTRA},
    {CHARACTER_PACK_COLLECTION, ProductType::CHARACTER_PACK_COLLECTION},
    {CHARACTER_PACK_PASS, ProductType::CHARACTER_PACK_PASS},
    {BALL_PACK_COMMON, ProductType::BALL_PACK_COMMON},
    {BALL_PACK_RARE, ProductType::BALL_PACK_RARE},
    {BALL_PACK_LEGENDARY, ProductType::BALL_PACK_LEGENDARY},
    {GC_PACK_COMMON, ProductType::GC_PACK_COMMON},
    {GC_PACK_RARE, ProductType::GC_PACK_RARE},
    {GC_PACK_LEGENDARY, ProductType::GC_PACK_LEGENDARY},
    {ACCESSORY_PACK_SMALL, ProductType::ACCESSORY_PACK_COMMON},
    {ACCESSORY_PACK_REGULAR, ProductType::ACCESSORY_PACK_RARE},
    {ACCESSORY_PACK_LARGE, ProductType::ACCESSORY_PACK_LEGENDARY},
    {BOOSTER_EXP_2X, ProductType::BOOSTER_EXP_2X},
    {BOOSTER_TROPHY_2X, ProductType::BOOSTER_TROPHY_2X},
    {BOOSTER_PASS_2X, ProductType::BOOSTER_PASS_2X},
    {SINGLE_GOAL_EMOJI, ProductType::GOAL_EMOJI},
    {SINGLE_GOAL_EXPLOSION, ProductType::GOAL_EXPLOSION},
    {SINGLE_SCORE_BANNER, ProductType::SCORE_BANNER},
    {SINGLE_BALL_TRAIL, ProductType::BALL_TRAIL},
    {EMOJI_PACK_ANGRY, ProductType::EMOJI_PACK, EmojiType::ANGRY},
    {EMOJI_PACK_COOL, ProductType::EMOJI_PACK, EmojiType::COOL},
    {EMOJI_PACK_LOL, ProductType::EMOJI_PACK, EmojiType::LOL},
    {EMOJI_PACK_SHOCKED, ProductType::EMOJI_PACK, EmojiType::SHOCKED},
    {EMOJI_PACK_SAD, ProductType::EMOJI_PACK, EmojiType::SAD},
    {EMOJI_PACK_PEPE, ProductType::EMOJI_PACK, EmojiType::PEPE},
    {EMOJI_PACK_LIME, ProductType::EMOJI_PACK, EmojiType::LIME},
    {EMOJI_PACK_TEXT, ProductType::EMOJI_PACK, EmojiType::TEXT},
    {EMOJI_PACK_MOAI, ProductType::EMOJI_PACK, EmojiType::MOAI},
    {EMOJI_PACK_TROLLFACE, ProductType::EMOJI_PACK, EmojiType::TROLLFACE},
    {EMOJI_PACK_ANIMATED_PEPE, ProductType::EMOJI_PACK, EmojiType::ANIMATED_PEPE},
    {EMOJI_PACK_ANIMATED_FUNNY, ProductType::EMOJI_PACK, EmojiType::ANIMATED_FUNNY},
    {PEPE_EMOJI_COLLECTION, ProductType::EMOJI_PACK, EmojiType::ANIMATED_PEPE},
    {FUNNY_EMOJI_COLLECTION, ProductType::EMOJI_PACK, EmojiType::ANIMATED_FUNNY},
    {SANTA_EMOJI_COLLECTION, ProductType::EMOJI_PACK, EmojiType::SANTA},
    {EMOJI_BOX_ANGRY, ProductType::EMOJI_BOX, EmojiType::ANGRY},
    {EMOJI_BOX_COOL, ProductType::EMOJI_BOX, EmojiType::COOL},
    {EMOJI_BOX_LOL, ProductType::EMOJI_BOX, EmojiType::LOL},
    {EMOJI_BOX_SHOCKED, ProductType::EMOJI_BOX, EmojiType::SHOCKED},
    {EMOJI_BOX_SAD, ProductType::EMOJI_BOX, EmojiType::SAD},
    {EMOJI_BOX_LIME, ProductType::EMOJI_BOX, EmojiType::LIME},
    {EMOJI_BOX_TEXT, ProductType::EMOJI_BOX, EmojiType::TEXT},
    {EMOJI_BOX_MOAI, ProductType::EMOJI_BOX, EmojiType::MOAI},
    {EMOJI_BOX_TROLLFACE, ProductType::EMOJI_BOX, EmojiType::TROLLFACE},
    {EMOJI_BOX_ANIMATED_PEPE, ProductType::EMOJI_BOX, EmojiType::ANIMATED_PEPE},
    {EMOJI_BOX_ANIMATED_FUNNY, ProductType::EMOJI_BOX, EmojiType::ANIMATED_FUNNY},
};

OfferKind KindOf(OfferType type) {
  for (const OfferKind& kind : OFFER_KINDS) {
    if (kind.type == type) return kind;
  }
  return {type, ProductType::NONE};
}

}  // namespace

const ProductType* Offer::GetProductType() const { return KindOf(type).productType; }
const EmojiType* Offer::GetEmojiType() const { return KindOf(type).emojiType; }

const BoxType* Box::GetBoxType() const { return BoxType::GetById(type); }

const ProductType* Box::GetProductType() const {
  const BoxType* box = GetBoxType();
  if (box == BoxType::COMMON) return ProductType::BOX_COMMON;
  if (box == BoxType::UNCOMMON) return ProductType::BOX_UNCOMMON;
  if (box == BoxType::RARE) return ProductType::BOX_RARE;
  if (box == BoxType::EPIC) return ProductType::BOX_EPIC;
  if (box == BoxType::LEGENDARY) return ProductType::BOX_LEGENDARY;
  return ProductType::NONE;
}

int Pack::GetCurrencyCount(ItemType currency) const {
  for (const Ref<PackItem>& packItem : packItems) {
    Ref<Item> item = packItem->GetItem();
    if (item && item->type == currency) return packItem->count;
  }
  return 0;
}

bool Pack::IsRemoveAdsExists() const {
  return std::ranges::any_of(packItems, [](const Ref<PackItem>& packItem) {
    Ref<Item> item = packItem->GetItem();
    return item && item->type == ItemType::NO_ADS;
  });
}

// ---- What takes its time

// The servers take the money: their clock counts, however wrong this device's is.
static int GetSecondsUntil(int64_t date) { return int(date - GetCurrentServerTime()); }

int PackSlot::GetRemainingTime() const { return GetSecondsUntil(endDate); }
int PackInfo::GetRemainingTime() const { return GetSecondsUntil(endDate); }

const ProductType* PackSlot::GetProductType() const {
  Ref<Offer> offer = GetOffer();
  return offer ? offer->GetProductType() : ProductType::NONE;
}
bool PackSlot::IsOpening() const { return !isLocked && GetRemainingTime() > 0; }
bool PackSlot::IsOpenable() const { return !isLocked && GetRemainingTime() <= 0; }
int PackSlot::GetRemainingTimeInMinutes() const { return int(std::ceil(float(GetRemainingTime()) / 60)); }
int PackSlot::GetPrice() const {
  if (isLocked) return int(price);
  const int minutes = GetRemainingTimeInMinutes();
  return minutes <= 0 ? 0 : std::max(1, int(GetConfig().slotOneMinutePrice * float(minutes)));
}

float UserGemBank::GetProgressPercentage() const {
  const int maxGem = gemBankLevel ? gemBankLevel->maxGem : 0;
  return maxGem > 0 ? std::max(10.f, 100 * float(gem) / float(maxGem)) : 10;
}
int UserGemBank::GetRemainingTime() const { return GetSecondsUntil(endDate.value_or(0)); }

const ProductType* WatchAndEarnReward::GetProductType() const {
  if (Ref<Offer> offer = GetOffer()) return offer->GetProductType();
  Ref<Item> item = GetItem();
  return item ? item->GetProductType() : nullptr;
}
int UserWatchAndEarn::GetRestartDuration() const { return GetSecondsUntil(endDate); }

int AdWatchPrefs::GetWatchedCount(const StoreItem& storeItem) const {
  auto found = adCounts.find(storeItem.id);
  return found == adCounts.end() ? 0 : found->second;
}
