#include "features/match/controls/input_settings_activity.h"

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/device/project_settings.h"
#include "core/tools/layout_extension.h"
#include "features/match/controls/edit_controls_dialog.h"
#include "features/match/game_manager.h"
#include "features/match/pad/game_pad_layout.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"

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
  mPitch.Tick();
}

// The editor needs the room.
void InputSettingsActivity::HandleEditMode(bool isOn) {
  btnEditMode->SetVisible(!isOn);
  ShowSteppers(!isOn && mPitch.IsThere());
}

// ---- The pitch

void InputSettingsActivity::ShowSteppers(bool isShown) {
  svMapSize->SetVisible(isShown);
  svGameMode->SetVisible(isShown && mIsGameModeSelectionEnabled);
}

void InputSettingsActivity::BuildPitch() {
  mPitch.Build(*GetSceneRoot(), mMapSize, mGameMode);
  ShowSteppers(btnEditMode->GetNode().IsActive());
}

// The next one comes a moment later, when all of this one has gone.
void InputSettingsActivity::LeavePitch() {
  ShowSteppers(false);
  mPitch.Leave();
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
