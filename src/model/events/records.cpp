#include "model/events/records.h"

#include "model/account/user_records.h"
#include "model/record_table.h"

RECORD_TABLE(GameEvent, GameEventReward, GameEventStep, DailyEventStep, DailyEvent,
             DailyLeagueEvent::Multiplier, DailyLeagueEvent::Reward, DailyLeagueEvent, DifferentTargetEvent,
             HeroEvent::Reward, HeroEvent, GameEventLeaderboard::Reward, GameEventLeaderboard,
             SingleTargetEvent, DailyLeagueEventLeaderboard, UserDailyEvent, UserDailyLeagueEvent,
             UserDifferentTargetEvent, UserHeroEvent, UserSingleTargetEvent)

Ref<User> GameEventLeaderboard::GetUser() const {
  if (userSingleTargetEvent && userSingleTargetEvent->user) return userSingleTargetEvent->user;
  return userHeroEvent ? userHeroEvent->user : nullptr;
}

int GameEventLeaderboard::GetTotalProgress() const {
  if (userSingleTargetEvent) return userSingleTargetEvent->totalProgress;
  return userHeroEvent ? userHeroEvent->totalProgress : 0;
}
