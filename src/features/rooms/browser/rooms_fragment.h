#pragma once

#include "features/rooms/browser/lobby_room_list_layout.h"
#include "features/rooms/browser/party_room_list_layout.h"
#include "features/rooms/browser/public_room_list_layout.h"
#include "ui/base_fragment.h"
#include "ui/widgets/tab_view.h"

enum class RoomType : int;

// Where rooms are found: public ones, parties that look for ranked matches, and lobbies. Each kind has a tab, whose index is
// its RoomType.
class RoomsFragment final : public BaseFragment, public TabView::OnTabSelectListener {
 public:
  static constexpr float REFRESH_BY_BUTTON_LIST_INTERVAL = 1;  // seconds

  static void Start();   // unless it is open
  static void Return();  // in place of the page of a room that is left; who is on the main page stays there

  void SetListeners() override;
  void PrepareUi() override;
  void OnTabSelect(int index) override;

 private:
  void Refresh();
  RoomListLayout& GetList(RoomType roomType) const;

  Child<TabView> tabView{this, "Tab"};
  Child<View> btnRefresh{this, "RefreshButton"}, btnCreateLobby{this, "CreateLobbyButton"},
      btnCreateRankedLobby{this, "CreatePartyButton"};
  Child<PublicRoomListLayout> publicRoomListLayout{this, "PublicRoomListLayout"};
  Child<PartyRoomListLayout> rankedRoomListLayout{this, "RankedRoomListLayout"};
  Child<LobbyRoomListLayout> lobbyRoomListLayout{this, "LobbyRoomListLayout"};

  RoomType mSelectedRoomType{};
  double mLastRefreshButtonClickedTime = 0;
};
