/*
 * Runs the player's own side of an online match. At each physics step it reads the pad, lets the
 * prediction tick, sends the recent inputs and hands the prediction's offsets to the shown player
 * and ball. What the server sends goes into the same prediction: snapshots, inputs of players and
 * the size of the input buffer, which also sets the physics frame rate. AssignObjects has to come
 * first, since it creates mPrediction and the tick and the handlers use it without a check.
 */
#include "features/match/client_controller.h"

#include "core/controller/ears.h"
#include "core/device/project_settings.h"
#include "features/match/game_manager.h"
#include "features/match/network_test_panel.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/player_controller.h"
#include "match_sim/tick_conversion.h"
#include "model/account/settings_records.h"
#include "model/known.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "model/match/tick_records.h"
#include "model/start/config_records.h"
#include "net/servers.h"

REGISTER(ClientController, BaseController);

Handle<ClientController> ClientController::instance;

void ClientController::AssignObjects() {
  BaseController::AssignObjects();
  instance = this;
  // The map controller must already exist, as the prediction works on its run of the match.
  mPrediction.emplace(MapController::instance->GetRun(), GetMyPlayerId(),
                      PredictionSettings::Of(GetConfig()));
  if (!NetworkTestPanel::instance) return;
  mPrediction->SetNotes([](const std::string& text, NoteKind kind) {
    // Indexed by the kind of the note, so the order must follow NoteKind, and a fourth kind would
    // need a colour here.
    static constexpr const char* colors[] = {"#ffffff", "#ff0000", "#00FF00"};
    NetworkTestPanel::AddLog(text, colors[int(kind)]);
  });
}

void ClientController::OnDestroyed() {
  BaseController::OnDestroyed();
  // HandleInputBufferSize changes the rate through the game manager, which is not part of this
  // controller, so it is put back at the end.
  GameManager::GetInstance()->SetPhysicsFrameRate(ProjectSettings::FRAME_RATE);
}

// ---- The tick

void ClientController::OnFixedUpdate() {
  BaseController::OnFixedUpdate();
  if (!GetMatch() || GetGamePlayState() != GamePlayState::RESUMED) return;
  mPrediction->settings = PredictionSettings::Of(GetConfig());  // developers change it during a match
  mPrediction->isInputDelayEnabled = GetAppSettings()->inputDelay;
  const std::optional<SimInput> controls = ReadControls();
  // Without controls the prediction still ticks, so that a watcher sees the match go on. A tick
  // that returns false ends the step here: nothing is sent and nothing shown is moved.
  if (!mPrediction->Tick(controls ? &*controls : nullptr)) return;
  // Comes after the tick because SendMyInput takes the inputs from the prediction and not from the
  // pad.
  if (controls) SendMyInput();
  if (PlayerController* me = PlayerController::GetMe()) me->SetShownOffset(mPrediction->GetMyOffset());
  BallController::instance->SetShownOffset(mPrediction->GetBallOffset());
  MapController::instance->ShowEvents();
  TellPanel();
}

void ClientController::TellPanel() const {
  NetworkTestPanel::SetSnapshotBuffer(mPrediction->snapshotMargin.ahead);
  NetworkTestPanel::SetInputBuffer(mPrediction->inputReserve.size);
  NetworkTestPanel::SetInputDelay(mPrediction->GetInputDelay());
  NetworkTestPanel::SetMaxSnapshotBuffer(GetMaxSnapshotBuffer());
  NetworkTestPanel::SetMaxInputBuffer(GetMaxInputBuffer());
}

// None while I only watch.
std::optional<SimInput> ClientController::ReadControls() const {
  const Ref<MatchPlayer>& me = GetMyMatchPlayer();
  // A substitute counts as a watcher, and so does a player without a team or a screen without a
  // pad.
  if (!me || me->team == Team::NONE || me->isSubstitute || !GamePadLayout::instance) return std::nullopt;
  GamePadLayout& pad = *GamePadLayout::instance;
  pad.PrepareCurrentInputs();
  return SimInput{
      .joystick = pad.GetJoystickState(), .kick = pad.GetKickState(), .sprint = pad.GetSprintState()};
}

// The newest first.
void ClientController::SendMyInput() const {
  PlayerInputData data;
  const std::vector<SimInput>& inputs = mPrediction->GetMyLastInputs();
  // One message can carry several recent inputs, so the next can make up for one that was lost.
  // Inputs kept as 7, 8, 9 go out as 9, 8, 7.
  for (auto input = inputs.rbegin(); input != inputs.rend(); ++input)
    data.inputs.push_back(ToPlayerInput(*input, GetMyPlayerId()));
  SendGameSocketData(data, GetConfig().cspDupInp);
}

// ---- What the server says

void ClientController::Hear(Ears& on) {
  on(&ClientController::HandleSnapshot);
  on(&ClientController::HandleInputs);
  on(&ClientController::HandleInputBufferSize);
}

void ClientController::HandleSnapshot(const Snapshot& snapshot) {
  mPrediction->ReceiveSnapshot(snapshot, GameManager::GetInstance()->GetFrame());
}

void ClientController::HandleInputs(const PlayerInputData& data) {
  for (const Ref<PlayerInput>& input : data.inputs)
    mPrediction->ReceiveInput(input->playerId, ToSimInput(*input));
}

void ClientController::HandleInputBufferSize(const PlayerInputBufferSizeData& data) {
  mPrediction->ReceiveInputBufferSize(data.inputBufferSize);
  // Read after the new size has gone in, so that the rate answers to it.
  GameManager::GetInstance()->SetPhysicsFrameRate(mPrediction->inputReserve.frameRate);
}

// ---- Who plays where

void ClientController::OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) {
  // Inputs kept under this id from an earlier stay must not steer the player who joins now.
  mPrediction->ForgetInputs(matchPlayer->id);
}
void ClientController::OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool) {
  mPrediction->ForgetInputs(matchPlayer->id);
}
void ClientController::OnGamePlayerSettedAsSubstitute(const Ref<MatchPlayer>& matchPlayer) {
  mPrediction->ForgetInputs(matchPlayer->id);
}
void ClientController::OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) {
  // A change from one side to the other keeps the inputs; they are dropped only when the player no
  // longer plays on either.
  if (matchPlayer->team == Team::NONE) mPrediction->ForgetInputs(matchPlayer->id);
}

// What the prediction has kept of the map no longer holds once its size changes.
void ClientController::OnGameMapSizeChanged(const MapSize*) { mPrediction->ForgetMap(); }
