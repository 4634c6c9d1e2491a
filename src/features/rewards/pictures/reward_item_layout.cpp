/*
 * Builds a reward tile from an offer, an item, a product type and a count. Both Create functions
 * boil a reward or a bundle item down to these and end in SetData, which stores them and posts
 * Refresh. Refresh empties the content node and picks the method that fills it, mostly by product
 * type. Where just an offer is left to go by, the things it may bring are shown in turn:
 * ShowNextThing puts one into mItem and ShowItem draws it.
 */
#include "features/rewards/pictures/reward_item_layout.h"

#include <algorithm>

#include "core/tools/number_extension.h"
#include "engine/image.h"
#include "features/collection/item_manager.h"
#include "features/rewards/pictures/currency_picture.h"
#include "features/rewards/pictures/effect_views.h"
#include "features/rewards/pictures/reward_item_booster_layout.h"
#include "features/rewards/pictures/score_banner_view.h"
#include "features/rewards/reveal/card_face.h"
#include "model/collection/item_types.h"
#include "model/rewards/records.h"
#include "model/rewards/rewards.h"
#include "model/shop/bundle_records.h"
#include "model/shop/records.h"
#include "ui/fx.h"
#include "ui/widgets/carousel_view.h"

REGISTER(RewardItemLayout, BaseLayout);

namespace {

constexpr Vec2 SIZE{280, 280};
constexpr float CARD_SCALE = 0.34f;
constexpr float SECONDS_A_THING = 2;

// A part of the template that has just been made.
template <class T>
T& Part(const Node& content, const char* path) {
  return *ViewUtils::Find<T>(content, path);
}

// An offer may bring one thing of a kind: a certain one, or any.
ItemManager::Items GetThings(const ProductType& type, const Offer& offer) {
  // A single offer item that names its item settles it. With none, several, or one without an
  // item, the known items of this product type are the candidates; types are compared by address.
  if (offer.offerItems.size() == 1) {
    if (const Ref<Item> item = offer.offerItems.front()->GetItem()) return {item};
  }
  ItemManager::Items found;
  std::ranges::copy_if(known.items.GetAll(), std::back_inserter(found),
                       [&](const Ref<Item>& item) { return item->GetProductType() == &type; });
  return found;
}

// What may come out of a pack of one kind and rarity.
ItemManager::Items GetPackItems(const PackType& pack, const Ref<Offer>& offer) {
  const ItemManager& items = *ItemManager::GetInstance();
  if (pack.IsEmojiPack()) return offer ? items.GetEmojisByType(offer->GetEmojiType()) : ItemManager::Items();
  ItemManager::Items found =
      items.GetItemsByType(pack.IsBallPack() ? ItemType::BALL : ItemType::GOAL_CELEBRATION);
  // Balls and goal celebrations are narrowed to the pack's rarity; emoji packs have returned above
  // and are not.
  std::erase_if(found, [&](const Ref<Item>& item) { return item->spinRarity != pack.rarityType; });
  return found;
}

}  // namespace

RewardItemLayout& RewardItemLayout::Create(Node& parent, const Reward& reward) {
  auto& tile = CreatePrefab<RewardItemLayout>(&parent);
  const ProductType* type = reward.GetProductType();
  const bool isCurrency = type && (type->IsCurrency() || type->IsCurrencyPack());
  // What the number means depends on the type: an amount for currencies, a level for a hero, and 1
  // for the rest, which ShowPack does not display.
  const int count = isCurrency                  ? reward.GetCurrencyReward().GetCount()
                    : type == ProductType::HERO ? reward.GetHeroReward().level
                                                : 1;
  // What an offer has brought is known by now.
  const bool isOne = type && !type->IsPack() && reward.inventoryItems.size() == 1;
  // The one inventory item wins over the reward's own item. A null type, a pack, or a reward with
  // no or several inventory items falls back to the latter.
  tile.SetData(reward.GetOffer(), isOne ? reward.inventoryItems.front()->GetItem() : reward.GetItem(), type,
               count);
  return tile;
}

RewardItemLayout& RewardItemLayout::Create(Node& parent, const BundleItem& item, int indexForInitialAnimation,
                                           bool isShowDivider) {
  auto& tile = CreatePrefab<RewardItemLayout>(&parent);
  tile.SetBundleItem(item, indexForInitialAnimation, isShowDivider);
  return tile;
}

void RewardItemLayout::SetBundleItem(const BundleItem& item, int indexForInitialAnimation,
                                     bool isShowDivider) {
  // Both are set before SetData, since the Refresh it posts reads them.
  mIndexForInitialAnimation = indexForInitialAnimation;
  mIsShowDivider = isShowDivider;
  SetData(item.GetOffer(), item.GetItem(), item.GetProductType(), item.count);
}

void RewardItemLayout::SetData(const Ref<Offer>& offer, const Ref<Item>& item, const ProductType* productType,
                               int count) {
  mOffer = offer;
  mItem = item;
  // Refresh dereferences the type unchecked, so null is replaced by NONE here.
  mProductType = productType ? productType : ProductType::NONE;
  mCount = count;
  Post({this, &RewardItemLayout::Refresh});
}

void RewardItemLayout::Refresh() {
  trDivider->SetActive(mIsShowDivider);
  for (Node* child : trContent->GetChildren()) child->Destroy();
  // Without this, a turn started for earlier data would go on and replace the new content with its
  // things.
  CancelRepeatingAction({this, &RewardItemLayout::ShowNextThing});

  const ProductType& type = *mProductType;
  // Order matters: the kinds with a picture of their own come before mItem, and a known item comes
  // before the offer's candidates.
  if (type.IsCurrency() || type.IsCurrencyPack()) {
    ShowCurrency();
  } else if (type.IsPack()) {
    ShowPack();
  } else if (type.IsRemoveAds()) {
    CreatePrefab("RewardItemRemoveAds", trContent.Get());
  } else if (type.IsBooster()) {
    ShowBooster();
  } else if (type.IsEmojiBox() && mOffer) {
    // Reached only with an offer, since that tells which emojis to show; an emoji box without one
    // goes on to the tests below.
    ShowEmojiBox();
  } else if (type.IsBox()) {
    ShowBox();
  } else if (&type == ProductType::PASS) {
    ShowPicture("pass_premium", AtlasType::UI);
  } else if (mItem) {
    ShowItem();
  } else if (mOffer) {
    mThings = GetThings(type, *mOffer);
    InvokeRepeatingAction(SECONDS_A_THING, {this, &RewardItemLayout::ShowNextThing}, true);
  }
  if (mIndexForInitialAnimation >= 0) Fx::DropInTurn(GetNode(), mIndexForInitialAnimation, GetScale().x);
}

void RewardItemLayout::ShowCurrency() {
  Node& content = *CreatePrefab("RewardItemCurrency", trContent.Get());
  Part<Image>(content, "Picture")
      .SetSprite(GetSpriteFromAtlas(GetCurrencyPictureName(*mProductType), AtlasType::PACK));
  Part<TextView>(content, "Count").SetText(ToStringFormatted(mCount));
}

void RewardItemLayout::ShowPack() {
  const PackType& pack = *mProductType->packType;
  // Packs of character and accessory cards show their sprite, with the Fx part when exclusive or
  // legendary; other packs add a carousel of what may come out.
  const bool isOfCards = pack.IsCharacterPack() || pack.IsAccessoryPack();
  Node& content = *CreatePrefab("RewardItemPack", trContent.Get());
  Part<Image>(content, "Image").SetSprite(GetSpriteFromAtlas(pack.spriteName, AtlasType::PACK));
  Part<Node>(content, "Fx")
      .SetActive(isOfCards &&
                 (pack.rarityType == RarityType::EXCLUSIVE || pack.rarityType == RarityType::LEGENDARY));
  Part<Node>(content, "CarouselView").SetActive(!isOfCards);
  if (!isOfCards) Part<CarouselView>(content, "CarouselView").SetData(GetPackItems(pack, mOffer));
  Part<Node>(content, "Count").SetActive(mCount > 1);
  Part<TextView>(content, "Count/Text").SetText(ToStringFormatted(mCount));
}

// Its emojis pass by, large.
void RewardItemLayout::ShowEmojiBox() {
  Node& content = *CreatePrefab("RewardItemPack", trContent.Get());
  for (const char* part : {"Fx", "Image", "Count"}) Part<Node>(content, part).SetActive(false);
  auto& emojis = Part<CarouselView>(content, "CarouselView");
  emojis.SetData(ItemManager::GetInstance()->GetEmojisByType(mOffer->GetEmojiType()));
  emojis.GetNode().SetScale(2);
}

void RewardItemLayout::ShowBooster() {
  CreatePrefab<RewardItemBoosterLayout>(trContent.Get()).SetData(mOffer);
}

void RewardItemLayout::ShowPicture(const std::string& name, AtlasType atlas) {
  Node& content = *CreatePrefab("RewardItemPack", trContent.Get());
  for (const char* part : {"Fx", "CarouselView", "Count"}) Part<Node>(content, part).SetActive(false);
  Part<Image>(content, "Image").SetSprite(GetSpriteFromAtlas(name, atlas));
}

// Both tables have them from common to legendary.
void RewardItemLayout::ShowBox() {
  // The distance from the common box is carried from one table to the other: if BOX_COMMON were 20
  // and COMMON 1, product 22 would give 22 - 20 + 1 = 3. This needs the ids to have the same order
  // and spacing in both.
  const BoxType* box = BoxType::GetById(mProductType->id - ProductType::BOX_COMMON->id + BoxType::COMMON->id);
  ShowPicture(box->GetSpriteName(true), AtlasType::BOX);
}

void RewardItemLayout::ShowNextThing() {
  // One thing needs no turn: the repetition ends, yet the lines below still show it.
  if (mThings.size() <= 1) CancelRepeatingAction({this, &RewardItemLayout::ShowNextThing});
  if (mThings.empty()) return;
  for (Node* child : trContent->GetChildren()) child->Destroy();
  mItem = mThings.front();
  // The shown thing goes to the back, so A, B, C becomes B, C, A, and after C comes A again.
  std::rotate(mThings.begin(), mThings.begin() + 1, mThings.end());
  ShowItem();
}

// Draws mItem, which must not be null; Refresh and ShowNextThing see to that. The product type
// picks the view, and a hero or accessory without its record leaves the content empty.
void RewardItemLayout::ShowItem() {
  Node& parent = *trContent;
  const std::string& key = mItem->key;
  const ProductType* type = mProductType;
  if (type == ProductType::HERO_CARD || type == ProductType::ACCESSORY_CARD) {
    BundleItemCardLayout::Create(parent, mItem->ToCard(), mCount).GetNode().SetScale(CARD_SCALE);
  } else if (type->IsGoalExplosion()) {
    GoalExplosionView::CreateStill(parent, key, SIZE);
  } else if (type->IsGc()) {
    GoalCelebrationView::Create(parent, key, SIZE);
  } else if (type->IsBall()) {
    AddressableImageView::Create(parent, key + "_ui", SIZE.x, SIZE.y);
  } else if (type->IsBallTrail()) {
    BallTrailView::Create(parent, key, SIZE);
  } else if (type->IsScoreBanner()) {
    const float WIDTH = 960;
    auto& banner = CreatePrefab<ScoreBannerView>(&parent);
    // 280 * 1.2 / 960 = 0.35, so a banner 960 wide takes 336 units and reaches beyond the tile's
    // 280.
    banner.GetNode().SetScale(SIZE.x * 1.2f / WIDTH);
    banner.SetMine(key);
  } else if (type->IsEmoji()) {
    AddressableImageView::Create(parent, key, SIZE.x, SIZE.y);
  } else if (type->IsGoalEmoji()) {
    AddressablePrefabView::Create(parent, key + "_uiprefab", false, SIZE.x, SIZE.y);
  } else if (type == ProductType::HERO && mItem->hero) {
    ShowHero(*mItem->hero);
  } else if (type == ProductType::ACCESSORY && mItem->accessory) {
    ShowAccessory(*mItem->accessory);
  }
}

// Makes what heroes and accessories share and returns it for the caller to add the image. The
// ground's name ends in the colour name of mItem's rarity. The level stays hidden unless ShowHero
// turns it on.
Node& RewardItemLayout::ShowCharacter(const char* ground, const std::string& name, const std::string& power) {
  Node& content = *CreatePrefab("RewardItemCharacter", trContent.Get());
  Part<Image>(content, "RarityBg")
      .SetSprite(GetSpriteFromAtlas(std::string(ground) + GetRarityColorName(mItem->rarity), AtlasType::UI));
  Part<TextView>(content, "Name").SetText(name);
  Part<TextView>(content, "Power").SetText(power);
  Part<Node>(content, "Level").SetActive(false);
  return content;
}

void RewardItemLayout::ShowHero(const Hero& hero) {
  // Level 1 counts as a new hero: it gets the claim ground and no level, while level 3 gets the
  // upgrade ground and a "3".
  const bool isClaim = mCount == 1;
  // May be null for a level without a record; the power is then left blank.
  const Ref<HeroLevel> level = GetHeroLevel(hero.id, mCount);
  Node& content = ShowCharacter(isClaim ? "hero_claim_bg_" : "hero_upgrade_bg_", hero.name,
                                level ? level->GetPowerStr() : "");
  Part<HeroImageLayout>(content, "Image").SetHero(mItem->hero, mCount, false);
  Part<Node>(content, "Level").SetActive(!isClaim);
  Part<TextView>(content, "Level/Text").SetText(std::to_string(mCount));
}

void RewardItemLayout::ShowAccessory(const Accessory& accessory) {
  Node& content = ShowCharacter("hero_claim_bg_", accessory.name, accessory.GetAvgPowerStr());
  auto& image = Part<HeroImageLayout>(content, "Image");
  image.SetImage(accessory.key + "_ui");
  image.GetNode().SetScale(0.7f);  // a hero's head takes as much of its own picture
}
