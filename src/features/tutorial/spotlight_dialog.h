#pragma once

#include "features/tutorial/tutorial_dialog.h"
#include "ui/view.h"

// What is to be tapped next.
struct Spotlight {
  const char* dialog;             // its class
  const char* target = nullptr;   // a view of the screen; null: the new hero's row
  const char* message = nullptr;  // a text's key; null: it goes without saying
  float handDelay = 1;            // seconds, after the message if there is one
  bool isKept = false;            // until the servers have done what was asked for

  View* FindTarget(const BaseController& screen) const;  // null when it isn't there
};

// Darkness over a screen, with a light on the one thing to tap. A bubble says why, a hand shows how. The tap is handed on
// to that thing, and whatever happens to it, the light stays on it or goes with it.
class SpotlightDialog : public TutorialDialog {
 public:
  static SpotlightDialog& Show(const Spotlight& spotlight, BaseController& screen);
  const Spotlight& GetSpotlight() const { return *mSpotlight; }

  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;
  void OnLateUpdate() override;

 private:
  void Follow(const View& target);
  void ShowMessage();
  void ShowHand();
  void Tap();

  Child<Darkness> darkness{this, "Darkness"};
  Child<View> btnTarget{this, "Button"};
  Child<Node> trHand{this, "Button/Hand"};

  const Spotlight* mSpotlight = nullptr;
  Handle<BaseController> mScreen;
};
