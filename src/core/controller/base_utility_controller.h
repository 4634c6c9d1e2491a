#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/controller/base_template_controller.h"
#include "core/controller/child.h"
#include "core/controller/delayed_action_helper.h"
#include "core/controller/listener_list.h"
#include "core/controller/view_utils.h"
#include "core/device/asset.h"
#include "core/tools/texts.h"
#include "engine/tween.h"

class BaseActivity;
class BaseFragment;
class BaseUtilityController;
class Camera;
struct ActivityType;

// What a controller is to the others: screens announce their lives, managers hear answers first.
enum class ControllerKind { OTHER, APP, MANAGER, ACTIVITY, FRAGMENT, DIALOG };

// An activity or a fragment: knows the controllers that live in it.
struct ControllerOwner {
  virtual ~ControllerOwner() = default;
  virtual Node* GetScreensParent() { return nullptr; }  // below which its pages and dialogs are made
  ListenerList<BaseUtilityController> mSubControllers;  // oldest first
};

// The second layer: the registry of living controllers, their owners, and what every controller can do with a
// short word: timers, work on other threads, looking up its views.
class BaseUtilityController : public BaseTemplateController {
 public:
  ~BaseUtilityController() override;

  virtual ControllerKind GetKind() const { return ControllerKind::OTHER; }

  // Every controller from its creation to its end, in order of creation.
  static ListenerList<BaseUtilityController> sAllControllers;
  // The controllers that no activity owns: managers, and what outlives scenes.
  static ListenerList<BaseUtilityController> sSingletonControllers;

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

  // ---- Screens (ui/controller_screens.cpp). Flags are those of ActivityStackManager and FragmentStackManager.
  static void StartActivity(const ActivityType* activityType, int flags = 0);
  static bool FinishActivity();
  static void RestartApp();
  template <class T>
  T& StartFragment(int flags = 0) {
    return static_cast<T&>(StartFragment(ClassInfo::Of<T>(), flags));
  }
  static BaseActivity* GetCurrentActivity();
  static bool IsCurrentActivity(const ActivityType* activityType);
  static BaseFragment* GetCurrentFragment();
  BaseActivity* GetActivity() const;  // its own; of those that have none, the current one
  BaseFragment* GetFragment() const;
  Camera* GetCamera() const;
  static int GetTargetFrameRate();

  // ---- Assets: see AssetManager. What a controller has asked for is given back when it goes.
  template <class T>
  AssetPtr<T> GetAsset(const std::string& assetName) {
    return CastAsset<T>(GetAsset(assetName, LoadAnyAsset<T>));
  }
  template <class T>
  void GetAssetAsync(const std::string& assetName, bool isLocalAsset,
                     std::function<void(AssetPtr<T>)> completeAction, Action errorAction = {},
                     Action downloadingAction = {}) {
    auto complete = [completeAction = std::move(completeAction)](const AnyAsset& asset) {
      completeAction(CastAsset<T>(asset));
    };
    GetAssetAsync(assetName, LoadAnyAsset<T>, isLocalAsset, std::move(complete), std::move(errorAction),
                  std::move(downloadingAction));
  }
  SpritePtr GetSpriteFromAtlas(const std::string& spriteName, AtlasType atlasType);
  void GetSpriteFromAtlasAsync(const std::string& spriteName, AtlasType atlasType, bool isLocalAsset,
                               std::function<void(SpritePtr)> completeAction, Action errorAction = {},
                               Action downloadingAction = {});
  void UnloadAssets();

  // ---- Making things from templates. One with a canvas of its own lies above all older ones, and a dialog above
  // all others.
  static Node* CreatePrefab(const std::string& prefabName, Node* parent,
                            bool isCanvasRequired = false);  // null: there is none
  // A new node that carries a T, and is named after it if nothing else is said. Throws when there is none.
  template <class T>
  static T& CreatePrefab(const std::string& prefabName, Node* parent, bool isCanvasRequired = false) {
    Node* node = CreatePrefab(prefabName, parent, isCanvasRequired);
    T* component = node ? node->GetComponent<T>() : nullptr;
    if (!component) ThrowMissingPrefab(prefabName, node);
    return *component;
  }
  template <class T>
  static T& CreatePrefab(Node* parent, bool isCanvasRequired = false) {
    return CreatePrefab<T>(ClassInfo::Of<T>().GetName(), parent, isCanvasRequired);
  }
  // A node with nothing but a T, named after it. Without a parent in the current activity, or where it outlives
  // all activities.
  template <class T>
  static T& CreateController(bool isDontDestroyOnLoad, Node* parent = nullptr) {
    if (!parent && !isDontDestroyOnLoad) parent = GetCurrentSceneRoot();
    Node& node = Node::Create(ClassInfo::Of<T>().GetName(), parent);
    if (isDontDestroyOnLoad) node.SurviveSceneChanges();
    return node.AddComponent<T>();
  }
  // Above an activity or fragment, with which it ends, or for nobody: then it survives scene changes.
  template <class T>
  static T& CreateDialog(ControllerOwner* owner = nullptr) {
    T& dialog = CreatePrefab<T>(owner ? owner->GetScreensParent() : nullptr, true);
    if (!dialog.GetNode().GetParent()) dialog.GetNode().SurviveSceneChanges();
    return dialog;
  }

  // ---- Looking up views below this node, by name or path: see ViewUtils
  template <class T>
  T* FindOptional(std::string_view name) const {
    return ViewUtils::Find<T>(GetNode(), name);
  }
  // Must be there: a layout that lacks it is a fault of ours.
  template <class T>
  T& Find(std::string_view name) const {
    if (T* view = FindOptional<T>(name)) return *view;
    if constexpr (std::is_same_v<T, Node>)
      ThrowMissing(name, "node");
    else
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
  void OnEnabled() override;
  void OnResume() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 protected:
  ControllerOwner* GetOwnerActivity() const { return mActivity.Get(); }
  ControllerOwner* GetOwnerFragment() const { return mFragment.Get(); }

 private:
  BaseFragment& StartFragment(const ClassInfo& type, int flags);
  static Node* GetCurrentSceneRoot();
  AnyAsset GetAsset(const std::string& assetName, AssetLoader loader);
  void GetAssetAsync(const std::string& assetName, AssetLoader loader, bool isLocalAsset,
                     std::function<void(const AnyAsset&)> completeAction, Action errorAction,
                     Action downloadingAction);
  [[noreturn]] static void ThrowMissingPrefab(const std::string& prefabName, Node* node);
  void FindOwners();
  void LeaveRegistry();
  [[noreturn]] void ThrowMissing(std::string_view name, const std::string& type) const;

  Handle<ControllerOwner> mActivity, mFragment;
  DelayedActionHelper mDelayedActionHelper;
  std::vector<std::string> mLoadedAssets;  // a name for each reference that it holds
};
