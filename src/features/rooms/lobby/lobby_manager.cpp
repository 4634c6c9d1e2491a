#include "features/rooms/lobby/lobby_manager.h"

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "core/controller/telling.h"
#include "core/tools/string_key.h"
#include "features/ads/ad_manager.h"
#include "features/match/game_manager.h"
#include "features/rooms/browser/rooms_fragment.h"
#include "features/rooms/lobby/lobby_fragment.h"
#include "features/rooms/room_road.h"
#include "features/start/config_manager.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/mediator_socket_types.h"
#include "model/rooms/lobby_messages.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "model/value_type.h"
#include "net/servers.h"
#include "ui/activity_stack_manager.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"
#include "ui/progress_dialog.h"
#include "ui/toast.h"

REGISTER_MANAGER(LobbyManager);

Ref<Player> LobbyManager::GetMyPlayer() const { return known.lobby ? known.lobby->GetMyPlayer() : nullptr; }

bool LobbyManager::IsMeAdminOrReferee() const {
  const Ref<Player> me = GetMyPlayer();
  return me && (me->isAdmin || me->isReferee);
}

Ref<Player> LobbyManager::FindMember(int playerId) const {
  return known.lobby ? known.lobby->GetPlayerById(playerId) : nullptr;
}

// ---- What the player asks for

template <class Request>
void LobbyManager::Enter(Request request) {
  RoomRoad::LeaveParty([this, request]() mutable {
    RoomRoad::AwaitMediator(*this);
    SendMediatorSocketData(request);
  });
}

void LobbyManager::CreateLobby(const std::string& lobbyName, const Text& password, int maxPlayerCount,
                               int time, bool isGoldenGoalEnabled, const GameMode* gameMode) {
  CreateLobbyRequestData request;
  request.name = lobbyName;
  request.password = password;
  request.maxPlayerCount = maxPlayerCount;
  request.time = time;
  request.isGoldenGoalEnable = isGoldenGoalEnabled;
  request.gameModeId = gameMode->id;
  request.mapSizeId = MapSize::X1->id;
  request.mapModeId = MapMode::STREETBALL->id;
  Enter(request);
}

// The list stays open while a running match is being reached.
void LobbyManager::JoinToLobby(const LobbyListItem& lobbyListItem, const Text& password) {
  if (known.lobby && known.lobby->id == lobbyListItem.id) return;
  JoinLobbyRequestData request;
  request.lobbyId = lobbyListItem.id;
  request.password = password;
  Enter(request);
}

void LobbyManager::LeaveFromLobby(LeaveListener listener) {
  mLeaveFromLobbyResponseListener = std::move(listener);
  RoomRoad::AwaitMediator(*this);
  SendMediatorSocketData(MediatorSocketDataType::LEAVE_FROM_LOBBY_REQUEST);
}

void LobbyManager::CancelMatch() { SendMediatorSocketData(MediatorSocketDataType::CANCEL_LOBBY_MATCH); }

void LobbyManager::SendStartMatch() {
  StartLobbyMatchData request;
  SendMediatorSocketData(request);
}

void LobbyManager::ChangeLobbySettings(const std::string& name, const std::string& password,
                                       const std::string& maxPlayerCount) {
  ChangeLobbySettingsData request;
  request.name = name;
  request.password = password;
  request.maxPlayerCount = maxPlayerCount;
  SendMediatorSocketData(request);
}

namespace {

void SendSetting(Text ChangeLobbySettingsData::* setting, std::string value) {
  ChangeLobbySettingsData request;
  request.*setting = std::move(value);
  SendMediatorSocketData(request);
}

}  // namespace

void LobbyManager::ChangeMapSize(const MapSize* mapSize) {
  SendSetting(&ChangeLobbySettingsData::mapSizeId, std::to_string(mapSize->id));
}
void LobbyManager::ChangeMapMode(const MapMode* mapMode) {
  SendSetting(&ChangeLobbySettingsData::mapModeId, std::to_string(mapMode->id));
}
void LobbyManager::ChangeGameMode(const GameMode* gameMode) {
  SendSetting(&ChangeLobbySettingsData::gameModeId, std::to_string(gameMode->id));
}
void LobbyManager::ChangeTime(int time) { SendSetting(&ChangeLobbySettingsData::time, std::to_string(time)); }
void LobbyManager::ChangeGoldenGoal(bool isGoldenGoalEnable) {
  SendSetting(&ChangeLobbySettingsData::isGoldenGoalEnable, isGoldenGoalEnable ? "True" : "False");
}

void LobbyManager::ChangeZone(const Ref<Zone>& zone) {
  ChangeLobbyZoneData request;
  request.zoneId = zone ? zone->id : 0;
  SendMediatorSocketData(request);
}

void LobbyManager::ChangePlayerTeam(const Player& player, Team team) {
  ChangeTeamData request;
  request.userId = player.id;
  request.team = team;
  SendMediatorSocketData(request);
}

void LobbyManager::ChangeAllPlayersTeams(Team team) {
  if (!known.lobby) return;
  for (const Ref<Player>& player : Room::Players(known.lobby->players)) ChangePlayerTeam(*player, team);
}

void LobbyManager::SendReady() {
  const Ref<Player> me = GetMyPlayer();
  if (!me) return;
  PlayerSettedReadyForLobbyMatchData data;
  data.playerId = me->id;
  SendMediatorSocketData(data);
}

void LobbyManager::SendUnready() {
  const Ref<Player> me = GetMyPlayer();
  if (!me) return;
  PlayerSettedUnreadyForLobbyMatchData data;
  data.playerId = me->id;
  SendMediatorSocketData(data);
}

// ---- What the mediator says

void LobbyManager::Hear(Ears& on) {
  using Type = MediatorSocketDataType;
  on(ConfigManager::EVENT_CONFIG_RECEIVED, &LobbyManager::RefreshTimes);
  on(&LobbyManager::HandleActiveLobby);
  on(&LobbyManager::HandleCreated);
  on(&LobbyManager::HandleJoined);
  on(&LobbyManager::HandleLeft);
  on(&LobbyManager::HandlePlayerJoined);
  on(&LobbyManager::HandlePlayerLeft);
  on(&LobbyManager::HandlePlayerKicked);
  on(&LobbyManager::HandleReferee);
  on(&LobbyManager::HandleSubstitute);
  on(&LobbyManager::HandleTeams);
  on(&LobbyManager::HandleSettings);
  on([this](const PlayerSettedReadyForLobbyMatchData& data) { HandleReady(data.playerId, true); });
  on([this](const PlayerSettedUnreadyForLobbyMatchData& data) { HandleReady(data.playerId, false); });
  on(Type::ALL_PLAYERS_SETTED_UNREADY_FOR_LOBBY_MATCH, &LobbyManager::HandleAllUnready);
  on(&LobbyManager::HandleZone);

  on(Type::LOBBY_MATCH_STARTING, &LobbyManager::HandleMatchStarting);
  on(&LobbyManager::HandleStartRefused);
  on(Type::LOBBY_MATCH_STARTING_CANCELED, &LobbyManager::HandleStartCanceled);
  on(&LobbyManager::HandleGameServerDedicated);
  on(Type::GAME_SERVER_IS_RELEASED_FROM_LOBBY, &LobbyManager::HandleGameServerReleased);
  on(&LobbyManager::HandleAllConnected);
  on(&LobbyManager::HandleSomeNotConnected);
  on(Type::LOBBY_MATCH_FAILED, &LobbyManager::HandleMatchOff);
  on(Type::LOBBY_MATCH_CANCELED, &LobbyManager::HandleMatchOff);
}

// A list that can't be used leaves the former one.
void LobbyManager::RefreshTimes() {
  auto times = FromJson<List<int>>(GetConfig().lobbyTimes);
  std::erase_if(times, [](int time) { return time <= 0; });
  if (!times.empty()) TIMES = std::move(times);
}

// The lobby comes back with the answer to the main screen.
void LobbyManager::OnMediatorSocketConnect() { ForgetLobby(); }
void LobbyManager::OnMediatorSocketDisconnect(bool) { ForgetLobby(); }

void LobbyManager::ForgetLobby() {
  known.lobby = nullptr;
  RoomRoad::NoteAnswer(*this);
  mRoad.Leave();
}

// ---- Coming in

void LobbyManager::HandleActiveLobby(const GetMyActiveLobbyResponseData& data) {
  known.lobby = nullptr;
  if (data.lobby && data.lobby->matchOptions) TakeIn(data.lobby, data.machineZoneName);
}

void LobbyManager::HandleCreated(const CreateLobbyResponseData& data) {
  RoomRoad::StopWaiting(*this);
  if (data.isSuccess && data.lobby && data.lobby->matchOptions) {
    known.lobby = data.lobby;
    Tell(&LobbyListener::OnLobbyCreated, data.lobby);
    LobbyFragment::Start();
  } else if (!data.isInsufficientEnergy) {
    Toast::Show(data.message);
  }
}

void LobbyManager::HandleJoined(const JoinLobbyResponseData& data) {
  RoomRoad::StopWaiting(*this);
  if (data.isSuccess && data.lobby && data.lobby->matchOptions)
    TakeIn(data.lobby, data.machineZoneName);
  else if (!data.isInsufficientEnergy)
    RoomRoad::ShowRefusal(data.message);
}

void LobbyManager::TakeIn(const Ref<Lobby>& lobby, const Text& machineZoneName) {
  known.lobby = lobby;
  lobby->gameServerZone = machineZoneName;
  Tell(&LobbyListener::OnLobbyMeJoined, lobby);
  lobby->gameServer ? mRoad.Resume(*lobby->gameServer) : LobbyFragment::Start();
}

// ---- Going

void LobbyManager::HandleLeft(const LeaveFromLobbyResponseData& data) {
  RoomRoad::StopWaiting(*this);
  if (data.isSuccess) {
    ForgetLobby();
    Tell(&LobbyListener::OnLobbyMeLeft);
    DisconnectGameSocket();
    if (IsCurrentActivity(ActivityType::GAME))
      RoomRoad::ReturnToMainAfterAd(GetConfig().isAdEnabledForLobby, AdTag::LEAVE_LOBBY);
    else
      ReturnToRooms();
  }
  // A copy: it may leave the next lobby.
  if (LeaveListener listener = mLeaveFromLobbyResponseListener) listener(data);
}

void LobbyManager::ReturnToRooms() {
  if (IsCurrentActivity(ActivityType::GAME))
    RoomRoad::ReturnToMain();
  else if (IsCurrentActivity(ActivityType::MAIN))
    RoomsFragment::Return();
}

void LobbyManager::HandlePlayerLeft(const PlayerLeftFromLobbyData& data) {
  const Ref<Player> player = FindMember(data.userId);
  if (!player) return;
  if (player->IsMe() && data.isConnectionFail) return HandleConnectionFail();
  known.lobby->RemovePlayer(*player);
  if (const Ref<Player> newAdmin = FindMember(data.newAdminUserId)) {
    newAdmin->isAdmin = true;
    Tell(&LobbyListener::OnLobbyAdminChanged, player, newAdmin);
  }
  Tell(&LobbyListener::OnLobbyPlayerLeft, player);
}

void LobbyManager::HandleConnectionFail() {
  ForgetLobby();
  Tell(&LobbyListener::OnLobbyMeLeft);
  DisconnectGameSocket();
  AlertDialog::Show(GetString(StringKey::LOBBY_MANAGER_COULD_NOT_CONNECT_TO_GAME_SERVER_ALERT_TITLE),
                    GetString(StringKey::LOBBY_MANAGER_COULD_NOT_CONNECT_TO_GAME_SERVER_ALERT_MESSAGE));
  ReturnToRooms();
}

void LobbyManager::HandlePlayerKicked(const PlayerKickedFromLobbyData& data) {
  const Ref<Player> player = FindMember(data.userId);
  if (!player) return;
  known.lobby->RemovePlayer(*player);
  if (player->IsMe()) {
    ForgetLobby();
    DisconnectGameSocket();
    AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING),
                      GetString(StringKey::LOBBY_MANAGER_YOU_HAVE_BEEN_KICKED_ALERT_MESSAGE));
    ReturnToRooms();
  }
  Tell(&LobbyListener::OnLobbyPlayerKicked, player);
}

// Without a zone there are no game servers left for this lobby.
void LobbyManager::HandleZone(const LobbyZoneChangedData& data) {
  if (!known.lobby) return;
  if (data.zone) {
    known.lobby->zone = data.zone;
  } else {
    ForgetLobby();
    LeaveFromLobby(nullptr);
    AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING),
                      GetString(StringKey::LOBBY_MANAGER_NO_ACTIVE_GAME_SERVER_MESSAGE));
  }
  Tell(&LobbyListener::OnLobbyZoneChanged, data.zone);
}

// ---- Its people

void LobbyManager::HandlePlayerJoined(const PlayerJoinedToLobbyData& data) {
  if (!known.lobby || !data.player) return;
  known.lobby->AddPlayer(data.player);
  Tell(&LobbyListener::OnLobbyPlayerJoined, data.player);
  GameManager::GetInstance()->JoinPlayerIfWaiting(data.player);
}

void LobbyManager::HandleReferee(const LobbyPlayerRefereeSettedData& data) {
  const Ref<Player> player = FindMember(data.PlayerId());
  if (!player) return;
  player->isReferee = data.isReferee;
  Toast::Show(GetString(data.isReferee ? StringKey::LOBBY_MANAGER_PLAYER_SETTED_AS_REFEREE_MESSAGE
                                       : StringKey::LOBBY_MANAGER_PLAYER_REFEREE_REMOVED_MESSAGE,
                        EscapeMarkup(player->username)));
  Tell(&LobbyListener::OnLobbyPlayerRefereeStatusChanged, player);
}

void LobbyManager::HandleSubstitute(const LobbyPlayerSubstituteSettedData& data) {
  const Ref<Player> player = FindMember(data.playerId);
  if (!player) return;
  player->isSubstitute = data.isSubstitute;
  Tell(&LobbyListener::OnLobbyPlayerSubstituteChanged, player);
}

void LobbyManager::HandleTeams(const TeamChangedData& data) {
  for (const auto& [playerId, team] : data.playerTeamMap) {
    const Ref<Player> player = FindMember(playerId);
    if (!player) continue;
    player->team = team;
    Tell(&LobbyListener::OnLobbyPlayerTeamChanged, player);
  }
}

void LobbyManager::HandleReady(int playerId, bool isReady) {
  const Ref<Player> player = FindMember(playerId);
  if (!player) return;
  player->isReady = isReady;
  Tell(isReady ? &LobbyListener::OnLobbyPlayerReady : &LobbyListener::OnLobbyPlayerUnready, player);
}

void LobbyManager::HandleAllUnready() {
  if (!known.lobby) return;
  for (const Ref<Player>& player : Room::Players(known.lobby->players)) HandleReady(player->id, false);
}

// ---- Its settings

void LobbyManager::HandleSettings(const LobbySettingsChangedData& data) {
  const Ref<Lobby> lobby = known.lobby;  // a listener may leave it
  if (!lobby) return;
  MatchOptions& options = *lobby->matchOptions;
  if (!data.name.empty()) lobby->name = data.name;
  if (!data.password.IsNull()) lobby->password = data.password;
  if (!data.maxPlayerCount.empty()) options.maxPlayerCount = data.MaxPlayerCount();
  if (!data.name.empty() || !data.password.IsNull() || !data.maxPlayerCount.empty())
    Tell(&LobbyListener::OnLobbyDialogSettingsChanged, lobby->name, lobby->password, options.maxPlayerCount);
  if (!data.time.empty()) {
    options.time = data.Time();
    Tell(&LobbyListener::OnLobbyTimeChanged, options.time);
  }
  if (!data.mapSizeId.empty()) {
    options.mapSizeId = data.MapSizeId();
    Tell(&LobbyListener::OnLobbyMapSizeChanged, options.GetMapSize());
  }
  if (!data.mapModeId.empty()) {
    options.mapModeId = data.MapModeId();
    Tell(&LobbyListener::OnLobbyMapModeChanged, options.GetMapMode());
  }
  if (!data.gameModeId.empty()) {
    options.gameModeId = data.GameModeId();
    Tell(&LobbyListener::OnLobbyGameModeChanged, options.GetGameMode());
  }
  if (!data.isGoldenGoalEnable.empty()) {
    options.isGoldenGoalEnable = data.IsGoldenGoalEnable();
    Tell(&LobbyListener::OnLobbyGoldenGoalChanged, options.isGoldenGoalEnable);
  }
}
