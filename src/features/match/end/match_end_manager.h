#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

// What the last ranked match has brought. The player owns it when the match-end screen has closed; then come, one
// after another, the dialogs of what it has changed.
class MatchEndManager final : public BaseManager<MatchEndManager>, public GameListener {
 public:
  static inline const Event<> EVENT_REWARDS_FINISHED;
  static inline const Event<> EVENT_SHOW_DAILY_LEAGUE_MULTIPLIER;

  Ref<RankedMatchEndData> GetRankedMatchEndData() const { return mRankedMatchEndData; }

  void Hear(Ears& on) override;
  void OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                            const Ref<ScoresData>& scoresData) override;

 private:
  void HandleClosed(const Ref<RankedMatchEndData>& data);
  static void ApplyRewards(const RankedMatchEndData& data);
  void ShowChanges(const Ref<RankedMatchEndData>& match);
  void FinishRewards();

  Ref<RankedMatchEndData> mRankedMatchEndData;  // of the last ranked match; null before the first
};
