/*
 * Ties a screen to the activity stack and leads a back press through whatever is visible. An
 * activity makes itself the current one as it awakes; later ActivityStackManager calls OnPause
 * when another starts above it, and OnResume when it is on top again. HandleBackPress asks the
 * visible controllers by drawing order and ends the activity when none takes the press.
 */
#include "ui/base_activity.h"

#include <algorithm>
#include <climits>

#include "core/device/logger.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "ui/activity_stack_manager.h"
#include "ui/progress_dialog.h"

REGISTER(BaseActivity, BaseController).Needs<Canvas>();

// The higher is drawn in front.
static int GetOrder(const BaseUtilityController& controller) {
  const Canvas* canvas = Canvas::Of(controller.GetNode());
  // A nested canvas that doesn't override sorting is drawn with the one above it, so the order is
  // taken from there. Without any canvas, INT_MIN has the controller asked last.
  while (canvas && !canvas->IsOverridingSorting() && !canvas->IsRoot())
    canvas = Canvas::Above(canvas->GetNode());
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
  if (mFragmentStackManager.IsFragmentTransitioning()) return true;
  std::vector<std::pair<int, BaseUtilityController*>> seen;
  sAllControllers.ForEach([&](BaseUtilityController& controller) {
    if (controller.GetNode().IsActiveInHierarchy()) seen.emplace_back(GetOrder(controller), &controller);
  });
  // The list is walked backwards: A, B, C with orders 0, 5, 5 are asked as C, B, A. An unstable
  // sort could swap B and C.
  std::ranges::stable_sort(seen, {}, [](const auto& each) { return each.first; });
  // An earlier OnBackPress may have destroyed a controller that is still in the list.
  auto takes = [](const auto& each) { return !each.second->IsDestroyed() && each.second->OnBackPress(); };
  return std::any_of(seen.rbegin(), seen.rend(), takes) || FinishActivity();
}

// The newest activity is the current one from its first moment, and nothing is waited for any more.
void BaseActivity::OnAwake() {
  // Comes before the base class's OnAwake, so that what runs in there already finds this activity
  // as the current one.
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
