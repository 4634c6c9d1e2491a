#include "app/base_app.h"

#include "core/logger.h"
#include "core/system_utils.h"
#include "engine/keyboard.h"
#include "engine/platform.h"
#include "ui/base_activity.h"
#include "ui/progress_dialog.h"

void BaseApp::OnAwake() {
  if (!ApiListenerList::sCurrent) ApiListenerList::sCurrent = &mApiListeners;
  BaseController::OnAwake();
}

void BaseApp::OnApplicationForeground() {
  BaseController::OnApplicationForeground();
  L::E("OnApplicationForeground");
}

void BaseApp::OnApplicationBackground() {
  BaseController::OnApplicationBackground();
  L::E("OnApplicationBackground");
}

void BaseApp::OnUpdate() {
  BaseController::OnUpdate();
  if (!IsDestroyed() && Keyboard::WentDown(Key::ESCAPE)) HandleBackPress();
}

// Nobody wants it on the first screen: on a phone that means to leave the game.
void BaseApp::HandleBackPress() {
  if (ProgressDialog::IsProgressDialogActive()) return;
  BaseActivity* activity = GetCurrentActivity();
  bool isConsumed = activity ? activity->HandleBackPress()
                             : sSingletonControllers.AnyFromNewest([](BaseController& c) { return c.OnBackPress(); });
  if (!isConsumed && Platform::IsPhone()) SystemUtils::KillApp();
}

void BaseApp::OnDestroyed() {
  BaseController::OnDestroyed();
  if (ApiListenerList::sCurrent == &mApiListeners) ApiListenerList::sCurrent = nullptr;
}
