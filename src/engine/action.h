#pragma once

#include <atomic>
#include <cstring>
#include <functional>
#include <type_traits>

// A call without arguments that knows who it is: timers, posts and cancellations compare it.
//   Action{this, &Shop::Refresh} equals every other Action made of the same object and method;
//   a lambda equals only its own copies.
class Action {
 public:
  Action() = default;
  Action(std::nullptr_t) {}

  template <class T, class Base>
    requires std::is_base_of_v<Base, T>
  Action(T* object, void (Base::*method)())
      : mCall([object, method] { (object->*method)(); }), mOwner(object) {
    static_assert(sizeof method <= sizeof mMethod);
    std::memcpy(mMethod, &method, sizeof method);
  }

  Action(void (*function)()) : mCall(function), mOwner(reinterpret_cast<const void*>(function)) {}

  template <class F>
    requires(std::is_invocable_v<F&> && !std::is_same_v<std::decay_t<F>, Action>)
  Action(F&& call) : mCall(std::forward<F>(call)) {
    static std::atomic<uintptr_t> sNext{1};
    mMethod[0] = sNext++;
  }

  void operator()() const {
    if (mCall) mCall();
  }
  explicit operator bool() const { return bool(mCall); }
  bool operator==(const Action& other) const {
    return mOwner == other.mOwner && mMethod[0] == other.mMethod[0] && mMethod[1] == other.mMethod[1];
  }

 private:
  std::function<void()> mCall;
  const void* mOwner = nullptr;
  uintptr_t mMethod[2] = {0, 0};
};
