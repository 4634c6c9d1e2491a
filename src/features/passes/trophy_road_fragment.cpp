#include "features/passes/trophy_road_fragment.h"

#include <cmath>

#include "model/account/user_records.h"
#include "model/known.h"
#include "model/passes/trophy_road_records.h"

REGISTER(TrophyRoadFragment, BaseFragment);

void TrophyRoadFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  mTrophyRoadRewards = known.trophyRoadRewards;
  rvRewards->SetAdapter(mAdapter);
  if (!GetUser()) return;

  std::vector<int> steps;
  for (const Ref<TrophyRoadReward>& reward : mTrophyRoadRewards) steps.push_back(reward->GetTrophy());
  const RoadPlace best(steps, GetUser()->maxTrophyRoadTrophy), now(steps, GetUser()->trophyRoadTrophy);
  rvRewards->SetBar(*trProgressBar1, best.GetColumn(), best.isEnd);
  rvRewards->SetBar(*trProgressBar2, now.GetColumn(), now.isEnd);
  rvRewards->SetMarker(*trCurrentTrophy, now.GetColumn());
  tvCurrentTrophy->SetText(std::to_string(GetUser()->trophyRoadTrophy));
  // At a step its line would run through what is written there.
  trLine->SetActive(std::abs(now.GetColumn() - std::round(now.GetColumn())) > 0.22f);
  rvRewards->JumpToDataIndex(now.step - 1);
}
