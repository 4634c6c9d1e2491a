/*
 * Draws event ids and passes each event on to the registered listeners on the main thread.
 */
#include "core/controller/event_manager.h"

#include "core/device/main_thread.h"
#include "engine/log.h"

EventManager& EventManager::GetInstance() {
  // Never deleted, so it outlives other statics at exit.
  static auto& sInstance = *new EventManager();
  return sInstance;
}

int EventManager::GetNewEventId() {
  static int sLastId = 0;
  return ++sLastId;
}

void EventManager::SendEvent(int e, EventData datas) {
  MainThread::Invoke([this, e, datas = std::move(datas)] {
    mListeners.ForEach([&](EventListener& listener) {
      Guarded("EventManager.SendEvent", [&] { listener.OnEventReceive(e, datas); });
    });
  });
}
