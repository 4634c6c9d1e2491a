#pragma once

#include "core/controller/base_controller.h"
#include "engine/label.h"
#include "engine/node.h"
#include "engine/rectangle.h"

// What a test finds on the screen.
struct OnScreen {
  static Vec2 MiddleOf(const Node& node) {
    auto corners = node.GetRectangle()->GetWorldCorners();
    return (corners[0] + corners[2]) / 2;
  }

  // The newest of its class that is still there; null when there is none.
  template <class T>
  static T* Get() {
    T* found = nullptr;
    BaseController::sAllControllers.ForEach([&](BaseUtilityController& controller) {
      auto* match = dynamic_cast<T*>(&controller);
      if (match && !match->IsDestroyed()) found = match;
    });
    return found;
  }

  // Below the node; null when there is none that is seen.
  static Node* FindSeen(const Node& below, std::string_view name) {
    for (Node* child : below.GetChildren()) {
      if (!child->IsActive()) continue;
      if (child->GetName() == name) return child;
      if (Node* found = FindSeen(*child, name)) return found;
    }
    return nullptr;
  }
  // All that can be read there, in the order of the nodes.
  static std::string ReadAll(const Node& node) {
    if (!node.IsActive()) return "";
    const auto* label = node.GetComponent<Label>();
    std::string texts = label && !label->GetText().empty() ? label->GetText() + "|" : "";
    for (const Node* child : node.GetChildren()) texts += ReadAll(*child);
    return texts;
  }
};
