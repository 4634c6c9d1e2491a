#pragma once

#include "model/collection/item_types.h"
#include "ui/base_layout.h"

class Ears;
struct AdPayment;
struct CosmeticItem;
struct GetStoreRequest;
struct GetStoreResponse;
struct InventoryItem;
struct ProductType;
enum class AdTag : int;

// A page of the inventory: what the player has of a kind, and what could be had. It asks for that when it is first seen,
// and again when something of its kind has been won, be it seen or not.
class InventoryPage : public BaseLayout {
 public:
  virtual void SetVisibility(bool isVisible);

  void Hear(Ears& on) override;

 protected:
  // How it is sold, and what its ads are shown for.
  InventoryPage(ItemType itemType, const ProductType* productType, AdTag adTag)
      : mItemType(itemType), mProductType(productType), mAdTag(adTag) {}

  virtual void TakeStore(const GetStoreResponse& store) = 0;

  // For what isn't owned.
  void Buy(const CosmeticItem& item) const;  // if the player says yes
  AdPayment GetAdPayment(const CosmeticItem& item, Action onWatched) const;

  const ItemType mItemType;

 private:
  void SendStoreRequest();
  bool IsOfMyKind(const ProductType& rewarded) const;

  const ProductType* const mProductType;
  const AdTag mAdTag;
  bool mIsFirstVisible = true;
};
