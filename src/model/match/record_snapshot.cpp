#include "model/match/record_snapshot.h"

#include "model/match/messages.h"
#include "model/match/tick_records.h"
#include "model/record_table.h"

RECORD_TABLE(MatchRecordPlayerState, MatchRecordSnapshot, MatchRecordSnapshotList)
