/*
 * Adds listening and announcing to the life-cycle hooks: creation sets up the controller's ears,
 * destruction frees them, and each stage is told to the LifecycleListeners when an activity,
 * fragment or dialog goes through it.
 */
#include "core/controller/base_controller.h"

#include "core/controller/ears.h"
#include "core/controller/listeners.h"

namespace {

// Relies on the order of ControllerKind: whatever stands from ACTIVITY on is announced.
void Announce(BaseController& controller, void (LifecycleListener::*hook)(BaseController&)) {
  if (controller.GetKind() >= ControllerKind::ACTIVITY) Tell(hook, controller);
}

}  // namespace

BaseController::BaseController() = default;
BaseController::~BaseController() = default;

void BaseController::OnAwake() {
  BaseUtilityController::OnAwake();
  mEars = Ears::Of(*this);
  Announce(*this, &LifecycleListener::OnAControllerAwake);
}

void BaseController::OnStart() {
  BaseUtilityController::OnStart();
  Announce(*this, &LifecycleListener::OnAControllerStart);
}

void BaseController::OnResume() {
  Announce(*this, &LifecycleListener::OnAControllerResume);
  BaseUtilityController::OnResume();
}

void BaseController::OnPause() {
  BaseUtilityController::OnPause();
  Announce(*this, &LifecycleListener::OnAControllerPause);
}

void BaseController::OnDestroyed() {
  // Before the announcement, so that it doesn't hear of its own end through them.
  mEars = nullptr;
  BaseUtilityController::OnDestroyed();
  Announce(*this, &LifecycleListener::OnAControllerDestroy);
}
