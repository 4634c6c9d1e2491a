#include "core/controller/base_controller.h"
#include "engine/clock.h"
#include "ui/activity_stack_manager.h"
#include "ui/base_activity.h"
#include "ui/base_fragment.h"

// The short ways from every controller to the screens.

namespace {

ActivityStackManager& GetStack() { return ActivityStackManager::InitSingleton(); }

}  // namespace

// ---- Activities
void BaseUtilityController::StartActivity(const ActivityType* activityType, int flags) {
  GetStack().StartActivity(*activityType, flags);
}
bool BaseUtilityController::FinishActivity() { return GetStack().FinishCurrentActivity(); }
void BaseUtilityController::RestartApp() {
  StartActivity(ActivityType::SPLASH, ActivityStackManager::FLAG_CLEAR_STACK);
}

BaseActivity* BaseUtilityController::GetCurrentActivity() { return GetStack().GetCurrentActivity(); }
bool BaseUtilityController::IsCurrentActivity(const ActivityType* activityType) {
  BaseActivity* activity = GetCurrentActivity();
  return activity && activity->GetActivityType() == activityType;
}
BaseActivity* BaseUtilityController::GetActivity() const {
  ControllerOwner* owner = GetOwnerActivity();
  return owner ? static_cast<BaseActivity*>(owner) : GetCurrentActivity();
}
Node* BaseUtilityController::GetCurrentSceneRoot() {
  BaseActivity* activity = GetCurrentActivity();
  return activity ? activity->GetSceneRoot() : nullptr;
}

Camera* BaseUtilityController::GetCamera() const {
  BaseActivity* activity = GetActivity();
  return activity ? activity->GetMainCamera() : nullptr;
}
int BaseUtilityController::GetTargetFrameRate() { return Clock::GetTargetFrameRate(); }

// ---- Fragments
BaseFragment& BaseUtilityController::StartFragment(const ClassInfo& type, int flags) {
  BaseActivity* activity = GetActivity();
  if (!activity) throw DeadReference();
  return activity->GetFragmentStackManager().StartFragment(type, flags);
}
BaseFragment* BaseUtilityController::GetCurrentFragment() {
  BaseActivity* activity = GetCurrentActivity();
  return activity ? activity->GetFragmentStackManager().GetCurrentFragment() : nullptr;
}
BaseFragment* BaseUtilityController::GetFragment() const {
  return static_cast<BaseFragment*>(GetOwnerFragment());
}
