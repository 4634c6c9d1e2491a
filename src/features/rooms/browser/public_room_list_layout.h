#pragma once

#include "features/rooms/browser/room_list_layout.h"
#include "ui/endless_recycler_view.h"

class PublicRoomListItemLayout final : public RoomListItemLayout {
 public:
  static constexpr float TIME_REFRESH_INTERVAL = 5;  // seconds

  void SetData(const Ref<PublicRoomListItem>& publicRoomListItem);

 private:
  void RefreshLayout();
  void RefreshTime();
  void AttemptToJoin() override;

  Child<TextView> tvRoomName{this, "RoomName"}, tvPlayers{this, "Players"}, tvMode{this, "Mode"},
      tvMatchTime{this, "MatchTime/Text"};
  Child<Node> goMatchTime{this, "MatchTime"};

  Ref<PublicRoomListItem> mItem;
};

// The public rooms, page by page. Names and zones are looked for by the mediator.
class PublicRoomListLayout final : public RoomListLayout, public EndlessRecyclerView::OnLoadMoreListener {
 public:
  static constexpr int PAGING_LIMIT = 1000;  // rooms in a page

  void Hear(Ears& on) override;
  void PrepareUi() override;
  void OnLoadMore(int page, EndlessRecyclerView& endlessRecyclerView) override;

 private:
  bool IsPolled() const override { return false; }
  void SendRequest() override;
  void HandleZoneSelected() override { RefreshList(); }
  void SendGetPublicRoomsDataRequest(int page);

  Child<EndlessRecyclerView> rvPages{this, "List"};
  std::vector<Ref<PublicRoomListItem>> mItems;
  ListAdapter<PublicRoomListItemLayout, Ref<PublicRoomListItem>> mAdapter{mItems, ROW_SIZE};
  int mRequest = 0;  // the newest: what answers an earlier one is of another search
};
