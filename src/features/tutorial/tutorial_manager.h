#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "model/app_types.h"

// Leads newcomers through their first matches:
//   1. Practice on a pitch of their own, step by step (TutorialGamePlayActivity). The device remembers how far they are.
//      Who is interrupted in the middle begins anew.
//   2. The way from there to the second match, over the real screens (TutorialGuide). It has no steps of its own: what
//      comes next follows from what they have.
class TutorialManager final : public BaseManager<TutorialManager>, public LifecycleListener {
 public:
  static inline const Event<TutorialState> EVENT_STATE_START;
  static inline const Event<TutorialState> EVENT_STATE_DONE;

  static TutorialState GetCurrentTutorialState();  // DONE for whoever has won trophies
  void SetStateDone();                             // the next one begins. The end of the practice is a match

  static bool IsUITutorialAvailable();  // the screens are being explained
  static bool IsTutorialCompleted();

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void OnAControllerStart(BaseController& baseController) override;

 private:
  void RestartPractice();
  void Advance();
  void AskForNameIfNeeded();

  TutorialState mTutorialState = TutorialState::CHARACTER;
};
