#pragma once

#include <array>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "engine/canvas.h"
#include "engine/image.h"
#include "engine/shape_graphic.h"
#include "features/match/pad/game_pad_cancel_area_layout.h"
#include "features/match/pad/game_pad_element_layout.h"
#include "features/match/pad/game_pad_kick_buttons_layout.h"
#include "features/match/pad/joystick.h"
#include "match_sim/sim_player.h"
#include "ui/view.h"

struct GamePadButtonType;
struct InputButtonSettings;

// The controls of a match on the screen: a stick, three buttons, three wheels and the area that cancels them,
// laid out as the player has set them.
//
// How a tick gets its input (PrepareCurrentInputs, once before the players move):
//   1. The kick buttons are read. A new kick needs a little in the kick account: each change of the kick costs
//      some of it, each tick without one gives a bit back. So nobody drums faster than the rules allow.
//   2. Stick and sprint are read, but not while the match is about to start.
//
// The controls editor has a second copy with edit="true": there controls are chosen and moved instead of used
// (game_pad_editing.cpp).
class GamePadLayout final : public BaseController,
                            public GamePadElementLayout::Listener,
                            public View::OnClickListener,
                            public GameListener {
 public:
  static inline const Event<const GamePadButtonType*> EVENT_SELECTED_BUTTON_CHANGED;
  static constexpr float MIN_BUTTON_SIZE = 0.5f, MAX_BUTTON_SIZE = 1.5f;
  static constexpr float MIN_JOYSTICK_STICK_SIZE = 0.5f, MAX_JOYSTICK_STICK_SIZE = 2.5f;
  static constexpr int MIN_JOYSTICK_STICK_RANGE = 50, MAX_JOYSTICK_STICK_RANGE = 200;
  static Handle<GamePadLayout> instance;  // the one that plays

  // Below the scene's node "GamePadContainer".
  static GamePadLayout& Create();

  // ---- For the match
  void PrepareCurrentInputs();
  SimInput PreparePlayerInput(const SimPlayer& me) const;  // the next one
  const JoystickState* GetJoystickState() const { return mCurrentJoystickState; }
  KickState GetKickState() const { return mCurrentKickState; }
  SprintState GetSprintState() const { return mCurrentSprintState; }
  bool IsJoystickPointerDown() const;
  Node& GetJoystickContentTransform() const { return *trJoystickContent; }
  Node& GetKickTransform() const { return *goKick; }
  Node& GetPowerKickTransform() const { return *goPowerKick; }
  Node& GetSprintTransform() const { return *goSprint; }
  // Ticks that are left, shown on the buttons.
  void SetSprintCooldownAccumulator(int value) { mSprintCooldownAccumulator = value; }
  void SetPowerKickCooldownAccumulator(int value) { mPowerKickCooldownAccumulator = value; }

  // ---- For the controls editor. Values are percent; those of the chosen control are 0 without one.
  bool isEditMode = false;                            // set by the layout
  Ref<InputButtonSettings> GetInputButtonSettings();  // with the places where the controls are now
  Ref<InputButtonSettings> ResetInputButtonSettings();
  float GetSelectedButtonSize() const;
  void SetSelectedButtonSize(float percentage);
  float GetSelectedButtonOpacity() const;
  void SetSelectedButtonOpacity(float percentage);
  float GetJoystickHandleSize() const;
  void SetJoystickHandleSize(float percentage);
  float GetJoystickHandleRange() const;
  void SetJoystickHandleRange(float percentage);
  void SetJoystickHideOnRelease(bool isHiding);
  void SetJoystickSnapsToFinger(bool isSnapping);
  void SetJoystickFollowFinger(bool isFollowing);

  void Hear(Ears& on) override;
  void OnGamePadElementTouchDown(GamePadElementLayout& element) override;
  void OnClick(View& view) override;

  void OnAwake() override;
  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLateUpdate() override;
  void OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerSettedAsSubstitute(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerSettedAsFielded(const Ref<MatchPlayer>& matchPlayer) override;

 private:
  // A control with what all of them have.
  struct Control {
    const GamePadButtonType* type;
    Handle<Node> node;
    Handle<GamePadElementLayout> element;
    Handle<CircleGraphic> ring;  // around the chosen one
  };
  // How long the skill of a button still rests.
  static void ShowLock(Node& button, int left, int duration);  // ticks

  void HandleEditMode(bool isOn);
  void TakeSettings();
  void RefreshInputButtonSettings();
  void RefreshJoystickProperties();
  void RefreshOpacities();
  void RefreshVisibility();
  bool IsShown() const;
  void RefreshIfMe(const MatchPlayer& matchPlayer);
  void ShowWhatIsBehind();

  void PrepareEditMode();
  void SelectButton(const Control* control);

  Child<Canvas> canvas{this, ""};
  Child<Node> goJoystick{this, "Joystick"};
  Child<Node> goKick{this, "Buttons/Kick"};
  Child<Node> goPowerKick{this, "Buttons/PowerKick"};
  Child<Node> goSprint{this, "Buttons/Sprint"};
  Child<Node> goEmoji{this, "Emoji"};
  Child<Node> goShout{this, "Shout"};
  Child<Node> goGoalEmoji{this, "GoalEmoji"};
  Child<Node> goCancelArea{this, "CancelArea"};
  Child<View> vBg{this, "Bg"};
  Child<Image> imgJoystickStick{this, "Joystick/Content/Stick"};
  Child<Node> trJoystickContent{this, "Joystick/Content"};
  Child<Joystick> joystick{this, "Joystick"};
  Child<GamePadKickButtonsLayout> kickButtonsLayout{this, "Buttons"};
  Child<GamePadCancelAreaLayout> cancelAreaLayout{this, "CancelArea"};

  std::array<Control, 8> mControls;
  Ref<InputButtonSettings> mInputButtonSettings;  // one of the two: those in force
  Ref<InputButtonSettings> mInputButtonSettingsForClassicMode, mInputButtonSettingsForEqualMode;
  const JoystickState* mCurrentJoystickState = JoystickState::UP;
  KickState mCurrentKickState = KickState::UP, mPreviousKickStateForAccumulator = KickState::UP;
  SprintState mCurrentSprintState = SprintState::UP;
  int mLockKickAccumulator = 0;
  int mSprintCooldownAccumulator = 0, mPowerKickCooldownAccumulator = 0;

  const Control* mSelected = nullptr;
  Tween mSelectedButtonAnimation;
};
