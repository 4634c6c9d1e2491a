/*
 * Shows a message with one or two buttons and runs the action of the one pressed. Show creates the
 * dialog and returns it, the chained setters only store texts and actions, and PrepareUi copies
 * the texts to the views, so a text set after that isn't seen until it runs again. Both buttons
 * end in Answer.
 */
#include "ui/alert_dialog.h"

#include "core/device/exception_manager.h"
#include "core/tools/string_key.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER(AlertDialog, BaseDialog);

AlertDialog& AlertDialog::Show(const std::string& title, const std::string& message, bool isCancelable) {
  return Show(nullptr, title, message, isCancelable);
}

AlertDialog& AlertDialog::Show(ControllerOwner* owner, const std::string& title, const std::string& message,
                               bool isCancelable) {
  auto& alert = CreateDialog<AlertDialog>(owner);
  alert.SetCancelable(isCancelable, true);
  return alert.SetTitle(title).SetMessage(message);
}

AlertDialog& AlertDialog::SetTitle(const std::string& title) {
  mTitleText = title;
  return *this;
}

AlertDialog& AlertDialog::SetMessage(const std::string& message) {
  mMessage = message;
  return *this;
}

AlertDialog& AlertDialog::SetPositiveButton(const std::string& text, Action action) {
  mPositiveButtonText = text;
  mPositiveButtonAction = std::move(action);
  return *this;
}

AlertDialog& AlertDialog::SetNegativeButton(const std::string& text, Action action) {
  mNegativeButtonText = text;
  mNegativeButtonAction = std::move(action);
  return *this;
}

// A question from before a match isn't asked over it, unless somebody waits for the answer.
void AlertDialog::OnAControllerStart(BaseController& baseController) {
  BaseDialog::OnAControllerStart(baseController);
  // An alert without a positive action is a mere notice and stays. TypeOf gives null for
  // controllers that are no activities, so only the start of GAME can hide a question.
  const bool isQuestion = IsCancelable() && mPositiveButtonAction && !mCancelAction;
  if (isQuestion && !GetOwnerActivity() && BaseActivity::TypeOf(baseController) == ActivityType::GAME) Hide();
}

void AlertDialog::SetListeners() {
  BaseDialog::SetListeners();
  // The action is read at the click, so one set after this still counts.
  btnPositive->SetOnClickAction([this] { Answer(mPositiveButtonAction); });
  btnNegative->SetOnClickAction([this] { Answer(mNegativeButtonAction); });
}

void AlertDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  tvMessage->SetText(mMessage);
  const Vec2 room = tvMessage->GetNode().GetRectangle()->GetSize();
  // A message that needs 90 units at this width in a box 120 high gets 0; one that needs 130 keeps
  // its least size.
  if (tvMessage->GetPreferredHeight(room.x) <= room.y) tvMessage->SetLeastSize(0);  // in several lines
  tvTitle->SetText(mTitleText);
  trTitle->SetActive(!mTitleText.empty());
  tvPositiveButton->SetText(mPositiveButtonText.empty() ? GetString(StringKey::GLOBAL_BUTTON_OK)
                                                        : mPositiveButtonText);
  tvNegativeButton->SetText(mNegativeButtonText);
  btnNegative->SetVisible(!mNegativeButtonText.empty());
  RestartIfUnattended();
}

// The alert is still there while the action runs, and hides afterwards.
void AlertDialog::Answer(const Action& action) {
  ExceptionManager::Guard("AlertDialog.OnClick", action);
  Hide();
}
