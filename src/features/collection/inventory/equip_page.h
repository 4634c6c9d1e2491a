#pragma once

#include "features/collection/inventory/equip_row.h"
#include "features/collection/inventory/inventory_page.h"
#include "model/collection/item_records.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/price_layout.h"

enum class ShopMenuType : int;

// A page with what is worn one at a time, of which one is chosen and shown large. It lists what is owned, then what is on
// sale. Trails, explosions and banners are sold here, in one list; balls and celebrations by the shop, and are listed by
// their rarity.
class EquipPage : public InventoryPage {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 protected:
  using Items = std::vector<Ref<EquippableItem>>;
  struct Kind {
    ItemType itemType;
    const ProductType* productType;
    AdTag adTag;
    Inventory::Entries (Inventory::*getOwned)(bool isIncludeDefault) const;
    const Event<Ref<InventoryItem>>& equippedEvent;
    const char* rowName;
    ShopMenuType shopMenuType;  // where it is sold; NONE: here
  };
  explicit EquipPage(const Kind& kind)
      : InventoryPage(kind.itemType, kind.productType, kind.adTag), mKind(kind) {}

  virtual Ref<EquippableItem> MakeItem(const Item& item) const = 0;
  virtual void ShowPreview(const EquippableItem& item) = 0;
  virtual void FillList();
  virtual void Select(const Ref<EquippableItem>& item);
  void AddCategory(RarityType rarity);
  void AddCategory(const std::string& title, const std::string& color, const Items& items);

  Child<Node> trListContent{this, "List/Content"};
  Items mItems;

 private:
  void AddRows(Node& parent, const Items& items);
  void TakeStore(const GetStoreResponse& store) override;
  void KeepSelection();
  bool IsSoldHere() const { return mKind.shopMenuType == ShopMenuType{}; }
  void RefreshList();
  void RefreshSelected();
  void RefreshAdButtonText();
  void HandleEquipped(const Ref<InventoryItem>& equipped);
  void WatchAdForBuy();

  Child<DefaultButton> btnSelect{this, "SelectButton"}, btnBuy{this, "BuyButton"},
      btnWatchAd{this, "WatchAdButton"};
  Child<PriceLayout> plBuy{this, "BuyButton/PriceLayout"}, plWatchAd{this, "WatchAdButton/PriceLayout"};
  Child<Node> trSelected{this, "SelectedMark"}, trOr{this, "Or"};

  const Kind mKind;
  std::vector<Handle<EquipRow>> mRows;
  Ref<EquippableItem> mSelected;
};
