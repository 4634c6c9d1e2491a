#pragma once

#include "engine/image.h"
#include "engine/shine.h"
#include "ui/base_layout.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/addressable_prefab_view.h"
#include "ui/widgets/badge_view.h"
#include "ui/widgets/progress_bar.h"

struct TrophyRoadBadge;
struct TrophyRoadReward;

// My trophies on the main screen: the badge that they have brought, and how far it is to the next present.
class MainFragmentTrophyLayout final : public BaseLayout {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Refresh();
  void RefreshBooster();
  void ShowProgress(int trophy, int maxTrophy);
  void ShowBadge(const Ref<TrophyRoadBadge>& badge);
  void SetReward(int maxTrophy);  // the next one
  void PlayAttractorAnimation();
  void ChangeBadge(const Ref<TrophyRoadBadge>& badge, int maxTrophy);

  Child<TextView> textView{this, "Text"}, tvSubIndex{this, "SubIndex"};
  Child<ProgressBar> progressBar{this, "ProgressBar"};
  Child<BadgeView> badgeView{this, "BadgeView"};
  Child<Image> imgTrophyRoadBadgeIcon{this, "TrophyRoadBadgeIcon"};
  Child<Shine> usTrophyRoadBadgeIcon{this, "TrophyRoadBadgeIcon"};
  Child<Node> trReward{this, "Reward"}, trBooster{this, "Booster"};
  Child<AddressableImageView> addressableImageView{this, "Reward/AddressableImageView"};
  Child<AddressablePrefabView> addressablePrefabView{this, "Reward/AddressablePrefabView"};

  Tween mAttractorAnim;
};
