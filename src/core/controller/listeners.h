/*
 * Groups hooks with empty bodies, so that a controller overrides just those it needs. A manager
 * gives a hook's address and its news to Tell, which calls that hook on all who have the interface
 * as a base. Tell copies what comes by value or const reference before the first call, so a
 * listener that changes the source does not change the news for the next one; a copied Ref or
 * pointer still leads to the shared object. The interfaces have no virtual destructor, so a
 * controller must not be deleted through one of them.
 */
#pragma once

#include "model/values.h"

// The hooks of what managers tell by name. A controller that wants some has their interface as another base and
// overrides them; everything else that it listens to stands in its Hear, see ears.h.

struct GameMode;
// Declarations are enough here, as the hooks take these types behind a Ref, a pointer or a
// reference. Whoever reads their members has to include the model's header.
struct GameServer;
struct GameSocketDisconnectInfo;
struct GameState;
struct Lobby;
struct LobbyMatchEndData;
struct MapMode;
struct MapSize;
struct Match;
struct MatchPlayer;
struct Party;
struct Player;
struct PublicRoom;
struct RankedLobby;
struct RankedMatchEndData;
struct Score;
struct ScoresData;
struct Zone;
class BaseController;
// An enum with a stated underlying type can be passed by value without its enumerators being
// known. The definitions have to state int as well.
enum class GamePlayState : int;
enum class Team : int;

// An activity, fragment or dialog has gone through one of its hooks; it hears of itself too, except of its end.
struct LifecycleListener {
  // Tell passes a plain reference on without a copy, so listeners get the controller itself and
  // can compare its address with their own to leave themselves out.
  virtual void OnAControllerAwake(BaseController& baseController) {}
  virtual void OnAControllerStart(BaseController& baseController) {}
  virtual void OnAControllerResume(BaseController& baseController) {}
  virtual void OnAControllerPause(BaseController& baseController) {}
  // A listener that keeps a pointer to another controller has to drop it here. Its own cleanup has
  // to stand elsewhere, since it does not hear of its own end.
  virtual void OnAControllerDestroy(BaseController& baseController) {}
};

struct ChatSocketListener {
  virtual void OnChatSocketConnect() {}
  virtual void OnChatSocketConnectFail() {}
  virtual void OnChatSocketDisconnect() {}
};

struct MediatorSocketListener {
  virtual void OnMediatorSocketConnect() {}
  virtual void OnMediatorSocketConnectFail(const std::string& error) {}
  virtual void OnMediatorSocketDisconnect(bool isManuelDisconnect) {}
};

struct GameSocketListener {
  virtual void OnGameSocketConnect() {}
  // Tell makes a copy of the info, so whoever tells this needs the full type and not just the
  // declaration above.
  virtual void OnGameSocketConnectFail(const GameSocketDisconnectInfo& disconnectInfo) {}
  virtual void OnGameSocketDisconnect(const GameSocketDisconnectInfo& disconnectInfo) {}
};

// An override has to repeat the parameter types exactly. Marked with override, a mismatch fails to
// compile; without it, a new function hides the hook and the empty body here is called.
struct LobbyListener {
  virtual void OnLobbyCreated(const Ref<Lobby>& lobby) {}
  virtual void OnLobbyMeJoined(const Ref<Lobby>& lobby) {}
  // Brings no lobby, so a listener that needs the one it left has to have kept it from an earlier
  // hook.
  virtual void OnLobbyMeLeft() {}
  virtual void OnLobbyPlayerJoined(const Ref<Player>& player) {}
  virtual void OnLobbyPlayerLeft(const Ref<Player>& player) {}
  virtual void OnLobbyZoneChanged(const Ref<Zone>& zone) {}
  virtual void OnLobbyAdminChanged(const Ref<Player>& oldAdminPlayer, const Ref<Player>& newAdminPlayer) {}
  virtual void OnLobbyPlayerRefereeStatusChanged(const Ref<Player>& refereePlayer) {}
  virtual void OnLobbyPlayerTeamChanged(const Ref<Player>& player) {}
  virtual void OnLobbyPlayerKicked(const Ref<Player>& player) {}
  // The three values come in one call, so a listener that wants to know which of them changed has
  // to compare them with what it kept.
  virtual void OnLobbyDialogSettingsChanged(const Text& name, const Text& password, int maxPlayerCount) {}
  // Tell copies the pointer and not the MapSize, so what it points to has to outlive the round.
  // The same holds for the map mode and game mode below.
  virtual void OnLobbyMapSizeChanged(const MapSize* mapSize) {}
  virtual void OnLobbyMapModeChanged(const MapMode* mapMode) {}
  virtual void OnLobbyGameModeChanged(const GameMode* gameMode) {}
  virtual void OnLobbyTimeChanged(int time) {}
  virtual void OnLobbyGoldenGoalChanged(bool isGoldenGoalEnabled) {}
  virtual void OnLobbyPlayerReady(const Ref<Player>& player) {}
  virtual void OnLobbyPlayerUnready(const Ref<Player>& player) {}
  virtual void OnLobbyMatchStarting() {}
  virtual void OnLobbyMatchStartingCanceled() {}
  virtual void OnLobbyGameServerIsDedicated(const Ref<GameServer>& gameServer) {}
  virtual void OnLobbyGameServerIsReleased() {}
  virtual void OnLobbyAllPlayersConnectedToGameServer(const std::string& matchId) {}
  virtual void OnLobbySomePlayersCouldNotConnectToGameServer() {}
  virtual void OnLobbyPlayerSubstituteChanged(const Ref<Player>& player) {}
};

struct PublicRoomListener {
  virtual void OnPublicRoomMeJoined(const Ref<PublicRoom>& publicRoom) {}
  virtual void OnPublicRoomMeLeft() {}
  virtual void OnPublicRoomClosed() {}
  virtual void OnPublicRoomPlayerJoined(const Ref<Player>& player) {}
  virtual void OnPublicRoomPlayerLeft(const Ref<Player>& player) {}
};

struct PartyListener {
  virtual void OnPartyCreated(const Ref<Party>& party) {}
  virtual void OnPartyMeJoined(const Ref<Party>& party) {}
  virtual void OnPartyMeLeft() {}
  virtual void OnPartyPlayerJoined(const Ref<Player>& player) {}
  // Hands over the party too, unlike the hooks for a player who leaves a lobby or a public room.
  virtual void OnPartyPlayerLeft(const Ref<Party>& party, const Ref<Player>& player) {}
  virtual void OnPartyPlayerKicked(const Ref<Player>& player) {}
  virtual void OnPartyPlayerReady(const Ref<Player>& player) {}
  virtual void OnPartyPlayerUnready(const Ref<Player>& player) {}
  virtual void OnPartyMatchMakingStarted() {}
  virtual void OnPartyMatchMakingCanceled() {}
  // The only hook here that brings the ranked lobby; a listener that needs it in the OnRankedLobby
  // hooks below has to keep the Ref.
  virtual void OnPartyMatchFound(const Ref<RankedLobby>& rankedLobby) {}
  virtual void OnRankedLobbyGameServerIsDedicated(const Ref<GameServer>& gameServer) {}
  virtual void OnRankedLobbyGameServerIsReleased() {}
  virtual void OnRankedLobbyMatchMakingIsBroken() {}
  virtual void OnRankedLobbyAllPlayersConnectedToGameServer(const std::string& matchId) {}
  virtual void OnRankedLobbySomePlayersCouldNotConnectToGameServer() {}
  virtual void OnRankedLobbyMatchFailed() {}
};

struct GameListener {
  virtual void OnGameMeJoined(const Ref<Match>& match) {}
  virtual void OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) {}
  virtual void OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) {}
  virtual void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                                  Team relatedTeam) {}
  virtual void OnGameMatchStarting() {}
  virtual void OnGameSantra(Team santraTeam) {}
  virtual void OnGameMatchPlaying() {}
  virtual void OnGamePlayStateChanged(GamePlayState gamePlayState) {}
  virtual void OnGameGoal(const Ref<Score>& score) {}
  virtual void OnGamePlayerShownCard(const Ref<MatchPlayer>& matchPlayer, bool isRedCard) {}
  virtual void OnGamePlayerPenalized(const Ref<MatchPlayer>& matchPlayer) {}
  virtual void OnGamePlayerPenalizationFinished(const Ref<MatchPlayer>& matchPlayer) {}
  virtual void OnGamePlayerSettedAsSubstitute(const Ref<MatchPlayer>& matchPlayer) {}
  virtual void OnGamePlayerSettedAsFielded(const Ref<MatchPlayer>& matchPlayer) {}
  virtual void OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) {}
  virtual void OnGameGoalTeamChanged(int goalId, Team team) {}
  // The list of scores is copied for the round, but its Refs still share the Score objects with
  // the sender.
  virtual void OnGameMatchFinished(const GameState* gameState, Team winnerTeam,
                                   const List<Ref<Score>>& scores) {}
  virtual void OnGameMatchFailed() {}
  virtual void OnGameMapSizeChanged(const MapSize* mapSize) {}
  virtual void OnGameWinStreaksUpdated(Team winStreakTeam, int winStreakCount) {}
  // Ranked, lobby and public room matches each have an end hook of their own, so a listener that
  // wants the scores of all three has to override all three.
  virtual void OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                                    const Ref<ScoresData>& scoresData) {}
  virtual void OnGameLobbyMatchEnd(const Ref<LobbyMatchEndData>& lobbyMatchEndData,
                                   const Ref<ScoresData>& scoresData) {}
  virtual void OnGamePublicRoomMatchEnd(const Ref<ScoresData>& scoresData) {}
};

// Those that a new controller is asked for.
template <class... Listeners>
struct ListenerTypes {};
using AllListeners =
    ListenerTypes<LifecycleListener, ChatSocketListener, MediatorSocketListener, GameSocketListener,
                  LobbyListener, PublicRoomListener, PartyListener, GameListener>;
