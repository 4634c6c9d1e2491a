#include "model/match_history_records.h"

#include "model/match_types.h"
#include "model/record_table.h"

RECORD_TABLE(MatchHistoryUser, MatchHistoryItem, MatchRecordData)
