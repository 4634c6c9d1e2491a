/*
 * Turns the clicks, lists and steppers of the panel into events, and into direct calls on the
 * clock, the camera, the ball and the selected player. The selection comes from PlayerController's
 * events and passes through SelectPlayer, which stores it, announces it and redraws that player's
 * part. The choice of movement passes through SetMovement in the same way. The power and level
 * steppers have two uses: they change the selected player, and AddBot reads them for the next bot.
 */
#include "features/test_pitch/game_play_test_panel.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "engine/clock.h"
#include "engine/template.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/test_pitch/player_power_steppers.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/start/config_records.h"
#include "ui/pitch_screen.h"
#include "ui/toast.h"

REGISTER(GamePlayTestPanel, BaseController);

Handle<GamePlayTestPanel> GamePlayTestPanel::instance;

namespace {

// The place in T::ALL is the row in the list, and OnSelectionChange goes back from row to value by
// the same order. A value that isn't in ALL gives the size of ALL, one past the last row.
template <class T>
int IndexOf(const T* value) {
  return int(std::ranges::find(T::ALL, value) - std::begin(T::ALL));
}

}  // namespace

void GamePlayTestPanel::Hear(Ears& on) {
  on(PlayerController::EVENT_SELECTED, &GamePlayTestPanel::SelectPlayer);
  on(PlayerController::EVENT_CREATED, &GamePlayTestPanel::SelectPlayer);
  // The selection goes only when the removed player is the selected one; the loss of another
  // leaves it as it is.
  on(PlayerController::EVENT_REMOVED, [this](PlayerController* player) {
    if (mSelectedPlayerController == player) UnselectPlayer();
  });
}

void GamePlayTestPanel::AssignObjects() {
  BaseController::AssignObjects();
  instance = this;
}

void GamePlayTestPanel::SetListeners() {
  BaseController::SetListeners();
  const std::pair<const char*, const Event<>*> buttons[] = {
      {"RedSantra", &EVENT_RED_SANTRA_CLICKED},
      {"BlueSantra", &EVENT_BLUE_SANTRA_CLICKED},
      {"AddMeRed", &EVENT_ADD_ME_RED_CLICKED},
      {"AddMeBlue", &EVENT_ADD_ME_BLUE_CLICKED},
      {"RemoveMe", &EVENT_REMOVE_ME_CLICKED},
      {"RemoveBotRed", &EVENT_REMOVE_RED_BOT_CLICKED},
      {"RemoveBotBlue", &EVENT_REMOVE_BLUE_BOT_CLICKED},
  };
  // The action keeps a copy of the pointer, not of the local array's entry. The events are static,
  // so it stays valid after this function returns.
  for (auto [name, event] : buttons)
    Find<View>(name).SetOnClickAction([clicked = event] { SendEvent(*clicked); });
  btnAddBotRed->SetOnClickAction([this] { AddBot(EVENT_ADD_RED_BOT_CLICKED); });
  btnAddBotBlue->SetOnClickAction([this] { AddBot(EVENT_ADD_BLUE_BOT_CLICKED); });
  btnAutoPlay->SetOnClickAction({this, &GamePlayTestPanel::OnAutoButtonClick});
  btnStop->SetOnClickAction({this, &GamePlayTestPanel::Stop});
  vSelectedPlayer->SetOnClickAction({this, &GamePlayTestPanel::UnselectPlayer});
  // The handle is read at the click, so the event names whoever is selected then, not now.
  btnRemoveSelectedPlayer->SetOnClickAction(
      [this] { SendEvent(EVENT_REMOVE_SELECTED_PLAYER, mSelectedPlayerController.Get()); });

  for (auto* view : {&svMapSize, &svMapMode, &svGameMode}) (*view)->SetSelectionChangeListener(this);
  for (auto* view : {&idvTimeScale, &idvCameraZoom, &idvBotLevel}) (*view)->SetListener(this);
  PlayerPowerSteppers::Prepare(*this, *this);
}

void GamePlayTestPanel::PrepareUi() {
  BaseController::PrepareUi();
  // The chosen row is used as an index into MapSize::ALL, so these names have to follow its order
  // from the first entry.
  svMapSize->SetItems(MapSize::GetAllDisplayNames(MapSize::X8->id), IndexOf(GetMapSize()));
  svMapMode->SetItems(MapMode::GetAllDisplayNames(), IndexOf(GetMapMode()));
  svGameMode->SetItems(GameMode::GetAllDisplayNames(), IndexOf(GetGameMode()));
  idvTimeScale->SetMinMaxValue(0.1f, 10);
  idvTimeScale->SetStepValue(0.1f);
  idvTimeScale->SetCurrentValue(1);
  idvCameraZoom->SetMinMaxValue(1, 50);
  idvCameraZoom->SetCurrentValue(float(GetUserSettings()->cameraZoom));
  idvBotLevel->SetMinMaxValue(1, float(GetConfig().maxBotLevel));
  // STOP gets no button here, since btnStop chooses it and halts the ball as well.
  for (const BotMovementType* type : BotMovementType::ALL) {
    if (type != BotMovementType::STOP) CreateButton(type);
  }
  // Comes after the loop, because it paints the buttons that CreateButton put into the map.
  RefreshSelectedButton();
  RefreshSelectedPlayer();
}

// The time belongs to the whole game.
void GamePlayTestPanel::OnDestroyed() {
  BaseController::OnDestroyed();
  Clock::SetScale(1);
}

// ---- The pitch

void GamePlayTestPanel::OnSelectionChange(SelectionView& view, int index) {
  // One listener serves three lists, so the address of the view tells which event to send.
  const auto i = size_t(index);
  if (svMapSize == &view) SendEvent(EVENT_MAP_SIZE_CHANGED, MapSize::ALL[i]);
  if (svMapMode == &view) SendEvent(EVENT_MAP_MODE_CHANGED, MapMode::ALL[i]);
  if (svGameMode == &view) SendEvent(EVENT_GAME_MODE_CHANGED, GameMode::ALL[i]);
}

// ---- One player

void GamePlayTestPanel::SelectPlayer(PlayerController* player) {
  // A newly created player is selected too, so a bot that was just added is the one the steppers
  // change. Null means nobody, and listeners receive that null.
  mSelectedPlayerController = player;
  SendEvent(EVENT_SELECTED_PLAYER_CHANGED, player);
  RefreshSelectedPlayer();
}

void GamePlayTestPanel::RefreshSelectedPlayer() {
  PlayerController* player = mSelectedPlayerController.Get();
  vSelectedPlayer->SetVisible(player);
  btnRemoveSelectedPlayer->SetVisible(player);
  // With nobody selected the steppers keep their last values, so the next bot gets the power shown
  // for the player before.
  if (!player) return;
  tvSelectedPlayerUsername->SetText(player->GetPlayer()->username);
  idvBotLevel->SetCurrentValue(float(player->GetPlayer()->botLevel));
  PlayerPowerSteppers::Show(*this, *player->GetPlayerPower());
}

void GamePlayTestPanel::OnIncreaseDecreaseSelectionChange(IncreaseDecreaseView& view, float value) {
  if (idvTimeScale == &view) Clock::SetScale(value);
  if (idvCameraZoom == &view) MatchCameraController::instance->SetCameraZoom(int(value));
  // Time and zoom are handled above, as they need no selected player; what follows does.
  PlayerController* player = mSelectedPlayerController.Get();
  if (!player) return;
  // For a player without a bot controller the level isn't passed on; the stepper then only holds
  // what AddBot will read.
  if (idvBotLevel == &view && player->GetBotController()) player->SetBotLevel(int(value));
  // Change writes into the player's own power object, and SetPlayerPower is called with it only if
  // the view was a power stepper.
  if (PlayerPowerSteppers::Change(view, value, *player->GetPlayerPower()))
    player->SetPlayerPower(player->GetPlayerPower());
}

Ref<PlayerPower> GamePlayTestPanel::PreparePlayerPower() const {
  // A new object at each call, so two bots added in a row don't share one power.
  auto power = std::make_shared<PlayerPower>();
  return PlayerPowerSteppers::Read(*this, *power) ? power : nullptr;
}

void GamePlayTestPanel::AddBot(const Event<Ref<PlayerPower>, int>& event) {
  const Ref<PlayerPower> power = PreparePlayerPower();
  const int level = int(idvBotLevel->GetCurrentValue());
  // KickStrength, for instance, can be turned down to 0. Then PreparePlayerPower gives null, and
  // the message is shown instead of an event being sent.
  if (!power || level == 0) return Toast::Show("Fix zero values.");
  SendEvent(event, power, level);
}

// ---- What the bots do

void GamePlayTestPanel::CreateButton(const BotMovementType* movementType) {
  // The RemoveMe button is the pattern; the copy gets its own text, size and action below.
  Node& node = Templates::Copy(btnRemoveMe->GetNode(), trButtonsListContent.Get());
  auto* button = node.GetComponent<DefaultButton>();
  button->SetText(movementType->name);
  button->Find<TextView>("Text").GetLabel().SetSize(26);
  button->SetOnClickAction([this, movementType] { OnMovementTypeButtonClick(movementType); });
  mAllButtonsMap[movementType] = button;
}

void GamePlayTestPanel::RefreshSelectedButton() {
  auto mark = [](const DefaultButton& button, bool isOn) {
    button.Find<Image>("Bg").SetSpriteName(isOn ? "button_green_small" : "button_grey_small");
  };
  // Under auto play only this button is green. Under manual control it is the one of the chosen
  // type, and with STOP, as at the start, none, because the map has no STOP.
  mark(*btnAutoPlay, !mIsManuelMovementEnabled);
  for (auto [type, button] : mAllButtonsMap)
    mark(*button, mIsManuelMovementEnabled && type == mSelectedMovementType);
}

void GamePlayTestPanel::SetMovement(bool isManuel, const BotMovementType* movementType) {
  mIsManuelMovementEnabled = isManuel;
  mSelectedMovementType = movementType;
  SendEvent(EVENT_MANUEL_MOVEMENT_ENABLE_CHANGE, isManuel);
  SendEvent(EVENT_MOVEMENT_TYPE_SELECTED, movementType);
  RefreshSelectedButton();
}

void GamePlayTestPanel::Stop() {
  // Stop also ends auto play, else the bots would go on deciding by themselves.
  SetMovement(true, BotMovementType::STOP);
  // The bots' STOP doesn't reach the ball, so its velocity and spin are set to zero here. Without
  // a ball only the bots are told.
  if (!BallController::instance) return;
  BallController::instance->SetVelocity({});
  BallController::instance->SetAngularVelocity(0);
}
