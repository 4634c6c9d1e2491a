#pragma once

#include "ui/view.h"
#include "ui/widgets/popup_view.h"

// A bubble at what it is about, with a button for each thing that can be done. It closes after each choice.
class MenuPopup : public BaseLayer {
 public:
  void PrepareUi() override;
  virtual void ShowChoices() {}  // which of its buttons there are, before the bubble takes their size

 protected:
  void Offer(View& button, Action action);

  Child<PopupView> popupView{this, "PopupView"};
  Handle<Node> mTarget;
};
