#pragma once

#include "core/controller/listener_list.h"
#include "model/values.h"

class ApiRequest;
class ApiResponse;
enum class ApiMethodType : int;

#define API_HOOKS(V)                                                            \
  V(OnApiRequestSend, ApiMethodType methodType, const Ref<ApiRequest>& request) \
  V(OnApiResponseReceive, ApiMethodType methodType, const Ref<ApiResponse>& apiResponse, bool isSuccess)

// Hears of the requests that go out to the backend and of their results.
class ApiListener {
 public:
#define DECLARE_HOOK(name, ...) \
  virtual void name(__VA_ARGS__) {}
  API_HOOKS(DECLARE_HOOK)
#undef DECLARE_HOOK
};

// The listeners of the backend's answers: the application object first, managers next, so that what screens
// ask them is up to date, then all others; each group in the order of registration.
class ApiListenerList {
 public:
  enum Rank { APP, MANAGER, OTHER };

  void Add(ApiListener& listener, Rank rank) { mRanks[rank].Add(listener); }
  void Remove(ApiListener& listener) {
    for (auto& rank : mRanks) rank.Remove(listener);
  }
  template <class F>
  void ForEach(F&& call) {
    std::vector<ApiListener*> round;
    for (auto& rank : mRanks) rank.ForEach([&](ApiListener& listener) { round.push_back(&listener); });
    for (ApiListener* listener : round) call(*listener);
  }

  // The application's, while it lives.
  static inline ApiListenerList* sCurrent = nullptr;

 private:
  ListenerList<ApiListener> mRanks[3];
};
