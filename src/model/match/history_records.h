#pragma once

#include "model/match/records.h"
#include "model/record.h"

enum class RoomType : int;

// Matches of the past: the rows of a player's history, and the record that a replay plays back.

struct MatchHistoryUser : Record {
  RECORD(MatchHistoryUser)
  FIELD(int, userId)
  FIELD(Text, username)
  FIELD(bool, isBot)
  FIELD(int, result)  // 0 won, 1 lost, else drawn
  FIELD(Text, items)  // what the player had equipped, a JSON list of Item
  FIELD(Team, teamType)
};

struct MatchHistoryItem : Record {
  RECORD(MatchHistoryItem)
  FIELD(int, id)
  FIELD(int64_t, createDate)  // Unix seconds
  FIELD(RoomType, type)
  FIELD(int, mapType)  // a MapType
  FIELD(List<Ref<Score>>, scores)
  FIELD(IntByTeam, teamPoints)
  FIELD(IntByTeam, teamRanks)
  FIELD(int, redTeamScore)  // of old matches, which have no scores
  FIELD(int, blueTeamScore)
  FIELD(bool, isReplayExist)
  FIELD(List<Ref<MatchHistoryUser>>, matchUsers)
};

struct MatchRecordData : Record {
  RECORD(MatchRecordData)
  FIELD(int, version)
  FIELD(Ref<MatchOptions>, matchOptions)
  FIELD(List<Ref<Score>>, scores)
  FIELD(IntByTeam, teamPoints)
  FIELD(IntByTeam, teamRanks)
  FIELD(Text, playersJson)      // a JSON list of Player
  FIELD(Text, snapshotsBase64)  // a MatchRecordSnapshotList as bytes, gzipped
};
