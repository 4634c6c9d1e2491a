/*
 * Keeps one waiting dialog at a time in a static handle: Show makes it when none is alive, and
 * Hide destroys it. What is read on it is put together from a text without dots and a counter that
 * a repeating action moves on.
 */
#include "ui/progress_dialog.h"

#include "core/tools/string_key.h"

REGISTER(ProgressDialog, BaseDialog);

void ProgressDialog::Show(bool isCancelable, const std::string& message, Action cancelAction) {
  // The message and cancel action of a second call are dropped with it; those of the first stay in
  // force.
  if (IsProgressDialogActive()) return;
  sInstance = CreateDialog<ProgressDialog>();
  sInstance->SetCancelable(isCancelable, true);
  sInstance->SetCancelAction(std::move(cancelAction));
  sInstance->SetMessage(message);
}

void ProgressDialog::Hide() {
  if (ProgressDialog* dialog = GetInstance()) dialog->Destroy();
}

void ProgressDialog::SetMessage(const std::string& message) {
  mDefaultText = message.empty() ? GetString(StringKey::PROGRESS_DIALOG_DEFAULT_TEXT) : message;
  ShowText();
}

void ProgressDialog::AssignObjects() {
  BaseDialog::AssignObjects();
  mDefaultText = GetString(StringKey::PROGRESS_DIALOG_DEFAULT_TEXT);
}

void ProgressDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  GetNode().GetComponent<Canvas>()->SetSortingOrder(10000);
  Tween::Alpha(*cgThis, 1, 0.2f).From(0.f).Ease(Ease::IN_EXPO);
  if (trSpinner) Tween::Rotation(*trSpinner, -360, 1).Ease(Ease::LINEAR).Loops(Tween::ENDLESS);
  InvokeRepeatingAction(0.5f, {this, &ProgressDialog::MoveDots}, true);
}

// The count runs 1, 2, 3, 0 and round again, so there are never more than three dots.
void ProgressDialog::MoveDots() {
  mDotCount = (mDotCount + 1) % 4;
  ShowText();
}

void ProgressDialog::ShowText() { tvMessage->SetText(mDefaultText + std::string(size_t(mDotCount), '.')); }
