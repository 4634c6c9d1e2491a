#pragma once

#include "features/shop/offer_row.h"
#include "ui/widgets/addressable_prefab_view.h"
#include "ui/widgets/text_view.h"

class BallTrailView;
class GoalExplosionView;
class ScoreBannerView;
enum class ItemType : int;

// The shelves of single things: a cell for each that the player doesn't have, made anew by every answer.

class OfferCell : public OfferRow {
 public:
  OfferCell();  // it belongs to its grid, and hears no answers itself
  void SetData(const Ref<Offer>& offer);

 protected:
  virtual void ShowItem(const std::string& key) = 0;

 private:
  void ShowOffer() final;

  Child<TextView> tvTitle{this, "Title"};  // of its kind, until it shows one with a name
};

class ShopBallTrailListItemLayout final : public OfferCell {
 public:
  static void Create(Node& parent, const Ref<Offer>& offer);

 private:
  void ShowItem(const std::string& key) override;
  Child<BallTrailView> ballTrailView{this, "BallTrailView"};
};

class ShopGoalEmojiListItemLayout final : public OfferCell {
 public:
  static void Create(Node& parent, const Ref<Offer>& offer);

 private:
  void ShowItem(const std::string& key) override;
  Child<AddressablePrefabView> prefabView{this, "UIPrefab"};
};

class ShopGoalExplosionListItemLayout final : public OfferCell {
 public:
  static void Create(Node& parent, const Ref<Offer>& offer);

 private:
  void ShowItem(const std::string& key) override;
  Child<GoalExplosionView> goalExplosionView{this, "GoalExplosionView"};
};

class ShopScoreBannerListItemLayout final : public OfferCell {
 public:
  static void Create(Node& parent, const Ref<Offer>& offer);

 private:
  void ShowItem(const std::string& key) override;
  Child<ScoreBannerView> scoreBannerView{this, "ScoreBannerView"};
};

class ItemGrid : public BaseController {
 public:
  void Hear(Ears& on) override;
  void PrepareUi() override;

 protected:
  using CreateCell = void (*)(Node& parent, const Ref<Offer>& offer);
  ItemGrid(ShopMenuType menuType, ItemType itemType, CreateCell createCell)
      : mMenuType(menuType), mItemType(itemType), mCreateCell(createCell) {}

 private:
  void Fill(const GetShopResponse& response);

  Child<Node> trListContent{this, "Content"};
  Child<TextView> tvEmptyListMessage{this, "EmptyListMessage"};
  const ShopMenuType mMenuType;
  const ItemType mItemType;
  const CreateCell mCreateCell;
};

struct ShopBallTrailListLayout final : ItemGrid {
  ShopBallTrailListLayout();
};
struct ShopGoalEmojiListLayout final : ItemGrid {
  ShopGoalEmojiListLayout();
};
struct ShopGoalExplosionListLayout final : ItemGrid {
  ShopGoalExplosionListLayout();
};
struct ShopScoreBannerListLayout final : ItemGrid {
  ShopScoreBannerListLayout();
};
