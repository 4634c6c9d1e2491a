/*
 * Has the choices set up, then opens the bubble at mTarget, which must be set before PrepareUi,
 * and hands it the layer's destruction as a callback.
 */
#include "ui/widgets/menu_popup.h"

REGISTER(MenuPopup, BaseLayer);

void MenuPopup::PrepareUi() {
  BaseLayer::PrepareUi();
  ShowChoices();
  popupView->Show(mTarget.Get(), true, [this] { Destroy(); });
}

void MenuPopup::Offer(View& button, Action action) {
  button.SetOnClickAction([this, action] {
    action();
    popupView->Hide();
  });
}
