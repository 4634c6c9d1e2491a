#include "features/events/pages/game_event_count_pages.h"

#include "common/find_or_null.h"
#include "core/tools/string_key.h"
#include "features/events/pages/game_event_hero_layout.h"
#include "model/events/records.h"
#include "model/known.h"
#include "model/leagues/types.h"
#include "model/passes/records.h"

REGISTER(GameEventBoardLayout, RankBoard);
REGISTER(GameEventCountContentLayout, GameEventStepsContentLayout);
REGISTER(GameEventHeroContentLayout, GameEventCountContentLayout);
REGISTER(GameEventHeroLeaderboardContentLayout, GameEventCountContentLayout);
REGISTER(GameEventSingleTargetContentLayout, GameEventCountContentLayout);
REGISTER(GameEventSingleTargetLeaderboardContentLayout, GameEventCountContentLayout);

Ref<HeroEvent> HeroCount::FindEvent(const UserHeroEvent& user) {
  return known.heroEvents.GetById(user.heroEventId);
}
void HeroCount::ShowMore(const BaseController& page, const HeroEvent& event) {
  page.Find<GameEventHeroLayout>("Hero").SetHeroEvent(event);
}
Ref<SingleTargetEvent> SingleTargetCount::FindEvent(const UserSingleTargetEvent& user) {
  return known.singleTargetEvents.GetById(user.singleTargetEventId);
}

void GameEventCountContentLayout::SetListeners() {
  GameEventStepsContentLayout::SetListeners();
  if (tabView) tabView->SetListener(this);
}

void GameEventCountContentLayout::AssignObjects() {
  GameEventStepsContentLayout::AssignObjects();
  if (!tabView) return;
  tabView->SetVisible(false);
  trLeaderboardContent->SetActive(false);
}

void GameEventCountContentLayout::ShowDetails(const GameEventDefinition& event, const EventSteps& steps,
                                              bool isFinished) {
  ShowContent(event);
  if (tabView) {
    tabView->SetVisible(true);
    tabView->SetSelectedIndex(TAB_EVENT);
  }
  ShowSteps(steps, isFinished);
}

// ---- The strip

void GameEventCountContentLayout::Describe(const GameEventStep& step, int, EventStepItem& item) const {
  const auto* type = GameEventTargetType::GetById(step.targetType);
  item.title = std::to_string(step.targetCount) + (type ? " " + type->GetDisplayName() : "");
}

void GameEventCountContentLayout::AddItems(std::vector<EventStepItem>& items) {
  if (!tabView) return;
  EventStepItem item;
  item.title = GetString(StringKey::GAME_EVENT_DIALOG_LEADERBOARD_REWARD);
  item.state = mIsPrizeCollected    ? EventSteps::State::TAKEN
               : IsPrizeClaimable() ? EventSteps::State::CLAIMABLE
                                    : EventSteps::State::AHEAD;
  if (mPrize && mPrize->count > 0) {
    item.reward = std::make_shared<RoadReward>();
    item.reward->itemId = mPrize->itemId;
    item.reward->count = mPrize->count;
    item.reward->isCollected = mIsPrizeCollected;
  }
  item.onTap = [this] {
    IsPrizeClaimable() ? SendPrizeRequest() : tabView->SetSelectedIndex(TAB_LEADERBOARD);
  };
  items.push_back(item);
}

// A page without a board has no prize to fetch.
bool GameEventCountContentLayout::IsPrizeClaimable() const {
  return tabView && mPrize && mPrize->count > 0 && !mIsPrizeCollected && mGameEvent->IsEnded();
}

bool GameEventCountContentLayout::IsAnythingClaimable() const {
  return mSteps.IsAnyClaimable() || IsPrizeClaimable();
}

void GameEventCountContentLayout::HandleStepClaimed(int stepId) {
  mSteps.Collect(stepId);
  RefreshSteps();
  ClearMarkIfEmpty();
}

void GameEventCountContentLayout::HandlePrizeClaimed() {
  mIsPrizeCollected = true;
  RefreshSteps();
  ClearMarkIfEmpty();
}

// ---- The board

void GameEventCountContentLayout::OnTabSelect(int index) {
  trContent->SetActive(index == TAB_EVENT);
  trLeaderboardContent->SetActive(index == TAB_LEADERBOARD);
  if (index == TAB_LEADERBOARD && std::exchange(mIsBoardFetchNeeded, false)) SendBoardRequests();
}

void GameEventCountContentLayout::ShowBoard(const List<Ref<GameEventLeaderboard>>& places) {
  for (const Ref<GameEventLeaderboard>& place : places) AddReward(*place);
  board->Show(places);
}

void GameEventCountContentLayout::ShowMyPlace(const Ref<GameEventLeaderboard>& place) {
  AddReward(*place);
  board->ShowMyPlace(place);
}

void GameEventCountContentLayout::AddReward(GameEventLeaderboard& place) const {
  place.reward = FindOrNull(mRankRewards, place.rank, &RankReward::userRank);
}
