#include <algorithm>

#include "core/base_controller.h"
#include "engine/object.h"
#include "match/game_manager.h"
#include "model/hooks.h"
#include "model/manager_hooks.h"
#include "model/match_records.h"
#include "model/room_records.h"
#include "model/settings_records.h"
#include "model/user_records.h"

// The short ways from every controller to what the managers hold. This file alone may know all managers;
// those that aren't part of this program yet answer as if they held nothing.

namespace {

User& GetSignedIn() {
  if (User* user = BaseController::GetUser()) return *user;
  throw DeadReference();
}

GameManager& GetGame() { return GameManager::InitSingleton(); }

template <class Room>
Ref<Player> FindPlayer(const Room& room, int playerId) {
  auto found = std::find_if(room.players.begin(), room.players.end(),
                            [playerId](const Ref<Player>& player) { return player->id == playerId; });
  return found == room.players.end() ? nullptr : *found;
}

}  // namespace

// ---- The account
User* BaseController::GetUser() { return ModelHooks::sSignedInUser(); }
int BaseController::GetMyPlayerId() { return GetSignedIn().id; }
Ref<Inventory> BaseController::GetInventory() { return GetSignedIn().inventory; }
Ref<Club> BaseController::GetClub() { return ManagerHooks::sMyClub(); }
Ref<UserSettings> BaseController::GetUserSettings() {
  static const auto defaults = std::make_shared<UserSettings>();
  return defaults;
}
Ref<AppSettings> BaseController::GetAppSettings() { return GetUserSettings()->appSettings; }
Ref<UserPrefs> BaseController::GetUserPrefs() { return nullptr; }

// ---- What the servers say of the game
const Config& BaseController::GetConfig() { return ManagerHooks::sConfig(); }
const PlayerPowerConfig& BaseController::GetPlayerPowerConfig() { return ManagerHooks::sPlayerPowerConfig(); }
Ref<InitConfig> BaseController::GetInitConfig() { return nullptr; }

// ---- Rooms and matches
Ref<Lobby> BaseController::GetLobby() { return nullptr; }
Ref<Party> BaseController::GetParty() { return nullptr; }
Ref<RankedLobby> BaseController::GetRankedLobby() { return nullptr; }
Ref<PublicRoom> BaseController::GetPublicRoom() { return nullptr; }
RoomType BaseController::GetRoomType() { return GetGame().GetRoomType(); }
Ref<Player> BaseController::GetMyPlayer() { return GetGame().GetMyPlayer(); }

Ref<Match> BaseController::GetMatch() { return GetGame().GetMatch(); }
Ref<MatchPlayer> BaseController::GetMyMatchPlayer() { return GetGame().GetMyMatchPlayer(); }
Ref<MatchOptions> BaseController::GetMatchOptions() { return GetGame().GetMatchOptions(); }
const MapSize* BaseController::GetMapSize() { return GetGame().GetMapSize(); }
const MapMode* BaseController::GetMapMode() { return GetGame().GetMapMode(); }
const GameMode* BaseController::GetGameMode() { return GetGame().GetGameMode(); }
const GameState* BaseController::GetGameState() { return GetGame().GetGameState(); }
Team BaseController::GetGameStateTeam() { return GetGame().GetGameStateTeam(); }
GamePlayState BaseController::GetGamePlayState() { return GetGame().GetGamePlayState(); }
int BaseController::GetFrame() { return GetGame().GetFrame(); }
bool BaseController::IsPlayingInGameServer() { return GetGame().IsPlayingInGameServer(); }
bool BaseController::IsPlayingInLocal() { return GetGame().IsPlayingInLocal(); }
void BaseController::SimulatePhysic() { GetGame().SimulatePhysic(); }
void BaseController::SetPhysicFrameRate(int frameRate) { GetGame().SetPhysicsFrameRate(frameRate); }

Ref<Player> BaseController::GetPlayerById(int playerId) {
  if (auto lobby = GetLobby()) return FindPlayer(*lobby, playerId);
  if (auto rankedLobby = GetRankedLobby()) return FindPlayer(*rankedLobby, playerId);
  if (auto publicRoom = GetPublicRoom()) return FindPlayer(*publicRoom, playerId);
  return nullptr;
}
