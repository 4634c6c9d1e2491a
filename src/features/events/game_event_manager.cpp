/*
 * Keeps the player's live events in known.gameEvents and tells the rest of the game when that list
 * changes. It comes with the init data or as the answer to SendGetGameEventsRequest, both through
 * SetGameEvents, which sorts and announces it; CheckExpirations takes out what has completely
 * ended and plans a new fetch. Joins, marks and match results change the shared entries in place,
 * while a claim asks for the list anew. The end of a match can also bring the streak dialog, the
 * new multiplier and the activation by level.
 */
#include "features/events/game_event_manager.h"

#include <algorithm>
#include <climits>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "engine/clock.h"
#include "features/account/login_manager.h"
#include "features/ads/ad_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/events/keep_streak_dialog.h"
#include "features/events/pages/pick_the_winner_match_list_item_layout.h"
#include "features/leagues/level_up_dialog.h"
#include "features/match/end/match_end_manager.h"
#include "model/account/user_records.h"
#include "model/events/requests.h"
#include "model/events/responses.h"
#include "model/known.h"
#include "model/leagues/types.h"
#include "model/rewards/responses.h"
#include "model/rooms/match_messages.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/base_fragment.h"
#include "ui/dialog_queue_manager.h"

REGISTER_MANAGER(GameEventManager);

// After an event has gone. A device whose clock is ahead drops what the servers still send.
static const float FETCH_DELAY = 3, LEAST_FETCH_INTERVAL = 30;  // seconds

void GameEventManager::Hear(Ears& on) {
  on(&GameEventManager::HandleInitData);
  on([this](const GetGameEventsResponse& response) {
    // A null list leaves the known one as it is; an empty one is taken over and clears it.
    if (!response.userEvents.IsNull()) SetGameEvents(response.userEvents);
    InvokeRepeatingAction(REFRESH_GAME_EVENTS_INTERVAL, &GameEventManager::SendGetGameEventsRequest);
  });
  on([this](const JoinDailyLeagueEventRequest& request, const JoinDailyLeagueEventResponse&) {
    HandleJoined(request);
  });
  // The claim isn't worked into the list here; the servers are asked for the new state instead.
  on([](const ClaimDailyLeagueEventRewardRequest&, const BaseRewardResponse&) {
    SendGetGameEventsRequest();
  });
  on([](const DailyLeagueEventKeepStreakRequest& request,
        const DailyLeagueEventKeepStreakResponse& response) {
    if (!InventoryManager::IsThere()) return;
    // The response only tells whether the balance was enough; price and type come from the request
    // that it answers. A refusal returns before Pay.
    if (response.isNotEnoughBalance) return InventoryManager::ShowInsufficientBalanceAlert(request.priceType);
    InventoryManager::Pay(request.priceType, float(request.price));
  });
  on(PickTheWinnerMatchListItemLayout::EVENT_GUESS_MATCH, &GameEventManager::Guess);
  on([](const GuessMatchPickTheWinnerEventResponse& response) {
    if (!response.isSaved) AdManager::GetInstance()->GiveBack(AdTag::PICK_THE_WINNER);  // it has begun
  });
  on(LevelUpDialog::EVENT_SHOWN, &GameEventManager::SendGetGameEventsRequest);
  on(MatchEndManager::EVENT_SHOW_CHANGES,
     [this](const Ref<RankedMatchEndData>& match) { ShowChanges(*match); });
  on(MatchEndManager::EVENT_REWARDS_FINISHED, &GameEventManager::ActivateIfReached);
  on(MatchEndManager::EVENT_BOOST_REWARDS_RECEIVED, &GameEventManager::ActivateIfReached);
  // Sets the flag from the level at login without sending EVENT_ACTIVATED, which is left to
  // ActivateIfReached. Without a user it is false.
  on(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED,
     [this] { mIsActivated = GetUser() && GetUser()->level >= GetConfig().gameEventActivationLevel; });
}

void GameEventManager::OnStart() {
  BaseManager::OnStart();
  InvokeRepeatingAction(CHECK_EXPIRATIONS_INTERVAL, {this, &GameEventManager::CheckExpirations});
  InvokeRepeatingAction(REFRESH_GAME_EVENTS_INTERVAL, &GameEventManager::SendGetGameEventsRequest);
}

// ---- The list

void GameEventManager::HandleInitData(const GetInitDataResponse& response) {
  if (!response.userEvents.IsNull()) SetGameEvents(response.userEvents);
  mDifferentTargetEvents.Take(response);
  mSingleTargetEvents.Take(response);
  mDailyEvents.Take(response);
  mDailyLeagueEvents.Take(response);
  mHeroEvents.Take(response);
}

void GameEventManager::SendGetGameEventsRequest() {
  // The timer started in OnStart runs whether or not a player is logged in, so the check belongs
  // here, where all callers pass.
  if (IsLoggedIn()) SendApiRequest(std::make_shared<Quiet<GetGameEventsRequest>>());
}

void GameEventManager::SetGameEvents(const List<Ref<GameEvent>>& gameEvents) {
  known.gameEvents = gameEvents;
  // Entries without a sortOrder count as INT_MAX and go last, and the stable sort keeps the
  // received order among equals. Orders 2, none, 1, none become 1, 2 and then the two without, as
  // they came.
  std::ranges::stable_sort(known.gameEvents, {},
                           [](const auto& gameEvent) { return gameEvent->sortOrder.value_or(INT_MAX); });
  TellList();
}

void GameEventManager::CheckExpirations() {
  if (!IsLoggedIn() || !IsCurrentActivity(ActivityType::MAIN)) return;
  // erase_if returns how many were taken out. At 0 nothing has changed, so this check, run every
  // three seconds, neither tells the listeners nor plans a fetch.
  if (std::erase_if(known.gameEvents, [](const auto& gameEvent) { return gameEvent->IsCompletelyEnded(); }) ==
      0)
    return;
  TellList();
  // At least 3 s from now and at least 30 s after the time planned before. At clock time 100 the
  // first loss plans 103, as the start value is far too low to count; another at 106 plans
  // max(109, 133) = 133, so that events which go one after another don't bring a fetch each.
  mNextFetchTime = std::max(Clock::GetTime() + FETCH_DELAY, mNextFetchTime + LEAST_FETCH_INTERVAL);
  InvokeDelayedAction(float(mNextFetchTime - Clock::GetTime()), &GameEventManager::SendGetGameEventsRequest,
                      true);
}

void GameEventManager::TellList() {
  std::string ids;
  for (const Ref<GameEvent>& gameEvent : known.gameEvents)
    ids += (ids.empty() ? "" : ",") + std::to_string(gameEvent->id);
  L::E("GameEventManager available game events: [", ids, "]");
  SendEvent(EVENT_AVAILABLE_GAME_EVENTS_CHANGED);
}

// A league that has ended can still be in the list, so the search passes over it to the first that
// is running.
Ref<GameEvent> GameEventManager::GetDailyLeague() const {
  return FindOrNull(known.gameEvents, [](const Ref<GameEvent>& gameEvent) {
    return gameEvent->GetGameEventType() == GameEventType::DAILY_LEAGUE && !gameEvent->IsEnded();
  });
}

// ---- What there is to do

bool GameEventManager::IsClaimableRewardAvailable() const {
  return std::ranges::any_of(known.gameEvents, &GameEvent::isClaimableRewardAvailable);
}

bool GameEventManager::IsJoinableEventAvailable() const {
  return std::ranges::any_of(known.gameEvents, [](const Ref<GameEvent>& gameEvent) {
    // Null for a kind that isn't known here; such an event doesn't count as joinable.
    const GameEventType* type = gameEvent->GetGameEventType();
    return type && type->isJoinable && !gameEvent->isJoined && !gameEvent->IsEnded();
  });
}

void GameEventManager::SetGameEventClaimableRewardAvailable(int id, bool isClaimableRewardAvailable) {
  const Ref<GameEvent> gameEvent = FindOrNull(known.gameEvents, id, &GameEvent::id);
  // The entry may have left the list since its page was opened. Then there is no mark to change,
  // and the listeners aren't told.
  if (!gameEvent) return;
  gameEvent->isClaimableRewardAvailable = isClaimableRewardAvailable;
  SendEvent(EVENT_CLAIMABLE_REWARDS_CHANGED);
}

void GameEventManager::ClearGameEventClaimableReward(int eventId) {
  // Turns the definition's id into the entry's own, by which the setter searches.
  const Ref<GameEvent> gameEvent = FindOrNull(known.gameEvents, eventId, &GameEvent::eventId);
  if (gameEvent) SetGameEventClaimableRewardAvailable(gameEvent->id, false);
}

void GameEventManager::HandleJoined(const JoinDailyLeagueEventRequest& request) {
  const Ref<GameEvent> joined = FindOrNull(known.gameEvents, [&](const Ref<GameEvent>& gameEvent) {
    return gameEvent->GetGameEventType() == GameEventType::DAILY_LEAGUE &&
           gameEvent->eventId == request.eventId;  // other kinds may have the same
  });
  if (!joined) return;
  // The entry is shared, so IsJoinableEventAvailable stops counting it at once, without a new
  // list.
  joined->isJoined = true;
  SendEvent(EVENT_JOINED_TO_AN_EVENT);
}

// Its page may have closed, or been made anew, while the ad for the guess was seen. One that has ended stays in the list for a
// while, beside the next.
void GameEventManager::Guess(const Ref<PickTheWinnerMatch>& match, PickTheWinnerMatchResult result) {
  Ref<GameEvent> event;
  for (const Ref<GameEvent>& gameEvent : known.gameEvents) {
    if (gameEvent->GetGameEventType() != GameEventType::PICK_THE_WINNER) continue;
    // The first of its kind is taken, but an ended one gives way to one that runs. From ended,
    // running, running it is the second; if all have ended, the first.
    if (!event || (event->IsEnded() && !gameEvent->IsEnded())) event = gameEvent;
  }
  if (!event) return;
  auto request = std::make_shared<GuessMatchPickTheWinnerEventRequest>();
  request->eventId = event->eventId;
  request->matchId = match->id;
  request->matchResult = result;
  SendApiRequest(request, Progress::SHOWN);
}

// ---- After a match

void GameEventManager::OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& match, const Ref<ScoresData>&) {
  // Marks are only set here, not cleared, so a reward left from an earlier match stays marked.
  for (const Ref<GameEvent>& gameEvent : known.gameEvents) {
    if (std::ranges::count(match->rewardedEventIds, gameEvent->eventId) > 0)
      gameEvent->isClaimableRewardAvailable = true;
  }
}

void GameEventManager::ShowChanges(const RankedMatchEndData& match) {
  BaseFragment* page = GetCurrentFragment();
  // Needs a page to show on, outside the match itself, and a league that still runs. If one is
  // missing the changes are dropped, not kept for later.
  if (!page || IsCurrentActivity(ActivityType::GAME) || !GetDailyLeague()) return;
  if (match.isShowKeepStreakDialog) KeepStreakDialog::Show(*page);
  // Tests whether there is a value, not the value itself: index 0 is a real place on the ladder
  // and is shown too.
  if (const std::optional<int> index = match.dailyLeagueUpdatedMultiplierIndex) {
    const float DURATION = 2;  // seconds
    // Queued after the streak dialog, so that the two come in turn. The index is captured by
    // value, since the action may run when match has gone.
    DialogQueueManager::GetInstance()->AddAction(
        *this, [index] { SendEvent(EVENT_SHOW_DAILY_LEAGUE_MULTIPLIER, *index); }, DURATION, 0);
  }
}

// The doubled experience of a match may come when all else has been seen.
void GameEventManager::ActivateIfReached() {
  // Called on two events, of which the earlier may find rewards still waiting and leave it to the
  // later. With an activation level of 5, a match that lifts the player from 4 to 5 passes.
  // mIsActivated then keeps a second call from sending the event again.
  const Ref<RankedMatchEndData> match = MatchEndManager::GetInstance()->GetRankedMatchEndData();
  if (mIsActivated || !match || MatchEndManager::GetInstance()->GetWaitingRewards() ||
      !match->IsLevelChanged() || match->newLevel != GetConfig().gameEventActivationLevel)
    return;
  // Set before the event is sent, so that listeners who ask IsActivated get true.
  mIsActivated = true;
  SendEvent(EVENT_ACTIVATED);
}
