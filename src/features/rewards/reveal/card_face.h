#pragma once

#include "engine/image.h"
#include "model/collection/hero_records.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/text_view.h"

// A hero's or an accessory's card: picture, name, rarity, and what it is worth. The template "CardFace" brings its
// parts. How many there are is told by those who show it, each in its own way.
class CardFace : public BaseController {
 protected:
  void SetCard(const Card& card);
  virtual void Refresh();

  Child<Image> imgBgBackLeft{this, "Bg/BackLeft"}, imgBgBackRight{this, "Bg/BackRight"};
  Card mCard;

 private:
  void ShowValue(const char* name, int value, bool isThere);

  Child<HeroImageLayout> ivHero{this, "Hero"};
  Child<TextView> tvName{this, "Name"}, tvRarity{this, "Rarity"};
  Child<Image> imgBgFront{this, "Bg/Front"};
};

// The card that comes out of a pack, or a row of the list that follows.
class CardLayout final : public CardFace {
 public:
  static CardLayout& Create(Node& parent, const Card& card, bool isForRewardList);

  // In a list it says how many there are; alone, the how manieth it is.
  void SetData(const Card& card, int rewardedCardCount, bool isForRewardList);

 private:
  void Refresh() override;

  Child<Node> trLevel{this, "Level"}, trShadow{this, "Bg/Shadow"};
  Child<TextView> tvLevel{this, "Level/Text"}, tvCount{this, "Count"};

  int mRewardedCardCount = 1;
  bool mIsForRewardList = false;
};

// Cards among the things of an offer.
class BundleItemCardLayout final : public CardFace {
 public:
  static BundleItemCardLayout& Create(Node& parent, const Card& card, int count);
  void SetData(const Card& card, int count);

 private:
  void Refresh() override;

  Child<TextView> tvCount{this, "Count/Text"};

  int mCount = 0;
};
