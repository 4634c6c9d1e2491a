#include "game_server/orders.h"

#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/responses.h"
#include "model/match/messages.h"
#include "model/record_table.h"
#include "model/start/config_records.h"

RECORD_TABLE(GameServerSetup, MatchOrder, GameServerReport)
