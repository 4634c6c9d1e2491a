#include "features/match/controls/practice_pitch.h"

#include <cmath>

#include "core/device/project_settings.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/player_controller.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/match/equal_mode.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/start/config_records.h"

void PracticePitch::Build(Node& scene, const MapSize* mapSize, const GameMode* gameMode) {
  auto player = std::make_shared<Player>();
  player->id = GetMyPlayerId();
  player->username = GetUser()->username;
  player->team = Team::RED;
  player->items = GetInventory()->GetEquippedItems();
  const Ref<MatchPlayer> matchPlayer = MatchPlayer::Of(player);
  if (gameMode == GameMode::EQUAL) matchPlayer->playerPower = GetEqualModePower(GetConfig());

  mRun.emplace(MapType::Get(mapSize, MapMode::STREETBALL, gameMode), MatchSettings::Of(GetConfig()));
  mMapController = MapController::Create(&scene, *mRun);
  mMapController->CreateMap([&](Node& field) {
    mMapController->HideAreas();
    BallController& ball = BallController::Create(&field);
    PlayerController& me = PlayerController::Create(&field);
    me.SetMatchPlayer(matchPlayer);
    me.Santra();
    MatchCameraController::instance->SetTargets(&ball, &me);
  });
}

void PracticePitch::Leave() {
  if (PlayerController* me = PlayerController::GetMe()) me->Destroy();
  mMapController->Destroy();
  mMapController = nullptr;
}

void PracticePitch::Tick() {
  if (!mMapController) return;
  mMapController->RunLocalTick();
  FetchBall();
}

// Against the net the ball can hardly be played.
void PracticePitch::FetchBall() {
  BallController& ball = *BallController::instance;
  const bool isInGoal = std::abs(ball.GetPosition().x) > mMapController->GetBlueGoalPosition().x;
  mBallInGoalTime = isInGoal ? mBallInGoalTime + ProjectSettings::TIME_STEP : 0;
  if (mBallInGoalTime > GOAL_DELAY) ball.Reset();
}
