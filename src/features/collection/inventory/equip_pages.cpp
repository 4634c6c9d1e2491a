/*
 * Defines the five pages that differ only in what they hand to EquipPage: a Kind with the item
 * type, event, row prefab and place of sale, a record factory and a preview. The base calls
 * MakeItem for each owned item and offer, FillList to lay out the rows, and ShowPreview whenever
 * the chosen item is refreshed. Trails, explosions and banners keep the base's flat list, while
 * balls and celebrations split theirs into sections. MakeItem must return the kind's own class,
 * because the code that draws balls and banners casts the record back to it.
 */
#include <algorithm>
#include <set>

#include "core/tools/string_key.h"
#include "engine/canvas.h"
#include "features/ads/ad_manager.h"
#include "features/collection/inventory/equip_page.h"
#include "features/collection/inventory_manager.h"
#include "features/rewards/pictures/ball_view.h"
#include "features/rewards/pictures/effect_views.h"
#include "features/rewards/pictures/score_banner_view.h"
#include "model/collection/character.h"
#include "model/known.h"
#include "model/shop/product_types.h"
#include "model/shop/types.h"

// The pages by their kind. The inventory's layout names them.

class InventoryBallLayout final : public EquipPage {
 public:
  InventoryBallLayout();

 private:
  Ref<EquippableItem> MakeItem(const Item& item) const override;
  void ShowPreview(const EquippableItem& item) override { preview->SetKey(item.key); }
  void FillList() override;

  Child<BallView> preview{this, "Preview/BallView"};
};

// Its Kind has ShopMenuType::NONE, so the base puts the price on the buy button and buys on the
// spot instead of opening the shop.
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
  // This is the same node as scoreBannerView: the view sets what is drawn, the fader how opaque it
  // is.
  Child<GroupFader> cgScoreBannerView{this, "Preview/ScoreBannerView"};
};

REGISTER(InventoryBallLayout, EquipPage);
REGISTER(InventoryBallTrailLayout, EquipPage);
REGISTER(InventoryGoalCelebrationLayout, EquipPage);
REGISTER(InventoryGoalExplosionLayout, EquipPage);
REGISTER(InventoryScoreBannerLayout, EquipPage);

// ---- Balls

InventoryBallLayout::InventoryBallLayout()
    : EquipPage({ItemType::BALL, ProductType::BALL, AdTag::WATCH_AD_FOR_BUY_BALL, &Inventory::GetAllBalls,
                 InventoryManager::EVENT_BALL_EQUIPPED, "InventoryBallListItemLayout", ShopMenuType::BALL}) {}

// The row for balls casts this record to Ball to get its color, so it must be made as a Ball and
// not as a plain EquippableItem.
Ref<EquippableItem> InventoryBallLayout::MakeItem(const Item& item) const {
  return std::make_shared<Ball>(item.ToBall());
}

// The player's own from the rarest down, then all by their rarity: what is owned is there twice.
void InventoryBallLayout::FillList() {
  Items owned;
  std::ranges::copy_if(mItems, std::back_inserter(owned), [](const auto& item) { return item->isBought; });
  // The greatest rarity value comes first, and the stable sort keeps equal ones in the order of
  // mItems. Four balls with the values 1, 3, 2, 3 are listed as the second, fourth, third and
  // first.
  std::ranges::stable_sort(owned, std::greater{}, [](const auto& item) { return item->rarity; });
  // A player without balls gets no title over an empty list.
  if (!owned.empty())
    AddCategory(GetString(StringKey::INVENTORY_FRAGMENT_CLAIMED_CATEGORY_TITLE), "green", owned);
  // These sections are made even if no ball falls into them, and in this fixed order. A further
  // rarity needs an entry here to get its own section.
  for (RarityType rarity : {RarityType::COMMON, RarityType::RARE, RarityType::LEGENDARY}) AddCategory(rarity);
}

// ---- Trails

InventoryBallTrailLayout::InventoryBallTrailLayout()
    : EquipPage({ItemType::BALL_TRAIL, ProductType::BALL_TRAIL, AdTag::WATCH_AD_FOR_BUY_BALL_TRAIL,
                 &Inventory::GetAllBallTrails, InventoryManager::EVENT_BALL_TRAIL_EQUIPPED,
                 "InventoryBallTrailListItemLayout", ShopMenuType::NONE}) {}

Ref<EquippableItem> InventoryBallTrailLayout::MakeItem(const Item& item) const {
  return std::make_shared<BallTrail>(item.ToBallTrail());
}

void InventoryBallTrailLayout::PrepareUi() {
  EquipPage::PrepareUi();
  // The ball doesn't depend on the chosen trail, so it is set once here and ShowPreview changes
  // the trail alone.
  ballPreview->SetMine();
}

// ---- Celebrations

InventoryGoalCelebrationLayout::InventoryGoalCelebrationLayout()
    : EquipPage({ItemType::GOAL_CELEBRATION, ProductType::GOAL_CELEBRATION,
                 AdTag::WATCH_AD_FOR_BUY_GOAL_CELEBRATION, &Inventory::GetAllGoalCelebrations,
                 InventoryManager::EVENT_GOAL_CELEBRATION_EQUIPPED, "InventoryGoalCelebrationListItemLayout",
                 ShopMenuType::GOAL_CELEBRATION}) {}

Ref<EquippableItem> InventoryGoalCelebrationLayout::MakeItem(const Item& item) const {
  return std::make_shared<GoalCelebration>(item.ToGoalCelebration());
}

void InventoryGoalCelebrationLayout::PrepareUi() {
  EquipPage::PrepareUi();
  // The character is the same for every celebration, so once is enough. It is dereferenced
  // unchecked and must exist by the time the page is prepared.
  characterLayout->SetCharacter(*GetInventory()->GetCharacter(), false);
}

void InventoryGoalCelebrationLayout::FillList() {
  std::set<RarityType> rarities;
  // The set drops duplicates and sorts upwards, so each rarity present gets one section and none
  // is empty. Items with the values 2, 0, 2 give the sections 0 and 2.
  for (const auto& item : mItems) rarities.insert(item->rarity);
  for (RarityType rarity : rarities) AddCategory(rarity);
}

// ---- Explosions

InventoryGoalExplosionLayout::InventoryGoalExplosionLayout()
    : EquipPage({ItemType::GOAL_EXPLOSION, ProductType::GOAL_EXPLOSION,
                 AdTag::WATCH_AD_FOR_BUY_GOAL_EXPLOSION, &Inventory::GetAllGoalExplosions,
                 InventoryManager::EVENT_GOAL_EXPLOSION_EQUIPPED, "InventoryGoalExplosionListItemLayout",
                 ShopMenuType::NONE}) {}

Ref<EquippableItem> InventoryGoalExplosionLayout::MakeItem(const Item& item) const {
  return std::make_shared<GoalExplosion>(item.ToGoalExplosion());
}

// ---- Banners

InventoryScoreBannerLayout::InventoryScoreBannerLayout()
    : EquipPage({ItemType::SCORE_BANNER, ProductType::SCORE_BANNER, AdTag::WATCH_AD_FOR_BUY_SCORE_BANNER,
                 &Inventory::GetAllScoreBanners, InventoryManager::EVENT_SCORE_BANNER_EQUIPPED,
                 "InventoryScoreBannerListItemLayout", ShopMenuType::NONE}) {}

Ref<EquippableItem> InventoryScoreBannerLayout::MakeItem(const Item& item) const {
  // ShowPreview and the banner's row both cast the record to ScoreBanner, which holds only because
  // it is made here as one.
  return std::make_shared<ScoreBanner>(item.ToScoreBanner());
}

void InventoryScoreBannerLayout::ShowPreview(const EquippableItem& item) {
  scoreBannerView->SetVisible(true);
  scoreBannerView->SetMine(static_cast<const ScoreBanner&>(item));
}

void InventoryScoreBannerLayout::Select(const Ref<EquippableItem>& item) {
  // The base goes first, as it puts the new banner into the view that then slides in. Only a tap
  // on a row comes through here; a reload or an equip event calls ShowPreview alone, so the banner
  // changes without sliding.
  EquipPage::Select(item);
  Node& banner = scoreBannerView->GetNode();
  // A quick second tap finds the last tweens still running. They are killed so that two don't pull
  // at the same banner.
  Tween::Kill(banner);
  Tween::Kill(*cgScoreBannerView);
  // The banner starts 800 to the left and is in place after 0.2 seconds, while the fade goes on
  // until 0.4.
  Tween::LocalPosition(banner, {0, 0}, 0.2f).From(Vec2{-800, 0});
  Tween::Alpha(*cgScoreBannerView, 1, 0.4f).From(0.f);
}
