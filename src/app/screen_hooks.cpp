#include "app/screen_hooks.h"

#include "account/login_dialog.h"
#include "account/network_error_dialog.h"
#include "account/user_manager.h"
#include "core/network_hooks.h"
#include "ui/base_activity.h"

void ConnectScreens() {
  NetworkHooks::sShowMediatorDisconnect = [] {
    NetworkErrorDialog::Show(NetworkErrorDialog::TYPE_MEDIATOR_DISCONNECT);
  };
  UserManager::sShowLoginDialog = [] {
    if (BaseActivity* activity = BaseController::GetCurrentActivity()) LoginDialog::Show(*activity);
  };
}
