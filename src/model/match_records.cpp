#include "model/match_records.h"

#include "model/match_types.h"
#include "model/record_table.h"
#include "model/user_records.h"

RECORD_TABLE(PlayerPower, MatchPlayer, Score, RefereeCard, MatchOptions, Match, LiveStream)
