#pragma once

#include "core/controller/base_utility_controller.h"
#include "core/controller/event.h"

class ApiManager;
class ApiRequest;
class ApiResponse;
struct AppSettings;
struct BaseChatSocketData;
struct BaseGameSocketData;
struct BaseMediatorSocketData;
struct ChatSocketDataType;
struct Club;
struct Config;
struct GameMode;
struct GameServer;
struct GameState;
struct InitConfig;
struct Inventory;
struct Lobby;
struct MapMode;
struct MapSize;
struct Match;
struct MatchOptions;
struct MatchPlayer;
struct MediatorSocketDataType;
struct Party;
struct Player;
struct PlayerPowerConfig;
struct PublicRoom;
struct RankedLobby;
struct User;
struct UserPrefs;
struct UserSettings;
enum class ApiMethodType : int;
enum class GamePlayState : int;
enum class RoomType : int;
enum class SocketConnectionState : int;
enum class Team : int;

class Ears;
template <class Request>
struct Failed;

// What can listen: managers, screens, and parts of them that follow what happens. Activities, fragments and dialogs
// also announce what they go through, see LifecycleListener.
class BaseController : public BaseUtilityController {
 public:
  BaseController();
  ~BaseController() override;

  // Says what it listens to from its creation to its end: see ears.h.
  virtual void Hear(Ears& on) {}

  // ---- The servers (app/controller_services.cpp). Answers and messages come to the hooks of listeners.h.
  // A request shows the progress overlay while it runs, and goes out again from the error alert, as it is told.
  static void SendApiRequest(const Ref<ApiRequest>& request, bool isShowProgressAllowed, bool isRetryable);
  static void CancelApiRequest(const Ref<ApiRequest>& request);
  static void CancelApiRequest(ApiMethodType methodType);
  static void CancelAllApiRequests();
  static void ShowApiErrorAlert(const Ref<ApiResponse>& apiResponse);
  static ApiManager& GetApiManager();

  static void ConnectChatSocket(const std::string& token);
  static void DisconnectChatSocket();
  static void SendChatSocketData(const ChatSocketDataType* dataType);
  static void SendChatSocketData(BaseChatSocketData& data);
  static SocketConnectionState GetChatSocketConnectionState();

  // Without a connection the message is lost, and a player who is signed in is told of it.
  static void SendMediatorSocketData(const MediatorSocketDataType* dataType);
  static void SendMediatorSocketData(BaseMediatorSocketData& data);
  static void ConnectMediatorSocket(const std::string& token);
  static void DisconnectMediatorSocket();
  static SocketConnectionState GetMediatorSocketConnectionState();

  static void ConnectGameSocket(const GameServer& gameServer);
  static void DisconnectGameSocket();
  static void SendGameSocketData(const BaseGameSocketData& data, int count = 1);  // `count` times
  static int GetPing();                                                           // to the game server, in ms

  // ---- What the managers hold at the moment; null when there is none (app/controller_services.cpp)
  static User* GetUser();  // signed in
  static bool IsLoggedIn() { return GetUser(); }
  static int GetMyPlayerId();            // throws when nobody is signed in
  static Ref<Inventory> GetInventory();  // the same
  static const Config& GetConfig();      // the defaults until it arrives
  static const PlayerPowerConfig& GetPlayerPowerConfig();
  static Ref<InitConfig> GetInitConfig();
  static Ref<UserSettings> GetUserSettings();
  static Ref<AppSettings> GetAppSettings();
  static Ref<UserPrefs> GetUserPrefs();
  static Ref<Club> GetClub();
  static Ref<Lobby> GetLobby();
  static bool IsLobbyExists() { return GetLobby() != nullptr; }
  static Ref<Party> GetParty();
  static bool IsPartyExists() { return GetParty() != nullptr; }
  static Ref<RankedLobby> GetRankedLobby();
  static Ref<PublicRoom> GetPublicRoom();
  static bool IsPublicRoomExists() { return GetPublicRoom() != nullptr; }
  // Of the lobby; without one of the ranked lobby; without both of the public room.
  static Ref<Player> GetPlayerById(int playerId);
  static RoomType GetRoomType();
  static Ref<Player> GetMyPlayer();  // in that room

  // Of the match, see GameManager; none or null without one.
  static Ref<Match> GetMatch();
  static Ref<MatchPlayer> GetMyMatchPlayer();
  static Ref<MatchOptions> GetMatchOptions();
  static const MapSize* GetMapSize();
  static const MapMode* GetMapMode();
  static const GameMode* GetGameMode();
  static const GameState* GetGameState();
  static Team GetGameStateTeam();
  static GamePlayState GetGamePlayState();
  static int GetFrame();
  static bool IsPlayingInGameServer();
  static bool IsPlayingInLocal();
  static void SimulatePhysic();
  static void SetPhysicFrameRate(int frameRate);

  void OnAwake() override;
  void OnStart() override;
  void OnResume() override;
  void OnPause() override;
  void OnDestroyed() override;

 private:
  std::unique_ptr<Ears> mEars;  // null when it listens to nothing
};
