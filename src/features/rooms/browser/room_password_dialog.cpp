#include "features/rooms/browser/room_password_dialog.h"

#include "features/ads/ad_manager.h"
#include "features/party/party_manager.h"
#include "features/rooms/browser/room_entry.h"
#include "features/rooms/lobby/lobby_manager.h"
#include "model/known.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "ui/base_activity.h"

REGISTER(RoomPasswordDialog, BaseDialog);

void RoomPasswordDialog::Show(BaseActivity& activity, const Ref<LobbyListItem>& lobbyListItem) {
  auto& dialog = CreateDialog<RoomPasswordDialog>(&activity);
  dialog.SetCancelable(true);
  dialog.mJoin = [lobbyListItem](const std::string& password) {
    RoomEntry::AfterAd(GetConfig().isAdEnabledForLobby, AdTag::JOIN_LOBBY, [lobbyListItem, password] {
      LobbyManager::GetInstance()->JoinToLobby(*lobbyListItem, password);
    });
  };
}

void RoomPasswordDialog::Show(BaseActivity& activity, const Ref<PartyListItem>& partyListItem) {
  auto& dialog = CreateDialog<RoomPasswordDialog>(&activity);
  dialog.SetCancelable(true);
  dialog.mJoin = [partyListItem](const std::string& password) {
    PartyManager::GetInstance()->JoinToParty(*partyListItem, password);
  };
}

void RoomPasswordDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnOk->SetOnClickAction({this, &RoomPasswordDialog::Join});
}

void RoomPasswordDialog::Join() {
  const std::string password = inputField->GetText();
  if (password.empty()) return;
  mJoin(password);
  Hide();
}
