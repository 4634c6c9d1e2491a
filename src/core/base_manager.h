#pragma once

#include "core/base_controller.h"
#include "engine/node.h"

// A service that exists once, on a node of its own that survives scene changes. T is the manager's own class.
template <class T>
class BaseManager : public BaseController {
 public:
  // Null until it is created, also within its own creation hooks.
  static T* GetInstance() { return sInstance.Get(); }

  static T& InitSingleton() {
    if (!sInstance) {
      Node& node = Node::Create(ClassInfo::Of<T>().GetName());
      node.SurviveSceneChanges();
      sInstance = node.AddComponent<T>();
    }
    return *sInstance;
  }

  ControllerKind GetKind() const final { return ControllerKind::MANAGER; }

 private:
  static inline Handle<T> sInstance;
};
