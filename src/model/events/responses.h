#pragma once

#include "model/events/records.h"
#include "model/response.h"

struct PickTheWinnerEvent;
struct PickTheWinnerEventLeaderboard;
struct PickTheWinnerMatch;
struct UserPickTheWinnerEvent;

struct GetGameEventsResponse : BaseResponse {
  RECORD(GetGameEventsResponse)
  FIELD(List<Ref<GameEvent>>, userEvents)
};

struct GetGameEventLeaderboardResponse : BaseResponse {
  RECORD(GetGameEventLeaderboardResponse)
  FIELD(List<Ref<GameEventLeaderboard>>, leaderboards)
};

struct GetMyUserEventLeaderboardResponse : BaseResponse {
  RECORD(GetMyUserEventLeaderboardResponse)
  FIELD(Ref<GameEventLeaderboard>, leaderboard)  // the player's own row
};

struct GetDailyEventDetailsResponse : BaseResponse {
  RECORD(GetDailyEventDetailsResponse)
  FIELD(Ref<UserDailyEvent>, userDailyEvent)
  FIELD(List<int>, collectedRewardIds)
};

struct GetDailyLeagueEventDetailsResponse : BaseResponse {
  RECORD(GetDailyLeagueEventDetailsResponse)
  FIELD(Ref<UserDailyLeagueEvent>, userDailyLeagueEvent)
  FIELD(List<Ref<DailyLeagueEventLeaderboard>>, leaderboards)
};

struct JoinDailyLeagueEventResponse : BaseResponse {
  RECORD(JoinDailyLeagueEventResponse)
  FIELD(Ref<UserDailyLeagueEvent>, userDailyLeagueEvent)
  FIELD(List<Ref<DailyLeagueEventLeaderboard>>, leaderboards)
};

struct DailyLeagueEventKeepStreakResponse : BaseResponse {
  RECORD(DailyLeagueEventKeepStreakResponse)
  FIELD(bool, isNotEnoughBalance)
};

struct GetDifferentTargetEventDetailsResponse : BaseResponse {
  RECORD(GetDifferentTargetEventDetailsResponse)
  FIELD(Ref<UserDifferentTargetEvent>, userDifferentTargetEvent)
  FIELD(List<int>, collectedRewardIds)
};

struct GetHeroEventDetailsResponse : BaseResponse {
  RECORD(GetHeroEventDetailsResponse)
  FIELD(Ref<UserHeroEvent>, userHeroEvent)
  FIELD(List<int>, collectedRewardIds)
  FIELD(Ref<GameEventLeaderboard::Reward>, leaderboardReward)
};

struct GetSingleTargetEventDetailsResponse : BaseResponse {
  RECORD(GetSingleTargetEventDetailsResponse)
  FIELD(Ref<UserSingleTargetEvent>, userSingleTargetEvent)
  FIELD(List<int>, collectedRewardIds)
  FIELD(Ref<GameEventLeaderboard::Reward>, leaderboardReward)
};

struct GetPickTheWinnerEventDetailsResponse : BaseResponse {
  RECORD(GetPickTheWinnerEventDetailsResponse)
  FIELD(Ref<PickTheWinnerEvent>, pickTheWinnerEvent)
  FIELD(Ref<UserPickTheWinnerEvent>, userPickTheWinnerEvent)

  // The event's matches, each with the player's guess.
  const List<Ref<PickTheWinnerMatch>>& GetMatches();
};

struct GetPickTheWinnerEventLeaderboardResponse : BaseResponse {
  RECORD(GetPickTheWinnerEventLeaderboardResponse)
  FIELD(List<Ref<PickTheWinnerEventLeaderboard>>, leaderboards)
  FIELD(Ref<PickTheWinnerEventLeaderboard>, mineLeaderboard)  // the player's own row
};

struct GuessMatchPickTheWinnerEventResponse : BaseResponse {
  RECORD(GuessMatchPickTheWinnerEventResponse)
  FIELD(bool, isSaved)
};
