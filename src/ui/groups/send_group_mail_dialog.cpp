#include "ui/groups/send_group_mail_dialog.h"

#include "model/known.h"
#include "ui/toast.h"

REGISTER(SendGroupMailDialog, BaseDialog);

void SendGroupMailDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnSend->SetOnClickAction({this, &SendGroupMailDialog::SendOrCheck});
}

void SendGroupMailDialog::SendOrCheck() {
  if (!mMessage.empty()) return Check();
  const std::string message = Clean(taMessage->GetText());
  const std::string fault = FindFault(message);
  if (!fault.empty()) return Toast::Show(fault);
  btnSend->SetEnable(false);
  mSentTime = GetCurrentServerTime();
  mMessage = message;
  Send(message);
}

void SendGroupMailDialog::NotifyFailure(bool isOutcomeKnown) {
  if (!isOutcomeKnown) return Check();
  mMessage.clear();
  btnSend->SetEnable(true);
}

void SendGroupMailDialog::Check() {
  btnSend->SetEnable(false);
  AskForMails();
}

bool SendGroupMailDialog::IsMine(const std::string& message, int64_t createDate) const {
  const int CLOCKS_DIFFER = 30;  // seconds, at most
  return message == mMessage && createDate >= mSentTime - CLOCKS_DIFFER;
}
