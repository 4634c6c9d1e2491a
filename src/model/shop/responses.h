#pragma once

#include "model/response.h"

struct InventoryItem;
struct LevelUpReward;
struct Offer;
struct Pack;
struct PackInfo;
struct PackSlot;
struct StoreItem;
struct UserGemBank;
struct UserWatchAndEarn;

struct GetShopResponse : BaseResponse {
  RECORD(GetShopResponse)
  FIELD(List<int>, offerIds)  // in the order of the shelf
  FIELD(List<Ref<Pack>>, packs)
  FIELD(List<Ref<PackInfo>>, packetInfos)

  std::vector<Ref<Offer>> GetOffers() const;
};

struct GetStoreResponse : BaseResponse {
  RECORD(GetStoreResponse)
  FIELD(List<Ref<StoreItem>>, storeItems)
  FIELD(List<Ref<InventoryItem>>, inventoryItems)
};

struct GetUserGemBankResponse : BaseResponse {
  RECORD(GetUserGemBankResponse)
  FIELD(Ref<UserGemBank>, userGemBank)
};

struct GetUserWatchAndEarnResponse : BaseResponse {
  RECORD(GetUserWatchAndEarnResponse)
  FIELD(Ref<UserWatchAndEarn>, userWatchAndEarn)
};

// What decides which bundles a player is offered. It comes with the data of the start only.
struct GetUserBundleStatisticsResponse : BaseResponse {
  RECORD(GetUserBundleStatisticsResponse)
  FIELD(int, totalMatch)
  FIELD(int, dailyTotalMatch)
  FIELD(float, totalIapAmount)
  FIELD(int, totalIapCount)
  FIELD(float, maxSingleIapAmount)
  FIELD(float, lastIapAmount)
  FIELD(int, returnedDateDiff)
  FIELD(List<int>, purchasedBundleIds)
  FIELD(List<int>, purchasedPassProductIds)
};

struct SpeedUpSlotResponse : BaseResponse {
  RECORD(SpeedUpSlotResponse)
  FIELD(Ref<PackSlot>, userPacketSlot)
};

struct UnlockSlotResponse : BaseResponse {
  RECORD(UnlockSlotResponse)
  FIELD(Ref<PackSlot>, userPacketSlot)
};

struct BoostMatchEndRewardsByAdResponse : BaseResponse {
  RECORD(BoostMatchEndRewardsByAdResponse)
  FIELD(int, rewardTrophy)
  FIELD(int, leagueId)
  FIELD(int, rewardCoin)
  FIELD(int, level)
  FIELD(int, totalExperience)
  FIELD(int, currentLevelExperience)
  FIELD(int, nextLevelExperience)
  FIELD(int, rewardExp)
  FIELD(Ref<LevelUpReward>, levelReward)
  FIELD(int, rewardGem)
  FIELD(int, rewardPassExp)
};
