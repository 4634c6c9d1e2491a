#pragma once

#include <atomic>
#include <stdexcept>
#include <type_traits>
#include <utility>

// Thrown when a handle whose object is gone is used as if it were there.
struct DeadReference : std::logic_error {
  DeadReference() : std::logic_error("the object behind this handle is gone") {}
};

// What a Handle can point to: nodes and components. Their owner frees them at the end of the frame in which they were
// destroyed, after the last callback; from then on every handle to them is null.
class Object {
 public:
  Object() : mAnchor(new Anchor{this}) {}
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object() { Forget(); }

  // True from the moment its destruction was asked for.
  virtual bool IsGone() const = 0;

 protected:
  // Makes every handle null; the object itself may live on for a moment.
  void Forget() {
    if (!mAnchor) return;
    mAnchor->object = nullptr;
    Release(mAnchor);
    mAnchor = nullptr;
  }

 private:
  template <class T>
  friend class Handle;

  // Handles may be copied and dropped on any thread (an answer under way holds some); they are used on the main thread.
  struct Anchor {
    Object* object;
    std::atomic<int> count{1};
  };
  static void Release(Anchor* anchor) {
    if (anchor && anchor->count.fetch_sub(1, std::memory_order_acq_rel) == 1) delete anchor;
  }

  Anchor* mAnchor;
};

// The way to keep a node or component that somebody else owns. Passing one along within a call needs no handle: nothing is
// freed before the frame ends.
template <class T>
class Handle {
 public:
  Handle() = default;
  Handle(std::nullptr_t) {}
  Handle(T* object) : mObject(object), mAnchor(object ? AnchorOf(*object) : nullptr) { Hold(); }
  Handle(T& object) : Handle(&object) {}
  Handle(const Handle& other) : mObject(other.mObject), mAnchor(other.mAnchor) { Hold(); }
  Handle(Handle&& other) noexcept
      : mObject(std::exchange(other.mObject, nullptr)), mAnchor(std::exchange(other.mAnchor, nullptr)) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Handle(const Handle<U>& other) : Handle(other.Get()) {}
  ~Handle() { Object::Release(mAnchor); }
  Handle& operator=(Handle other) noexcept {
    std::swap(mObject, other.mObject);
    std::swap(mAnchor, other.mAnchor);
    return *this;
  }

  T* Get() const { return mAnchor && mAnchor->object ? mObject : nullptr; }
  T& operator*() const { return Checked(); }
  T* operator->() const { return &Checked(); }
  explicit operator bool() const { return Get() != nullptr; }
  bool operator==(const Handle& other) const { return Get() == other.Get(); }
  bool operator==(const T* other) const { return Get() == other; }
  bool operator==(std::nullptr_t) const { return Get() == nullptr; }

 private:
  // T may be an interface that a component implements beside its base class.
  static Object::Anchor* AnchorOf(T& object) {
    if constexpr (std::is_base_of_v<Object, T>) {
      return static_cast<const Object&>(object).mAnchor;
    } else {
      return dynamic_cast<Object&>(object).mAnchor;
    }
  }
  void Hold() {
    if (mAnchor) mAnchor->count.fetch_add(1, std::memory_order_relaxed);
  }
  T& Checked() const {
    if (T* object = Get()) return *object;
    throw DeadReference();
  }

  T* mObject = nullptr;
  Object::Anchor* mAnchor = nullptr;
};
