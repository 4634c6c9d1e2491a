#pragma once

#include <unordered_map>

#include "core/device/local_cached_data_manager.h"
#include "model/start/responses.h"

// A catalogue that a manager serves: the device's copy until the data of the start bring a newer one, which
// then becomes the device's copy. T has an id.
//
//   CatalogueStore<Box> mBoxes = STORE_OF(Boxes, boxes);      // names of CACHED_CATALOGUES
//
//   if (mBoxes.Take(initDataResponse)) SendEvent(EVENT_BOXES_RECEIVED);
template <class T>
class CatalogueStore {
 public:
  using Items = List<Ref<T>>;
  using Cache = LocalCachedDataManager;

  CatalogueStore(const Items& (Cache::*read)() const, void (Cache::*write)(const Items&),
                 Items GetInitDataResponse::*block)
      : mWrite(write), mBlock(block) {
    if (const Cache* cache = Cache::GetInstance()) Use((cache->*read)());
  }

  // False when the answer doesn't bring this catalogue.
  bool Take(const GetInitDataResponse& response) {
    if ((response.*mBlock).IsNull()) return false;
    Set(response.*mBlock);
    return true;
  }
  void Set(const Items& items) {
    Use(items);
    if (Cache* cache = Cache::GetInstance()) (cache->*mWrite)(items);
  }

  // In the server's order. Null until there is a catalogue.
  const Items& GetAll() const { return mItems; }
  // Null when there is none. Of several with one id it is the first.
  Ref<T> GetById(int id) const {
    auto found = mById.find(id);
    return found == mById.end() ? nullptr : found->second;
  }

 private:
  void Use(const Items& items) {
    mItems = items;
    mById.clear();
    for (const Ref<T>& item : mItems) mById.emplace(item->id, item);
  }

  void (Cache::*mWrite)(const Items&);
  Items GetInitDataResponse::*mBlock;
  Items mItems;
  std::unordered_map<int, Ref<T>> mById;
};

#define STORE_OF(Name, field) \
  { &LocalCachedDataManager::Get##Name, &LocalCachedDataManager::Set##Name, &GetInitDataResponse::field }
