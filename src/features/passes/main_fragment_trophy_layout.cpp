#include "features/passes/main_fragment_trophy_layout.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/tools/number_extension.h"
#include "features/account/user_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/main_screen/main_fragment_attractors_layout.h"
#include "features/match/end/match_end_manager.h"
#include "features/passes/trophy_road_fragment.h"
#include "features/passes/trophy_road_manager.h"
#include "features/rewards/booster_manager.h"
#include "features/rewards/pictures/effect_views.h"
#include "features/rewards/pictures/reward_item_layout.h"
#include "model/account/user_records.h"
#include "model/collection/item_types.h"
#include "model/leagues/types.h"
#include "model/rooms/match_messages.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "ui/fx.h"
#include "ui/widgets/item_slot.h"

REGISTER(MainFragmentTrophyLayout, BaseLayout);

void MainFragmentTrophyLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  auto refresh = [this] {
    if (!mAttractorAnim.IsRunning()) Post({this, &MainFragmentTrophyLayout::Refresh});
  };
  on(UserManager::EVENT_USER_DATA_CHANGED, refresh);
  on(InventoryManager::EVENT_TROPHY_REWARD_COLLECTED, refresh);
  on(MainFragmentAttractorsLayout::EVENT_TROPHY_ANIMATION_STARTED,
     &MainFragmentTrophyLayout::PlayAttractorAnimation);
  on(BoosterManager::EVENT_TROPHY_BOOSTER_ADDED, &MainFragmentTrophyLayout::RefreshBooster);
  on(BoosterManager::EVENT_TROPHY_BOOSTER_REMOVED, &MainFragmentTrophyLayout::RefreshBooster);
}

void MainFragmentTrophyLayout::SetListeners() {
  BaseLayout::SetListeners();
  SetOnClickAction([this] { StartFragment<TrophyRoadFragment>(); });
}

void MainFragmentTrophyLayout::PrepareUi() {
  BaseLayout::PrepareUi();
  progressBar->SetTextVisible(false);
  Refresh();
  RefreshBooster();
}

void MainFragmentTrophyLayout::RefreshBooster() {
  trBooster->SetActive(BoosterManager::GetInstance()->IsBoosterExists(ItemType::BOOSTER_TROPHY_2X));
}

void MainFragmentTrophyLayout::Refresh() {
  const User* user = GetUser();
  if (!user) return;
  ShowProgress(user->trophyRoadTrophy, user->maxTrophyRoadTrophy);
  SetReward(user->maxTrophyRoadTrophy);
  ShowBadge(TrophyRoadManager::GetInstance()->GetMyCurrentTrophyRoadBadge());
  badgeView->SetCount(TrophyRoadManager::GetInstance()->GetTrophyRoadClaimableItemCount());
}

void MainFragmentTrophyLayout::ShowProgress(int trophy, int maxTrophy) {
  const TrophyRoadManager& road = *TrophyRoadManager::GetInstance();
  const Ref<TrophyRoadReward> previous = road.GetTrophyRoadPreviousReward(maxTrophy);
  const Ref<TrophyRoadReward> next = road.GetTrophyRoadNextReward(maxTrophy);
  textView->SetText(ToStringFormatted(trophy));
  if (!next || !previous) return progressBar->SetPercentage(next ? 0 : 100);
  progressBar->SetValues(float(std::max(0, trophy - previous->GetTrophy())),
                         float(next->GetTrophy() - previous->GetTrophy()));
}

void MainFragmentTrophyLayout::ShowBadge(const Ref<TrophyRoadBadge>& badge) {
  const TrophyBadgeType& type = badge ? *badge->GetBadgeType() : *TrophyBadgeType::NONE;
  const std::string icon = type.subIndex > 0 ? type.icon : "trophy_badge_none";
  imgTrophyRoadBadgeIcon->SetSprite(GetSpriteFromAtlas(icon, AtlasType::TROPHY_BADGE));
  tvSubIndex->SetText(type.GetTier());
}

// ---- The next present

void MainFragmentTrophyLayout::SetReward(int maxTrophy) {
  const TrophyRoadManager& road = *TrophyRoadManager::GetInstance();
  Ref<TrophyRoadReward> reward = road.GetTrophyRoadNextReward(maxTrophy);
  if (!reward) reward = road.GetTrophyRoadPreviousReward(maxTrophy);
  const Ref<Item> item = reward ? reward->GetItem() : nullptr;
  const Ref<Offer> offer = reward ? reward->GetOffer() : nullptr;
  trReward->SetActive(item || offer);

  auto& tile = Find<RewardItemLayout>("Reward/Tile");  // of what has no picture of its own here
  tile.GetNode().SetActive(false);
  const ItemType type = item ? item->type : ItemType::NONE;
  if (type == ItemType::GOAL_CELEBRATION || type == ItemType::EMOJI || type == ItemType::CLUB_BADGE ||
      type == ItemType::BALL || type == ItemType::GOAL_EMOJI)
    return ShowItem(*trReward, item.get());
  std::string pack;
  if (type == ItemType::GEM || type == ItemType::COIN)
    pack =
        std::string(type == ItemType::GEM ? "gem" : "coin") + (reward->count <= 100 ? "_pack_1" : "_pack_4");
  else if (!item && offer && offer->GetProductType() && offer->GetProductType()->IsPack())
    pack = offer->GetProductType()->packType->spriteName;
  addressablePrefabView->SetVisible(false);
  Find<GoalCelebrationView>("Reward/GoalCelebrationView").SetVisible(false);
  addressableImageView->SetVisible(!pack.empty());
  if (!pack.empty()) return addressableImageView->SetImage(pack, AtlasType::PACK);
  tile.GetNode().SetActive(true);
  if (reward) tile.SetData(offer, item, reward->GetProductType(), reward->count);
}

// ---- After a match

void MainFragmentTrophyLayout::PlayAttractorAnimation() {
  const Ref<RankedMatchEndData> match = MatchEndManager::GetInstance()->GetWaitingRewards();
  if (!match || !GetUser()) return;  // what came late is the player's already
  const int from = GetUser()->trophyRoadTrophy, best = GetUser()->maxTrophyRoadTrophy;
  const TrophyRoadManager& road = *TrophyRoadManager::GetInstance();
  auto show = [=, this, &road, badge = road.GetMyCurrentTrophyRoadBadge()](float value) mutable {
    const int trophy = int(value), maxTrophy = std::max(best, trophy);
    ShowProgress(trophy, maxTrophy);
    const Ref<TrophyRoadBadge> reached = road.GetTrophyRoadBadgeByTrophy(maxTrophy);
    if (std::exchange(badge, reached) != reached) ChangeBadge(reached, maxTrophy);
  };
  mAttractorAnim = Tween::Number(*this, float(from), float(from + match->rewardTrophy), 1, show);
  mAttractorAnim.OnComplete([this] {
    mAttractorAnim = {};
    if (!MatchEndManager::GetInstance()->GetWaitingRewards()) Refresh();
  });
}

void MainFragmentTrophyLayout::ChangeBadge(const Ref<TrophyRoadBadge>& badge, int maxTrophy) {
  Fx::PopOut(tvSubIndex->GetNode());
  Fx::PopOut(imgTrophyRoadBadgeIcon->GetNode()).OnComplete([this, badge] {
    ShowBadge(badge);
    Fx::PopIn(imgTrophyRoadBadgeIcon->GetNode());
    Fx::PopIn(tvSubIndex->GetNode());
    usTrophyRoadBadgeIcon->PlayOnce();
  });
  Fx::PopOut(*trReward).OnComplete([this, maxTrophy] {
    SetReward(maxTrophy);
    Fx::PopIn(*trReward);
  });
}
