#pragma once

#include "core/controller/base_manager.h"

// What the last ranked match has brought. The player owns it when the match-end screen has closed; then come, one
// after another, the dialogs of what it has changed.
class MatchEndManager final : public BaseManager<MatchEndManager> {
 public:
  static inline const int EVENT_REWARDS_FINISHED = GetNewEventId();
  static inline const int EVENT_SHOW_DAILY_LEAGUE_MULTIPLIER = GetNewEventId();

  Ref<RankedMatchEndData> GetRankedMatchEndData() const { return mRankedMatchEndData; }

  void OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                            const Ref<ScoresData>& scoresData) override;
  void OnEventReceive(int e, const EventData& datas) override;

 private:
  static void ApplyRewards(const RankedMatchEndData& data);
  void ShowChanges(const Ref<RankedMatchEndData>& match);
  void FinishRewards();

  Ref<RankedMatchEndData> mRankedMatchEndData;  // of the last ranked match; null before the first
};
