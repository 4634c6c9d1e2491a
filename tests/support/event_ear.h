#pragma once

#include <any>
#include <optional>

#include "core/controller/ears.h"
#include "engine/node.h"

// Hears the events that a test names, and writes them down in their order.
class EventEar final : public BaseController {
 public:
  struct NamedEvent {
    template <class... Carried>
    NamedEvent(const Event<Carried...>& event, const char* name)
        : join([&event, name](EventEar& ear) {
            (*ear.mEars)(event, [&ear, name](const Carried&... carried) {
              ear.heard += name + std::string(" ");
              ear.mLast = std::tuple<Carried...>(carried...);
            });
          }) {}
    std::function<void(EventEar&)> join;
  };

  static EventEar& Listen(const std::vector<NamedEvent>& events) {
    Node& node = Node::Create("EventEar");
    node.SurviveSceneChanges();
    auto& ear = node.AddComponent<EventEar>();
    ear.mEars.emplace(ear, ear.GetKind());
    for (const NamedEvent& event : events) event.join(ear);
    return ear;
  }
  std::string Take() { return std::exchange(heard, ""); }
  // What the last one carried, if it was this.
  template <class... Carried>
  std::tuple<Carried...> GetLast() const {
    return std::any_cast<std::tuple<Carried...>>(mLast);
  }

  std::string heard;

 private:
  std::optional<Ears> mEars;
  std::any mLast;
};
