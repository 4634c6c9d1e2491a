#pragma once

#include <optional>

#include "model/response.h"

struct BundlePurchasePayload;
struct InventoryItem;
struct Reward;
struct SeasonOverData;
struct UserLeaderboard;
struct UserSeason;
struct UserWatchAndEarn;

// Answers that grant the player something. Currencies are what the player has now, not what was added.
struct BaseRewardResponse : BaseResponse {
  RECORD(BaseRewardResponse)
  FIELD(int, gem)
  FIELD(int, coin)
  FIELD(int, cash)
  FIELD(List<Ref<Reward>>, rewards)

  // The entries that all the rewards together bring.
  std::vector<Ref<InventoryItem>> GetAllInventoryItems() const;
  // What the player bought or claimed, as the screen that sent the request said; NONE when it didn't.
  const ProductType* GetProductType() const;
};

struct BuyResponse : BaseRewardResponse {
  RECORD(BuyResponse)
  FIELD(bool, isPurchased)

  // What the player chose within a bundle; null when no bundle was bought.
  Ref<BundlePurchasePayload> GetBundlePurchasePayload() const;
};

struct CardPackWatchAndEarnResponse : BaseRewardResponse {
  RECORD(CardPackWatchAndEarnResponse)
};

struct CheckSeasonResponse : BaseRewardResponse, std::enable_shared_from_this<CheckSeasonResponse> {
  RECORD(CheckSeasonResponse)
  FIELD(bool, isSeasonChanged)
  FIELD(bool, isShowSeasonOverDialog)
  FIELD(Ref<UserSeason>, userSeason)
  FIELD(Ref<UserLeaderboard>, leaderboard)
  FIELD(int, trophy)  // after the change, as the league
  FIELD(std::optional<int>, leagueId)

  // What the player had, as long as the signed-in user isn't updated, and has now.
  SeasonOverData GetSeasonOverData();
};

struct ClaimPassRewardResponse : BaseRewardResponse {
  RECORD(ClaimPassRewardResponse)
  FIELD(bool, isPassChanged)
};

struct CollectSlotResponse : BaseRewardResponse {
  RECORD(CollectSlotResponse)
  FIELD(bool, isCollected)
};

struct CollectTrophyRewardResponse : BaseRewardResponse {
  RECORD(CollectTrophyRewardResponse)
};

struct IncreaseWatchAndEarnAdWatchCountResponse : BaseRewardResponse {
  RECORD(IncreaseWatchAndEarnAdWatchCountResponse)
  FIELD(Ref<UserWatchAndEarn>, userWatchAndEarn)
};
