#include "features/party/party_match_starting_layout.h"

#include "core/tools/string_key.h"
#include "features/party/versus_dialog.h"
#include "model/account/user_records.h"

REGISTER(PartyMatchStartingLayout, MatchStartingLayout);

Handle<PartyMatchStartingLayout> PartyMatchStartingLayout::instance;

void PartyMatchStartingLayout::AssignObjects() {
  MatchStartingLayout::AssignObjects();
  instance = this;
}

void PartyMatchStartingLayout::SetStep(Step step) {
  using Key = StringKey;
  static const Lines LINES[] = {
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
  SetLines(LINES[step - 1]);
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

void PartyMatchStartingLayout::OnAControllerStart(BaseController& baseController) {
  if (dynamic_cast<VersusDialog*>(&baseController)) HideSoon();
}
