#pragma once

#include <optional>

#include "features/match/pitch/map_controller.h"
#include "match_sim/referee/line_judge.h"

// Runs a match that is played on this device: every tick, and the referee with what he sees.
class LocalMatchController final : public BaseController, public MatchEventListener {
 public:
  void OnStart() override;
  void OnFixedUpdate() override;
  void OnUpdate() override;
  void OnMatchEvent(const MatchEvent& event) override;

 private:
  bool IsRunning() const;  // else it was forgotten

  Ref<Match> mMatch;
  std::optional<LocalReferee> mReferee;
  std::optional<LineJudge> mLineJudge;
};
