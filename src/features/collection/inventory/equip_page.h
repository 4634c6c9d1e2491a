#pragma once

#include "features/collection/inventory/equip_row.h"
#include "features/collection/inventory/inventory_page.h"
#include "features/rewards/ball_view.h"
#include "features/rewards/score_banner_view.h"
#include "model/collection/item_records.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/price_layout.h"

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
    bool isSoldHere;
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

class InventoryBallLayout final : public EquipPage {
 public:
  InventoryBallLayout();

 private:
  Ref<EquippableItem> MakeItem(const Item& item) const override;
  void ShowPreview(const EquippableItem& item) override { preview->SetKey(item.key); }
  void FillList() override;

  Child<BallView> preview{this, "Preview/BallView"};
};

class InventoryBallTrailLayout final : public EquipPage {
 public:
  InventoryBallTrailLayout();
  void PrepareUi() override;

 private:
  Ref<EquippableItem> MakeItem(const Item& item) const override;
  void ShowPreview(const EquippableItem& item) override { ballTrailView->SetKey(item.key); }

  Child<BallTrailView> ballTrailView{this, "Preview/BallTrailView"};
  Child<BallView> ballPreview{this, "Preview/BallView"};
};

class InventoryGoalCelebrationLayout final : public EquipPage {
 public:
  InventoryGoalCelebrationLayout();
  void PrepareUi() override;

 private:
  Ref<EquippableItem> MakeItem(const Item& item) const override;
  void ShowPreview(const EquippableItem& item) override { goalCelebrationView->SetKey(item.key); }
  void FillList() override;

  Child<GoalCelebrationView> goalCelebrationView{this, "Preview/GoalCelebrationView"};
  Child<CharacterLayout> characterLayout{this, "Preview/CharacterLayout"};
};

class InventoryGoalExplosionLayout final : public EquipPage {
 public:
  InventoryGoalExplosionLayout();

 private:
  Ref<EquippableItem> MakeItem(const Item& item) const override;
  void ShowPreview(const EquippableItem& item) override { goalExplosionView->SetKey(item.key); }

  Child<GoalExplosionView> goalExplosionView{this, "Preview/GoalExplosionView"};
};

class InventoryScoreBannerLayout final : public EquipPage {
 public:
  InventoryScoreBannerLayout();

 private:
  Ref<EquippableItem> MakeItem(const Item& item) const override;
  void ShowPreview(const EquippableItem& item) override;
  void Select(const Ref<EquippableItem>& item) override;  // it slides in

  Child<ScoreBannerView> scoreBannerView{this, "Preview/ScoreBannerView"};
  Child<GroupFader> cgScoreBannerView{this, "Preview/ScoreBannerView"};
};
