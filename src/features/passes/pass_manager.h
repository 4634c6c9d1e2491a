#pragma once

#include "core/controller/base_manager.h"
#include "model/leagues/responses.h"
#include "model/passes/records.h"

struct ClaimPassRewardRequest;
struct ClaimPassRewardResponse;
struct RankedMatchEndData;

// The season pass: its road, how far the player is on it, and what can be fetched there. A new answer replaces all of
// it, so whoever shows it asks here each time. When a season ends, a match or a claim says so.
class PassManager final : public BaseManager<PassManager> {
 public:
  static inline const Event<> EVENT_PASS_CHANGED;  // the whole of it, or the player's points
  static inline const Event<Ref<PassRoadReward>> EVENT_PASS_REWARD_CLAIMED;
  static inline const Event<> EVENT_ACTIVATED;  // by the level that a match has brought

  Ref<Pass> GetPassById(int passId) const;  // the free one, if it isn't the premium one's
  Ref<PassRoadPoint> GetPassRoadPointById(int id) const;
  // The first that needs more experience, at the end the last; and the one before it. Null without a road.
  Ref<PassRoadPoint> GetNextPassRoadPoint(int exp) const;
  Ref<PassRoadPoint> GetPrevPassRoadPoint(int exp) const;
  Ref<PassRoadReward> GetHeroPassRoadReward(int heroId) const;
  Ref<PassRoadReward> GetAccessoryPassRoadReward(int accessoryId) const;

  bool IsPremium() const;  // the player's pass
  bool IsClaimable(const PassRoadReward& reward) const;
  bool IsClaimablePassRewardExists() const;
  void ClaimReward(const PassRoadReward& reward);

  bool IsActivated() const { return mIsActivated; }

  void Hear(Ears& on) override;

 private:
  void Take(const GetPassResponse& response);
  void HandleClaimed(const ClaimPassRewardRequest& request, const ClaimPassRewardResponse& response);
  void HandleMatchRewarded();
  void ActivateIfReached(const RankedMatchEndData& match);
  void ShowPassEnded(const std::function<void()>& onShown);
  static void FetchPass();

  bool mIsActivated = false;
};
