#include "features/party/party_match_starting_layout.h"

#include "features/party/versus_dialog.h"
#include "model/account/user_records.h"
#include "ui/widgets/check_box.h"
#include "ui/widgets/text_view.h"

REGISTER(PartyMatchStartingLayout, BaseController);

Handle<PartyMatchStartingLayout> PartyMatchStartingLayout::instance;

namespace {

const float HIDDEN_X = 1000, SHOWN_X = -30, SHOW_SECONDS = 0.5f;

// The lines of a step: the first are done, the one after them is under way.
struct StepLines {
  int doneCount;
  std::vector<const char*> texts;
};

const StepLines& GetLines(PartyMatchStartingLayout::Step step) {
  using Key = StringKey;
  static const StepLines LINES[] = {
      {0, {Key::MATCH_STARTING_LAYOUT_SEARCHING_FOR_A_MATCH}},
      {1, {Key::MATCH_STARTING_LAYOUT_MATCH_FOUND, Key::MATCH_STARTING_LAYOUT_WAITING_FOR_SERVER}},
      {1, {Key::MATCH_STARTING_LAYOUT_MATCH_FOUND, Key::MATCH_STARTING_LAYOUT_CONNECTING_TO_SERVER}},
      {2,
       {Key::MATCH_STARTING_LAYOUT_MATCH_FOUND, Key::MATCH_STARTING_LAYOUT_CONNECTED_TO_SERVER,
        Key::MATCH_STARTING_LAYOUT_WAITING_FOR_OTHER_PLAYERS}},
      {3,
       {Key::MATCH_STARTING_LAYOUT_MATCH_FOUND, Key::MATCH_STARTING_LAYOUT_CONNECTED_TO_SERVER,
        Key::MATCH_STARTING_LAYOUT_ALL_PLAYERS_CONNECTED}},
  };
  return LINES[step - 1];
}

}  // namespace

void PartyMatchStartingLayout::AssignObjects() {
  BaseController::AssignObjects();
  instance = this;
}

void PartyMatchStartingLayout::PrepareUi() {
  BaseController::PrepareUi();
  Hide();
}

void PartyMatchStartingLayout::SetStep(Step step) {
  const auto& [doneCount, texts] = GetLines(step);
  for (int i = 0; i < 3; i++) {
    const std::string line = "Step" + std::to_string(i + 1);
    const bool isShown = i < int(texts.size());
    Find<Node>(line).SetActive(isShown);
    if (!isShown) continue;
    Find<CheckBox>(line + "/CheckBox").SetChecked(i < doneCount);
    Find<TextView>(line + "/Text").SetString(texts[size_t(i)]);
    Find<Node>(line + "/CircularProgressBar").SetActive(i == doneCount);
  }
}

void PartyMatchStartingLayout::Show() {
  if (std::exchange(mIsVisible, true)) return;
  GetNode().SetActive(true);
  Tween::Alpha(*imgDimBg, 0.7f, SHOW_SECONDS).From(0).Ease(Ease::OUT_QUINT);
  Tween::AnchoredX(rtProgressPanel->GetNode(), SHOWN_X, SHOW_SECONDS).From(HIDDEN_X).Ease(Ease::OUT_QUINT);
  SendEvent(EVENT_SHOW);
}

void PartyMatchStartingLayout::Hide() {
  if (!std::exchange(mIsVisible, false)) return;
  GetNode().SetActive(false);
  SendEvent(EVENT_HIDE);
}

// ---- The road to the match

void PartyMatchStartingLayout::OnPartyMatchMakingStarted() {
  SetStep(STEP_FINDING_MATCH);
  Show();
}
void PartyMatchStartingLayout::OnPartyMatchMakingCanceled() { Hide(); }
void PartyMatchStartingLayout::OnPartyPlayerUnready(const Ref<Player>&) { Hide(); }
// The others may go on without me.
void PartyMatchStartingLayout::OnPartyMeLeft() { Hide(); }
void PartyMatchStartingLayout::OnPartyPlayerKicked(const Ref<Player>& player) {
  if (player->IsMe()) Hide();
}
void PartyMatchStartingLayout::OnPartyMatchFound(const Ref<RankedLobby>&) { SetStep(STEP_MATCH_FOUND); }
void PartyMatchStartingLayout::OnRankedLobbyGameServerIsDedicated(const Ref<GameServer>&) {
  SetStep(STEP_GAME_SERVER_IS_DEDICATED);
}
void PartyMatchStartingLayout::OnRankedLobbyGameServerIsReleased() { SetStep(STEP_MATCH_FOUND); }
void PartyMatchStartingLayout::OnRankedLobbyMatchMakingIsBroken() { SetStep(STEP_FINDING_MATCH); }
void PartyMatchStartingLayout::OnRankedLobbySomePlayersCouldNotConnectToGameServer() { Hide(); }
void PartyMatchStartingLayout::OnGameSocketConnect() { SetStep(STEP_GAME_SOCKET_CONNECTED); }
void PartyMatchStartingLayout::OnRankedLobbyAllPlayersConnectedToGameServer(const std::string&) {
  SetStep(STEP_ALL_PLAYERS_CONNECTED);
}

// It stays until the versus screen covers it.
void PartyMatchStartingLayout::OnAControllerStart(BaseController& baseController) {
  if (dynamic_cast<VersusDialog*>(&baseController))
    InvokeDelayedAction(1, {this, &PartyMatchStartingLayout::Hide});
}
