#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/event.h"
#include "core/controller/listeners.h"
#include "features/tutorial/spotlight_dialog.h"

// Leads newcomers from the practice to their second match: over the real screens, with a light on the one thing to tap.
//
//   1. What that is follows from what they have, as the table in tutorial_guide.cpp says, and from nothing else. So it
//      makes no difference where a run of the game has ended, or what has failed.
//   2. The guide looks several times a second, rather than after all that may change the answer: nobody is forgotten on a
//      screen that takes no touches.
//   3. It waits while anything else goes on: rewards, dialogs, the search for a match.
//   4. A page with something to tap takes no other touches. One without is free.
class TutorialGuide final : public BaseController, public LifecycleListener {
 public:
  static inline const Event<> EVENT_SCREENS_EXPLAINED;

  ControllerKind GetKind() const override { return ControllerKind::MANAGER; }

  // What is to be tapped on a screen now; null when that is up to the player.
  static const Spotlight* FindSpotlight(const BaseController& screen);

  void Hear(Ears& on) override;
  void OnStart() override;
  void OnAControllerResume(BaseController& baseController) override;

 private:
  void Look();
  void HandleHeroEquipped();
  static BaseController* FindScreen();
  static void RefreshPage();

  Handle<SpotlightDialog> mDialog;
  const Spotlight* mNext = nullptr;  // due when the guide has looked last
  bool mIsExplaining = false;
};
