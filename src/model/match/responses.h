#pragma once

#include "model/response.h"

struct GoalLeaderboard;
struct MatchHistoryItem;
struct MatchRecordData;
struct UserLeaderboard;

// Played matches, and the leaderboards of players and goals.

struct GetLastMatchResponse : BaseResponse {
  RECORD(GetLastMatchResponse)
  FIELD(Ref<MatchHistoryItem>, match)
};

struct GetVexoTvMatchResponse : BaseResponse {
  RECORD(GetVexoTvMatchResponse)
  FIELD(Ref<MatchHistoryItem>, match)
};

struct GetMatchHistoryResponse : BaseResponse {
  RECORD(GetMatchHistoryResponse)
  FIELD(List<Ref<MatchHistoryItem>>, matches)
};

struct GetMatchRecordResponse : BaseResponse {
  RECORD(GetMatchRecordResponse)
  FIELD(Text, data)  // a MatchRecordData as JSON

  Ref<MatchRecordData> GetMatchRecordData() const;
};

struct GetUserLeaderboardResponse : BaseResponse {
  RECORD(GetUserLeaderboardResponse)
  FIELD(List<Ref<UserLeaderboard>>, leaderboards)
  FIELD(Ref<UserLeaderboard>, leaderboard)  // the player's own row
};

struct GetGoalLeaderboardResponse : BaseResponse {
  RECORD(GetGoalLeaderboardResponse)
  FIELD(List<Ref<GoalLeaderboard>>, goalLeaderboards)
  FIELD(Ref<GoalLeaderboard>, goalLeaderboard)  // the player's own row
};
