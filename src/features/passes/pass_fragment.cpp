#include "features/passes/pass_fragment.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/passes/pass_dialog.h"
#include "features/passes/pass_manager.h"
#include "model/known.h"
#include "ui/base_activity.h"

REGISTER(PassFragment, BaseFragment);

void PassFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(PassManager::EVENT_PASS_CHANGED, &PassFragment::Refresh);
}

void PassFragment::SetListeners() {
  BaseFragment::SetListeners();
  btnActivate->SetOnClickAction([this] { PassDialog::Show(*GetActivity()); });
}

void PassFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  trRemainingTime->SetActive(false);
  rvRewards->SetAdapter(mAdapter);
  RefreshOffer();
  InvokeDelayedAction(0.25f, {this, &PassFragment::Refresh});
}

void PassFragment::Refresh() {
  if (!known.userPass || !known.freePass) return;
  const int reached = RefreshProgress();

  const auto& free = known.freePass->passRoadRewards;
  const List<Ref<PassRoadReward>> premium =
      known.premiumPass ? known.premiumPass->passRoadRewards : List<Ref<PassRoadReward>>();
  const bool isNew = mPassListItems.empty();
  mPassListItems.clear();
  for (size_t i = 0; i < std::max(free.size(), premium.size()); i++) {
    mPassListItems.push_back({int(i), int(i) <= reached, i < premium.size() ? premium[i] : nullptr,
                              i < free.size() ? free[i] : nullptr});
  }
  rvRewards->NotifyDataSetChanged();
  if (isNew) rvRewards->JumpToDataIndex(reached - 1);

  RefreshOffer();
  trRemainingTime->SetActive(!known.freePass->isEndless);
  tvRemainingTime->SetText(known.freePass->GetRemainingTime());
}

void PassFragment::RefreshOffer() {
  const bool isPremium = PassManager::GetInstance()->IsPremium();
  btnActivate->SetVisible(!isPremium);
  tvOffer->SetString(isPremium ? StringKey::PASS_FRAGMENT_ACTIVATED
                               : StringKey::PASS_FRAGMENT_PREMIUM_DESCRIPTION);
}

int PassFragment::RefreshProgress() {
  const int experience = known.userPass->experience;
  std::vector<int> steps;
  for (const Ref<PassRoadPoint>& point : known.passRoadPoints) steps.push_back(point->rewardExperience);
  const RoadPlace place(steps, experience);

  // On its way the bar's end isn't covered by the next step before it is reached.
  const float HALF_STEP = 115 / 2.f / rvRewards->columnWidth;
  const bool isOnTheWay = !place.isEnd && place.share > HALF_STEP;
  rvRewards->SetBar(*trCurrentProgress, place.GetColumn() - (isOnTheWay ? HALF_STEP : 0), place.isEnd);

  tvHeaderProgress->SetText(std::to_string(experience - place.from) + "/" +
                            std::to_string(place.to - place.from));
  pbHeaderProgress->SetPercentage(place.share * 100);
  tvHeaderNextStep->SetText(std::to_string(std::min(place.step + 2, int(steps.size()))));
  return place.step;
}
