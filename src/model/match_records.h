#pragma once

#include "model/record.h"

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
};

struct RefereeCard : Record {
  RECORD(RefereeCard)
  FIELD(Ref<Player>, player)
  FIELD(bool, isRedCard)
  FIELD(int, time)  // seconds of the match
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
};

// A stream that the main screen points to.
struct LiveStream : Record {
  RECORD(LiveStream)
  FIELD(Text, name)
  FIELD(Text, url)
};
