#pragma once

#include <atomic>

#include "engine/component.h"

class BoundChild;

// The root of every screen, manager and match object. It turns the engine's callbacks into hooks with a fixed
// order:
//
//   created             OnAwake, its Child fields are found (see child.h), BindViews, AssignObjects
//   started             SetListeners, PrepareUi, OnStart, OnResume
//   first frame         OnLayoutReady
//   every step, frame   OnFixedUpdate, OnUpdate, OnLateUpdate
//   destroyed           OnPause, OnDestroyed
//
// An override calls the base class's version first. Hooks stay public: which of them a class overrides
// decides what it is called for.
class BaseTemplateController : public Component {
 public:
  virtual void BindViews() {}      // look up child views that aren't fields
  virtual void AssignObjects() {}  // initialise fields
  virtual void SetListeners() {}   // attach click and input handlers
  virtual void PrepareUi() {}      // fill texts and the first looks
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnEnabled() {}  // each time it becomes enabled, from the creation on
  virtual void OnDisabled() {}
  virtual void OnResume() {}  // at start, and whenever the owning screen is uncovered
  virtual void OnPause() {
  }  // whenever the owning screen is covered, and at destruction, then perhaps once more
  virtual void OnLayoutReady() {}
  virtual void OnApplicationFocused() {}
  virtual void OnApplicationForeground() {}
  virtual void OnApplicationBackground() {}
  virtual void OnApplicationKill() {}
  virtual void OnFixedUpdate() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnDestroyed() {}
  virtual bool OnBackPress() { return false; }  // true when the back key was meant for it
  virtual void Destroy();                       // its node, at the end of the frame

  bool IsOnAwakeCalled() const { return mIsOnAwakeCalled; }
  bool IsOnStartCalled() const { return mIsOnStartCalled; }
  bool IsLayoutReady() const { return mIsOnLayoutReadyCalled; }
  bool IsDestroyed() const { return mIsDestroyed; }

  // Read by network threads too.
  static bool IsApplicationInBackground() { return sIsAppInBackground; }
  static bool IsApplicationInForeground() { return !sIsAppInBackground; }

  // Says whether a controller may come to life. While the answer is no it gets no hook, for good: a run that
  // begins in another than the first scene keeps that scene's screens inert. The activity stack sets it.
  static bool (*sIsCreationAllowed)(BaseTemplateController& controller);

  void Created() final;
  void Enabled() final;
  void Started() final;
  void FixedStep() final;
  void FrameUpdate() final;
  void LateUpdate() final;
  void Disabled() final;
  void Destroyed() final;
  void FocusChanged(bool hasFocus) final;
  void PauseChanged(bool isPaused) final;
  void Quitting() final;

 private:
  friend class BoundChild;

  static std::atomic<bool> sIsAppInBackground;

  BoundChild* mBoundChildren = nullptr;

  bool mIsOnAwakeCalled = false;
  bool mIsOnStartCalled = false;
  bool mIsOnLayoutReadyCalled = false;
  bool mIsDestroyed = false;
};
