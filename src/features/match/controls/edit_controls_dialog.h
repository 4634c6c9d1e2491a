#pragma once

#include "features/match/match_events.h"
#include "features/match/pad/game_pad_layout.h"
#include "ui/base_dialog.h"
#include "ui/widgets/check_box.h"
#include "ui/widgets/slider_view.h"
#include "ui/widgets/text_view.h"

class BaseActivity;
struct BaseResponse;
struct GameMode;
struct SetUserSettingsRequest;

// Lays out the controls over a running pitch, and sets its camera and a few options. All that the player changes is
// seen at once on the pitch or on the dialog's own pad; only Save writes it into the settings.
//
// The pad chooses and moves controls (match/pad/game_pad_editing.cpp). What is set here is the chosen control's, or the
// camera and the options while none is chosen. The panel can be dragged off a control that lies under it.
class EditControlsDialog final : public BaseDialog,
                                 public EditControlsEvents,
                                 public View::OnClickListener,
                                 public SliderView::Listener,
                                 public CheckBox::Listener {
 public:
  static constexpr int CAMERA_MIN_ZOOM = 15, CAMERA_MAX_ZOOM = 30;
  static constexpr int CAMERA_MIN_OFFSET = 0, CAMERA_MAX_OFFSET = 10;

  // Equal mode has a layout of its own; all others share one.
  static void Show(BaseActivity& activity, const GameMode* gameMode);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnDestroyed() override;
  void OnClick(View& view) override;
  void OnSliderValueChange(SliderView& view, float value) override;
  void OnCheckboxCheckedChange(CheckBox& checkBox, bool isChecked) override;

 private:
  void ShowProperties(const GamePadButtonType* type);
  void ShowPadValues(bool isTriggerListener);
  void ShowJoystickBoxes(const InputButtonSettings& settings);
  void ShowValueTexts();
  static void PreviewOptions(bool isDirectionShown, bool isFansShown, bool isEffectsOn);

  void Reset();
  void Save();
  void Cancel();
  void HandleSaved(const SetUserSettingsRequest& request, const BaseResponse& response);

  Child<GamePadLayout> gamePadLayout{this, "GamePadLayout"};
  Child<View> btnSave{this, "SaveButton"}, btnReset{this, "ResetButton"}, btnCancel{this, "CancelButton"};
  Child<Node> trProperties{this, "PropertiesLayout"}, trOtherSettings{this, "OtherSettingsLayout"};
  Child<Node> trJoystickSettings{this, "JoystickSettings"};
  Child<SliderView> slSize{this, "Size/Slider"}, slOpacity{this, "Opacity/Slider"};
  Child<SliderView> slCameraZoom{this, "CameraZoom/Slider"}, slCameraOffset{this, "CameraOffset/Slider"};
  Child<SliderView> slJoystickHandleSize{this, "JoystickHandleSize/Slider"};
  Child<SliderView> slJoystickHandleRange{this, "JoystickHandleRange/Slider"};
  Child<CheckBox> cbHideOnRelease{this, "HideOnRelease"}, cbSnapsToFinger{this, "SnapsToFinger"};
  Child<CheckBox> cbFollowFinger{this, "FollowFinger"};
  Child<CheckBox> cbDirectionIndicator{this, "DirectionIndicator"}, cbFans{this, "Fans"};
  Child<CheckBox> cbGameEffects{this, "GameEffects"}, cbInputDelay{this, "InputDelay"};

  const GameMode* mGameMode = nullptr;
  Text mSavingUserSettings;  // as they were sent; null until then
};
