#include "ui/base_activity.h"

#include <algorithm>
#include <climits>

#include "core/device/logger.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "ui/activity_stack_manager.h"
#include "ui/progress_dialog.h"

REGISTER(BaseActivity, BaseController).Needs<Canvas>();

// Of dialogs: the higher lies in front.
static int GetDialogOrder(const BaseUtilityController& controller) {
  if (controller.GetKind() != ControllerKind::DIALOG) return INT_MIN;
  const auto* canvas = controller.GetNode().GetComponent<Canvas>();
  return canvas ? canvas->GetSortingOrder() : INT_MIN;
}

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
  int front = INT_MIN;  // what nobody owns doesn't take the key from a dialog that has opened over it
  mSubControllers.ForEach([&](BaseUtilityController& controller) {
    if (controller.GetNode().IsActiveInHierarchy()) front = std::max(front, GetDialogOrder(controller));
  });
  auto takesInFront = [&](BaseUtilityController& controller) {
    const int order = GetDialogOrder(controller);
    return (order == INT_MIN || order > front) && takes(controller);
  };
  return sSingletonControllers.AnyFromNewest(takesInFront) ||
         mFragmentStackManager.IsFragmentTransitioning() || mSubControllers.AnyFromNewest(takes) ||
         FinishActivity();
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
