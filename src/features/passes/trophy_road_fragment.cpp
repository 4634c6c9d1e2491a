#include "features/passes/trophy_road_fragment.h"

#include <cmath>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "features/collection/inventory_manager.h"
#include "features/passes/trophy_road_manager.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/passes/trophy_road_records.h"

REGISTER(TrophyRoadFragment, BaseFragment);

// By then the road may have been fetched anew, and the manager has marked its own record.
void TrophyRoadFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(InventoryManager::EVENT_TROPHY_REWARD_COLLECTED, [this](int id) {
    if (const auto collected = FindOrNull(mTrophyRoadRewards, id, &TrophyRoadReward::id))
      collected->isCollected = true;
  });
}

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
