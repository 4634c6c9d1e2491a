/*
 * Turns the engine's callbacks into hooks, with flags that one step sets for the later ones:
 * Created sets mIsOnAwakeCalled if creation is allowed, Started needs that and sets
 * mIsOnStartCalled, and the step and frame callbacks need the latter. Focus, pause and quitting
 * are passed on without a look at these flags.
 */
#include "core/controller/base_template_controller.h"

#include "core/controller/child.h"
#include "engine/log.h"
#include "engine/node.h"

bool (*BaseTemplateController::sIsCreationAllowed)(BaseTemplateController&) = [](BaseTemplateController&) {
  return true;
};
std::atomic<bool> BaseTemplateController::sIsAppInBackground{false};

void BaseTemplateController::Destroy() {
  GetNode().Destroy();
  mIsDestroyed = true;
}

void BaseTemplateController::Created() {
  if (!sIsCreationAllowed(*this)) return;
  // Set before the hooks, so that Destroyed still runs OnPause and OnDestroyed if one of them
  // throws.
  mIsOnAwakeCalled = true;
  OnAwake();
  BoundChild::BindAll(*this);
  BindViews();
  AssignObjects();
}

void BaseTemplateController::Enabled() {
  if (mIsOnAwakeCalled) OnEnabled();
}

void BaseTemplateController::Disabled() {
  if (mIsOnAwakeCalled) OnDisabled();
}

void BaseTemplateController::Started() {
  if (!mIsOnAwakeCalled) return;
  mIsOnStartCalled = true;
  SetListeners();
  PrepareUi();
  OnStart();
  OnResume();
}

void BaseTemplateController::FixedStep() {
  if (mIsOnStartCalled) OnFixedUpdate();
}

void BaseTemplateController::FrameUpdate() {
  if (!mIsOnStartCalled) return;
  if (!mIsOnLayoutReadyCalled) {
    // Set first, so that a hook that throws isn't tried again on the next frame.
    mIsOnLayoutReadyCalled = true;
    OnLayoutReady();
  }
  OnUpdate();
}

void BaseTemplateController::LateUpdate() {
  if (mIsOnStartCalled) OnLateUpdate();
}

void BaseTemplateController::Destroyed() {
  // Also when it never started: OnPause may come without an OnResume before it.
  if (mIsOnAwakeCalled) {
    // Whatever a screen's own code does here, it must leave the lists of listeners.
    Guarded("OnPause of a controller that is destroyed", [this] { OnPause(); });
    Guarded("OnDestroyed", [this] { OnDestroyed(); });
  }
  mIsDestroyed = true;
}

void BaseTemplateController::FocusChanged(bool hasFocus) {
  if (!hasFocus) return;
  sIsAppInBackground = false;
  OnApplicationFocused();
}

void BaseTemplateController::PauseChanged(bool isPaused) {
  sIsAppInBackground = isPaused;
  if (isPaused) {
    OnApplicationBackground();
  } else {
    OnApplicationForeground();
  }
}

void BaseTemplateController::Quitting() { OnApplicationKill(); }
