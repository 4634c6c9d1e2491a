#include "app/screen_hooks.h"

#include "core/network_hooks.h"
#include "features/account/login_dialog.h"
#include "features/account/user_manager.h"
#include "features/start/network_error_dialog.h"
#include "ui/base_activity.h"

void ConnectScreens() {
  NetworkHooks::sShowMediatorDisconnect = [] {
    NetworkErrorDialog::Show(NetworkErrorDialog::TYPE_MEDIATOR_DISCONNECT);
  };
  UserManager::sShowLoginDialog = [] {
    if (BaseActivity* activity = BaseController::GetCurrentActivity()) LoginDialog::Show(*activity);
  };
}
