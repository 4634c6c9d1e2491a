#pragma once

#include "engine/class_info.h"
#include "engine/object.h"

class Node;

// A piece of behaviour or looks on a node. The node owns it.
//
// The engine calls, each one guarded (an exception is logged, the game goes on):
//   Created       once, when the node is active for the first time: inside AddComponent or the instantiation, or later, when
//                 an inactive node is activated. Parents come before children.
//   Enabled       right after Created, and each time the component becomes active and enabled again
//   Started       once, before its first FrameUpdate and never inside the creating call
//   FixedStep     every fixed step, once started
//   FrameUpdate   every frame, once started
//   LateUpdate    every frame after all FrameUpdates
//   Disabled      when it stops being active and enabled, also before its destruction
//   Destroyed     at the end of the frame in which its destruction was asked for, if it was ever created
// and on every component, even one that was never created:
//   FocusChanged, PauseChanged, Quitting
class Component : public Object {
 public:
  Node& GetNode() const { return *mNode; }
  const ClassInfo& GetClass() const { return *mClass; }

  bool IsEnabled() const { return mIsEnabled; }
  void SetEnabled(bool isEnabled);
  bool IsActiveAndEnabled() const;  // enabled, and its node active up to the root
  bool IsGone() const override { return mIsGone; }

  // Takes this component off its node, at the end of the frame.
  void Remove();

  virtual void Created() {}
  virtual void Enabled() {}
  virtual void Started() {}
  virtual void FixedStep() {}
  virtual void FrameUpdate() {}
  virtual void LateUpdate() {}
  virtual void Disabled() {}
  virtual void Destroyed() {}
  virtual void FocusChanged(bool hasFocus) {}
  virtual void PauseChanged(bool isPaused) {}
  virtual void Quitting() {}

  // Takes over the settings of another component of the same class, when a live node is copied. Comes before Created.
  // By itself it copies the fields that layouts can set.
  virtual void CopyFrom(const Component& other);

 protected:
  Component() = default;

 private:
  friend class Node;
  friend class Loop;

  // Brings Created, Enabled and Disabled up to date with the node's state.
  void Refresh();
  void Call(const char* name, void (Component::*callback)());
  void Call(const char* name, void (Component::*callback)(bool), bool value);

  Node* mNode = nullptr;
  const ClassInfo* mClass = nullptr;
  bool mIsEnabled = true;  // as asked for
  bool mIsOn = false;      // Enabled was the last call, not Disabled
  bool mIsCreated = false, mIsStarted = false, mIsGone = false;
  bool mIsBuried = false;  // has had its last callback
};
