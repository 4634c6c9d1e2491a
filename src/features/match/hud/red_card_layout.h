#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"

// The players who are sent off for a while, a column for each team.
class RedCardLayout final : public BaseController, public GameListener {
 public:
  void OnGamePlayerPenalized(const Ref<MatchPlayer>& matchPlayer) override;

 private:
  Child<Node> rtRedPlayerCardContent{this, "RedTeamRedCards"};
  Child<Node> rtBluePlayerCardContent{this, "BlueTeamRedCards"};
};
