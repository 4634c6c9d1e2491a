#pragma once

#include "features/tutorial/tutorial_dialog.h"
#include "ui/widgets/text_view.h"

enum class TutorialState : int;
struct PracticeStep;

// A step of the practice that is told: lights on what it is about, then a sentence, then the hint that a tap leads on.
// Taps before that do nothing.
class PracticeDialog : public TutorialDialog {
 public:
  static void Show(BaseActivity& activity, TutorialState state);

  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;
  void OnLateUpdate() override;

 private:
  void ShowLights();
  void ShowHint();
  void GoOn();

  Child<Darkness> dimBg{this, "DimBg"};
  Child<View> vDimBg{this, "DimBg"};
  Child<Node> trPanel{this, "Panel"}, trTapToContinue{this, "TapToContinue"};
  Child<TextView> tvMessage{this, "Panel/Message"};

  const PracticeStep* mStep = nullptr;
  bool mIsLit = false;
};
