#include "features/match/controls/input_settings_activity.h"

#include <cmath>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/device/project_settings.h"
#include "core/tools/layout_extension.h"
#include "features/match/controls/edit_controls_dialog.h"
#include "features/match/game_manager.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/player_controller.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/match/equal_mode.h"
#include "model/match/records.h"
#include "model/start/config_records.h"

REGISTER(InputSettingsActivity, BaseActivity);

void InputSettingsActivity::Hear(Ears& on) {
  BaseActivity::Hear(on);
  on(EditControlsDialog::EVENT_EDIT_MODE_ON, [this] { HandleEditMode(true); });
  on(EditControlsDialog::EVENT_EDIT_MODE_OFF, [this] { HandleEditMode(false); });
}

void InputSettingsActivity::SetListeners() {
  BaseActivity::SetListeners();
  btnBack->SetOnClickListener(this);
  btnEditMode->SetOnClickListener(this);
  svMapSize->SetSelectionChangeListener(this);
  svGameMode->SetSelectionChangeListener(this);
}

void InputSettingsActivity::PrepareUi() {
  BaseActivity::PrepareUi();
  mIsGameModeSelectionEnabled = !GetInventory()->GetAllSkins().empty();  // equal matches are played in one
  svMapSize->SetItems(MapSize::GetAllDisplayNames(4), 0);
  svGameMode->SetItems(GameMode::GetAllDisplayNames(), 0);
  if (!mIsGameModeSelectionEnabled) SetAnchoredPositionX(svMapSize.Get(), 0);
  ShowSteppers(false);
}

void InputSettingsActivity::OnLayoutReady() {
  BaseActivity::OnLayoutReady();
  AudioManager::PlayBackground(AudioType::STADIUM_CROWD);
  GameManager::GetInstance()->SetPhysicsFrameRate(ProjectSettings::FRAME_RATE);
  GamePadLayout::Create();
  BuildPitch();
}

void InputSettingsActivity::OnFixedUpdate() {
  BaseActivity::OnFixedUpdate();
  if (!mMapController) return;
  mMapController->RunLocalTick();
  FetchBall();
}

// There is no referee, and against the net the ball can hardly be played.
void InputSettingsActivity::FetchBall() {
  BallController& ball = *BallController::instance;
  const bool isInGoal = std::abs(ball.GetPosition().x) > mMapController->GetBlueGoalPosition().x;
  mBallInGoalTime = isInGoal ? mBallInGoalTime + ProjectSettings::TIME_STEP : 0;
  if (mBallInGoalTime > GOAL_DELAY) ball.Reset();
}

// The editor needs the room.
void InputSettingsActivity::HandleEditMode(bool isOn) {
  btnEditMode->SetVisible(!isOn);
  ShowSteppers(!isOn && mMapController);
}

// ---- The pitch

void InputSettingsActivity::ShowSteppers(bool isShown) {
  svMapSize->SetVisible(isShown);
  svGameMode->SetVisible(isShown && mIsGameModeSelectionEnabled);
}

void InputSettingsActivity::BuildPitch() {
  auto player = std::make_shared<Player>();
  player->id = GetMyPlayerId();
  player->username = GetUser()->username;
  player->team = Team::RED;
  player->items = GetInventory()->GetEquippedItems();
  const Ref<MatchPlayer> matchPlayer = MatchPlayer::Of(player);
  if (mGameMode == GameMode::EQUAL) matchPlayer->playerPower = GetEqualModePower(GetConfig());

  mRun.emplace(MapType::Get(mMapSize, GetMapMode(), mGameMode), MatchSettings::Of(GetConfig()));
  mMapController = MapController::Create(GetSceneRoot(), *mRun);
  mMapController->CreateMap([&](Node& field) {
    mMapController->HideAreas();
    BallController& ball = BallController::Create(&field);
    PlayerController& me = PlayerController::Create(&field);
    me.SetMatchPlayer(matchPlayer);
    me.Santra();
    MatchCameraController::instance->SetTargets(&ball, &me);
  });
  ShowSteppers(btnEditMode->GetNode().IsActive());
}

// The next one comes a moment later, when all of this one has gone.
void InputSettingsActivity::LeavePitch() {
  ShowSteppers(false);
  if (PlayerController* me = PlayerController::GetMe()) me->Destroy();
  mMapController->Destroy();
  mMapController = nullptr;
  InvokeDelayedAction(REBUILD_DELAY, {this, &InputSettingsActivity::BuildPitch}, true);
}

// ---- What the player does

void InputSettingsActivity::OnClick(View& view) {
  if (btnBack == &view) HandleBackPress();
  if (btnEditMode == &view) EditControlsDialog::Show(*this, mGameMode);
}

void InputSettingsActivity::OnSelectionChange(SelectionView& view, int index) {
  if (svMapSize == &view) {
    mMapSize = MapSize::GetById(index + 1);
  } else {
    mGameMode = GameMode::ALL[size_t(index)];
    SendEvent(EVENT_GAME_MODE_CHANGED);
  }
  InvokeDelayedAction(REBUILD_DELAY, {this, &InputSettingsActivity::LeavePitch}, true);
}
