#include "model/event_records.h"

#include "model/record_table.h"
#include "model/user_records.h"

RECORD_TABLE(GameEvent, GameEventReward, GameEventStep, DailyEventStep, DailyEvent,
             DailyLeagueEvent::Multiplier, DailyLeagueEvent::Reward, DailyLeagueEvent, DifferentTargetEvent,
             HeroEvent::Reward, HeroEvent, GameEventLeaderboard::Reward, GameEventLeaderboard,
             SingleTargetEvent, DailyLeagueEventLeaderboard, UserDailyEvent, UserDailyLeagueEvent,
             UserDifferentTargetEvent, UserHeroEvent, UserSingleTargetEvent)
