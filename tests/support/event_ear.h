#pragma once

#include <map>

#include "core/controller/base_controller.h"

// Hears the events that a test names, and writes them down in their order.
class EventEar final : public BaseController {
 public:
  static EventEar& Listen(std::map<int, const char*> names) {
    Node& node = Node::Create("EventEar");
    node.SurviveSceneChanges();
    auto& ear = node.AddComponent<EventEar>();
    ear.mNames = std::move(names);
    return ear;
  }
  void OnEventReceive(int e, const EventData& datas) override {
    auto name = mNames.find(e);
    if (name == mNames.end()) return;
    heard += name->second + std::string(" ");
    last = datas;
  }
  std::string Take() { return std::exchange(heard, ""); }

  std::string heard;
  EventData last;

 private:
  std::map<int, const char*> mNames;
};
