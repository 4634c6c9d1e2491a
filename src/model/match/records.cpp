#include "model/match/records.h"

#include "model/account/user_records.h"
#include "model/match/types.h"
#include "model/record_table.h"

RECORD_TABLE(PlayerPower, MatchPlayer, Score, RefereeCard, MatchOptions, Match, LiveStream)
