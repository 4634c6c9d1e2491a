#pragma once

#include <optional>

#include "model/leagues/types.h"
#include "model/record.h"

struct User;

// The live event in which players guess the outcome of real matches. Dates are Unix seconds.

struct PickTheWinnerTeam : Record {
  RECORD(PickTheWinnerTeam)
  FIELD(int, dbId)
  FIELD(int, id)
  FIELD(Text, name)
  FIELD(int, founded)
  FIELD(Text, prefabKey)
  FIELD(bool, isExistForPickTheWinnerEvent)
  FIELD(bool, isActive)
};

// A player's guess.
struct UserPickTheWinnerMatch : Record {
  RECORD(UserPickTheWinnerMatch)
  FIELD(int, id)
  FIELD(PickTheWinnerMatchResult, guess)
  FIELD(bool, isWinner)
  FIELD(bool, isRewardCollected)
  FIELD(int, pickTheWinnerMatchId)
};

struct PickTheWinnerMatch : Record {
  RECORD(PickTheWinnerMatch)
  FIELD(int, id)
  FIELD(int, fixtureId)
  FIELD(int, startDate)
  FIELD(int, expireDate)
  FIELD(PickTheWinnerMatchResult, result)
  FIELD(int, homeTeamScore)
  FIELD(int, awayTeamScore)
  FIELD(int, homeReward)  // gems for the right guess
  FIELD(int, awayReward)
  FIELD(int, drawReward)
  FIELD(bool, isFinished)
  FIELD(bool, isActive)
  FIELD(Ref<PickTheWinnerTeam>, homeTeam)
  FIELD(Ref<PickTheWinnerTeam>, awayTeam)
  Ref<UserPickTheWinnerMatch> userPickTheWinnerMatch;  // the player's guess, if there is one
};

struct PickTheWinnerEvent : Record {
  RECORD(PickTheWinnerEvent)
  FIELD(int, id)
  FIELD(Text, stringKey)
  FIELD(int, startDate)
  FIELD(std::optional<int>, endDate)
  FIELD(Text, prefabKey)
  FIELD(int, sortOrder)
  FIELD(int, minPlayerLevel)
  FIELD(bool, isActive)
  FIELD(List<Ref<PickTheWinnerMatch>>, pickTheWinnerMatches)
};

struct UserPickTheWinnerEvent : Record {
  RECORD(UserPickTheWinnerEvent)
  FIELD(int, id)
  FIELD(int, score)
  FIELD(List<Ref<UserPickTheWinnerMatch>>, userPickTheWinnerMatches)
  FIELD(int, pickTheWinnerEventId)
};

struct PickTheWinnerEventLeaderboard : Record {
  RECORD(PickTheWinnerEventLeaderboard)
  FIELD(int, id)
  FIELD(int, score)
  FIELD(int, rank)
  FIELD(Ref<User>, user)
  FIELD(int, pickTheWinnerEventId)
};
