#include "model/events/records.h"

#include "model/account/user_records.h"
#include "model/record_table.h"

RECORD_TABLE(GameEvent, GameEventReward, GameEventStep, DailyEventStep, DailyEvent,
             DailyLeagueEvent::Multiplier, DailyLeagueEvent::Reward, DailyLeagueEvent, DifferentTargetEvent,
             HeroEvent::Reward, HeroEvent, GameEventLeaderboard::Reward, GameEventLeaderboard,
             SingleTargetEvent, DailyLeagueEventLeaderboard, UserDailyEvent, UserDailyLeagueEvent,
             UserDifferentTargetEvent, UserHeroEvent, UserSingleTargetEvent)
