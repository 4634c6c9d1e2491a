#pragma once

#include "core/controller/base_controller.h"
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
};
