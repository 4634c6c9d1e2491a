#pragma once

#include "core/controller/base_controller.h"
#include "ui/fragment_stack_manager.h"

struct ActivityType;

// A whole screen world. Its scene has a root node "Root" with the children "MainCamera" and "Activity", which
// carries this component and has a child "PageContainer" for pages and dialogs (the template SceneRoot brings
// all that).
class BaseActivity : public BaseController, public ControllerOwner {
 public:
  ControllerKind GetKind() const final { return ControllerKind::ACTIVITY; }
  virtual const ActivityType* GetActivityType() const { return nullptr; }
  static const ActivityType* TypeOf(const BaseController& controller);  // null for what is no activity

  Node* GetSceneRoot() const { return GetNode().GetParent(); }
  Node* GetPageContainer() const { return GetNode().FindChild("PageContainer"); }
  Node* GetScreensParent() override { return GetPageContainer() ? GetPageContainer() : GetSceneRoot(); }
  Camera* GetMainCamera() const;
  FragmentStackManager& GetFragmentStackManager() { return mFragmentStackManager; }

  // The way of the back key and of back buttons. All that can be seen is asked, from the front to the back; of what
  // lies equally far in front, the newest first. When nobody wants it the activity ends. False when it is the last one.
  bool HandleBackPress();

  void OnAwake() override;
  void OnStart() override;
  void OnResume() override;
  void OnPause() override;
  void OnDestroyed() override;

 private:
  FragmentStackManager mFragmentStackManager{*this};
};
