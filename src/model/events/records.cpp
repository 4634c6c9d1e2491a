#include "model/events/records.h"

#include "common/find_or_null.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/leagues/types.h"
#include "model/record_table.h"

RECORD_TABLE(GameEvent, GameEventDefinition, GameEventReward, GameEventStep, DailyEvent,
             DailyLeagueEvent::Multiplier, DailyLeagueEvent::Reward, DailyLeagueEvent, DifferentTargetEvent,
             HeroEvent, GameEventLeaderboard::Reward, GameEventLeaderboard, SingleTargetEvent,
             DailyLeagueEventLeaderboard, UserDailyEvent, UserDailyLeagueEvent, UserDifferentTargetEvent,
             UserHeroEvent, UserSingleTargetEvent)

// ---- What it is, and until when

static std::string GetEventText(const Text& stringKey, const char* kind) {
  return stringKey.empty() ? "" : GetText("GAME_EVENT_TEXT_" + stringKey + kind);
}
std::string GameEventDefinition::GetName() const { return GetEventText(stringKey, "_NAME"); }
std::string GameEventDefinition::GetTitle() const { return GetEventText(stringKey, "_TITLE"); }
std::string GameEventDefinition::GetDescription() const { return GetEventText(stringKey, "_DESC"); }

std::string GameEvent::GetName() const { return GetEventText(stringKey, "_NAME"); }
const GameEventType* GameEvent::GetGameEventType() const { return GameEventType::GetById(type); }
bool GameEvent::IsEnded() const { return endDate && GetCurrentServerTime() >= *endDate; }
bool GameEvent::IsCompletelyEnded() const {
  return IsEnded() && displayEndDate && GetCurrentServerTime() >= *displayEndDate;
}

// ---- Boards

Ref<DailyLeagueEvent::Reward> DailyLeagueEvent::GetRewardForRank(int rank) const {
  return FindOrNull(rewards, rank, &Reward::userRank);
}

Ref<User> GameEventLeaderboard::GetUser() const {
  if (userSingleTargetEvent && userSingleTargetEvent->user) return userSingleTargetEvent->user;
  return userHeroEvent ? userHeroEvent->user : nullptr;
}

int GameEventLeaderboard::GetTotalProgress() const {
  if (userSingleTargetEvent) return userSingleTargetEvent->totalProgress;
  return userHeroEvent ? userHeroEvent->totalProgress : 0;
}
