#include "features/match/game_manager.h"

#include <algorithm>

#include "core/device/object_pool_manager.h"
#include "core/device/project_settings.h"
#include "engine/clock.h"
#include "features/match/pitch/pitch_screen.h"
#include "features/start/config_manager.h"
#include "model/account/user_records.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/match/tick_records.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(GameManager);

void GameManager::OnStart() {
  BaseManager::OnStart();
  SetPhysicsFrameRate(ProjectSettings::FRAME_RATE);
}

void GameManager::OnUpdate() {
  BaseManager::OnUpdate();
  UpdateTime();
  WatchGameServer();
}

void GameManager::OnFixedUpdate() {
  BaseManager::OnFixedUpdate();
  mFrame++;
}

// ---- Rooms

void GameManager::OnPublicRoomMeJoined(const Ref<PublicRoom>&) { mLastRoomType = RoomType::PUBLIC; }
void GameManager::OnLobbyCreated(const Ref<Lobby>&) { mLastRoomType = RoomType::LOBBY; }
void GameManager::OnLobbyMeJoined(const Ref<Lobby>&) { mLastRoomType = RoomType::LOBBY; }
void GameManager::OnPartyCreated(const Ref<Party>&) { mLastRoomType = RoomType::RANKED; }
void GameManager::OnPartyMeJoined(const Ref<Party>&) { mLastRoomType = RoomType::RANKED; }

RoomType GameManager::GetRoomType() const {
  if (GetRankedLobby() || GetParty()) return RoomType::RANKED;
  if (GetLobby()) return RoomType::LOBBY;
  return GetPublicRoom() ? RoomType::PUBLIC : RoomType::NONE;
}

Ref<Player> GameManager::GetMyPlayer() const {
  if (auto room = GetRankedLobby()) return room->GetMyPlayer();
  if (auto room = GetParty()) return room->GetMyPlayer();
  if (auto room = GetLobby()) return room->GetMyPlayer();
  if (auto room = GetPublicRoom()) return room->GetMyPlayer();
  return nullptr;
}

Ref<Room> GameManager::FindRoom() const {
  switch (GetRoomType()) {
    case RoomType::RANKED:
      return GetRankedLobby();
    case RoomType::LOBBY:
      return GetLobby();
    default:
      return GetPublicRoom();
  }
}

Ref<Player> GameManager::GetPlayerById(int playerId) const {
  Ref<Room> room;
  if (mLastRoomType == RoomType::LOBBY)
    room = GetLobby();
  else if (mLastRoomType == RoomType::RANKED)
    room = GetRankedLobby();
  else
    room = GetPublicRoom();
  return room ? room->GetPlayerById(playerId) : nullptr;
}

std::vector<Ref<Player>> GameManager::GetPlayers() const {
  const Ref<Room> room = FindRoom();
  return room ? Room::Players(room->players) : Room::Players();
}

std::vector<Ref<Player>> GameManager::GetTeamPlayers(Team team) const {
  if (GetRoomType() == RoomType::RANKED)
    return GetParty() ? Room::Players(GetParty()->players) : Room::Players();
  if (const Ref<Lobby> lobby = GetLobby()) return lobby->GetTeamPlayers(team);
  return GetPublicRoom() ? GetPublicRoom()->GetTeamPlayers(team) : Room::Players();
}

Team GameManager::GetMyTeam() const {
  const Ref<Player> me = GetMyPlayer();
  return me ? me->team : Team::NONE;
}

bool GameManager::IsMeAdmin() const {
  const Ref<Player> me = GetMyPlayer();
  return me && me->isAdmin;
}

bool GameManager::IsMeReferee() const {
  const Ref<Player> me = GetMyPlayer();
  return me && me->isReferee;
}

bool GameManager::IsMatchAvailable() const { return GetRankedLobby() || GetLobby() || GetPublicRoom(); }

bool GameManager::IsPlayingInGameServer() const {
  const Ref<RankedLobby> rankedLobby = GetRankedLobby();
  return rankedLobby ? rankedLobby->isPlayingInGameServer : GetLobby() || GetPublicRoom();
}

bool GameManager::IsPlayingInLocal() const {
  const Ref<RankedLobby> rankedLobby = GetRankedLobby();
  return rankedLobby && !rankedLobby->isPlayingInGameServer;
}

// ---- The match

// The loss of an earlier server doesn't concern a new match.
void GameManager::SetMatch(const Ref<Match>& match) {
  CancelDelayedAction({this, &GameManager::ShowGameServerLost});
  mMatch = match;
  mMyMatchPlayer = match ? match->GetMyMatchPlayer() : nullptr;
  mFrame = 0;
}

Ref<MatchOptions> GameManager::GetMatchOptions() const { return mMatch ? mMatch->options : nullptr; }
const GameState* GameManager::GetGameState() const {
  return mMatch ? mMatch->GetGameState() : GameState::NONE;
}
Team GameManager::GetGameStateTeam() const { return mMatch ? mMatch->gameStateTeam : Team::NONE; }
GamePlayState GameManager::GetGamePlayState() const {
  return mMatch ? mMatch->gamePlayState : GamePlayState::NONE;
}

namespace {

// What the screen in front has to say of the pitch, or else the match.
template <class T>
const T* Choose(const MatchOptions* match, const T* (PitchScreen::*ofScreen)() const,
                const T* (MatchOptions::*ofOptions)() const) {
  BaseActivity* activity = BaseController::GetCurrentActivity();
  if (auto* screen = dynamic_cast<PitchScreen*>(activity)) return (screen->*ofScreen)();
  if (activity && activity->GetActivityType() == ActivityType::MAIN) {
    if (auto lobby = BaseController::GetLobby()) return (*lobby->matchOptions.*ofOptions)();
  }
  return match ? (match->*ofOptions)() : nullptr;
}

}  // namespace

const MapSize* GameManager::GetMapSize() const {
  return Choose(GetMatchOptions().get(), &PitchScreen::GetMapSize, &MatchOptions::GetMapSize);
}
const MapMode* GameManager::GetMapMode() const {
  return Choose(GetMatchOptions().get(), &PitchScreen::GetMapMode, &MatchOptions::GetMapMode);
}
const GameMode* GameManager::GetGameMode() const {
  return Choose(GetMatchOptions().get(), &PitchScreen::GetGameMode, &MatchOptions::GetGameMode);
}

// ---- Physics

void GameManager::SetPhysicsFrameRate(int value) {
  if (value == mPhysicsFrameRate) return;
  mPhysicsFrameRate = value;
  Clock::SetFixedDelta(1.0f / float(value));
}

void GameManager::SetPoolingSize(int poolingSize) {
  constexpr int LIST_CAPACITY = 128;
  ObjectPoolManager::RegisterType<Snapshot>(poolingSize);
  ObjectPoolManager::RegisterType<PlayerState>(poolingSize);
  ObjectPoolManager::RegisterListType<Ref<PlayerState>>(poolingSize, LIST_CAPACITY);
  ObjectPoolManager::RegisterType<PlayerInputData>(poolingSize);
  ObjectPoolManager::RegisterListType<Ref<PlayerInput>>(poolingSize, LIST_CAPACITY);
  ObjectPoolManager::RegisterType<PlayerInput>(poolingSize);
  ObjectPoolManager::RegisterType<BallState>(poolingSize);
}

// On the first screen the game begins anew: the account that it fetches there has the last match's rewards.
void GameManager::OnAControllerAwake(BaseController& baseController) {
  if (ActivityType::GetByClassType(baseController.GetClass()) != ActivityType::SPLASH) return;
  SetMatch(nullptr);
  ForgetMatchEnd();
}

void GameManager::OnEventReceive(int e, const EventData&) {
  if (e == ConfigManager::EVENT_CONFIG_RECEIVED) SetPoolingSize(GetConfig().cspPoolingSize);
}
