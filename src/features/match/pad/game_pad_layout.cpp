#include "features/match/pad/game_pad_layout.h"

#include <algorithm>
#include <cmath>

#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "core/tools/string_key.h"
#include "engine/camera.h"
#include "engine/label.h"
#include "engine/shine.h"
#include "features/match/match_events.h"
#include "features/match/pad/input_button.h"
#include "features/match/pad/small_joystick.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/match/team_colors.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/control_types.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/start/config_records.h"
#include "ui/base_activity.h"
#include "ui/pitch_screen.h"

REGISTER(GamePadLayout, BaseController).Needs<Canvas>().Set("edit", &GamePadLayout::isEditMode);

Handle<GamePadLayout> GamePadLayout::instance;

namespace {

constexpr TeamColors STICK_COLORS({0xFF3B3B, 0x3B67FF, 0xFFEC3B, 0x3BFF3B, 0xFC3BFF, 0x3BFFFE, 0xFF913B,
                                   0xFFFFFF});

template <class T>
T* FindIn(const Handle<Node>& node) {
  return ViewUtils::FindComponentInChildrenRecursively<T>(*node);
}

}  // namespace

void GamePadLayout::Hear(Ears& on) {
  on(EditControlsEvents::EVENT_EDIT_MODE_ON, [this] { HandleEditMode(true); });
  on(EditControlsEvents::EVENT_EDIT_MODE_OFF, [this] { HandleEditMode(false); });
  on(EditControlsEvents::EVENT_SETTINGS_CHANGED, [this] {
    TakeSettings();
    RefreshInputButtonSettings();
  });
  on(InputSettingsEvents::EVENT_GAME_MODE_CHANGED, [this] {
    goSprint->SetActive(GetGameMode() == GameMode::CLASSIC);
    RefreshInputButtonSettings();
  });
}

GamePadLayout& GamePadLayout::Create() {
  return CreatePrefab<GamePadLayout>(GetCurrentActivity()->GetSceneRoot()->FindBelow("GamePadContainer"));
}

void GamePadLayout::OnAwake() {
  BaseController::OnAwake();
  if (!isEditMode) instance = this;
}

void GamePadLayout::AssignObjects() {
  BaseController::AssignObjects();
  const std::pair<const GamePadButtonType*, Node*> controls[] = {
      {GamePadButtonType::JOYSTICK, goJoystick.Get()},
      {GamePadButtonType::POWER_KICK, goPowerKick.Get()},
      {GamePadButtonType::KICK, goKick.Get()},
      {GamePadButtonType::SPRINT, goSprint.Get()},
      {GamePadButtonType::SHOUT, goShout.Get()},
      {GamePadButtonType::EMOJI, goEmoji.Get()},
      {GamePadButtonType::CANCEL_AREA, goCancelArea.Get()},
      {GamePadButtonType::GOAL_EMOJI, goGoalEmoji.Get()},
  };
  for (size_t i = 0; i < mControls.size(); i++) {
    auto [type, node] = controls[i];
    Node* ring = node->FindBelow("SelectedBg");
    mControls[i] = {type, node, FindIn<GamePadElementLayout>(node), ring->GetComponent<CircleGraphic>()};
  }
  mLockKickAccumulator = GetConfig().maxLockKickAccumulator;
  TakeSettings();
}

void GamePadLayout::SetListeners() {
  BaseController::SetListeners();
  vBg->SetOnClickListener(this);
}

void GamePadLayout::PrepareUi() {
  BaseController::PrepareUi();
  goSprint->SetActive(GetGameMode() == GameMode::CLASSIC);
  for (auto [button, text] : {std::pair{goKick.Get(), StringKey::GAMEPAD_KICK},
                              {goPowerKick.Get(), StringKey::GAMEPAD_POWER_KICK},
                              {goSprint.Get(), StringKey::GAMEPAD_SPRINT}}) {
    button->FindChild("Lock")->SetActive(false);
    button->FindChild("Text")->GetComponent<Label>()->SetText(GetString(text));
  }
  RefreshInputButtonSettings();
  PrepareEditMode();
  RefreshVisibility();
}

// ---- A tick's input

void GamePadLayout::PrepareCurrentInputs() {
  const KickState kick = kickButtonsLayout->GetKickState();
  const int price = GetConfig().minLockKickAccumulator;
  if (mLockKickAccumulator >= price || kick == KickState::UP) mCurrentKickState = kick;

  joystick->Poll();
  const Vec2 axis = joystick->GetAxisValue();
  const bool isStarting = GetGameState() == GameState::STARTING;
  mCurrentJoystickState = isStarting ? JoystickState::UP : JoystickState::GetByXYValues(axis.x, axis.y);
  mCurrentSprintState = isStarting ? SprintState::UP : kickButtonsLayout->GetSprintState();

  if (mCurrentKickState != mPreviousKickStateForAccumulator) {
    mLockKickAccumulator = std::max(0, mLockKickAccumulator - price);
  } else if (mLockKickAccumulator < GetConfig().maxLockKickAccumulator) {
    mLockKickAccumulator++;
  }
  mPreviousKickStateForAccumulator = mCurrentKickState;
}

SimInput GamePadLayout::PreparePlayerInput(const SimPlayer& me) const {
  return {.id = me.input ? me.input->id + 1 : 1,
          .joystick = mCurrentJoystickState,
          .kick = mCurrentKickState,
          .sprint = mCurrentSprintState};
}

bool GamePadLayout::IsJoystickPointerDown() const { return joystick->IsPointerDown(); }

// ---- The player's layout of it

// Copies: what the editor tries out is not stored until it says so.
void GamePadLayout::TakeSettings() {
  mInputButtonSettingsForClassicMode = Clone(*GetUserSettings()->inputButtonSettings3);
  mInputButtonSettingsForEqualMode = Clone(*GetUserSettings()->inputButtonSettingsForEqualMode);
}

void GamePadLayout::RefreshInputButtonSettings() {
  mInputButtonSettings = GetGameMode() == GameMode::EQUAL ? mInputButtonSettingsForEqualMode
                                                          : mInputButtonSettingsForClassicMode;
  RefreshJoystickProperties();
  for (const Control& control : mControls) {
    const GamePadButtonProperty property = mInputButtonSettings->GetProperty(*control.type);
    control.element->SetPosition({property.x, property.y});
    control.element->SetSize(property.size);
  }
  RefreshOpacities();
}

void GamePadLayout::RefreshJoystickProperties() {
  const InputButtonSettings& settings = *mInputButtonSettings;
  joystick->SetVisible(isEditMode || !settings.joystickHideOnRelease);
  joystick->SetSnapsToFinger(settings.joystickSnapsToFinger);
  joystick->SetHideOnRelease(settings.joystickHideOnRelease);
  joystick->SetMoveBase(settings.joystickFollowFinger);
  joystick->SetMovementRange(settings.joystickStickRange);
  imgJoystickStick->GetNode().SetScale(settings.joystickStickSize);
}

void GamePadLayout::RefreshOpacities() {
  for (const Control& control : mControls) {
    const float opacity = mInputButtonSettings->GetProperty(*control.type).opacity;
    const float held = opacity > 0 ? opacity + 0.2f : 0;
    auto set = [&](auto& part, float down) {
      part.SetTouchUpOpacity(opacity);
      part.SetTouchDownOpacity(down);
    };
    if (control.type == GamePadButtonType::JOYSTICK) {
      set(*joystick, opacity + 0.2f);
      joystick->RefreshOpacity();
    } else if (auto* button = FindIn<InputButton>(control.node)) {
      set(*button, held);
    } else if (auto* area = FindIn<GamePadCancelAreaLayout>(control.node)) {
      set(*area, held);
      area->RefreshOpacity();
    } else if (auto* wheel = FindIn<SmallJoystick>(control.node)) {
      set(*wheel, held);
      wheel->RefreshOpacity();
    }
  }
}

// ---- Who sees it

// A player who only watches may arrange the controls, too.
bool GamePadLayout::IsShown() const {
  if (isEditMode || dynamic_cast<PitchScreen*>(GetCurrentActivity())) return true;
  const Ref<MatchPlayer> me = GetMyMatchPlayer();
  switch (GetRoomType()) {
    case RoomType::RANKED:
      return true;
    case RoomType::LOBBY:
      return me && me->team != Team::NONE && !me->isSubstitute;
    case RoomType::PUBLIC:
      return me && me->team != Team::NONE;
    default:
      return false;
  }
}

void GamePadLayout::RefreshVisibility() {
  GetNode().SetActive(IsShown());
  const Ref<Player> me = dynamic_cast<PitchScreen*>(GetCurrentActivity()) ? nullptr : GetMyPlayer();
  const Team team = me ? me->team : Team::RED;
  const bool isPainted = team == Team::RED || team == Team::BLUE;  // the others tint the white one
  const char* sprite = team == Team::RED    ? "stick_knob_red"
                       : team == Team::BLUE ? "stick_knob_blue"
                                            : "stick_knob_white";
  imgJoystickStick->SetSprite(GetSpriteFromAtlas(sprite, AtlasType::GAME));
  imgJoystickStick->SetColor(isPainted ? Color() : STICK_COLORS.Of(team));
}

void GamePadLayout::RefreshIfMe(const MatchPlayer& matchPlayer) {
  if (matchPlayer.IsMe()) RefreshVisibility();
}
void GamePadLayout::OnGamePlayerTeamChanged(const Ref<MatchPlayer>& player) { RefreshIfMe(*player); }
void GamePadLayout::OnGamePlayerSettedAsSubstitute(const Ref<MatchPlayer>& player) { RefreshIfMe(*player); }
void GamePadLayout::OnGamePlayerSettedAsFielded(const Ref<MatchPlayer>& player) { RefreshIfMe(*player); }

// The controls editor has a copy of its own.
void GamePadLayout::HandleEditMode(bool isOn) {
  if (!isEditMode) canvas->SetEnabled(!isOn);
}

// ---- Cooldowns

void GamePadLayout::OnLateUpdate() {
  BaseController::OnLateUpdate();
  ShowLock(*goSprint, mSprintCooldownAccumulator, GetConfig().sprintCooldownDur);
  ShowLock(*goPowerKick, mPowerKickCooldownAccumulator, GetConfig().powerKickCooldownDur);
  ShowWhatIsBehind();
}

// Half of a player, or of the ball, is enough to know them.
void GamePadLayout::ShowWhatIsBehind() {
  const Camera* camera = GetCamera();
  if (isEditMode || !camera) return;
  const Affine toScreen = camera->GetTransform();
  for (Node* node : {goKick.Get(), goPowerKick.Get(), goSprint.Get()}) {
    auto& button = *node->GetComponent<InputButton>();
    const auto isOver = [&](const auto& body) {
      const Vec2 middle = body->GetNode().GetPosition().XY();
      const Vec2 edge = middle + Vec2{body->GetRadius() / 2, 0};
      return button.IsOver(toScreen * middle, (toScreen * edge - toScreen * middle).x);
    };
    button.SetCovering(std::ranges::any_of(PlayerController::ALL, isOver) ||
                       (BallController::instance && isOver(BallController::instance)));
  }
}

// The dark part shrinks, the ring around it grows, and the seconds count down.
void GamePadLayout::ShowLock(Node& button, int left, int duration) {
  Node& lock = *button.FindChild("Lock");
  if (left == 0) {
    if (!lock.IsActive()) return;
    lock.SetActive(false);
    button.FindChild("Bg")->GetComponent<Shine>()->PlayOnce();
    return;
  }
  lock.SetActive(true);
  const float share = float(left) / float(duration);
  lock.GetComponent<Image>()->SetFillAmount(share);
  lock.FindChild("Ring")->GetComponent<Image>()->SetFillAmount(1 - share);
  const int seconds = int(std::ceil(float(left) * 1.0f / 60));
  lock.FindChild("Seconds")->GetComponent<Label>()->SetText(std::to_string(seconds));
}
