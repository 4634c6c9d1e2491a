#pragma once

#include <any>
#include <string>
#include <utility>
#include <vector>

#include "core/controller/listener_list.h"

// What comes with an event: values whose number and types belong to its id.
class EventData {
 public:
  EventData() = default;
  template <class... T>
  static EventData Of(T... values) {
    EventData data;
    (data.mValues.emplace_back(std::move(values)), ...);
    return data;
  }

  size_t GetCount() const { return mValues.size(); }
  // Throws std::bad_any_cast when the value has another type than the sender gave it.
  template <class T>
  const T& Get(size_t index) const {
    return std::any_cast<const T&>(mValues.at(index));
  }

 private:
  std::vector<std::any> mValues;
};

#define EVENT_HOOKS(V) V(OnEventReceive)
class EventListener {
 public:
  virtual void OnEventReceive(int e, const EventData& datas) {}
};

// The in-app news: a class announces something by id, every listener hears it, on the main thread and in the
// order of registration. A class draws its ids once and keeps them in its EVENT_ fields:
//   inline const int ConfigManager::EVENT_CONFIG_RECEIVED = EventManager::GetNewEventId();
class EventManager {
 public:
  static EventManager& GetInstance();
  static int GetNewEventId();  // 1, 2, 3, ...

  bool AddListener(EventListener& listener) { return mListeners.Add(listener); }
  void RemoveListener(EventListener& listener) { mListeners.Remove(listener); }
  // From any thread. On the main thread all listeners have been called when it returns.
  void SendEvent(int e, EventData datas = {});

 private:
  ListenerList<EventListener> mListeners;
};
