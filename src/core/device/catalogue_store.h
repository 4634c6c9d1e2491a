#pragma once

#include "core/device/local_cached_data_manager.h"
#include "model/known.h"
#include "model/start/responses.h"

// Keeps a catalogue of what this device knows up to date: it is the device's copy until the data of the start bring a
// newer one, which then becomes the device's copy.
//
//   CatalogueStore<Box> mBoxes = STORE_OF(Boxes, boxes);      // names of CACHED_CATALOGUES
//
//   if (mBoxes.Take(initDataResponse)) SendEvent(EVENT_BOXES_RECEIVED);
template <class T>
class CatalogueStore {
 public:
  using Items = List<Ref<T>>;
  using Cache = LocalCachedDataManager;

  CatalogueStore(Catalogue<T>& catalogue, const Items& (Cache::*read)() const,
                 void (Cache::*write)(const Items&), Items GetInitDataResponse::* block)
      : mCatalogue(catalogue), mWrite(write), mBlock(block) {
    if (const Cache* cache = Cache::GetInstance()) mCatalogue.Set((cache->*read)());
  }

  // False when the answer doesn't bring this catalogue.
  bool Take(const GetInitDataResponse& response) {
    if ((response.*mBlock).IsNull()) return false;
    Set(response.*mBlock);
    return true;
  }
  void Set(const Items& items) {
    mCatalogue.Set(items);
    if (Cache* cache = Cache::GetInstance()) (cache->*mWrite)(items);
  }

 private:
  Catalogue<T>& mCatalogue;
  void (Cache::*mWrite)(const Items&);
  Items GetInitDataResponse::* mBlock;
};

#define STORE_OF(Name, field)                                                           \
  {known.field, &LocalCachedDataManager::Get##Name, &LocalCachedDataManager::Set##Name, \
   &GetInitDataResponse::field}
