#include "features/rooms/browser/public_room_list_layout.h"

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "features/ads/ad_manager.h"
#include "features/rooms/browser/room_entry.h"
#include "features/rooms/public_room_manager.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/rooms/public_room_messages.h"
#include "model/start/config_records.h"

REGISTER(PublicRoomListLayout, RoomListLayout);
REGISTER(PublicRoomListItemLayout, RoomListItemLayout);

void PublicRoomListLayout::Hear(Ears& on) {
  RoomListLayout::Hear(on);
  on([this](const GetPublicRoomsResponseData& data) {
    if (!PublicRoomManager::GetInstance()->IsAnswerTo(mRequest)) return;
    ShowTitle(data.playerCount, int(data.publicRooms.size()));
    for (const Ref<PublicRoomListItem>& room : data.publicRooms) {
      if (room) mItems.push_back(room);
    }
    rvPages->NotifyDataSetChanged();
  });
}

void PublicRoomListLayout::PrepareUi() {
  RoomListLayout::PrepareUi();
  rvPages->SetPageLimit(PAGING_LIMIT);
  rvPages->SetListener(this);
  rvPages->SetAdapter(mAdapter);
}

void PublicRoomListLayout::SendRequest() {
  rvPages->ClearItems();
  SendGetPublicRoomsDataRequest(0);
}

void PublicRoomListLayout::OnLoadMore(int page, EndlessRecyclerView&) { SendGetPublicRoomsDataRequest(page); }

void PublicRoomListLayout::SendGetPublicRoomsDataRequest(int page) {
  auto request = MakeRequest<GetPublicRoomsRequestData>();
  request.offset = page * PAGING_LIMIT;
  request.limit = PAGING_LIMIT;
  request.zoneId = mSelectedZone ? mSelectedZone->id : -1;
  request.gameModeId = -1;
  mRequest = PublicRoomManager::GetInstance()->RequestRooms(request);
}

// ---- A room

void PublicRoomListItemLayout::SetData(const Ref<PublicRoomListItem>& publicRoomListItem) {
  mItem = publicRoomListItem;
  Post({this, &PublicRoomListItemLayout::RefreshLayout});
}

void PublicRoomListItemLayout::RefreshLayout() {
  tvRoomName->SetText(EscapeAllButColors(mItem->name));
  ShowSize(*tvPlayers, mItem->size);
  tvPlayers->SetColor(mItem->IsEmpty() ? "#FFFFFF" : mItem->IsFull() ? "#FF5959" : "#00FF00");
  tvMode->SetText(mItem->GetMapMode()->GetNameWith(mItem->GetGameMode()));
  goMatchTime->SetActive(mItem->IsMatchPlaying());
  CancelRepeatingAction({this, &PublicRoomListItemLayout::RefreshTime});
  if (mItem->IsMatchPlaying())
    InvokeRepeatingAction(TIME_REFRESH_INTERVAL, {this, &PublicRoomListItemLayout::RefreshTime}, true);
}

void PublicRoomListItemLayout::RefreshTime() { tvMatchTime->SetText(mItem->GetMatchTime()); }

void PublicRoomListItemLayout::AttemptToJoin() {
  const Ref<PublicRoomListItem> room = mItem;
  if (room->GetMapMode() == MapMode::UNKNOWN) return RoomEntry::ShowUnknownModeAlert();
  RoomEntry::AfterAd(GetConfig().isAdEnabledForPublic, AdTag::JOIN_PUBLIC,
                     [room] { PublicRoomManager::GetInstance()->JoinToPublicRoom(*room); });
}
