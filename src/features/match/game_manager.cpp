#include "features/match/game_manager.h"

#include <algorithm>

#include "core/device/object_pool_manager.h"
#include "core/device/project_settings.h"
#include "engine/clock.h"
#include "features/match/network_test_panel.h"
#include "model/account/user_records.h"
#include "model/known.h"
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
void GameManager::OnLobbyPlayerKicked(const Ref<Player>& player) {
  if (player->IsMe()) ForgetMatchEnd();
}
void GameManager::OnPartyCreated(const Ref<Party>&) { mLastRoomType = RoomType::RANKED; }
void GameManager::OnPartyMeJoined(const Ref<Party>&) { mLastRoomType = RoomType::RANKED; }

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

bool GameManager::IsMatchAvailable() const { return GetRankedLobby() || GetLobby() || GetPublicRoom(); }

// ---- The match

// The loss of an earlier server doesn't concern a new match.
void GameManager::SetMatch(const Ref<Match>& match) {
  CancelDelayedAction({this, &GameManager::ShowGameServerLost});
  known.match = match;
  known.myMatchPlayer = match ? match->GetMyMatchPlayer() : nullptr;
  mFrame = 0;
}

// ---- Physics

void GameManager::SetPhysicsFrameRate(int value) {
  if (value == mPhysicsFrameRate) return;
  mPhysicsFrameRate = value;
  Clock::SetFixedDelta(1.0f / float(value));
  NetworkTestPanel::AddLog("frameRate: " + std::to_string(value));
}

void GameManager::SetPoolingSize(int poolingSize) {
  constexpr int LARGEST_POOL = 5000;  // more would only stop the game while they are made
  poolingSize = std::min(poolingSize, LARGEST_POOL);
  ObjectPoolManager::RegisterType<Snapshot>(poolingSize);
  ObjectPoolManager::RegisterType<PlayerState>(poolingSize);
  ObjectPoolManager::RegisterType<PlayerInputData>(poolingSize);
  ObjectPoolManager::RegisterType<PlayerInput>(poolingSize);
  ObjectPoolManager::RegisterType<BallState>(poolingSize);
}

// On the first screen the game begins anew: the account that it fetches there has the last match's rewards.
void GameManager::OnAControllerAwake(BaseController& baseController) {
  if (BaseActivity::TypeOf(baseController) != ActivityType::SPLASH) return;
  SetMatch(nullptr);
  ForgetMatchEnd();
}
