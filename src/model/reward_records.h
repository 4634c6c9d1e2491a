#pragma once

#include <optional>

#include "model/record.h"

struct InventoryItem;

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
};

struct LevelUpReward : Record {
  RECORD(LevelUpReward)
  FIELD(List<Ref<Reward>>, rewards)
};
