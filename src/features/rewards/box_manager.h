#pragma once

#include "core/controller/base_manager.h"
#include "core/device/catalogue_store.h"
#include "model/shop/records.h"

// The reward boxes.
class BoxManager final : public BaseManager<BoxManager> {
 public:
  Ref<Box> GetBoxById(int id) const;  // null when there is none

  void Hear(Ears& on) override;

 private:
  CatalogueStore<Box> mBoxes = STORE_OF(Boxes, boxes);
};
