#include "features/rooms/browser/lobby_room_list_layout.h"

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "features/ads/ad_manager.h"
#include "features/rooms/browser/room_entry.h"
#include "features/rooms/browser/room_password_dialog.h"
#include "features/rooms/lobby/lobby_manager.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/rooms/lobby_messages.h"
#include "model/start/config_records.h"
#include "net/servers.h"

REGISTER(LobbyRoomListLayout, RoomListLayout);
REGISTER(LobbyRoomListItemLayout, RoomListItemLayout);

void LobbyRoomListLayout::Hear(Ears& on) {
  RoomListLayout::Hear(on);
  on([this](const GetLobbiesResponseData& data) {
    ShowTitle(data.playerCount, data.lobbyCount);
    ShowRooms(data.lobbies);
  });
}

void LobbyRoomListLayout::SendRequest() {
  auto request = MakeRequest<GetLobbiesRequestData>();
  SendMediatorSocketData(request);
}

void LobbyRoomListItemLayout::SetData(const Ref<LobbyListItem>& lobbyListItem) {
  mLobbyListItem = lobbyListItem;
  Post({this, &LobbyRoomListItemLayout::RefreshLayout});
}

void LobbyRoomListItemLayout::RefreshLayout() {
  const LobbyListItem& lobby = *mLobbyListItem;
  tvLobbyName->SetText(EscapeAllButColors(lobby.name));
  ShowSize(*tvSize, lobby.size);
  tvZone->SetText(lobby.zone);
  std::string mode = lobby.GetMapMode()->GetNameWith(lobby.GetGameMode());
  if (const MapSize* size = lobby.GetMapSize()) mode += std::string(" ") + size->displayName;
  tvMode->SetText(mode);
  goLock->SetActive(lobby.IsPasswordExists());
  tvInMatch->SetActive(lobby.isInMatch);
  imgFlag->SetLocalImage(lobby.GetFlagName(), AtlasType::FLAG);
}

void LobbyRoomListItemLayout::AttemptToJoin() {
  const Ref<LobbyListItem> lobby = mLobbyListItem;
  if (lobby->GetMapMode() == MapMode::UNKNOWN) return RoomEntry::ShowUnknownModeAlert();
  if (lobby->IsPasswordExists()) return RoomPasswordDialog::Show(*GetActivity(), lobby);
  RoomEntry::AfterAd(GetConfig().isAdEnabledForLobby, AdTag::JOIN_LOBBY,
                     [lobby] { LobbyManager::GetInstance()->JoinToLobby(*lobby, {}); });
}
