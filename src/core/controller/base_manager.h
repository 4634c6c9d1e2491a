#pragma once

#include "core/controller/base_controller.h"
#include "core/device/logger.h"
#include "engine/node.h"

// A service that exists once, on a node of its own that survives scene changes. T is the manager's own class,
// whose .cpp file has the line REGISTER_MANAGER(T); the application creates it in its turn.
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

  void OnAwake() override {
    BaseController::OnAwake();
    L::E("Manager created: ", GetClass().GetName());
  }
  void OnDestroyed() override {
    BaseController::OnDestroyed();
    L::E("Manager destroyed: ", GetClass().GetName());
  }

 private:
  static inline Handle<T> sInstance;
};

#define REGISTER_MANAGER(Class_) REGISTER(Class_, BaseController)
