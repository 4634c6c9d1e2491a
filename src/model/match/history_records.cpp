#include "model/match/history_records.h"

#include "model/match/types.h"
#include "model/record_table.h"

RECORD_TABLE(MatchHistoryUser, MatchHistoryItem, MatchRecordData)
