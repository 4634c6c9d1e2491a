#pragma once

#include "core/controller/view_utils.h"
#include "engine/object.h"

class BaseTemplateController;

// A view that a controller's layout has below its node; a line declares it and finds it:
//
//   class AlertDialog : public BaseDialog {
//     Child<View> btnPositive{this, "PositiveButton"};
//     Child<Label> tvTitle{this, "Title/Text"};
//     OptionalChild<View> btnClose{this, "CloseButton"};
//
// The path is searched like by ViewUtils::Find, just before BindViews; "" is the controller's own node. A
// missing child is an error that names all that are missing, a missing optional one is null. T is a
// component, whose header is needed, or Node.
//
// A view on a hidden page isn't created yet, but may be filled already: used before it is bound, a child is
// looked up there and then.
class BoundChild {
 public:
  BoundChild(const BoundChild&) = delete;

  // Finds the children of a controller that is being created.
  static void BindAll(BaseTemplateController& owner);

 protected:
  BoundChild(BaseTemplateController* owner, const char* path, bool isOptional);
  ~BoundChild() = default;
  virtual bool Bind(const Node& top, const char* path) = 0;  // false when there is none
  void BindEarly() const {
    if (!mIsBound) LookUp();
  }

 private:
  void LookUp() const;

  BaseTemplateController& mOwner;
  BoundChild* const mNext;
  const char* const mPath;
  const bool mIsOptional;
  bool mIsBound = false;
};

template <class T>
class Child : public Handle<T>, private BoundChild {
 public:
  Child(BaseTemplateController* owner, const char* path) : Child(owner, path, false) {}
  using Handle<T>::operator=;

  T* Get() const { return BindEarly(), Handle<T>::Get(); }
  T& operator*() const { return BindEarly(), Handle<T>::operator*(); }
  T* operator->() const { return BindEarly(), Handle<T>::operator->(); }
  explicit operator bool() const { return Get() != nullptr; }

 protected:
  Child(BaseTemplateController* owner, const char* path, bool isOptional)
      : BoundChild(owner, path, isOptional) {}

 private:
  bool Bind(const Node& top, const char* path) override {
    *this = Handle<T>(ViewUtils::Find<T>(top, path));
    return Handle<T>::Get() != nullptr;
  }
};

template <class T>
class OptionalChild : public Child<T> {
 public:
  OptionalChild(BaseTemplateController* owner, const char* path) : Child<T>(owner, path, true) {}
  using Handle<T>::operator=;
};
