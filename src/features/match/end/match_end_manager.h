#pragma once

#include <functional>
#include <vector>

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

struct BoostMatchEndRewardsByAdResponse;
struct GetProfileResponse;

// What the last ranked match has brought, and how it becomes the player's exactly once:
//   1. When its message arrives, the servers have booked everything. Here it waits: end screen and main screen show it
//      first.
//   2. It is the player's when the flights on the main screen are over, or when another match takes that screen away:
//      each feature takes its own. Then come, one after another, the dialogs of what it has changed; over a match there
//      are none.
//   3. An inventory that is fetched before 2 holds the rewards already, so that it waits for 2.
//   4. Who signs in anew gets everything with the account: nothing waits any longer.
//   5. What an ad adds after 2 is added by itself.
class MatchEndManager final : public BaseManager<MatchEndManager>,
                              public GameListener,
                              public LifecycleListener {
 public:
  // The rewards of a match become the player's, or what an ad adds to them: each feature takes its own. The user's
  // trophies, level and league are still those from before.
  static inline const Event<Ref<RankedMatchEndData>> EVENT_REWARDS_GIVEN;
  // Then each feature queues in group 0 what the match has changed, manager after manager.
  static inline const Event<Ref<RankedMatchEndData>> EVENT_SHOW_CHANGES;
  static inline const Event<> EVENT_REWARDS_FINISHED;  // and all has been seen
  static inline const Event<Ref<RankedMatchEndData>, Ref<RankedMatchEndData>>
      EVENT_BOOST_REWARDS_RECEIVED;  // as it is now, and a copy from before
  static inline const Event<Ref<RankedMatchEndData>> EVENT_BOOST_FAILED;  // another ad may do it

  Ref<RankedMatchEndData> GetRankedMatchEndData() const { return mRankedMatchEndData; }
  // What has yet to become the player's; null when nothing has.
  Ref<RankedMatchEndData> GetWaitingRewards() const { return mIsWaiting ? mRankedMatchEndData : nullptr; }
  // At once when nothing waits: for what the servers tell of all that the player owns.
  void InvokeAfterRewards(const std::function<void()>& action);
  // An ad has been watched for more of them.
  void BoostRewards(const Ref<RankedMatchEndData>& match);
  // It was asked for, and the player that has been fetched since doesn't have it.
  bool IsBoostMissing() const;

  void Hear(Ears& on) override;
  void OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                            const Ref<ScoresData>& scoresData) override;
  void OnAControllerStart(BaseController& baseController) override;

 private:
  void HandleFlightsFinished();
  void HandleBoost(const BoostMatchEndRewardsByAdResponse& boost);
  void HandleBoostFailed();
  void HandleProfile(const GetProfileResponse& response);
  void HandleSignedIn();
  void GiveRewards();
  static void Give(const Ref<RankedMatchEndData>& rewards);
  void ShowChanges(const Ref<RankedMatchEndData>& match);
  void FinishRewards();

  Ref<RankedMatchEndData> mRankedMatchEndData;  // of the last ranked match; null before the first
  Ref<RankedMatchEndData> mBoostedMatch;        // whose boost has been asked for
  bool mIsWaiting = false;
  std::vector<std::function<void()>> mLater;
};
