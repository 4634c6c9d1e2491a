#include "features/start/terms_and_conditions_dialog.h"

#include "core/device/project_settings.h"
#include "core/device/system_utils.h"

REGISTER(TermsAndConditionsDialog, BaseDialog);

void TermsAndConditionsDialog::Show(ControllerOwner* activity, Action acceptListener) {
  auto& dialog = CreateDialog<TermsAndConditionsDialog>(activity);
  dialog.SetCancelable(false);
  dialog.mAcceptListener = std::move(acceptListener);
}

void TermsAndConditionsDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnAccept->SetOnClickAction([this] {
    mAcceptListener();
    Hide();
  });
  btnPrivacy->SetOnClickAction([] { SystemUtils::OpenURL(ProjectSettings::PRIVACY_POLICY_URL); });
  btnTerms->SetOnClickAction([] { SystemUtils::OpenURL(ProjectSettings::TERMS_AND_CONDITIONS_URL); });
}

void TermsAndConditionsDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  btnAccept->StartFlashAnimation();
}
