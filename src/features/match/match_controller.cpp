#include "features/match/match_controller.h"

#include "common/markup_text.h"
#include "core/tools/string_key.h"
#include "features/match/client_controller.h"
#include "features/match/local_match_controller.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/ball_lock_area_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/player_controller.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/start/config_records.h"
#include "ui/pitch_screen.h"
#include "ui/toast.h"

REGISTER(MatchController, BaseController);

Handle<MatchController> MatchController::instance;

void MatchController::AssignObjects() {
  BaseController::AssignObjects();
  instance = this;
}

void MatchController::OnStart() {
  BaseController::OnStart();
  InvokeDelayedAction(0.1f, {this, &MatchController::CreateInitialControllers});
}

void MatchController::CreateInitialControllers() {
  const MapType* map = MapType::Get(GetMapSize(), GetMapMode(), GetGameMode());
  if (!map) return;
  mRun.emplace(map, MatchSettings::Of(GetConfig()));
  mRun->SetGameState(GetGameState(), GetGameStateTeam());
  MapController& field = MapController::Create(&GetNode(), *mRun);
  field.CreateMap();
  BallController& ball = BallController::Create(&GetNode());
  if (GetMapMode() == MapMode::REAL_SOCCER) BallLockAreaController::Create(&field.GetNode());
  MatchCameraController::instance->SetTargets(&ball, nullptr);
  if (!GetMatch()) return;
  for (const Ref<MatchPlayer>& matchPlayer : GetMatch()->matchPlayers) AddPlayer(matchPlayer);
  if (IsPlayingInGameServer())
    CreateController<ClientController>(false, &GetNode());
  else
    CreateController<LocalMatchController>(false, &GetNode());
}

// What a referee in the run decides, the run knows before anybody.
void MatchController::OnGameStateChanged(const GameState*, const GameState* newGameState, Team relatedTeam) {
  if (mRun && !mRun->referee) mRun->SetGameState(newGameState, relatedTeam);
}

void MatchController::OnGameMapSizeChanged(const MapSize* mapSize) {
  const MapType* map = MapType::Get(mapSize, GetMapMode(), GetGameMode());
  if (!mRun || !map) return;
  mRun->ChangeMap(map);
  MapController::instance->CreateMap();
}

// ---- Who is on the pitch

// A player who isn't in the room yet is added when they come.
void MatchController::AddPlayer(const Ref<MatchPlayer>& matchPlayer) {
  const bool isAway = !matchPlayer->player || matchPlayer->team == Team::NONE;
  if (isAway || matchPlayer->isSubstitute || matchPlayer->isPenalized) return;
  PlayerController& player = PlayerController::Create(&GetNode());
  player.SetMatchPlayer(matchPlayer);
  if (player.IsMe())
    MatchCameraController::instance->SetTargets(BallController::instance.Get(), &player);
  else if (matchPlayer->player->isBot && IsPlayingInLocal())
    player.EnableBotController();
}

void MatchController::RemovePlayer(const MatchPlayer& matchPlayer) {
  if (PlayerController* player = PlayerController::GetById(matchPlayer.id)) player->Destroy();
}

// Takes the player off and, with all that has changed, back on.
void MatchController::Refresh(const Ref<MatchPlayer>& matchPlayer) {
  if (!mRun) return;
  RemovePlayer(*matchPlayer);
  AddPlayer(matchPlayer);
}

void MatchController::ShowNews(const char* key, const MatchPlayer& matchPlayer) {
  Toast::Show(GetString(key, EscapeMarkup(matchPlayer.player->username)));
}

void MatchController::OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) { Refresh(matchPlayer); }
void MatchController::OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool) {
  RemovePlayer(*matchPlayer);
}
void MatchController::OnGamePlayerPenalized(const Ref<MatchPlayer>& matchPlayer) { Refresh(matchPlayer); }
void MatchController::OnGamePlayerPenalizationFinished(const Ref<MatchPlayer>& matchPlayer) {
  Refresh(matchPlayer);
}

void MatchController::OnGamePlayerSettedAsSubstitute(const Ref<MatchPlayer>& matchPlayer) {
  ShowNews(StringKey::GAME_ACTIVITY_PLAYER_MOVED_TO_SUBSTITUDES_MESSAGE, *matchPlayer);
  Refresh(matchPlayer);
}

void MatchController::OnGamePlayerSettedAsFielded(const Ref<MatchPlayer>& matchPlayer) {
  ShowNews(StringKey::GAME_ACTIVITY_PLAYER_SUBSTITUDED_IN_MESSAGE, *matchPlayer);
  Refresh(matchPlayer);
}

// In public rooms people come and go: only my own change is news there.
void MatchController::OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) {
  const Team team = matchPlayer->team;
  if (GetRoomType() != RoomType::PUBLIC || matchPlayer->IsMe()) {
    if (GetMapMode()->isFFA && team != Team::NONE)
      ShowNews(StringKey::GAME_ACTIVITY_PLAYER_MOVED_TO_TEAM_MESSAGE, *matchPlayer);
    else if (team == Team::RED)
      ShowNews(StringKey::GAME_ACTIVITY_PLAYER_MOVED_TO_RED_TEAM_MESSAGE, *matchPlayer);
    else if (team == Team::BLUE)
      ShowNews(StringKey::GAME_ACTIVITY_PLAYER_MOVED_TO_BLUE_TEAM_MESSAGE, *matchPlayer);
  }
  Refresh(matchPlayer);
}
