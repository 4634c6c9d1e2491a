#pragma once

#include <string>
#include <string_view>

#include "core/base_template_controller.h"
#include "core/delayed_action_helper.h"
#include "core/listeners.h"
#include "core/texts.h"
#include "core/view_utils.h"
#include "engine/tween.h"

// What a controller is to the others: screens announce their lives, managers hear answers first.
enum class ControllerKind { OTHER, APP, MANAGER, ACTIVITY, FRAGMENT, DIALOG };

// An activity or a fragment: knows the controllers that live in it.
struct ControllerOwner {
  virtual ~ControllerOwner() = default;
  ListenerList<BaseController> mSubControllers;  // oldest first
};

// The second layer: the registry of living controllers, their owners, and what every controller can do with a
// short word: timers, work on other threads, looking up its views.
class BaseUtilityController : public BaseTemplateController,
                              public LifecycleListener,
                              public PushNotificationListener {
 public:
  virtual ControllerKind GetKind() const { return ControllerKind::OTHER; }

  // Every controller from its creation to its end, in order of creation.
  static ListenerList<BaseController> sAllControllers;
  // Those that no activity owns: managers, and what outlives scenes. They are offered the back key first.
  static ListenerList<BaseController> sSingletonControllers;

  // ---- Timers, in game time: see DelayedActionHelper
  void InvokeDelayedAction(float delayTime, Action action, bool isCancelPreviousTrigger = false);
  void InvokeActionInNextFrame(Action action, bool isCancelPreviousTrigger = false);
  void CancelDelayedAction(const Action& action);
  void InvokeRepeatingAction(float repeatTime, Action action, bool isTriggerImmediately = false);
  void CancelRepeatingAction(const Action& action);
  // Runs the action now if this controller is active and has started, or else as soon as it is: a screen may
  // fill views that aren't there yet. Without `isCallAfterPrepareUI` it only waits for the creation.
  void Post(Action action, bool isCallAfterPrepareUI = true);

  static void InvokeOnMainThread(Action action);
  static void InvokeOnBackgroundThread(Action action);

  // A sequence of tweens that ends, unfinished, with this controller.
  Tween CreateSequence() { return Tween::Sequence(*this); }

  // ---- Looking up views below this node, by name or path: see ViewUtils
  template <class T>
  T* FindOptional(std::string_view name) const {
    return ViewUtils::Find<T>(GetNode(), name);
  }
  // Must be there: a layout that lacks it is a fault of ours.
  template <class T>
  T& Find(std::string_view name) const {
    if (T* view = FindOptional<T>(name)) return *view;
    ThrowMissing(name, ClassInfo::Of<T>().GetName());
  }
  template <class T>
  T* FindWithTag(std::string_view tag) const {
    return ViewUtils::FindWithTag<T>(GetNode(), tag);
  }
  template <class T>
  T* FindInParent(std::string_view name = "") const {
    return ViewUtils::FindInParent<T>(GetNode(), name);
  }

  void OnAwake() override;
  void OnStart() override;
  void OnEnabled() override;
  void OnResume() override;
  void OnPause() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 protected:
  ControllerOwner* GetOwnerActivity() const { return mActivity.Get(); }
  ControllerOwner* GetOwnerFragment() const { return mFragment.Get(); }
  BaseController& Self();
  void LeaveRegistry();

 private:
  bool IsAnnounced() const { return GetKind() >= ControllerKind::ACTIVITY; }
  void Announce(void (LifecycleListener::*hook)(BaseController&));
  void FindOwners();
  [[noreturn]] void ThrowMissing(std::string_view name, const std::string& type) const;

  Handle<ControllerOwner> mActivity, mFragment;
  DelayedActionHelper mDelayedActionHelper;
};
