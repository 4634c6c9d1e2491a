/*
 * A dialog whose button merely hides it: OnHide sends EVENT_CONTINUE, and on that GdprManager asks
 * the system for leave to track.
 */
#include "features/start/att_request_message_dialog.h"

REGISTER(ATTRequestMessageDialog, BaseDialog);

void ATTRequestMessageDialog::Show(ControllerOwner* activity) {
  CreateDialog<ATTRequestMessageDialog>(activity).SetCancelable(true);
}

void ATTRequestMessageDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnPositive->SetOnClickAction([this] { Hide(); });
}

void ATTRequestMessageDialog::OnHide() {
  BaseDialog::OnHide();
  SendEvent(EVENT_CONTINUE);
}
