/*
 * Shows the progress of a match start as a growing list of lines. Lobby and game socket hooks
 * choose a step, SetStep looks up its lines, and the layout goes once the versus dialog starts.
 */
#include "features/rooms/lobby/lobby_match_starting_layout.h"

#include "core/tools/string_key.h"
#include "features/party/versus_dialog.h"
#include "features/rooms/lobby/lobby_manager.h"
#include "model/account/user_records.h"
#include "model/rooms/records.h"

REGISTER(LobbyMatchStartingLayout, MatchStartingLayout);

Handle<LobbyMatchStartingLayout> LobbyMatchStartingLayout::instance;

void LobbyMatchStartingLayout::AssignObjects() {
  MatchStartingLayout::AssignObjects();
  instance = this;
}

void LobbyMatchStartingLayout::SetListeners() {
  MatchStartingLayout::SetListeners();
  // Only sends the request. The layout stays until OnLobbyPlayerUnready or
  // OnLobbyMatchStartingCanceled hides it.
  btnCancel->SetOnClickAction([] { LobbyManager::GetInstance()->SendUnready(); });
}

void LobbyMatchStartingLayout::SetStep(Step step) {
  using Key = StringKey;
  // One entry for each Step, in the same order, since the index is step - 1:
  // STEP_GAME_SOCKET_CONNECTED is 3 and takes LINES[2]. The leading number is one less than the
  // count of lines while something is still awaited, and equals it (3 of 3) at the last step.
  static const Lines LINES[] = {
      {0, {Key::MATCH_STARTING_LAYOUT_WAITING_FOR_SERVER}},
      {1, {Key::MATCH_STARTING_LAYOUT_SERVER_FOUND, Key::MATCH_STARTING_LAYOUT_CONNECTING_TO_SERVER}},
      {2,
       {Key::MATCH_STARTING_LAYOUT_SERVER_FOUND, Key::MATCH_STARTING_LAYOUT_CONNECTED_TO_SERVER,
        Key::MATCH_STARTING_LAYOUT_WAITING_FOR_OTHER_PLAYERS}},
      {3,
       {Key::MATCH_STARTING_LAYOUT_SERVER_FOUND, Key::MATCH_STARTING_LAYOUT_CONNECTED_TO_SERVER,
        Key::MATCH_STARTING_LAYOUT_ALL_PLAYERS_CONNECTED}},
  };
  SetLines(LINES[step - 1]);
}

void LobbyMatchStartingLayout::OnLobbyMatchStarting() {
  SetStep(STEP_WAITING_FOR_IDLE_GAME_SERVER);
  Show();
}

void LobbyMatchStartingLayout::OnLobbyGameServerIsDedicated(const Ref<GameServer>&) {
  SetStep(STEP_GAME_SERVER_IS_DEDICATED);
}

void LobbyMatchStartingLayout::OnLobbyAllPlayersConnectedToGameServer(const std::string&) {
  SetStep(STEP_ALL_PLAYERS_CONNECTED);
}

void LobbyMatchStartingLayout::OnAControllerStart(BaseController& baseController) {
  if (dynamic_cast<VersusDialog*>(&baseController)) HideSoon();
}
