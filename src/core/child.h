#pragma once

#include "core/view_utils.h"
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
class BoundChild {
 public:
  BoundChild(const BoundChild&) = delete;

  // Finds the children of a controller that is being created.
  static void BindAll(BaseTemplateController& owner);

 protected:
  BoundChild(BaseTemplateController* owner, const char* path, bool isOptional);
  ~BoundChild() = default;
  virtual bool Bind(const Node& top, const char* path) = 0;  // false when there is none

 private:
  BoundChild* const mNext;
  const char* const mPath;
  const bool mIsOptional;
};

template <class T>
class Child : public Handle<T>, private BoundChild {
 public:
  Child(BaseTemplateController* owner, const char* path) : Child(owner, path, false) {}
  using Handle<T>::operator=;

 protected:
  Child(BaseTemplateController* owner, const char* path, bool isOptional)
      : BoundChild(owner, path, isOptional) {}

 private:
  bool Bind(const Node& top, const char* path) override {
    *this = Handle<T>(ViewUtils::Find<T>(top, path));
    return bool(*this);
  }
};

template <class T>
class OptionalChild : public Child<T> {
 public:
  OptionalChild(BaseTemplateController* owner, const char* path) : Child<T>(owner, path, true) {}
  using Handle<T>::operator=;
};
