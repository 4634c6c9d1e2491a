#include "features/match/controls/edit_controls_dialog.h"

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/account/user_settings_manager.h"
#include "features/match/pitch/match_camera_controller.h"
#include "model/account/requests.h"
#include "model/account/settings_records.h"
#include "model/known.h"
#include "model/match/control_types.h"
#include "model/match/map_types.h"
#include "ui/base_activity.h"
#include "ui/toast.h"

REGISTER(EditControlsDialog, BaseDialog);

void EditControlsDialog::Show(BaseActivity& activity, const GameMode* gameMode) {
  auto& dialog = CreateDialog<EditControlsDialog>(&activity);
  dialog.SetCancelable(true, false);
  dialog.mGameMode = gameMode;
}

void EditControlsDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(GamePadLayout::EVENT_SELECTED_BUTTON_CHANGED, &EditControlsDialog::ShowProperties);
  on(&EditControlsDialog::HandleSaved);
}

void EditControlsDialog::SetListeners() {
  BaseDialog::SetListeners();
  for (const auto* button : {&btnSave, &btnReset, &btnCancel}) (*button)->SetOnClickListener(this);
  for (const auto* slider :
       {&slSize, &slOpacity, &slCameraZoom, &slCameraOffset, &slJoystickHandleSize, &slJoystickHandleRange}) {
    (*slider)->SetListener(this);
  }
  for (const auto* box : {&cbHideOnRelease, &cbSnapsToFinger, &cbFollowFinger, &cbDirectionIndicator, &cbFans,
                          &cbGameEffects, &cbInputDelay}) {
    (*box)->SetListener(this);
  }
}

void EditControlsDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  // The values come first: an end that moves them would tell the camera.
  slCameraZoom->SetValue(float(GetUserSettings()->cameraZoom), false);
  slCameraZoom->SetMinValue(CAMERA_MIN_ZOOM);
  slCameraZoom->SetMaxValue(CAMERA_MAX_ZOOM);
  slCameraOffset->SetValue(float(GetUserSettings()->cameraOffset), false);
  slCameraOffset->SetMinValue(CAMERA_MIN_OFFSET);
  slCameraOffset->SetMaxValue(CAMERA_MAX_OFFSET);

  const AppSettings& settings = *GetAppSettings();
  cbDirectionIndicator->SetChecked(settings.directionIndicator);
  cbFans->SetChecked(settings.fans);
  cbGameEffects->SetChecked(settings.gameEffect);
  cbInputDelay->SetChecked(settings.inputDelay);
  ShowProperties(GamePadButtonType::NONE);
  ShowValueTexts();
  SendEvent(EVENT_EDIT_MODE_ON);
}

void EditControlsDialog::OnDestroyed() {
  BaseDialog::OnDestroyed();
  SendEvent(EVENT_EDIT_MODE_OFF);
}

// ---- What is shown

void EditControlsDialog::ShowProperties(const GamePadButtonType* type) {
  const bool isChosen = type != GamePadButtonType::NONE;
  trProperties->SetActive(isChosen);
  trOtherSettings->SetActive(!isChosen);
  if (!isChosen) return;
  trJoystickSettings->SetActive(type == GamePadButtonType::JOYSTICK);
  ShowJoystickBoxes(*gamePadLayout->GetInputButtonSettings());
  ShowPadValues(false);
}

void EditControlsDialog::ShowPadValues(bool isTriggerListener) {
  slSize->SetValue(gamePadLayout->GetSelectedButtonSize(), isTriggerListener);
  slOpacity->SetValue(gamePadLayout->GetSelectedButtonOpacity(), isTriggerListener);
  slJoystickHandleSize->SetValue(gamePadLayout->GetJoystickHandleSize(), isTriggerListener);
  slJoystickHandleRange->SetValue(gamePadLayout->GetJoystickHandleRange(), isTriggerListener);
  ShowValueTexts();
}

void EditControlsDialog::ShowJoystickBoxes(const InputButtonSettings& settings) {
  cbHideOnRelease->SetChecked(settings.joystickHideOnRelease);
  cbSnapsToFinger->SetChecked(settings.joystickSnapsToFinger);
  cbFollowFinger->SetChecked(settings.joystickFollowFinger);
}

void EditControlsDialog::ShowValueTexts() {
  for (const auto* slider :
       {&slSize, &slOpacity, &slCameraZoom, &slCameraOffset, &slJoystickHandleSize, &slJoystickHandleRange}) {
    SliderView& view = **slider;
    view.Post([&view] { view.Find<TextView>("ValueText").SetText(std::to_string(int(view.GetValue()))); });
  }
}

void EditControlsDialog::PreviewOptions(bool isDirectionShown, bool isFansShown, bool isEffectsOn) {
  SendEvent(EVENT_DIRECTION_INDICATOR_CHANGED, isDirectionShown);
  SendEvent(EVENT_SHOW_FANS_CHANGED, isFansShown);
  SendEvent(EVENT_GAME_EFFECTS_CHANGED, isEffectsOn);
}

// ---- What the player changes

void EditControlsDialog::OnSliderValueChange(SliderView& view, float value) {
  auto* camera = MatchCameraController::instance.Get();
  if (slSize == &view) gamePadLayout->SetSelectedButtonSize(value);
  if (slOpacity == &view) gamePadLayout->SetSelectedButtonOpacity(value);
  if (slJoystickHandleSize == &view) gamePadLayout->SetJoystickHandleSize(value);
  if (slJoystickHandleRange == &view) gamePadLayout->SetJoystickHandleRange(value);
  if (slCameraZoom == &view && camera) camera->SetCameraZoom(int(value));
  if (slCameraOffset == &view && camera) camera->SetCameraOffset(int(value));
  ShowValueTexts();
}

void EditControlsDialog::OnCheckboxCheckedChange(CheckBox& checkBox, bool isChecked) {
  if (cbHideOnRelease == &checkBox) gamePadLayout->SetJoystickHideOnRelease(isChecked);
  if (cbSnapsToFinger == &checkBox) gamePadLayout->SetJoystickSnapsToFinger(isChecked);
  if (cbFollowFinger == &checkBox) gamePadLayout->SetJoystickFollowFinger(isChecked);
  if (cbDirectionIndicator == &checkBox) SendEvent(EVENT_DIRECTION_INDICATOR_CHANGED, isChecked);
  if (cbFans == &checkBox) SendEvent(EVENT_SHOW_FANS_CHANGED, isChecked);
  if (cbGameEffects == &checkBox) SendEvent(EVENT_GAME_EFFECTS_CHANGED, isChecked);
  if (cbInputDelay == &checkBox) {
    Toast::Show(GetString(isChecked ? StringKey::SETTINGS_FRAGMENT_INPUT_DELAY_ON_MESSAGE
                                    : StringKey::SETTINGS_FRAGMENT_INPUT_DELAY_OFF_MESSAGE));
  }
}

void EditControlsDialog::OnClick(View& view) {
  if (btnReset == &view) Reset();
  if (btnSave == &view) Save();
  if (btnCancel == &view) Cancel();
}

void EditControlsDialog::Reset() {
  ShowJoystickBoxes(*gamePadLayout->ResetInputButtonSettings());
  slCameraZoom->SetValue(UserSettings::DEFAULT_CAMERA_ZOOM, true);
  slCameraOffset->SetValue(UserSettings::DEFAULT_CAMERA_OFFSET, true);
  ShowPadValues(true);
  for (const auto* box : {&cbDirectionIndicator, &cbFans, &cbGameEffects, &cbInputDelay})
    (*box)->SetChecked(true);
  PreviewOptions(true, true, true);
}

// The copy is in force at once, whatever the servers say; without them the dialog stays for another try.
void EditControlsDialog::Save() {
  const Ref<UserSettings> settings = Clone(*GetUserSettings());
  const bool isEqual = mGameMode == GameMode::EQUAL;
  (isEqual ? settings->inputButtonSettingsForEqualMode : settings->inputButtonSettings3) =
      Clone(*gamePadLayout->GetInputButtonSettings());
  settings->appSettings->directionIndicator = cbDirectionIndicator->IsChecked();
  settings->appSettings->fans = cbFans->IsChecked();
  settings->appSettings->gameEffect = cbGameEffects->IsChecked();
  settings->appSettings->inputDelay = cbInputDelay->IsChecked();
  settings->cameraZoom = int(slCameraZoom->GetValue());
  settings->cameraOffset = int(slCameraOffset->GetValue());
  mSavingUserSettings = ToJson(*settings);
  UserSettingsManager::GetInstance()->SaveUserSettings(settings);
  SendEvent(EVENT_SETTINGS_CHANGED);
}

// Others store settings, too: a late answer to the settings page isn't meant.
void EditControlsDialog::HandleSaved(const SetUserSettingsRequest& request, const BaseResponse&) {
  if (mSavingUserSettings.IsNull() || request.value != mSavingUserSettings) return;
  Toast::Show(GetString(StringKey::EDIT_CONTROLS_DIALOG_SAVED_MESSAGE));
  Hide();
}

void EditControlsDialog::Cancel() {
  if (auto* camera = MatchCameraController::instance.Get()) {
    camera->SetCameraZoom(GetUserSettings()->cameraZoom);
    camera->SetCameraOffset(GetUserSettings()->cameraOffset);
  }
  const AppSettings& settings = *GetAppSettings();
  PreviewOptions(settings.directionIndicator, settings.fans, settings.gameEffect);
  Hide();
}
