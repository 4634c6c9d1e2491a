#include "model/passes/records.h"

#include "model/record_table.h"

RECORD_TABLE(PassRoadPoint, PassRoadReward, Pass, UserPass, PassProduct, PlayerWinStreak, UserWeeklyReward)
