#pragma once

#include <string>

#include "model/shop/product_types.h"

// In the packs' atlas: as much as the pack holds, or some of a currency that isn't sold as one.
inline std::string GetCurrencyPictureName(const ProductType& type) {
  const int size =
      type.IsCurrencyPack() ? type.id % 100 + 1 : 2;  // packs of one currency have neighbouring ids
  return std::string(type.smallIconName) + "_pack_" + std::to_string(size);
}
