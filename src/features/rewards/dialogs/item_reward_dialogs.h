/*
 * Gives each kind of single reward its own dialog type. Each class passes itself and its record
 * type to ThingRewardDialog, whose Show queues that very class and stores the record in mThing.
 * PrepareUi reads mThing, so a dialog must be opened through Show.
 */
#pragma once

#include "features/rewards/dialogs/item_reward_dialog.h"
#include "features/rewards/pictures/ball_view.h"
#include "features/rewards/pictures/effect_views.h"
#include "features/rewards/pictures/score_banner_view.h"
#include "model/rewards/rewards.h"

// The single things that can be won, each with its dialog: HeroRewardDialog::Show(activity, heroReward, queueGroup).

class AccessoryRewardDialog final : public ThingRewardDialog<AccessoryRewardDialog, AccessoryReward> {
 public:
  void PrepareUi() override;

 private:
  Child<Node> trContent{this, "Content"};
  Child<AddressableImageView> ivAccessory{this, "Image"};
  Child<TextView> tvName{this, "Name"}, tvPower{this, "Power"};
};

// Behind the ball that the player plays with.
class BallTrailRewardDialog final : public ThingRewardDialog<BallTrailRewardDialog, BallTrail> {
 public:
  void PrepareUi() override;

 private:
  Child<BallTrailView> ballTrailView{this, "BallTrailView"};
  Child<BallView> ballView{this, "BallView"};
};

// The emoji is a prefab found by its key, so the dialog needs no view type of its own for it.
class GoalEmojiRewardDialog final : public ThingRewardDialog<GoalEmojiRewardDialog, GoalEmoji> {
 public:
  void PrepareUi() override;

 private:
  Child<AddressablePrefabView> uiPrefab{this, "UIPrefab"};
};

class GoalExplosionRewardDialog final : public ThingRewardDialog<GoalExplosionRewardDialog, GoalExplosion> {
 public:
  void PrepareUi() override;

 private:
  Child<GoalExplosionView> goalExplosionView{this, "GoalExplosionView"};
};

// Like the accessory's dialog, with the hero's level besides name and power.
class HeroRewardDialog final : public ThingRewardDialog<HeroRewardDialog, HeroReward> {
 public:
  void PrepareUi() override;

 private:
  Child<Node> trContent{this, "Content"};
  Child<HeroImageLayout> ivHero{this, "Image"};
  Child<TextView> tvName{this, "Name"}, tvPower{this, "Power"}, tvLevel{this, "Level/Text"};
};

class ScoreBannerRewardDialog final : public ThingRewardDialog<ScoreBannerRewardDialog, ScoreBanner> {
 public:
  void PrepareUi() override;

 private:
  Child<ScoreBannerView> scoreBannerView{this, "ScoreBanner"};
};

// Has nothing to claim, and goes by itself.
class RemoveAdsRewardDialog final : public BaseDialog {
 public:
  // There is no record to pass, so this dialog queues itself instead of using ThingRewardDialog.
  static void Show(BaseActivity& activity, int dialogQueueGroup);
  void OnLayoutReady() override;
};
