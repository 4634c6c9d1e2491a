#pragma once

#include <atomic>
#include <concepts>
#include <typeindex>
#include <vector>

#include "core/controller/base_manager.h"
#include "model/socket_data.h"

// Ready-made objects for what happens in every tick of a match. A pool is a ring: nothing is given back,
// after its last object comes the first one again. One that somebody still holds stays theirs, and a new one is
// made instead, as for types without a pool: how much a pool holds decides about speed alone. From any thread.
class ObjectPoolManager final : public BaseManager<ObjectPoolManager> {
 public:
  // Replaces the pool of an earlier call; 0 leaves the type without one.
  template <class T>
  static void RegisterType(int poolSize) {
    Register(typeid(T), MakeRing(poolSize, [] { return std::make_shared<T>(); }));
  }
  template <class T>
  static void RegisterListType(int poolSize, int capacity) {
    Register(typeid(std::vector<T>), MakeRing(poolSize, [capacity] {
               auto list = std::make_shared<std::vector<T>>();
               list->reserve(size_t(capacity));
               return list;
             }));
  }

  // Records of the game socket come as new; what else a pool holds is left as it was.
  template <class T>
  static Ref<T> Get() {
    Ref<void> pooled = Take(typeid(T));
    if (!pooled) return std::make_shared<T>();
    auto object = std::static_pointer_cast<T>(std::move(pooled));
    if constexpr (std::derived_from<T, BaseSerializableData>) *object = T();
    return object;
  }
  template <class T>
  static Ref<std::vector<T>> GetList() {
    auto list = Get<std::vector<T>>();
    list->clear();
    return list;
  }

  // Of any type, and as it was left; null when there is none to take, and the caller makes a new one.
  static Ref<void> Take(const std::type_info& type);

  // Hears of each object that no pool had.
  static inline std::atomic<void (*)(const std::type_info& type)> sOnAllocated{[](const std::type_info&) {}};

  void OnDestroyed() override;

 private:
  using Ring = std::vector<Ref<void>>;

  template <class F>
  static Ring MakeRing(int size, F&& make) {
    Ring ring;
    for (int i = 0; i < size; i++) ring.push_back(make());
    return ring;
  }
  static void Register(std::type_index type, Ring ring);
  static Ref<void> Find(std::type_index type);
};
