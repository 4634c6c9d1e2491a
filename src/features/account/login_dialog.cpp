#include "features/account/login_dialog.h"

#include "core/controller/ears.h"
#include "engine/platform.h"
#include "features/account/login_manager.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"

REGISTER(LoginDialog, BaseDialog);

void LoginDialog::Show(BaseActivity& activity) {
  DialogQueueManager::GetInstance()->AddDialog<LoginDialog>(
      activity, [](LoginDialog& dialog) { dialog.SetCancelable(true); }, {}, DialogQueueManager::NO_GROUP);
}

void LoginDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(LoginManager::EVENT_SOCIAL_ACCOUNT_CONNECTED, &LoginDialog::Hide);
}

void LoginDialog::SetListeners() {
  BaseDialog::SetListeners();
  for (const auto* button : {&btnLoginApple, &btnLoginGoogle, &btnLoginFacebook, &btnLoginGameCenter}) {
    (*button)->SetOnClickListener(this);
  }
}

void LoginDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  bool isIos = Platform::GetDevice() == Device::IOS;
  btnLoginApple->SetVisible(isIos);
  btnLoginGameCenter->SetVisible(isIos);
}

void LoginDialog::OnClick(View& view) {
  LoginManager& manager = *LoginManager::GetInstance();
  if (btnLoginApple == &view) manager.LoginWithApple();
  if (btnLoginGoogle == &view) manager.LoginWithGoogle(false);
  if (btnLoginFacebook == &view) manager.LoginWithFacebook();
  if (btnLoginGameCenter == &view) manager.LoginWithAppleGameCenter(false);
}
