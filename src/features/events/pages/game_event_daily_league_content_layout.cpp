#include "features/events/pages/game_event_daily_league_content_layout.h"

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/events/game_event_manager.h"
#include "model/account/user_records.h"
#include "model/events/requests.h"
#include "model/events/responses.h"
#include "model/known.h"
#include "model/rewards/responses.h"
#include "model/shop/records.h"

REGISTER(DailyLeagueBoardLayout, RankBoard);
REGISTER(GameEventDailyLeagueContentLayout, GameEventBaseContentLayout);

bool GameEventDailyLeagueContentLayout::SetGameEvent(const Ref<GameEvent>& gameEvent) {
  mDailyLeagueEvent = known.dailyLeagueEvents.GetById(gameEvent->eventId);
  return GameEventBaseContentLayout::SetGameEvent(gameEvent);
}

void GameEventDailyLeagueContentLayout::Hear(Ears& on) {
  GameEventBaseContentLayout::Hear(on);
  on([this](const GetDailyLeagueEventDetailsRequest& request,
            const GetDailyLeagueEventDetailsResponse& response) {
    if (IsMine(request)) HandleDetails(response);
  });
  on([this](const JoinDailyLeagueEventRequest& request, const JoinDailyLeagueEventResponse& response) {
    if (IsMine(request)) HandleDetails(response);
  });
  on([this](const ClaimDailyLeagueEventRewardRequest& request, const BaseRewardResponse&) {
    if (IsMine(request)) GameEventManager::GetInstance()->ClearGameEventClaimableReward(request.eventId);
  });
}

void GameEventDailyLeagueContentLayout::SetListeners() {
  GameEventBaseContentLayout::SetListeners();
  btnJoin->SetOnClickAction({this, &GameEventDailyLeagueContentLayout::Join});
  btnClaim->SetOnClickAction({this, &GameEventDailyLeagueContentLayout::Claim});
}

void GameEventDailyLeagueContentLayout::PrepareUi() {
  GameEventBaseContentLayout::PrepareUi();
  btnClaim->StartFlashAnimation();
}

void GameEventDailyLeagueContentLayout::SendDetailsRequest() {
  Send<GetDailyLeagueEventDetailsRequest>(Progress::HIDDEN);
}

void GameEventDailyLeagueContentLayout::Join() { Send<JoinDailyLeagueEventRequest>(Progress::SHOWN); }

void GameEventDailyLeagueContentLayout::Claim() {
  if (!mMyLeaderboard) return;
  Send<ClaimDailyLeagueEventRewardRequest>(Progress::SHOWN,
                                           [this](auto& request) { request.rank = mMyLeaderboard->rank; });
}

// ---- Its states

template <class Response>
void GameEventDailyLeagueContentLayout::HandleDetails(const Response& response) {
  if (!mDailyLeagueEvent) return;
  ShowContent(*mDailyLeagueEvent);
  const Ref<UserDailyLeagueEvent>& user = response.userDailyLeagueEvent;
  trJoined->SetActive(user != nullptr);
  trNotJoined->SetActive(!user);
  ShowBoard(response.leaderboards);
  if (user) {
    multipliers->Show(mDailyLeagueEvent->multipliers, user->multiplierIndex);
    if (mGameEvent->IsEnded())
      GameEventManager::GetInstance()->SetGameEventClaimableRewardAvailable(mGameEvent->id,
                                                                            mMyLeaderboard != nullptr);
  } else if (const auto first = mDailyLeagueEvent->GetRewardForRank(1); first && first->GetBox()) {
    ShowBox(*imgFirstReward, *first->GetBox());
  }
  RefreshRemainingTime();
}

void GameEventDailyLeagueContentLayout::ShowBoard(
    const List<Ref<DailyLeagueEventLeaderboard>>& leaderboards) {
  for (const auto& place : leaderboards) place->reward = mDailyLeagueEvent->GetRewardForRank(place->rank);
  mMyLeaderboard =
      FindOrNull(leaderboards, [](const auto& place) { return place->user && place->user->IsMe(); });
  board->Show(leaderboards);
  if (mMyLeaderboard) board->ShowMyPlace(mMyLeaderboard);
  ShowMyPrize();
}

void GameEventDailyLeagueContentLayout::ShowMyPrize() {
  const bool isPrized = mMyLeaderboard && mMyLeaderboard->reward;
  const Ref<Box> box = isPrized ? mMyLeaderboard->reward->GetBox() : nullptr;
  const int rank = mMyLeaderboard ? mMyLeaderboard->rank : 0;
  tvYourRanking->SetVisible(rank > 0);
  tvYourRanking->SetString(StringKey::GAME_EVENT_DIALOG_DAILY_LEAGUE_EVENT_YOUR_RANKING, rank);
  trReward->SetActive(box != nullptr);
  if (box) ShowBox(*imgReward, *box);
  btnClaim->SetText(GetString(box ? StringKey::GLOBAL_BUTTON_CLAIM : StringKey::GLOBAL_BUTTON_FINISH));
}

void GameEventDailyLeagueContentLayout::RefreshRemainingTime() {
  GameEventBaseContentLayout::RefreshRemainingTime();
  const bool isEnded = mGameEvent->IsEnded();
  trRunning->SetActive(!isEnded);
  trEnded->SetActive(isEnded);
  btnClaim->SetVisible(isEnded && mMyLeaderboard);
  btnJoin->SetVisible(!isEnded);
}
