#pragma once

#include <optional>

#include "model/events/records.h"
#include "model/leagues/types.h"

struct User;

// The live event in which players guess the outcome of real matches. Dates are Unix seconds.

enum class PickTheWinnerMatchStatus : int { WAITING = 0, STARTED = 1, FINISHED = 2 };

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

  bool IsStarted() const;
  bool IsDecided() const { return isFinished && result != PickTheWinnerMatchResult::NONE; }
  PickTheWinnerMatchStatus GetMatchStatus() const;
  PickTheWinnerMatchResult GetGuessResult() const;
  bool IsGuessed() const { return GetGuessResult() != PickTheWinnerMatchResult::NONE; }
  bool IsGuessable() const { return !IsStarted() && !IsDecided() && !IsGuessed(); }
  bool IsWinner() const { return userPickTheWinnerMatch && userPickTheWinnerMatch->isWinner; }
  bool IsClaimable() const;  // the guess was right, and its gems are still here
  void SetUserGuess(PickTheWinnerMatchResult guess);
  // What the button of an outcome says: the key of a text.
  const char* GetClaimButtonTextKey(PickTheWinnerMatchResult outcome) const;
};

struct PickTheWinnerEvent : GameEventDefinition {
  RECORD(PickTheWinnerEvent)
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
