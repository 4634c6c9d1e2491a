#pragma once

#include <cstdint>

#include "core/controller/listener_list.h"
#include "model/values.h"

// Everything that controllers hear of, as tables of hooks: a line a hook, with its arguments. A table gives
// the interface whose empty methods a controller overrides, and the answer to "does this class override any
// of them?", so that a class is registered only for what it listens to: most views hear nothing, and cost
// nothing.

struct BaseChatSocketData;
struct BaseMediatorSocketData;
struct BasePushNotification;
struct ChatSocketDataType;
struct GameMode;
struct GameServer;
struct GameSocketDataType;
struct GameState;
struct Lobby;
struct LobbyMatchEndData;
struct MapMode;
struct MapSize;
struct Match;
struct MatchPlayer;
struct MediatorSocketDataType;
struct Party;
struct Player;
struct PublicRoom;
struct PushDataType;
struct RankedLobby;
struct RankedMatchEndData;
struct Record;
struct Score;
struct ScoresData;
struct Zone;
class BaseController;
enum class GamePlayState : int;
enum class Team : int;

#define DECLARE_HOOK(name, ...) \
  virtual void name(__VA_ARGS__) {}

// An activity, fragment or dialog has gone through one of its hooks; it hears of itself too, except of its
// end.
#define LIFECYCLE_HOOKS(V)                               \
  V(OnAControllerAwake, BaseController& baseController)  \
  V(OnAControllerStart, BaseController& baseController)  \
  V(OnAControllerResume, BaseController& baseController) \
  V(OnAControllerPause, BaseController& baseController)  \
  V(OnAControllerDestroy, BaseController& baseController)
struct LifecycleListener {
  LIFECYCLE_HOOKS(DECLARE_HOOK)
};

#define PUSH_HOOKS(V) \
  V(OnPushNotificationDataReceived, const PushDataType* dataType, const Ref<BasePushNotification>& basePush)
struct PushNotificationListener {
  PUSH_HOOKS(DECLARE_HOOK)
};

#define CHAT_SOCKET_HOOKS(V) \
  V(OnChatSocketConnect)     \
  V(OnChatSocketConnectFail) \
  V(OnChatSocketDisconnect)  \
  V(OnChatSocketDataReceive, const ChatSocketDataType* dataType, const Ref<BaseChatSocketData>& baseData)
struct ChatSocketListener {
  CHAT_SOCKET_HOOKS(DECLARE_HOOK)
};

#define MEDIATOR_SOCKET_HOOKS(V)                                         \
  V(OnMediatorSocketConnect)                                             \
  V(OnMediatorSocketConnectFail, const std::string& error)               \
  V(OnMediatorSocketDisconnect, bool isManuelDisconnect)                 \
  V(OnMediatorSocketDataReceive, const MediatorSocketDataType* dataType, \
    const Ref<BaseMediatorSocketData>& baseData)
struct MediatorSocketListener {
  MEDIATOR_SOCKET_HOOKS(DECLARE_HOOK)
};

struct GameSocketDisconnectInfo;
#define GAME_SOCKET_HOOKS(V)                                                 \
  V(OnGameSocketConnect)                                                     \
  V(OnGameSocketConnectFail, const GameSocketDisconnectInfo& disconnectInfo) \
  V(OnGameSocketDisconnect, const GameSocketDisconnectInfo& disconnectInfo)  \
  V(OnGameSocketDataReceive, const GameSocketDataType* dataType, const Ref<Record>& baseData)
struct GameSocketListener {
  GAME_SOCKET_HOOKS(DECLARE_HOOK)
};

#define LOBBY_HOOKS(V)                                                                         \
  V(OnLobbyCreated, const Ref<Lobby>& lobby)                                                   \
  V(OnLobbyMeJoined, const Ref<Lobby>& lobby)                                                  \
  V(OnLobbyMeLeft)                                                                             \
  V(OnLobbyPlayerJoined, const Ref<Player>& player)                                            \
  V(OnLobbyPlayerLeft, const Ref<Player>& player)                                              \
  V(OnLobbyZoneChanged, const Ref<Zone>& zone)                                                 \
  V(OnLobbyAdminChanged, const Ref<Player>& oldAdminPlayer, const Ref<Player>& newAdminPlayer) \
  V(OnLobbyPlayerRefereeStatusChanged, const Ref<Player>& refereePlayer)                       \
  V(OnLobbyPlayerTeamChanged, const Ref<Player>& player)                                       \
  V(OnLobbyPlayerKicked, const Ref<Player>& player)                                            \
  V(OnLobbyDialogSettingsChanged, const Text& name, const Text& password, int maxPlayerCount)  \
  V(OnLobbyMapSizeChanged, const MapSize* mapSize)                                             \
  V(OnLobbyMapModeChanged, const MapMode* mapMode)                                             \
  V(OnLobbyGameModeChanged, const GameMode* gameMode)                                          \
  V(OnLobbyTimeChanged, int time)                                                              \
  V(OnLobbyGoldenGoalChanged, bool isGoldenGoalEnabled)                                        \
  V(OnLobbyPlayerReady, const Ref<Player>& player)                                             \
  V(OnLobbyPlayerUnready, const Ref<Player>& player)                                           \
  V(OnLobbyMatchStarting)                                                                      \
  V(OnLobbyMatchStartingCanceled)                                                              \
  V(OnLobbyGameServerIsDedicated, const Ref<GameServer>& gameServer)                           \
  V(OnLobbyGameServerIsReleased)                                                               \
  V(OnLobbyAllPlayersConnectedToGameServer, const std::string& matchId)                        \
  V(OnLobbySomePlayersCouldNotConnectToGameServer)                                             \
  V(OnLobbyPlayerSubstituteChanged, const Ref<Player>& player)
struct LobbyListener {
  LOBBY_HOOKS(DECLARE_HOOK)
};

#define PUBLIC_ROOM_HOOKS(V)                                 \
  V(OnPublicRoomMeJoined, const Ref<PublicRoom>& publicRoom) \
  V(OnPublicRoomMeLeft)                                      \
  V(OnPublicRoomClosed)                                      \
  V(OnPublicRoomPlayerJoined, const Ref<Player>& player)     \
  V(OnPublicRoomPlayerLeft, const Ref<Player>& player)
struct PublicRoomListener {
  PUBLIC_ROOM_HOOKS(DECLARE_HOOK)
};

#define PARTY_HOOKS(V)                                                        \
  V(OnPartyCreated, const Ref<Party>& party)                                  \
  V(OnPartyMeJoined, const Ref<Party>& party)                                 \
  V(OnPartyMeLeft)                                                            \
  V(OnPartyPlayerJoined, const Ref<Player>& player)                           \
  V(OnPartyPlayerLeft, const Ref<Party>& party, const Ref<Player>& player)    \
  V(OnPartyPlayerKicked, const Ref<Player>& player)                           \
  V(OnPartyPlayerReady, const Ref<Player>& player)                            \
  V(OnPartyPlayerUnready, const Ref<Player>& player)                          \
  V(OnPartyMatchMakingStarted)                                                \
  V(OnPartyMatchMakingCanceled)                                               \
  V(OnPartyMatchFound, const Ref<RankedLobby>& rankedLobby)                   \
  V(OnRankedLobbyGameServerIsDedicated, const Ref<GameServer>& gameServer)    \
  V(OnRankedLobbyGameServerIsReleased)                                        \
  V(OnRankedLobbyMatchMakingIsBroken)                                         \
  V(OnRankedLobbyAllPlayersConnectedToGameServer, const std::string& matchId) \
  V(OnRankedLobbySomePlayersCouldNotConnectToGameServer)                      \
  V(OnRankedLobbyMatchFailed)
struct PartyListener {
  PARTY_HOOKS(DECLARE_HOOK)
};

#define GAME_HOOKS(V)                                                                                        \
  V(OnGameMeJoined, const Ref<Match>& match)                                                                 \
  V(OnGamePlayerJoined, const Ref<MatchPlayer>& matchPlayer)                                                 \
  V(OnGamePlayerLeft, const Ref<MatchPlayer>& matchPlayer, bool isKicked)                                    \
  V(OnGameStateChanged, const GameState* previousGameState, const GameState* newGameState, Team relatedTeam) \
  V(OnGameMatchStarting)                                                                                     \
  V(OnGameSantra, Team santraTeam)                                                                           \
  V(OnGameMatchPlaying)                                                                                      \
  V(OnGamePlayStateChanged, GamePlayState gamePlayState)                                                     \
  V(OnGameGoal, const Ref<Score>& score)                                                                     \
  V(OnGamePlayerShownCard, const Ref<MatchPlayer>& matchPlayer, bool isRedCard)                              \
  V(OnGamePlayerPenalized, const Ref<MatchPlayer>& matchPlayer)                                              \
  V(OnGamePlayerPenalizationFinished, const Ref<MatchPlayer>& matchPlayer)                                   \
  V(OnGamePlayerSettedAsSubstitute, const Ref<MatchPlayer>& matchPlayer)                                     \
  V(OnGamePlayerSettedAsFielded, const Ref<MatchPlayer>& matchPlayer)                                        \
  V(OnGamePlayerTeamChanged, const Ref<MatchPlayer>& matchPlayer)                                            \
  V(OnGameGoalTeamChanged, int goalId, Team team)                                                            \
  V(OnGameMatchFinished, const GameState* gameState, Team winnerTeam, const List<Ref<Score>>& scores)        \
  V(OnGameMatchFailed)                                                                                       \
  V(OnGameMapSizeChanged, const MapSize* mapSize)                                                            \
  V(OnGameWinStreaksUpdated, Team winStreakTeam, int winStreakCount)                                         \
  V(OnGameRankedMatchEnd, const Ref<RankedMatchEndData>& rankedMatchEndData,                                 \
    const Ref<ScoresData>& scoresData)                                                                       \
  V(OnGameLobbyMatchEnd, const Ref<LobbyMatchEndData>& lobbyMatchEndData, const Ref<ScoresData>& scoresData) \
  V(OnGamePublicRoomMatchEnd, const Ref<ScoresData>& scoresData)
struct GameListener {
  GAME_HOOKS(DECLARE_HOOK)
};

#undef DECLARE_HOOK

// The list that a manager keeps of its listeners. While the manager lives, every controller finds it here.
template <class L>
class ListenerSource : public ListenerList<L> {
 public:
  ListenerSource() { sCurrent = this; }
  ~ListenerSource() {
    if (sCurrent == this) sCurrent = nullptr;
  }
  static inline ListenerSource* sCurrent = nullptr;
};
