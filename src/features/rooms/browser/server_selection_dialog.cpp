/*
 * Lists the zones that ZoneManager knows, one row for each, and builds the whole list anew
 * whenever a zone comes or goes. A tap on a row closes the dialog and, for a lobby, first hands
 * the zone to LobbyManager. A row measures its ping in a loop of its own, which ends with the row.
 */
#include "features/rooms/browser/server_selection_dialog.h"

#include "core/controller/ears.h"
#include "features/rooms/lobby/lobby_manager.h"
#include "model/known.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "net/ping_manager.h"
#include "net/zone_manager.h"
#include "ui/base_activity.h"

REGISTER(ServerSelectionDialog, BaseDialog);
REGISTER(ServerSelectionListItemLayout, BaseController);

void ServerSelectionDialog::Show(BaseActivity& activity, RoomType roomType) {
  auto& dialog = CreateDialog<ServerSelectionDialog>(&activity);
  dialog.SetCancelable(true);
  // Set only after creation, so PrepareUi, whose RefreshList reads it, has to run after this line.
  dialog.mRoomType = roomType;
}

void ServerSelectionDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(ZoneManager::EVENT_NEW_ZONE_ACTIVATED, &ServerSelectionDialog::RefreshList);
  on(ZoneManager::EVENT_ZONE_DEACTIVATED, &ServerSelectionDialog::RefreshList);
}

void ServerSelectionDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  RefreshList();
}

void ServerSelectionDialog::RefreshList() {
  for (Node* row : trListContent->GetChildren()) row->Destroy();
  // Null for other kinds of room or without a lobby: then no row is marked and each can be chosen.
  const Ref<Zone> current = mRoomType == RoomType::LOBBY && GetLobby() ? GetLobby()->zone : nullptr;
  for (const Ref<Zone>& zone : ZoneManager::GetInstance()->GetAllZones()) {
    // The mark lives in the shared zone, where the row's PrepareUi reads it. It is written for
    // each zone, so the mark of an earlier choice goes away. Zones are compared by value, as the
    // lobby may hold another object for the same one.
    zone->isSelectedForLobby = current && *current == *zone;
    ServerSelectionListItemLayout::Create(*trListContent, zone).SetListener([this](const Ref<Zone>& chosen) {
      if (mRoomType == RoomType::LOBBY) LobbyManager::GetInstance()->ChangeZone(chosen);
      Hide();
    });
  }
}

// ---- A row

ServerSelectionListItemLayout& ServerSelectionListItemLayout::Create(Node& parent, const Ref<Zone>& zone) {
  auto& row = CreatePrefab<ServerSelectionListItemLayout>(&parent);
  row.mZone = zone;
  return row;
}

void ServerSelectionListItemLayout::SetListeners() {
  BaseController::SetListeners();
  btnSelect->SetOnClickAction([this] { mListener(mZone); });
}

void ServerSelectionListItemLayout::PrepareUi() {
  BaseController::PrepareUi();
  tvServerName->SetText(mZone->name);
  btnSelect->SetVisible(!mZone->isSelectedForLobby);
  goSelectedText->SetActive(mZone->isSelectedForLobby);
  imgPing->SetEnabled(false);
  SendPing();
}

void ServerSelectionListItemLayout::SendPing() {
  static const float INTERVAL = 3;  // seconds
  // The answer may come when RefreshList has already destroyed the row, hence the handle. An
  // answer of 0 or less leaves the shown ping as it was, but the next try still follows.
  PingManager::GetInstance()->SendPing(mZone->machineIp, [row = Handle(this)](int time) {
    if (!row) return;
    if (time > 0) row->ShowPing(time / 2);  // one way
    row->InvokeDelayedAction(INTERVAL, {row.Get(), &ServerSelectionListItemLayout::SendPing});
  });
}

void ServerSelectionListItemLayout::ShowPing(int time) {
  // The bounds belong to the worse class: a round trip of 118 is shown as 59 and gets "ping3", one
  // of 120 is shown as 60 and gets "ping2".
  const auto& [sprite, colour] = time < LOW_PING_MAX_VALUE      ? std::pair("ping4", LOW_PING_COLOR)
                                 : time < MEDIUM_PING_MAX_VALUE ? std::pair("ping3", MEDIUM_PING_COLOR)
                                 : time < HIGH_PING_MAX_VALUE   ? std::pair("ping2", HIGH_PING_COLOR)
                                                                : std::pair("ping1", VERY_HIGH_PING_COLOR);
  imgPing->SetEnabled(true);
  imgPing->SetSprite(GetSpriteFromAtlas(sprite, AtlasType::UI));
  tvPing->SetText(std::to_string(time));
  tvPing->SetColor(colour);
}
