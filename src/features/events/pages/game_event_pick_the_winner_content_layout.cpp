#include "features/events/pages/game_event_pick_the_winner_content_layout.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "model/events/requests.h"
#include "model/events/responses.h"
#include "model/rewards/responses.h"

REGISTER(PickTheWinnerBoardLayout, RankBoard);
REGISTER(GameEventPickTheWinnerContentLayout, GameEventBaseContentLayout);

static constexpr float REFRESH_INTERVAL = 30;  // seconds, while somebody plays

// ---- The board

void PickTheWinnerBoardLayout::Begin(int eventId) {
  if (mEventId != NONE) return;
  mEventId = eventId;
  recyclerView->ClearItems();
  OnLoadMore(0, GetList());
}

void PickTheWinnerBoardLayout::Hear(Ears& on) {
  EventBoard::Hear(on);
  on([this](const GetPickTheWinnerEventLeaderboardRequest& request,
            const GetPickTheWinnerEventLeaderboardResponse& response) {
    if (request.eventId != mEventId) return;
    Add(response.leaderboards);
    if (response.mineLeaderboard) ShowMyPlace(response.mineLeaderboard);
  });
  on([this](const Failed<GetPickTheWinnerEventLeaderboardRequest>& failed) {
    if (failed.request.eventId != mEventId) return;
    if (mPlaces.empty())
      mEventId = NONE;  // begins again with the next tap on its tab
    else
      GetList().OnError();
  });
}

void PickTheWinnerBoardLayout::SetListeners() {
  EventBoard::SetListeners();
  GetList().SetListener(this);
}

void PickTheWinnerBoardLayout::OnLoadMore(int page, EndlessRecyclerView&) {
  auto request = std::make_shared<GetPickTheWinnerEventLeaderboardRequest>();
  request->eventId = mEventId;
  request->offset = page * PAGING_LIMIT;
  request->limit = PAGING_LIMIT;
  SendApiRequest(request, page == 0 ? Progress::SHOWN : Progress::HIDDEN);
}

// ---- The page

void GameEventPickTheWinnerContentLayout::Hear(Ears& on) {
  GameEventBaseContentLayout::Hear(on);
  on([this](const Ref<GetPickTheWinnerEventDetailsResponse>& response) { HandleDetails(*response); });
  on(PickTheWinnerMatchListItemLayout::EVENT_CLAIM_REWARD, &GameEventPickTheWinnerContentLayout::Claim);
  on([this](const GuessMatchPickTheWinnerEventRequest& request,
            const GuessMatchPickTheWinnerEventResponse& response) {
    const Ref<PickTheWinnerMatch> match = FindMatch(request.matchId);
    if (!match) return;
    if (!response.isSaved) return SendDetailsRequest();  // it has begun
    match->SetUserGuess(request.matchResult);
    rvMatches->NotifyDataSetChanged();
  });
  // It may have arrived all the same.
  on([](const Failed<GuessMatchPickTheWinnerEventRequest>&) { SendQuietDetailsRequest(); });
  on([this](const CollectPickTheWinnerEventRewardRequest& request, const BaseRewardResponse&) {
    const Ref<PickTheWinnerMatch> match = FindMatch(request.matchId);
    if (!match || !match->userPickTheWinnerMatch) return;
    match->userPickTheWinnerMatch->isRewardCollected = true;
    rvMatches->NotifyDataSetChanged();
    ClearMarkIfEmpty();
  });
}

void GameEventPickTheWinnerContentLayout::SetListeners() {
  GameEventBaseContentLayout::SetListeners();
  tabView->SetListener(this);
}

void GameEventPickTheWinnerContentLayout::AssignObjects() {
  GameEventBaseContentLayout::AssignObjects();
  tabView->SetVisible(false);
  trLeaderboardContent->SetActive(false);
  rvMatches->SetAdapter(mAdapter);
}

void GameEventPickTheWinnerContentLayout::PrepareUi() {
  GameEventBaseContentLayout::PrepareUi();
  InvokeRepeatingAction(REFRESH_INTERVAL,
                        {this, &GameEventPickTheWinnerContentLayout::RefreshRunningMatches});
}

void GameEventPickTheWinnerContentLayout::SendDetailsRequest() {
  SendApiRequest(std::make_shared<GetPickTheWinnerEventDetailsRequest>(), Progress::SHOWN);
}

void GameEventPickTheWinnerContentLayout::RefreshRunningMatches() {
  const bool isAnyRunning = std::ranges::any_of(mMatches, [](const Ref<PickTheWinnerMatch>& match) {
    return match->GetMatchStatus() == PickTheWinnerMatchStatus::STARTED;
  });
  if (isAnyRunning) SendQuietDetailsRequest();
}

void GameEventPickTheWinnerContentLayout::SendQuietDetailsRequest() {
  SendApiRequest(std::make_shared<Quiet<GetPickTheWinnerEventDetailsRequest>>());
}

void GameEventPickTheWinnerContentLayout::HandleDetails(GetPickTheWinnerEventDetailsResponse& response) {
  if (!response.pickTheWinnerEvent) return;
  mPickTheWinnerEvent = response.pickTheWinnerEvent;
  mMatches = response.GetMatches();
  ShowContent(*mPickTheWinnerEvent);
  tabView->SetVisible(true);
  trEmptyState->SetActive(mMatches.empty());
  rvMatches->NotifyDataSetChanged();
  tabView->SetSelectedIndex(tabView->GetSelectedIndex());
}

void GameEventPickTheWinnerContentLayout::OnTabSelect(int index) {
  trContent->SetActive(index == TAB_EVENT);
  trLeaderboardContent->SetActive(index == TAB_LEADERBOARD);
  if (index == TAB_LEADERBOARD) board->Begin(mGameEvent->eventId);
}

bool GameEventPickTheWinnerContentLayout::IsAnythingClaimable() const {
  return std::ranges::any_of(mMatches, &PickTheWinnerMatch::IsClaimable);
}

// ---- Guesses

Ref<PickTheWinnerMatch> GameEventPickTheWinnerContentLayout::FindMatch(int id) const {
  return FindOrNull(mMatches, id, &PickTheWinnerMatch::id);
}

void GameEventPickTheWinnerContentLayout::Claim(const Ref<PickTheWinnerMatch>& match) {
  auto request = std::make_shared<CollectPickTheWinnerEventRewardRequest>();
  request->eventId = mPickTheWinnerEvent->id;
  request->matchId = match->id;
  SendApiRequest(request, Progress::SHOWN);
}
