#include "engine/component.h"

#include "engine/log.h"
#include "engine/loop.h"
#include "engine/node.h"

REGISTER(Component, void).Set("enabled", &Component::SetEnabled);

void Component::Call(const char* name, void (Component::*callback)()) {
  try {
    (this->*callback)();
  } catch (...) {
    LogCurrentException(mClass->GetName() + "::" + name + " of " + mNode->GetPath());
  }
}

void Component::Call(const char* name, void (Component::*callback)(bool), bool value) {
  try {
    (this->*callback)(value);
  } catch (...) {
    LogCurrentException(mClass->GetName() + "::" + name + " of " + mNode->GetPath());
  }
}

bool Component::IsActiveAndEnabled() const { return mIsEnabled && !mIsGone && mNode->IsActiveInHierarchy(); }

void Component::SetEnabled(bool isEnabled) {
  mIsEnabled = isEnabled;
  if (mNode) Refresh();
}

void Component::CopyFrom(const Component& other) {
  for (const ClassInfo::Attribute* attribute : mClass->GetAttributes()) {
    if (attribute->copy) attribute->copy(*this, other);
  }
}

void Component::Remove() {
  if (mIsGone) return;
  mIsGone = true;
  Loop::AddDoomed(*this);
}

void Component::Refresh() {
  if (mIsBuried) return;
  bool isActive = mNode->IsActiveInHierarchy();
  if (isActive && !mIsCreated) {
    mIsCreated = true;
    Call("Created", &Component::Created);
    isActive = mNode->IsActiveInHierarchy();
  }
  bool isOn = isActive && mIsEnabled;
  if (isOn == mIsOn) return;
  mIsOn = isOn;
  if (isOn) {
    Call("Enabled", &Component::Enabled);
    if (!mIsStarted) Loop::AddStart(*this);
  } else {
    Call("Disabled", &Component::Disabled);
  }
}
