#pragma once

#include <optional>
#include <vector>

#include "model/catalogue.h"
#include "model/record.h"

struct AccessoryReward;
struct BallReward;
struct BallTrail;
struct Box;
struct Card;
struct CardPackReward;
struct CardReward;
struct CurrencyReward;
struct EmojiReward;
struct GoalCelebrationReward;
struct GoalEmoji;
struct GoalExplosion;
struct HeroReward;
struct InventoryItem;
struct Item;
struct Offer;
struct Pass;
struct ProductType;
struct ScoreBanner;
enum class PriceType : int;

// One thing that a claim, a purchase or a new level grants: the entries that the player gets, and the item,
// offer, box or pass that they come from.
struct Reward : Record {
  RECORD(Reward)
  FIELD(List<Ref<InventoryItem>>, inventoryItems)
  FIELD(std::optional<int>, itemId)
  FIELD(std::optional<int>, offerId)
  FIELD(std::optional<int>, boxId)
  FIELD(std::optional<int>, passId)
  FIELD(List<Ref<Reward>>, boxRewards)  // shown one by one
  FIELD(bool, isClaimDialogShown)

  Ref<Item> GetItem() const { return mItem.Get(itemId); }
  Ref<Offer> GetOffer() const { return mOffer.Get(offerId); }
  Ref<Box> GetBox() const { return mBox.Get(boxId); }
  Ref<Pass> GetPass() const { return mPass.Get(passId); }

  const ProductType* GetProductType() const;  // null when the reward names nothing that is known
  // What the first entry alone tells, for offers that hold anything.
  const ProductType* GetFirstItemProductType() const;

  // What the duplicates are worth.
  int GetDuplicatePrice() const;
  PriceType GetDuplicatePriceType() const;

  // What the reward dialogs show: see rewards.h. Which of these has an answer follows from the product type.
  CurrencyReward GetCurrencyReward() const;
  HeroReward GetHeroReward() const;
  AccessoryReward GetAccessoryReward() const;
  CardPackReward GetCardPackReward() const;
  std::vector<Card> GetCards() const;  // heroes' first
  // One for each hero or accessory: heroes first, each group from common to legendary. The signed-in user's
  // inventory already holds the cards.
  std::vector<CardReward> GetCardRewards() const;
  std::vector<EmojiReward> GetEmojiRewards() const;
  std::vector<BallReward> GetBallRewards() const;
  std::vector<GoalCelebrationReward> GetGcRewards() const;
  std::optional<ScoreBanner> GetScoreBannerReward() const;
  std::optional<GoalEmoji> GetGoalEmojiReward() const;
  std::optional<GoalExplosion> GetGoalExplosionReward() const;
  std::optional<BallTrail> GetBallTrailReward() const;

 private:
  CatalogueEntry<Item> mItem;
  CatalogueEntry<Offer> mOffer;
  CatalogueEntry<Box> mBox;
  CatalogueEntry<Pass> mPass;
};

struct LevelUpReward : Record {
  RECORD(LevelUpReward)
  FIELD(List<Ref<Reward>>, rewards)
};
