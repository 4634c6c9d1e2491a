#include "features/match/replay/match_replay_activity.h"

#include <algorithm>
#include <cmath>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/device/project_settings.h"
#include "core/tools/string_key.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/game_manager.h"
#include "features/match/hud/match_event_text_animation_layout.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/ball_lock_area_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/midfield_controller.h"
#include "features/match/pitch/player_controller.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/requests.h"
#include "model/match/responses.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "ui/alert_dialog.h"
#include "ui/progress_dialog.h"

REGISTER(MatchReplayActivity, BaseActivity);

Ref<GetMatchRecordResponse> MatchReplayActivity::sGetMatchRecordResponse;

// ---- What it says of its pitch

const MapSize* MatchReplayActivity::GetMapSize() const {
  return mMatch ? mMatch->data->matchOptions->GetMapSize() : nullptr;
}
const MapMode* MatchReplayActivity::GetMapMode() const {
  return mMatch ? mMatch->data->matchOptions->GetMapMode() : nullptr;
}
const GameMode* MatchReplayActivity::GetGameMode() const {
  return mMatch ? mMatch->data->matchOptions->GetGameMode() : nullptr;
}

const GameState* MatchReplayActivity::GetGameState() const {
  return mMatch ? GameState::GetById(mMatch->snapshots[mSnapshotIndex]->gameState) : GameState::SANTRA;
}
Team MatchReplayActivity::GetGameStateTeam() const {
  return mMatch ? mMatch->snapshots[mSnapshotIndex]->gameStateTeam : Team::NONE;
}

// ---- The record

void MatchReplayActivity::Hear(Ears& on) {
  BaseActivity::Hear(on);
  on(mRequest, [this](const GetMatchRecordResponse& response) { HandleGetMatchRecordResponse(&response); });
  // Why it has failed the player is told already.
  on(mRequest, [this](const Failed<GetMatchRecordRequest>&) { GiveUp(); });
}

void MatchReplayActivity::SetListeners() {
  BaseActivity::SetListeners();
  for (View* button : {btnBack.Get(), btnPause.Get(), btnResume.Get()}) button->SetOnClickListener(this);
  slTimeline->SetListener(this);
  swHud->SetListener(this);
}

void MatchReplayActivity::PrepareUi() {
  BaseActivity::PrepareUi();
  slTimeline->SetValue(0, false);
  SetPaused(false);
  if (!ProjectSettings::IS_VEXO_TV_INSTANCE) return;
  btnBack->SetVisible(false);
  cgTimeline->GetNode().SetActive(false);
}

void MatchReplayActivity::OnLayoutReady() {
  BaseActivity::OnLayoutReady();
  AudioManager::PlayBackground(AudioType::STADIUM_CROWD);
  GameManager::GetInstance()->SetPhysicsFrameRate(ProjectSettings::FRAME_RATE);
  if (ProjectSettings::IS_VEXO_TV_INSTANCE || sGetMatchRecordResponse)
    HandleGetMatchRecordResponse(std::exchange(sGetMatchRecordResponse, nullptr).get());
  else
    SendGetMatchRecordRequest();
}

void MatchReplayActivity::SendGetMatchRecordRequest() {
  mRequest = std::make_shared<GetMatchRecordRequest>();
  mRequest->matchId = sMatchId;
  mIsProgressShown = true;
  ProgressDialog::Show(true, GetString(StringKey::MATCH_REPLAY_ACTIVITY_PROGRESS_DIALOG_MESSAGE),
                       [request = mRequest] {
                         CancelApiRequest(request);
                         FinishActivity();
                       });
  SendApiRequest(mRequest);
}

void MatchReplayActivity::HandleGetMatchRecordResponse(const GetMatchRecordResponse* response) {
  const Ref<MatchRecordData> data = response ? response->GetMatchRecordData() : nullptr;
  if (data && data->version == ProjectSettings::MATCH_RECORD_VERSION) mMatch = RecordedMatch::Read(data);
  if (mMatch) return BuildPitch();
  if (!ProjectSettings::IS_VEXO_TV_INSTANCE) {
    AlertDialog::Show(GetString(StringKey::GLOBAL_ERROR_ALERT_TITLE),
                      GetString(StringKey::API_ERROR_MESSAGE_UNKNOWN))
        .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_OK));
  }
  GiveUp();
}

void MatchReplayActivity::GiveUp() {
  HideProgress();
  FinishActivity();
}

void MatchReplayActivity::HideProgress() {
  if (std::exchange(mIsProgressShown, false)) ProgressDialog::Hide();
}

// A match of my lobby may begin while I wait.
void MatchReplayActivity::OnDestroyed() {
  BaseActivity::OnDestroyed();
  HideProgress();
}

// ---- The pitch

void MatchReplayActivity::BuildPitch() {
  scoreBoardLayout->CreateScoreLayouts();
  mRun.emplace(mMatch->data->matchOptions->GetMapType(), MatchSettings::Of(GetConfig()));
  mPlayback.emplace(*mRun, *mMatch);
  mMapController = MapController::Create(GetSceneRoot(), *mRun);
  mMapController->CreateMap([this](Node& field) {
    mMapController->HideAreas();
    BallController& ball = BallController::Create(&field);
    if (GetMapMode() == MapMode::REAL_SOCCER) BallLockAreaController::Create(&field);
    MatchCameraController::instance->SetTargets(&ball, nullptr);
    MatchCameraController::instance->SetInitialZoom();
  });
  ShowSnapshot(0);
  InvokeDelayedAction(1, {this, &MatchReplayActivity::HideProgress});
  InvokeDelayedAction(TIMELINE_DELAY, {this, &MatchReplayActivity::HideSlider}, true);
  InvokeDelayedAction(START_DELAY, [this] {
    mIsSimulationReadyToRun = true;
    MatchCameraController::instance->StartInitAnim(false);
    CloseWhenOver();
  });
}

void MatchReplayActivity::OnFixedUpdate() {
  BaseActivity::OnFixedUpdate();
  if (mIsHeld) {
    mIsHeld = Pointer::IsDown();
    ShowSlider();
  } else if (!mIsPaused) {
    Simulate(false);
  }
}

// The last snapshot is never shown: it says where the one before leads.
void MatchReplayActivity::Simulate(bool isSimulatedByTimeline) {
  if (!mIsSimulationReadyToRun) return;
  if (mSnapshotIndex == 0) AudioManager::Play(AudioType::MATCH_START);
  const size_t count = mMatch->snapshots.size();
  if (mSnapshotIndex + 1 >= count) return;
  const size_t index = mSnapshotIndex++;
  if (!isSimulatedByTimeline) slTimeline->SetValue(float(mSnapshotIndex) / float(count), false);
  ShowSnapshot(index);
  CloseWhenOver();
}

void MatchReplayActivity::ShowSnapshot(size_t index) {
  const MatchRecordSnapshot& snapshot = *mMatch->snapshots[index];
  if (MidfieldController* midfield = mMapController->GetMidfieldController()) midfield->Refresh();
  RefreshPlayers(snapshot);
  mPlayback->Show(index);
  mMapController->ShowEvents();
  for (const Ref<MatchRecordPlayerState>& player : snapshot.playerStates) {
    if (player->isKickedToBall || player->isPowerKickedToBall)
      mPlayers[player->playerId]->GetPlayerBackgroundController().PlayKickScaleAnimation();
  }
  scoreBoardLayout->SetCurrentTime(snapshot.time, *mMatch->data->matchOptions);
  scoreBoardLayout->SetScores(mMatch->data->GetScores(snapshot));
  for (const auto& emoji : snapshot.emojiDatas) SendEvent(EVENT_SHOW_EMOJI, emoji);
  for (const auto& shout : snapshot.shoutDatas) SendEvent(EVENT_SHOW_SHOUT, shout);
  for (const auto& emoji : snapshot.goalEmojiDatas) SendEvent(EVENT_SHOW_GOAL_EMOJI, emoji);
  if (snapshot.isScored) ShowGoal(snapshot);

  const GameState* state = GameState::GetById(snapshot.gameState);
  const bool wasPlaying = index > 0 && mMatch->snapshots[index - 1]->gameState == GameState::PLAYING->id;
  if (wasPlaying && state->IsEndOfMatch()) ShowEnd(state);
}

// Players who come, go or change sides get or lose a place on the pitch; the run follows by itself.
void MatchReplayActivity::RefreshPlayers(const MatchRecordSnapshot& snapshot) {
  std::map<int, Handle<PlayerController>> last;
  last.swap(mPlayers);
  for (const Ref<MatchRecordPlayerState>& state : snapshot.playerStates) {
    Handle<PlayerController>& player = mPlayers[state->playerId];
    const Ref<MatchPlayer> matchPlayer = mMatch->data->GetMatchPlayerById(state->playerId);
    if (matchPlayer->team == state->team) player = std::exchange(last[state->playerId], nullptr);
    if (player) continue;
    matchPlayer->team = state->team;
    player = PlayerController::Create(mMapController->GetMap());
    player->SetMatchPlayer(matchPlayer);
  }
  for (const auto& [id, player] : last) {
    if (player) player->Destroy();
  }
}

// ---- Its great moments

// As in the match the side celebrates that the goal counts for.
void MatchReplayActivity::ShowGoal(const MatchRecordSnapshot& snapshot) {
  AudioManager::Play(AudioType::SCORE);
  const auto& scores = mMatch->data->scores;
  if (snapshot.scoreIndex < 0 || snapshot.scoreIndex >= int(scores.size())) return;
  const Ref<Score>& score = scores[size_t(snapshot.scoreIndex)];
  const Ref<Player> player = mMatch->data->GetPlayerById(score->scorePlayerId);
  if (!player) return;
  scoreLayout->Show(score, player);
  for (PlayerController* scorer : PlayerController::GetByTeam(score->scoreTeam))
    scorer->GetPlayerBackgroundController().ShowGoalCelebration();
  SendEvent(EVENT_GOAL, score, player);
}

void MatchReplayActivity::ShowEnd(const GameState* state) {
  AudioManager::Play(AudioType::MATCH_END);
  if (state == GameState::TIME_IS_OVER) AudioManager::Play(AudioType::SCORE);
  InvokeDelayedAction(scoreLayout->IsScoreAnimationActive() ? 2 : 0, [this] {
    MatchEventTextAnimationLayout::Show(*this, GetString(StringKey::GAME_ACTIVITY_MATCH_IS_OVER));
  });
}

void MatchReplayActivity::CloseWhenOver() {
  if (!ProjectSettings::IS_VEXO_TV_INSTANCE || mSnapshotIndex + 1 < mMatch->snapshots.size()) return;
  InvokeDelayedAction(END_DELAY, [this] {
    MatchEndDialog::Show(mMatch->data);
    InvokeDelayedAction(1, [] { FinishActivity(); });
  });
}

// ---- The timeline

void MatchReplayActivity::OnSliderValueChange(SliderView&, float value) {
  if (!mMatch) return;
  mIsHeld = Pointer::IsDown();
  mSnapshotIndex = size_t(std::nearbyint(float(mMatch->snapshots.size() - 1) * value));
  Simulate(true);
  ShowSlider();
}

void MatchReplayActivity::ShowSlider() {
  SetTimelineVisible(true);
  cgTimeline->alpha = 1;
  InvokeDelayedAction(TIMELINE_DELAY, {this, &MatchReplayActivity::HideSlider}, true);
}

void MatchReplayActivity::HideSlider() {
  SetTimelineVisible(false);
  Tween::Alpha(*cgTimeline, 0, 1);
}

// While it can't be seen, a finger on its place means the screen.
void MatchReplayActivity::SetTimelineVisible(bool isVisible) {
  Tween::Kill(*cgTimeline);
  mIsTimelineVisible = isVisible;
  cgTimeline->blocksTouches = isVisible;
}

void MatchReplayActivity::OnPointerDown(const PointerEvent& event) {
  if (event.target != &Find<Node>("Pitch")) return;
  if (!mIsTimelineVisible) return ShowSlider();
  SetTimelineVisible(false);
  cgTimeline->alpha = 0;
}

void MatchReplayActivity::SetPaused(bool isPaused) {
  mIsPaused = isPaused;
  btnPause->SetVisible(!isPaused);
  btnResume->SetVisible(isPaused);
}

void MatchReplayActivity::OnClick(View& view) {
  if (btnBack == &view) {
    HandleBackPress();
  } else {
    SetPaused(btnPause == &view);
    ShowSlider();
  }
}

void MatchReplayActivity::OnStatusChange(Switch&, bool isOn) {
  btnBack->SetVisible(isOn);
  scoreBoardLayout->GetNode().SetActive(isOn);
  ShowSlider();
}
