#pragma once

#include <vector>

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "features/rooms/match_road.h"

struct CreateLobbyResponseData;
struct GameServerIsDedicatedForLobbyData;
struct GetMyActiveLobbyResponseData;
struct JoinLobbyResponseData;
struct LeaveFromLobbyResponseData;
struct LobbyAllPlayersConnectedToGameServerData;
struct LobbyListItem;
struct LobbyMatchStartingFailedData;
struct LobbyPlayerRefereeSettedData;
struct LobbyPlayerSubstituteSettedData;
struct LobbySettingsChangedData;
struct LobbySomePlayersCouldNotConnectToGameServerData;
struct LobbyZoneChangedData;
struct PlayerJoinedToLobbyData;
struct PlayerKickedFromLobbyData;
struct PlayerLeftFromLobbyData;
struct TeamChangedData;

// The custom lobby that the player is in (known.lobby), as the mediator tells of it. LobbyListener's hooks follow
// each change. Nothing here asks who may do what: the screens offer it to those who may, and the mediator decides.
//
// From the button to the match and back:
//   1. Admin or referee starts it, and a game server is dedicated to the lobby.
//   2. Everybody connects and tells the mediator.
//   3. When all have, the match begins: the versus screen, and two seconds later the match's own.
//   4. After it the main screen asks for the player's rooms, and opens the lobby again.
// The mediator may take back each step. Who comes into a lobby whose match runs connects at once.
class LobbyManager final : public BaseManager<LobbyManager>,
                           public MediatorSocketListener,
                           public GameSocketListener {
 public:
  // The maximum player counts to choose from.
  static inline const std::vector<int> LOBBY_MAX_PLAYERS_COUNTS = {2,  3,  4,  5,  6,  7,  8,  9,
                                                                   10, 11, 12, 13, 14, 15, 16, 17};
  // The match times to choose from, in seconds; those of the configuration once it is there. Never empty.
  static inline std::vector<int> TIMES = {60, 90, 120, 180, 240, 300, 360, 420};
  static constexpr int DEFAULT_TIME = 120;                                       // seconds
  static constexpr int START_GAME_ACTIVITY_DELAY_AFTER_VERSUS_DIALOG_SHOWN = 2;  // seconds

  using LeaveListener = std::function<void(const LeaveFromLobbyResponseData&)>;

  Ref<Player> GetMyPlayer() const;  // in the lobby; null without one
  bool IsMeAdminOrReferee() const;

  // ---- Coming and going. Who is in a party leaves it first.
  void CreateLobby(const std::string& lobbyName, const Text& password, int maxPlayerCount, int time,
                   bool isGoldenGoalEnabled, const GameMode* gameMode);
  void JoinToLobby(const LobbyListItem& lobbyListItem, const Text& password);
  // The listener, which may be null, hears of all answers until the next call.
  void LeaveFromLobby(LeaveListener listener);

  // ---- Settings. An empty password removes it.
  void ChangeLobbySettings(const std::string& name, const std::string& password,
                           const std::string& maxPlayerCount);
  void ChangeMapSize(const MapSize* mapSize);
  void ChangeMapMode(const MapMode* mapMode);
  void ChangeGameMode(const GameMode* gameMode);
  void ChangeTime(int time);  // seconds
  void ChangeGoldenGoal(bool isGoldenGoalEnable);
  void ChangeZone(const Ref<Zone>& zone);

  // ---- People
  void ChangePlayerTeam(const Player& player, Team team);
  void ChangeAllPlayersTeams(Team team);
  void SendReady();
  void SendUnready();

  // ---- The match
  void SendStartMatch();
  void CancelMatch();  // ends the one that runs, for all

  void Hear(Ears& on) override;
  void OnMediatorSocketConnect() override;
  void OnMediatorSocketDisconnect(bool isManuelDisconnect) override;
  void OnGameSocketConnect() override;
  void OnGameSocketConnectFail(const GameSocketDisconnectInfo& disconnectInfo) override;
  void OnGameSocketDisconnect(const GameSocketDisconnectInfo& disconnectInfo) override;

 private:
  // ---- The lobby (lobby_manager.cpp)
  template <class Request>
  void Enter(Request request);
  void RefreshTimes();
  void HandleActiveLobby(const GetMyActiveLobbyResponseData& data);
  void HandleCreated(const CreateLobbyResponseData& data);
  void HandleJoined(const JoinLobbyResponseData& data);
  void TakeIn(const Ref<Lobby>& lobby, const Text& machineZoneName);
  void HandleLeft(const LeaveFromLobbyResponseData& data);
  void ForgetLobby();
  void ReturnToRooms();
  void HandlePlayerJoined(const PlayerJoinedToLobbyData& data);
  void HandlePlayerLeft(const PlayerLeftFromLobbyData& data);
  void HandleConnectionFail();
  void HandlePlayerKicked(const PlayerKickedFromLobbyData& data);
  void HandleReferee(const LobbyPlayerRefereeSettedData& data);
  void HandleSubstitute(const LobbyPlayerSubstituteSettedData& data);
  void HandleTeams(const TeamChangedData& data);
  void HandleSettings(const LobbySettingsChangedData& data);
  void HandleReady(int playerId, bool isReady);
  void HandleAllUnready();
  void HandleZone(const LobbyZoneChangedData& data);
  Ref<Player> FindMember(int playerId) const;  // null without a lobby

  // ---- Its match (lobby_match.cpp)
  void HandleMatchStarting();
  void HandleStartRefused(const LobbyMatchStartingFailedData& data);
  void HandleStartCanceled();
  void HandleGameServerDedicated(const GameServerIsDedicatedForLobbyData& data);
  void HandleGameServerReleased();
  void HandleAllConnected(const LobbyAllPlayersConnectedToGameServerData& data);
  void HandleSomeNotConnected(const LobbySomePlayersCouldNotConnectToGameServerData& data);
  void HandleMatchOff();

  LeaveListener mLeaveFromLobbyResponseListener;
  MatchRoad mRoad{*this, START_GAME_ACTIVITY_DELAY_AFTER_VERSUS_DIALOG_SHOWN};
};
