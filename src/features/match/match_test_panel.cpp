/*
 * Lets a developer push a running match into a chosen situation and change the powers of one
 * selected player. A button builds a MatchTestPanelData with one flag raised, a stepper builds a
 * PlayerPowerUpdatedData, and either one leaves as a socket message when the match is played on a
 * game server or as a local event when it is not. The selection comes in through the events of
 * PlayerController, is kept in a Handle and decides whom the steppers change.
 */
#include "features/match/match_test_panel.h"

#include "core/controller/ears.h"
#include "features/match/pitch/player_controller.h"
#include "features/test_pitch/player_power_steppers.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "ui/toast.h"

REGISTER(MatchTestPanel, BaseController);

namespace {

// The button is a node name and the flag a pointer to member, so a further situation takes one
// more row here and no handler of its own.
struct Situation {
  const char* button;
  bool MatchTestPanelData::* flag;
};
constexpr Situation SITUATIONS[] = {
    {"RedGoal", &MatchTestPanelData::redGoal},         {"BlueGoal", &MatchTestPanelData::blueGoal},
    {"RedTouch", &MatchTestPanelData::redTouch},       {"BlueTouch", &MatchTestPanelData::blueTouch},
    {"RedOut", &MatchTestPanelData::redOut},           {"BlueOut", &MatchTestPanelData::blueOut},
    {"RedCorner", &MatchTestPanelData::redCorner},     {"BlueCorner", &MatchTestPanelData::blueCorner},
    {"Santra", &MatchTestPanelData::santra},           {"EndlessMatch", &MatchTestPanelData::endlessMatch},
    {"FinishMatch", &MatchTestPanelData::finishMatch},
};

}  // namespace

void MatchTestPanel::Create(Node* parent) { CreatePrefab<MatchTestPanel>(parent, true); }

void MatchTestPanel::Hear(Ears& on) {
  on(PlayerController::EVENT_SELECTED, &MatchTestPanel::SelectPlayer);
  // Without this the panel would go on naming a player who has left. Passing null also tells the
  // listeners of EVENT_SELECTED_PLAYER_CHANGED.
  on(PlayerController::EVENT_REMOVED, [this](PlayerController* player) {
    if (mSelectedPlayerController == player) SelectPlayer(nullptr);
  });
}

void MatchTestPanel::SetListeners() {
  BaseController::SetListeners();
  Find<View>("ShowHideButton").SetOnClickAction([this] { trContent->SetActive(!trContent->IsActive()); });
  Find<View>("SelectedPlayer").SetOnClickAction([this] { SelectPlayer(nullptr); });
  for (const Situation& situation : SITUATIONS) {
    auto& button = Find<View>(situation.button);
    // The captured reference is bound to the view itself, not to the loop's local name, so it
    // still holds after the loop has moved on.
    button.SetOnClickAction([&button, flag = situation.flag] {
      // Force can only raise a flag, so an endless match cannot be taken back from here and its
      // button goes after one press.
      if (flag == &MatchTestPanelData::endlessMatch) button.SetVisible(false);
      Force(flag);
    });
  }
  idvBotLevel->SetListener(this);
}

void MatchTestPanel::PrepareUi() {
  BaseController::PrepareUi();
  trContent->SetActive(false);
  idvBotLevel->SetMinMaxValue(1, float(GetConfig().maxBotLevel));
  PlayerPowerSteppers::Prepare(*this, *this);
  RefreshSelectedPlayer();
}

void MatchTestPanel::OnGameMeJoined(const Ref<Match>& match) {
  // Elsewhere the ball never leaves the field.
  for (const char* row : {"Touches", "Outs", "Corners"})
    Find<Node>(row).SetActive(match->options->GetMapMode() == MapMode::REAL_SOCCER);
}

void MatchTestPanel::Force(bool MatchTestPanelData::* situation) {
  // A fresh object for each press keeps an earlier situation from being sent again with this one.
  auto data = std::make_shared<MatchTestPanelData>();
  (*data).*situation = true;
  IsPlayingInGameServer() ? SendGameSocketData(*data) : SendEvent(EVENT_LOCAL_DATA_SENT, data);
}

// ---- One player

void MatchTestPanel::OnUpdate() {
  BaseController::OnUpdate();
  PlayerController::SelectTapped(GetCamera());
}

// Both a tap and a removal end here, so the stored player, the event and the labels change
// together. Null clears the selection.
void MatchTestPanel::SelectPlayer(PlayerController* player) {
  mSelectedPlayerController = player;
  SendEvent(EVENT_SELECTED_PLAYER_CHANGED, player);
  RefreshSelectedPlayer();
}

void MatchTestPanel::RefreshSelectedPlayer() {
  PlayerController* player = mSelectedPlayerController.Get();
  // A controller may have no Player. Then the name shows "-" and the bot level keeps its last
  // figure, while the powers are still filled in.
  const Ref<Player> person = player ? player->GetPlayer() : nullptr;
  tvSelectedPlayer->SetText(person ? std::string(person->username) : "-");
  if (!player) return;
  if (person) idvBotLevel->SetCurrentValue(float(person->botLevel));
  PlayerPowerSteppers::Show(*this, *player->GetPlayerPower());
}

void MatchTestPanel::OnIncreaseDecreaseSelectionChange(IncreaseDecreaseView& view, float value) {
  PlayerController* player = mSelectedPlayerController.Get();
  if (!player) return Toast::Show("Select a player");
  auto change = std::make_shared<PlayerPowerUpdatedData>();
  // Just the part that was turned is filled in besides the id: the bot level, or the whole set of
  // powers with one of them changed.
  change->playerId = player->GetMatchPlayer()->id;
  if (idvBotLevel == &view) {
    change->botLevel = int(value);
  } else {
    // The change is made on a clone, so the selected player's own powers are not touched here.
    change->playerPower = Clone(*player->GetPlayerPower());
    PlayerPowerSteppers::Change(view, value, *change->playerPower);
  }
  if (!IsPlayingInGameServer()) return SendEvent(EVENT_PLAYER_POWER_UPDATED, change);
  UpdatePlayerPowerData request;
  request.playerId = change->playerId;
  request.playerPower = change->playerPower;
  request.botLevel = change->botLevel;
  SendGameSocketData(request);
}
