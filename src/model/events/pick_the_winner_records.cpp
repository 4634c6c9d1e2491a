#include "model/events/pick_the_winner_records.h"

#include "model/account/user_records.h"
#include "model/record_table.h"

RECORD_TABLE(PickTheWinnerTeam, UserPickTheWinnerMatch, PickTheWinnerMatch, PickTheWinnerEvent,
             UserPickTheWinnerEvent, PickTheWinnerEventLeaderboard)
