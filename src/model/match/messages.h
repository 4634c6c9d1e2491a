#pragma once

#include <optional>

#include "model/match/records.h"
#include "model/match/types.h"
#include "model/socket_data.h"

// What the client and a game server tell each other, apart from the ticks. socket_rows.h says which of these
// travel as JSON and which as bytes.

struct Ping : BaseGameSocketData {
  RECORD(Ping)
  FIELD(int, sequence)
};

// Repeats the sequence of the ping that it answers.
struct Pong : BaseGameSocketData {
  RECORD(Pong)
  FIELD(int, sequence)
};

// Joining and leaving.

struct JoinToGameServerRequestData : BaseGameSocketData {
  RECORD(JoinToGameServerRequestData)
  FIELD(Text, username)
  FIELD(int, playerId)
  FIELD(Team, team)
  FIELD(bool, isSubstitude)
  FIELD(Ref<PlayerPower>, playerPower)
  FIELD(Text, joinToken)  // the mediator's, for this player and match
};

struct JoinToGameServerResponseData : BaseGameSocketData {
  RECORD(JoinToGameServerResponseData)
  FIELD(Ref<Match>, match)
  FIELD(float, timeScale)
  bool IsComplete() const override { return match && match->options; }
};

struct PlayerJoinedToGameServerData : BaseGameSocketData {
  RECORD(PlayerJoinedToGameServerData)
  FIELD(Ref<MatchPlayer>, matchPlayer)
  bool IsComplete() const override { return matchPlayer != nullptr; }
};

struct PlayerLeftFromGameServerData : BaseGameSocketData {
  RECORD(PlayerLeftFromGameServerData)
  FIELD(int, playerId)
  FIELD(bool, isKicked)
};

// The course of the match. Times are its seconds.

struct PlayerInputBufferSizeData : BaseGameSocketData {
  RECORD(PlayerInputBufferSizeData)
  FIELD(int16_t, inputBufferSize)  // how many of the client's inputs the server has in stock
};

struct GameStateChangedData : BaseGameSocketData {
  RECORD(GameStateChangedData)
  FIELD(int, gameState)
  FIELD(Team, relatedTeam)
  FIELD(int, currentTime)
  const GameState* GetGameState() const { return GameState::GetById(gameState); }
};

struct GoalData : BaseGameSocketData {
  RECORD(GoalData)
  FIELD(Ref<Score>, score)
  FIELD(int, currentTime)
  bool IsComplete() const override { return score != nullptr; }
};

struct ScoresData : BaseGameSocketData {
  RECORD(ScoresData)
  FIELD(Ref<MatchOptions>, matchOptions)
  FIELD(int, gameState)
  FIELD(List<Ref<Score>>, scores)
  FIELD(IntByTeam, teamPoints)
  FIELD(IntByTeam, teamRanks)
  FIELD(List<Ref<RefereeCard>>, refereeCards)
  FIELD(int, currentTime)
  FIELD(int, remainingTime)

  static Ref<ScoresData> Of(const Match& match);  // shares its lists
  bool IsComplete() const override { return matchOptions != nullptr; }
  const GameState* GetGameState() const { return GameState::GetById(gameState); }
  int GetTeamScore(Team team) const;
  int GetTeamRank(Team team) const;
  // NONE unless one team alone is ranked first.
  Team GetWinnerTeam() const;
  // Without own goals.
  List<Ref<Score>> GetScoresOfPlayer(const Player& player) const;
  List<Ref<Score>> GetAssistsOfPlayer(const Player& player) const;
};

struct SyncTimeData : BaseGameSocketData {
  RECORD(SyncTimeData)
  FIELD(int, currentTime)
};

struct WinStreaksUpdatedData : BaseGameSocketData {
  RECORD(WinStreaksUpdatedData)
  FIELD(Team, winStreakTeam)
  FIELD(int, winStreakCount)
};

// The referee's controls, and what the server makes of them.

struct ChangeGamePlayStateData : BaseGameSocketData {
  RECORD(ChangeGamePlayStateData)
  FIELD(GamePlayState, gamePlayState)
};

struct GamePlayStateChangedData : BaseGameSocketData {
  RECORD(GamePlayStateChangedData)
  FIELD(GamePlayState, gamePlayState)
};

struct ShowCardToPlayerData : BaseGameSocketData {
  RECORD(ShowCardToPlayerData)
  FIELD(int, playerId)
  FIELD(bool, isRedCard)
};

struct FinishPlayerPenalizationData : BaseGameSocketData {
  RECORD(FinishPlayerPenalizationData)
  FIELD(int, playerId)
};

struct PlayerShownCardData : BaseGameSocketData {
  RECORD(PlayerShownCardData)
  FIELD(int, playerId)
  FIELD(bool, isRedCard)
};

struct PlayerPenalizedData : BaseGameSocketData {
  RECORD(PlayerPenalizedData)
  FIELD(int, playerId)
  FIELD(int, penalizedTime)  // seconds
};

struct PlayerPenalizationFinishedData : BaseGameSocketData {
  RECORD(PlayerPenalizationFinishedData)
  FIELD(int, playerId)
};

struct SetPlayerAsSubstituteData : BaseGameSocketData {
  RECORD(SetPlayerAsSubstituteData)
  FIELD(int, playerId)
};

struct PlayerSettedAsSubstituteData : BaseGameSocketData {
  RECORD(PlayerSettedAsSubstituteData)
  FIELD(int, playerId)
};

struct SetPlayerAsFieldedData : BaseGameSocketData {
  RECORD(SetPlayerAsFieldedData)
  FIELD(int, playerId)
};

struct PlayerSettedAsFieldedData : BaseGameSocketData {
  RECORD(PlayerSettedAsFieldedData)
  FIELD(int, playerId)
};

struct ChangePlayerTeamData : BaseGameSocketData {
  RECORD(ChangePlayerTeamData)
  FIELD(int, playerId)
  FIELD(Team, team)
};

struct PlayerTeamChangedData : BaseGameSocketData {
  RECORD(PlayerTeamChangedData)
  FIELD(int, playerId)
  FIELD(Team, team)
};

struct MapSizeChangedData : BaseGameSocketData {
  RECORD(MapSizeChangedData)
  FIELD(int, mapSizeId)
  FIELD(std::optional<int>, matchTime)  // seconds; absent when it stays
  FIELD(bool, isResetMatch)
};

struct GoalTeamChangedData : BaseGameSocketData {
  RECORD(GoalTeamChangedData)
  FIELD(int, goalId)
  FIELD(Team, team)
};

// What players show each other.

struct ShoutData : BaseGameSocketData {
  RECORD(ShoutData)
  FIELD(int, playerId)
  FIELD(int, shoutType)
  const ShoutType* GetShoutType() const { return ShoutType::GetById(shoutType); }
};

struct EmojiData : BaseGameSocketData {
  RECORD(EmojiData)
  FIELD(int, playerId)
  FIELD(int, itemId)
};

struct GoalEmojiData : BaseGameSocketData {
  RECORD(GoalEmojiData)
  FIELD(int, playerId)
  FIELD(int, itemId)
};

// The developers' test panels.

struct MatchTestPanelData : BaseGameSocketData {
  RECORD(MatchTestPanelData)
  FIELD(bool, redGoal)
  FIELD(bool, blueGoal)
  FIELD(bool, redTouch)
  FIELD(bool, blueTouch)
  FIELD(bool, redOut)
  FIELD(bool, blueOut)
  FIELD(bool, redCorner)
  FIELD(bool, blueCorner)
  FIELD(bool, santra)
  FIELD(bool, endlessMatch)
  FIELD(bool, finishMatch)
};

struct UpdatePlayerPowerData : BaseGameSocketData {
  RECORD(UpdatePlayerPowerData)
  FIELD(int, playerId)
  FIELD(Ref<PlayerPower>, playerPower)
  FIELD(int, botLevel)
};

struct PlayerPowerUpdatedData : BaseGameSocketData {
  RECORD(PlayerPowerUpdatedData)
  FIELD(int, playerId)
  FIELD(Ref<PlayerPower>, playerPower)  // null when only the bot's level changes
  FIELD(int, botLevel)
};

struct SetTimeScaleData : BaseGameSocketData {
  RECORD(SetTimeScaleData)
  FIELD(float, timeScale)
};
