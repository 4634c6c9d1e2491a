#include "features/rooms/browser/rooms_fragment.h"

#include "engine/clock.h"
#include "features/rooms/browser/create_room_dialog.h"
#include "model/match/types.h"
#include "ui/base_activity.h"

REGISTER(RoomsFragment, BaseFragment);

// A page of rooms that is open already keeps its tab.
static void OpenRooms(int flags) {
  BaseActivity* activity = BaseController::GetCurrentActivity();
  if (activity && !dynamic_cast<RoomsFragment*>(activity->GetCurrentFragment()))
    activity->StartFragment<RoomsFragment>(flags);
}

void RoomsFragment::Start() { OpenRooms(0); }
void RoomsFragment::Return() {
  const BaseFragment* page = BaseController::GetCurrentFragment();
  if (page && page->IsRootFragment()) return;
  OpenRooms(FragmentStackManager::FLAG_FINISH_CURRENT | FragmentStackManager::FLAG_BRING_FROM_STACK);
}

void RoomsFragment::SetListeners() {
  BaseFragment::SetListeners();
  tabView->SetListener(this);
  btnRefresh->SetOnClickAction({this, &RoomsFragment::Refresh});
  btnCreateLobby->SetOnClickAction([this] { CreateRoomDialog::Show(*GetActivity(), RoomType::LOBBY); });
  btnCreateRankedLobby->SetOnClickAction(
      [this] { CreateRoomDialog::Show(*GetActivity(), RoomType::RANKED); });
}

void RoomsFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  tabView->SetSelectedIndex(int(RoomType::PUBLIC));
}

void RoomsFragment::OnTabSelect(int index) {
  mSelectedRoomType = RoomType(index);
  for (RoomType type : {RoomType::PUBLIC, RoomType::RANKED, RoomType::LOBBY})
    GetList(type).SetVisibility(type == mSelectedRoomType);
  btnCreateRankedLobby->SetVisible(mSelectedRoomType == RoomType::RANKED);
  btnCreateLobby->SetVisible(mSelectedRoomType == RoomType::LOBBY);
}

RoomListLayout& RoomsFragment::GetList(RoomType roomType) const {
  if (roomType == RoomType::PUBLIC) return *publicRoomListLayout;
  if (roomType == RoomType::RANKED) return *rankedRoomListLayout;
  return *lobbyRoomListLayout;
}

void RoomsFragment::Refresh() {
  const double now = Clock::GetTime();
  if (now - mLastRefreshButtonClickedTime <= REFRESH_BY_BUTTON_LIST_INTERVAL) return;
  mLastRefreshButtonClickedTime = now;
  GetList(mSelectedRoomType).RefreshList();
}
