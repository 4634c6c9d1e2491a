#include "ui/base_activity.h"

#include "core/device/logger.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "ui/activity_stack_manager.h"
#include "ui/progress_dialog.h"

REGISTER(BaseActivity, BaseController).Needs<Canvas>();

const ActivityType* BaseActivity::TypeOf(const BaseController& controller) {
  auto* activity = dynamic_cast<const BaseActivity*>(&controller);
  return activity ? activity->GetActivityType() : nullptr;
}

Camera* BaseActivity::GetMainCamera() const {
  Node* camera = GetSceneRoot() ? GetSceneRoot()->FindChild("MainCamera") : nullptr;
  return camera ? camera->GetComponent<Camera>() : nullptr;
}

bool BaseActivity::HandleBackPress() {
  auto takes = [](BaseUtilityController& controller) {
    return !controller.IsDestroyed() && controller.OnBackPress();
  };
  return sSingletonControllers.AnyFromNewest(takes) || mFragmentStackManager.IsFragmentTransitioning() ||
         mSubControllers.AnyFromNewest(takes) || FinishActivity();
}

// The newest activity is the current one from its first moment, and nothing is waited for any more.
void BaseActivity::OnAwake() {
  if (auto* stack = ActivityStackManager::GetInstance()) stack->SetCurrentActivity(*this);
  BaseController::OnAwake();
  L::E("Activity.OnAwake: ", GetClass().GetName());
  ProgressDialog::Hide();
}

void BaseActivity::OnStart() {
  BaseController::OnStart();
  L::E("Activity.OnStart: ", GetClass().GetName());
}

void BaseActivity::OnResume() {
  BaseController::OnResume();
  L::E("Activity.OnResume: ", GetClass().GetName());
}

void BaseActivity::OnPause() {
  BaseController::OnPause();
  L::E("Activity.OnPause: ", GetClass().GetName());
}

void BaseActivity::OnDestroyed() {
  BaseController::OnDestroyed();
  L::E("Activity.OnDestroyed: ", GetClass().GetName());
}
