#include "model/match_record_snapshot.h"

#include "model/messages/game_messages.h"
#include "model/messages/tick_records.h"
#include "model/record_table.h"

RECORD_TABLE(MatchRecordPlayerState, MatchRecordSnapshot, MatchRecordSnapshotList)
