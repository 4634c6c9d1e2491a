#pragma once

#include "engine/skeletal_animation.h"
#include "features/shop/bundles/bundle_base_content_layout.h"

class BallTrailView;
class BallView;
class CharacterLayout;
class GoalCelebrationView;
class GoalExplosionView;
class ScoreBannerView;
struct Item;
enum class ItemType : int;

// The first offer of all, which plays itself: arrows point at each thing, then the hero shoots a goal with all of them.
// Both parts take four seconds and follow each other without end.
class BundleStarterPackContentLayout final : public BundleBaseContentLayout {
 private:
  void Refresh() override;
  Ref<Item> TakeItem(ItemType type, std::initializer_list<const char*> nodes);
  void ShowHero();
  void ShowInfo();
  void ShowPreview();

  Child<SkeletalAnimation> skShow{this, "GameObjects"};
  Child<Node> trArrows{this, "GameObjects/Arrows"}, trItems{this, "Items"};
  Child<Label> tvPreview{this, "GameObjects/PreviewText"};
  Child<CharacterLayout> characterLayout{this, "GameObjects/Character/CharacterLayout"};
  Child<GoalCelebrationView> goalCelebrationView{this, "GameObjects/Character/GoalCelebrationView"};
  Child<GoalExplosionView> goalExplosionView{this, "GameObjects/Goal/GoalExplosionView"};
  Child<ScoreBannerView> scoreBannerView{this, "GameObjects/Banner/ScoreBannerView"};
  Child<BallTrailView> ballTrailView{this, "GameObjects/BallAndTrail/BallTrailView"};
  Child<BallView> ballView{this, "GameObjects/BallAndTrail/BallView"};
};
