#pragma once

#include <vector>

#include "features/shop/offer_row.h"
#include "ui/widgets/carousel_view.h"

class RewardItemBoosterLayout;
struct Item;
struct Pack;
struct PackInfo;
enum class CurrencyPackType : int;

// The cards that stand on the shelves from the start, each for one kind of offer.

// A tap tells what is in it first. A free one says when it comes, and in the second in which it does.
class ShopCardPackListItemLayout final : public OfferRow {
 public:
  ShopCardPackListItemLayout();

 protected:
  void Take(const GetShopResponse& response) override;
  void Refresh() override;
  void ShowOffer() override;
  void Buy() override;

 private:
  void CountDown();

  Child<Node> trFree{this, "Free"};
  Child<TextView> tvNextFree{this, "NextFree"};
  Ref<PackInfo> mPackInfo;
};

class ShopCurrencyListItemLayout final : public OfferRow {
 public:
  ShopCurrencyListItemLayout();
  void SetCurrencyPackType(int type) { mCurrencyPackType = CurrencyPackType(type); }

 protected:
  void Take(const GetShopResponse& response) override;
  void Refresh() override;
  void Buy() override;

 private:
  Child<TextView> tvCount{this, "Count"}, tvPercentage{this, "Bonus/Percentage"};
  Child<Node> trBonus{this, "Bonus"}, trRemoveAds{this, "RemoveAds"};
  CurrencyPackType mCurrencyPackType{};
  Ref<Pack> mPack;
};

// While its booster is at work, it says how much longer another one makes it.
class ShopBoosterListItemLayout final : public OfferRow {
 public:
  ShopBoosterListItemLayout();
  void Hear(Ears& on) override;

 protected:
  void ShowOffer() override;

 private:
  Child<RewardItemBoosterLayout> boosterLayout{this, "Booster"};
  Child<Node> trPlus{this, "Plus"};
  Child<TextView> tvPlus{this, "Plus/Text"};
};

// What may come out of the pack passes by on it.
class CarouselRow : public OfferRow {
 protected:
  using OfferRow::OfferRow;
  using Items = std::vector<Ref<Item>>;
  virtual Items GetItems() const = 0;
  void ShowOffer() override;

  Items mItems;

 private:
  Child<CarouselView> carouselView{this, "CarouselView"};
};

class ShopBallListItemLayout final : public CarouselRow {
 public:
  ShopBallListItemLayout();

 protected:
  Items GetItems() const override;
};

class ShopGoalCelebrationListItemLayout final : public CarouselRow {
 public:
  ShopGoalCelebrationListItemLayout();

 protected:
  Items GetItems() const override;
};

// One of a family.
class ShopEmojiListItemLayout : public CarouselRow {
 public:
  ShopEmojiListItemLayout();

 protected:
  Items GetItems() const override;
};

// All of a family, for those who have none of it.
class ShopEmojiCollectionItemLayout final : public ShopEmojiListItemLayout {
 protected:
  void Take(const GetShopResponse& response) override;
  void ShowOffer() override;

 private:
  Child<TextView> tvCount{this, "Count/Text"};
};
