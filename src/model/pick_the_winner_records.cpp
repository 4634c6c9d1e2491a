#include "model/pick_the_winner_records.h"

#include "model/record_table.h"
#include "model/user_records.h"

RECORD_TABLE(PickTheWinnerTeam, UserPickTheWinnerMatch, PickTheWinnerMatch, PickTheWinnerEvent,
             UserPickTheWinnerEvent, PickTheWinnerEventLeaderboard)
