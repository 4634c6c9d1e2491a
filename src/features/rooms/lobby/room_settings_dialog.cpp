/*
 * Fills the dialog with the lobby's current settings and hands the edited ones to LobbyManager.
 * Saving is possible only while the name is long enough.
 */
#include "features/rooms/lobby/room_settings_dialog.h"

#include "engine/characters.h"
#include "features/rooms/lobby/lobby_manager.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/rooms/records.h"
#include "ui/base_activity.h"

REGISTER(RoomSettingsDialog, BaseDialog);

void RoomSettingsDialog::Show(BaseActivity& activity) {
  CreateDialog<RoomSettingsDialog>(&activity).SetCancelable(true);
}

void RoomSettingsDialog::SetListeners() {
  BaseDialog::SetListeners();
  ifRoomName->SetValueChangeListener(this);
  btnSave->SetOnClickAction({this, &RoomSettingsDialog::Save});
}

void RoomSettingsDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  std::vector<std::string> sizes;
  for (int count : LobbyManager::LOBBY_MAX_PLAYERS_COUNTS) sizes.push_back(std::to_string(count));
  // The choices must be there before SetSelectedValue, which finds the lobby's size by the same
  // text.
  svSize->SetItems(sizes, -1);
  const Ref<Lobby>& lobby = GetLobby();
  ifRoomName->SetText(lobby ? lobby->name : "", true);
  ifPassword->SetText(lobby ? lobby->password : "");
  if (lobby) svSize->SetSelectedValue(std::to_string(lobby->matchOptions->maxPlayerCount), false);
}

void RoomSettingsDialog::OnInputValueChange(InputField&, const std::string& text) {
  const size_t LEAST_LENGTH = 3;
  // Counts characters, not bytes: a name of two characters keeps the button disabled even if it
  // takes four bytes or more.
  btnSave->SetEnable(SplitCharacters(text).size() >= LEAST_LENGTH);
}

// A size that was none of the choices has no text, and stays as it is.
void RoomSettingsDialog::Save() {
  // All three values are sent, changed or not; an emptied password field removes the password.
  LobbyManager::GetInstance()->ChangeLobbySettings(ifRoomName->GetText(), ifPassword->GetText(),
                                                   svSize->GetValue());
  Hide();
}
