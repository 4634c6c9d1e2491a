#include "model/league_records.h"

#include "model/record_table.h"
#include "model/user_records.h"

RECORD_TABLE(LeagueSeasonReward, League, Season, UserSeason, UserLeague, UserLeaderboard, GoalLeaderboard)
