#pragma once

#include "features/tutorial/tutorial_dialog.h"

// The player's turn: a hand moves the stick as long as they stand still, another taps the kick button when the ball is near.
// The first kick is the end of it.
class TutorialKick2Dialog final : public TutorialDialog {
 public:
  static void Show(BaseActivity& activity);

  bool IsInterceptInput() const override { return false; }

  void Hear(Ears& on) override;
  void PrepareUi() override;
  void OnUpdate() override;

 private:
  void MoveStick();
  void HandleKick();
  void GoOn();

  Child<Node> trStick{this, "Stick"}, trJoystickHand{this, "Stick/JoystickHand"};
  Child<Node> trKick{this, "Kick"}, trKickHand{this, "Kick/KickHand"};

  bool mIsKickedToBall = false;
};
