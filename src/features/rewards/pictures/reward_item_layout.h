#pragma once

#include "ui/base_layout.h"

struct Accessory;
struct BundleItem;
struct Hero;
struct Item;
struct Offer;
struct ProductType;
struct Reward;

// What the player gets, as a small picture with its number: a currency, a pack, a card, a hero, a thing of the
// collection, a booster. Its 280 x 280 units have no ground of their own, and hold only what this kind needs: there are
// dozens on a road.
class RewardItemLayout final : public BaseLayout {
 public:
  static RewardItemLayout& Create(Node& parent, const Reward& reward);
  // With an index it springs up in its turn; below 0 it is there. The divider parts it from others of its group.
  static RewardItemLayout& Create(Node& parent, const BundleItem& item, int indexForInitialAnimation,
                                  bool isShowDivider);

  // Offer and item may be null. The count of a hero is its level.
  void SetData(const Ref<Offer>& offer, const Ref<Item>& item, const ProductType* productType, int count);
  void SetBundleItem(const BundleItem& item, int indexForInitialAnimation, bool isShowDivider);

 private:
  void Refresh();
  void ShowCurrency();
  void ShowPack();
  void ShowEmojiBox();
  void ShowBooster();
  void ShowPicture(const std::string& name, AtlasType atlas);
  void ShowBox();
  void ShowNextThing();
  void ShowItem();
  void ShowHero(const Hero& hero);
  void ShowAccessory(const Accessory& accessory);
  Node& ShowCharacter(const char* ground, const std::string& name, const std::string& power);

  Child<Node> trContent{this, "Content"}, trDivider{this, "Divider"};

  Ref<Offer> mOffer;
  Ref<Item> mItem;
  std::vector<Ref<Item>> mThings;  // of which it brings one; they are shown in turn
  const ProductType* mProductType = nullptr;
  int mCount = 0, mIndexForInitialAnimation = -1;
  bool mIsShowDivider = false;
};
