#pragma once

#include "core/controller/base_controller.h"
#include "features/match/pitch/player_controller.h"

class BotBrain;

// For developers, where the build has it: a ball that is played off a wall draws its way, and the key I shows where each bot
// wants to go and what it sees.
//   blue    the middle of its region         black   the way that it aims, and its triangle to the goal
//   red     where it is going, and who       yellow  the way that its stick points, and that of its kick
//           stands before it
class BotIndicatorsController final : public BaseController {
 public:
  void SetBrain(BotBrain& brain) { mBrain = &brain; }  // of the component beside this one

  void BindViews() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void Show(BotBrain& brain) const;

  Child<PlayerController> mPlayerController{this, ""};
  Handle<Node> goRegionalPosition, goTargetPosition, goTargetDirection, goCurrentDirection;
  BotBrain* mBrain = nullptr;
  bool mIsEnabled = false;
};
