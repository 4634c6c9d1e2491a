#pragma once

#include <optional>
#include <string>
#include <vector>

#include "model/collection/cosmetic_items.h"
#include "model/collection/hero_records.h"

struct ProductType;

// What the reward dialogs show of a Reward. These are made on the device and never travel.

struct CurrencyReward {
  const ProductType* productType = nullptr;
  int earnedGem = 0;
  int earnedCoin = 0;
  int earnedCash = 0;

  int GetCount() const;  // of the one currency
};

struct HeroReward {
  Ref<Hero> hero;
  RarityType rarity{};
  int level = 0;

  float GetAvgPower() const;
  std::string GetAvgPowerStr() const;
};

struct AccessoryReward {
  Ref<Accessory> accessory;
  RarityType rarity{};
};

// The cards of one hero or accessory. Those beyond what the player can use are duplicates, which are
// refunded.
struct CardReward {
  std::optional<Card> card;  // the first
  Ref<Hero> hero;
  Ref<Accessory> accessory;
  RarityType rarity{};
  int level = 0;
  int currentCardCount = 0;  // before the reward
  int rewardedCardCount = 0;
  int duplicatedCardCount = 0;
  int requiredCardCount = 0;  // for the next level, or to claim it; 0 at the last level
  int maxCardCount = 0;       // of use in all
  bool isUpgradable = false;  // there is a next level
  bool isClaimed = false;
  bool isDuplicated = false;
  bool isMaxCardCount = false;
  float duplicatePrice = 0;  // of all duplicates
  PriceType duplicatePriceType{};
};

struct CardPackReward {
  const ProductType* productType = nullptr;
  std::vector<Card> cards;
  std::vector<CardReward> cardRewards;
};

struct EmojiReward {
  Emoji emoji;
  bool isDuplicated = false;
  float duplicatePrice = 0;  // of one
  PriceType duplicatePriceType{};
};

struct BallReward {
  Ball ball;
  bool isDuplicated = false;
  float duplicatePrice = 0;  // of one
  PriceType duplicatePriceType{};
};

struct GoalCelebrationReward {
  GoalCelebration goalCelebration;
  bool isDuplicated = false;
  float duplicatePrice = 0;  // of one
  PriceType duplicatePriceType{};
};
