#pragma once

#include "ui/base_dialog.h"

class BaseActivity;

// Asks a guest to link an account of the platform, so that the heroes outlive the device.
class LoginDialog final : public BaseDialog, public View::OnClickListener {
 public:
  // When the next of the dialogs that open by themselves has closed.
  static void Show(BaseActivity& activity);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnClick(View& view) override;

 private:
  Child<View> btnLoginApple{this, "LoginPanel/Buttons/AppleButton"};
  Child<View> btnLoginGoogle{this, "LoginPanel/Buttons/GoogleButton"};
  Child<View> btnLoginFacebook{this, "LoginPanel/Buttons/FacebookButton"};
  Child<View> btnLoginGameCenter{this, "LoginPanel/Buttons/GameCenterButton"};
};
