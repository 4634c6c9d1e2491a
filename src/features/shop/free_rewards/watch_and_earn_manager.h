#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "model/values.h"

struct UserWatchAndEarn;
struct WatchAndEarnLevel;
struct WatchAndEarnReward;

// The ladder of presents for watched ads. The servers count the ads, and a completed step comes with its reward. At the
// end date the next ladder is fetched.
class WatchAndEarnManager final : public BaseManager<WatchAndEarnManager>, public GameListener {
 public:
  static inline const Event<> EVENT_USER_WATCH_AND_EARN_CHANGED;
  static inline const Event<> EVENT_AD_WATCHED;  // before the servers have answered

  std::vector<Ref<WatchAndEarnReward>> GetCurrentRewards() const;  // from the first step on
  bool IsClaimable() const;                                        // a step is left
  void WatchAdForReward();

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void OnApplicationForeground() override;
  void OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                            const Ref<ScoresData>& scoresData) override;

 private:
  void SetUserWatchAndEarn(const Ref<UserWatchAndEarn>& value);
  void FetchNextLadder();  // when this one has ended
  void SendGetUserWatchAndEarnRequest();
};

// A match has brought the player exactly to the level that opens the ladder.
bool IsWatchAndEarnActivatedBy(const RankedMatchEndData& match);
