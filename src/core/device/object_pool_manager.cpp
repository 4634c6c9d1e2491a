/*
 * Keeps a ring of shared objects for each registered type, in a map under one lock. Find steps
 * through the ring and yields an object only when nobody but the ring holds it; Take reports a
 * miss after the lock is released.
 */
#include "core/device/object_pool_manager.h"

#include <atomic>
#include <mutex>
#include <unordered_map>

REGISTER_MANAGER(ObjectPoolManager);

namespace {

struct Pool {
  std::vector<Ref<void>> ring;
  size_t next = 0;
};

std::mutex sPoolsLock;
std::unordered_map<std::type_index, Pool> sPools;

}  // namespace

void ObjectPoolManager::Register(std::type_index type, Ring ring) {
  Pool pool{std::move(ring)};
  std::lock_guard lock(sPoolsLock);
  // An empty ring is never stored, since Find divides by its size.
  if (pool.ring.empty()) {
    sPools.erase(type);
  } else {
    std::swap(sPools[type], pool);
  }
}

Ref<void> ObjectPoolManager::Take(const std::type_info& type) {
  Ref<void> object = Find(type);
  if (!object) sOnAllocated.load()(type);
  return object;
}

Ref<void> ObjectPoolManager::Find(std::type_index type) {
  std::lock_guard lock(sPoolsLock);
  auto found = sPools.find(type);
  if (found == sPools.end()) return nullptr;
  Pool& pool = found->second;
  const Ref<void>& object = pool.ring[pool.next];
  pool.next = (pool.next + 1) % pool.ring.size();
  // The ring's own reference is the 1. The index has already moved on, so a held object doesn't
  // block the next call.
  if (object.use_count() > 1) return nullptr;
  std::atomic_thread_fence(std::memory_order_acquire);  // after what its last holder did on another thread
  return object;
}

void ObjectPoolManager::OnDestroyed() {
  BaseManager::OnDestroyed();
  std::lock_guard lock(sPoolsLock);
  sPools.clear();
}
