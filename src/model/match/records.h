#pragma once

#include <string>
#include <vector>

#include "model/record.h"

struct ClubBadge;
struct GameMode;
struct GameState;
struct MapMode;
struct MapSize;
struct MapType;
struct Player;
enum class GamePlayState : int;
enum class Team : int;

// One match: its settings, who takes part and what has happened.

using IntByTeam = Map<Team, int>;
using TeamById = Map<int, Team>;

// What a player's body can do, in the units of the pitch.
struct PlayerPower : Record {
  RECORD(PlayerPower)
  FIELD(float, kickStrength)
  FIELD(float, powerKickStrength)
  FIELD(float, mass)
  FIELD(float, playerSpeed)
  FIELD(float, sprintSpeed)
  FIELD(float, sprintDuration)  // ticks
  FIELD(float, playerSize)
};

struct MatchPlayer : Record {
  RECORD(MatchPlayer)
  FIELD(int, id)  // the player's
  FIELD(Team, team)
  FIELD(int, penalizedTime)  // seconds
  FIELD(bool, isPenalized)
  FIELD(bool, isShownYellowCard)
  FIELD(bool, isSubstitute)
  FIELD(Ref<PlayerPower>, playerPower)
  Ref<Player> player;  // the member of the room; none until they are there

  bool IsMe() const;

  // As a member of the room takes part: on their side, with the power of their hero.
  static Ref<MatchPlayer> Of(const Ref<Player>& player);
};

// A goal.
struct Score : Record {
  RECORD(Score)
  FIELD(int, scorePlayerId)
  FIELD(Text, scorePlayerUsername, "")
  FIELD(Team, scorePlayerTeam)
  FIELD(int, assistPlayerId)  // -1 without one
  FIELD(Text, assistPlayerUsername, "")
  FIELD(Team, scoreTeam)  // whom it counts for
  FIELD(Team, goalTeam)   // whose goal it was
  FIELD(int, time)        // seconds of the match
  FIELD(bool, isOwnGoal)

  std::string GetTimeDisplayText() const;  // "01:05"
};

struct RefereeCard : Record {
  RECORD(RefereeCard)
  FIELD(Ref<Player>, player)
  FIELD(bool, isRedCard)
  FIELD(int, time)  // seconds of the match

  std::string GetTimeDisplayText() const;  // "01:05"
};

struct MatchOptions : Record {
  RECORD(MatchOptions)
  FIELD(int, maxPlayerCount)
  FIELD(int, time)        // seconds
  FIELD(int, extraTime)   // minutes
  FIELD(int, scoreLimit)  // wins at once
  FIELD(bool, isGoldenGoalEnable)
  FIELD(int, mapSizeId)
  FIELD(int, mapModeId)
  FIELD(int, gameModeId)

  const MapSize* GetMapSize() const;
  const MapMode* GetMapMode() const;
  const GameMode* GetGameMode() const;
  const MapType* GetMapType() const;
};

// What a goal is worth where everyone plays for themselves.
struct GoalPoints {
  int forScorer = 2;
  int forOther = 1;  // all but the one who let it in
};

struct Match : Record {
  RECORD(Match)
  FIELD(List<Ref<MatchPlayer>>, matchPlayers)
  FIELD(List<Ref<Score>>, scores)
  FIELD(IntByTeam, teamPoints)
  FIELD(IntByTeam, teamRanks)  // 1 is the first, -1 before they are ranked
  FIELD(TeamById, goalTeams)   // who owns a goal, where it isn't the team of the same number
  FIELD(List<Ref<RefereeCard>>, refereeCards)
  FIELD(Ref<MatchOptions>, options)
  FIELD(int, gameState)       // a GameState
  FIELD(Team, gameStateTeam)  // who kicks off, scored, won or gets the ball
  FIELD(GamePlayState, gamePlayState)
  FIELD(int, currentTime)  // seconds played
  FIELD(bool, isOvertimed)
  FIELD(int, startCountdown)  // seconds
  FIELD(Team, winStreakTeam)
  FIELD(int, winStreakCount)

  using Players = std::vector<Ref<MatchPlayer>>;

  // Back to the kick-off of a match without goals; who takes part stays.
  void Reset();

  const GameState* GetGameState() const;
  void SetGameState(const GameState* state, Team team);
  bool IsFinished() const;

  int GetTimeLimit() const { return options->time; }  // seconds
  bool IsTimeOver() const { return currentTime >= options->time; }
  int GetRemainingTime() const { return options->time - currentTime; }  // seconds; negative in overtime
  // Minutes and seconds of the clock, which counts up in overtime.
  int GetRemainingTimeMinutes() const;
  int GetRemainingTimeSeconds() const;

  Ref<MatchPlayer> GetMatchPlayerById(int playerId) const;
  Ref<MatchPlayer> GetMyMatchPlayer() const;

  // Only those who are in the room count from here on.
  Players GetTeamPlayers(Team team) const;  // the bench last
  Players GetTeamFieldedPlayers(Team team) const;
  Players GetTeamedPlayers() const;
  int GetPlayerIndexInTeam(const MatchPlayer& matchPlayer) const;  // in GetTeamPlayers; -1 when not there
  bool IsAllTeamPlayersInSameClub(Team team) const;                // for teams of two and more
  Text GetTeamClubName(Team team) const;                           // that of the first player, if any
  Ref<ClubBadge> GetTeamClubBadge(Team team) const;

  int GetTeamScore(Team team) const;
  // `assistPlayer` may be null.
  Ref<Score> AddScore(Team scoreTeam, Team goalTeam, const MatchPlayer& scorePlayer,
                      const MatchPlayer* assistPlayer, const GoalPoints& points = {});
  void AddScore(const Ref<Score>& score, const GoalPoints& points = {});
  void PrepareTeamRanks();
  Team GetWinnerTeam();  // NONE for a draw; ranks the teams first

  Team GetGoalTeam(int goalId) const;
  void SetGoalTeam(int goalId, Team team) { goalTeams[goalId] = team; }
};

// A stream that the main screen points to.
struct LiveStream : Record {
  RECORD(LiveStream)
  FIELD(Text, name)
  FIELD(Text, url)
};
