#include "features/passes/main_fragment_pass_layout.h"

#include "core/controller/ears.h"
#include "features/main_screen/main_fragment_attractors_layout.h"
#include "features/match/end/match_end_manager.h"
#include "features/passes/pass_fragment.h"
#include "features/passes/pass_manager.h"
#include "features/rewards/booster_manager.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/rooms/match_messages.h"
#include "model/start/config_records.h"
#include "ui/dialog_queue_manager.h"
#include "ui/fx.h"

REGISTER(MainFragmentPassLayout, MainButton);

void MainFragmentPassLayout::Hear(Ears& on) {
  MainButton::Hear(on);
  auto refresh = [this] {
    if (!mAttractorAnim.IsRunning()) RefreshLayout();
  };
  on(PassManager::EVENT_PASS_CHANGED, refresh);
  on(PassManager::EVENT_PASS_REWARD_CLAIMED, refresh);
  on(MainFragmentAttractorsLayout::EVENT_PASS_TOKEN_ANIMATION_STARTED,
     &MainFragmentPassLayout::PlayAttractorAnimation);
  on(BoosterManager::EVENT_PASS_BOOSTER_ADDED, &MainFragmentPassLayout::RefreshBooster);
  on(BoosterManager::EVENT_PASS_BOOSTER_REMOVED, &MainFragmentPassLayout::RefreshBooster);
  on(PassManager::EVENT_ACTIVATED, [this] {
    DialogQueueManager::GetInstance()->AddAction(*this, {this, &MainFragmentPassLayout::Activate}, MOMENT, 0);
  });
}

void MainFragmentPassLayout::SetListeners() {
  MainButton::SetListeners();
  SetOnClickAction({this, &MainFragmentPassLayout::Open});
}

void MainFragmentPassLayout::PrepareUi() {
  MainButton::PrepareUi();
  SetLocked(!PassManager::GetInstance()->IsActivated());
  trNextPoint->SetActive(!IsLocked());
  progressBar->SetTextVisible(false);
  RefreshLayout();
  RefreshBooster();
}

void MainFragmentPassLayout::Open() {
  if (IsLocked())
    ShowLevelNeeded(GetConfig().passActivationLevel);
  else
    StartFragment<PassFragment>();
}

void MainFragmentPassLayout::Activate() {
  Unlock();
  trNextPoint->SetActive(true);
  RefreshLayout();
}

void MainFragmentPassLayout::RefreshLayout() {
  const PassManager& manager = *PassManager::GetInstance();
  SetVisible(known.userPass != nullptr);
  if (!known.userPass) return;
  const int experience = known.userPass->experience;
  const bool isPremium = manager.IsPremium();
  ShowProgress(experience, experience);
  if (const Ref<PassRoadPoint> next = manager.GetNextPassRoadPoint(experience))
    tvNextPoint->SetText(std::to_string(next->index));
  const std::string track = isPremium ? "premium" : "free";
  imgIcon->SetSprite(GetSpriteFromAtlas("pass_" + track, AtlasType::UI));
  imgBg->SetSprite(GetSpriteFromAtlas("main_fragment_pass_bg_" + track, AtlasType::UI));
  trFxBlue->SetActive(!isPremium);
  trFxYellow->SetActive(isPremium);
  const bool isClaimable = !IsLocked() && manager.IsClaimablePassRewardExists();
  trFx->SetActive(isClaimable);
  badgeView->SetCount(isClaimable ? 1 : 0);
}

void MainFragmentPassLayout::RefreshBooster() {
  trBooster->SetActive(BoosterManager::GetInstance()->IsBoosterExists(ItemType::BOOSTER_PASS_2X));
}

// On the stretch that another number of points is on.
void MainFragmentPassLayout::ShowProgress(int experience, int stretchOf) {
  const PassManager& manager = *PassManager::GetInstance();
  const Ref<PassRoadPoint> previous = manager.GetPrevPassRoadPoint(stretchOf);
  const Ref<PassRoadPoint> next = manager.GetNextPassRoadPoint(stretchOf);
  const int length = next ? next->rewardExperience - previous->rewardExperience : 0;
  if (IsLocked() || !next) return progressBar->SetPercentage(0);
  if (length <= 0) return progressBar->SetPercentage(100);
  progressBar->SetValues(float(experience - previous->rewardExperience), float(length));
}

// ---- After a match

void MainFragmentPassLayout::PlayAttractorAnimation() {
  const PassManager& manager = *PassManager::GetInstance();
  const Ref<RankedMatchEndData> match = MatchEndManager::GetInstance()->GetWaitingRewards();
  if (!match || !known.userPass) return;  // what came late is the player's already
  const int from = known.userPass->experience, to = from + match->rewardVexoPass;
  auto show = [=, this, next = manager.GetNextPassRoadPoint(from), stretchOf = from](float value) mutable {
    if (next && int(value) >= next->rewardExperience &&
        next != PassManager::GetInstance()->GetNextPassRoadPoint(to)) {
      next = PassManager::GetInstance()->GetNextPassRoadPoint(to);
      ChangeNextPoint(stretchOf = to);
    }
    ShowProgress(int(value), stretchOf);
  };
  mAttractorAnim = Tween::Number(*this, float(from), float(to), 1, show);
  mAttractorAnim.OnComplete([this] {
    mAttractorAnim = {};
    if (!MatchEndManager::GetInstance()->GetWaitingRewards()) RefreshLayout();
  });
}

void MainFragmentPassLayout::ChangeNextPoint(int experience) {
  const int index = PassManager::GetInstance()->GetNextPassRoadPoint(experience)->index;
  Fx::PopOut(*trNextPoint).OnComplete([this, index] {
    tvNextPoint->SetText(std::to_string(index));
    Fx::PopIn(*trNextPoint);
    usNextPoint->PlayOnce();
    badgeView->SetCount(1);
  });
}
