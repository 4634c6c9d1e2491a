#pragma once

#include <memory>
#include <tuple>
#include <type_traits>

// A piece of news within the game, with the types of what it carries. The class that has it to tell keeps it in an
// EVENT_ field:
//
//   static inline const Event<Ref<Zone>> EVENT_ZONE_DEACTIVATED;
//   SendEvent(EVENT_ZONE_DEACTIVATED, zone);
//
// Whoever listens says so in Hear: see ears.h.
template <class... Carried>
class Event {
 public:
  constexpr Event() {}
  Event(const Event&) = delete;  // it is known by its place
};

void TellEvent(const void* event, std::shared_ptr<const void> carried);

// From any thread. On the main thread all listeners have been called when it returns.
template <class... Carried>
void SendEvent(const Event<Carried...>& event, std::type_identity_t<Carried>... carried) {
  TellEvent(&event, std::make_shared<const std::tuple<Carried...>>(std::move(carried)...));
}
