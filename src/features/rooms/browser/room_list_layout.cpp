#include "features/rooms/browser/room_list_layout.h"

#include <algorithm>

#include "core/tools/layout_extension.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "engine/canvas.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "net/zone_manager.h"

REGISTER(RoomListLayout, BaseController);
REGISTER(RoomListItemLayout, BaseListItemLayout);

void RoomListLayout::AssignObjects() {
  BaseController::AssignObjects();
  mZones = ZoneManager::GetInstance()->GetAllZones();
}

void RoomListLayout::SetListeners() {
  BaseController::SetListeners();
  ifSearchRooms->SetValueChangeListener(this);
  ddZone->SetListener(this);
}

void RoomListLayout::PrepareUi() {
  BaseController::PrepareUi();
  tvTitle->SetVisible(false);
  std::vector<std::string> names = {GetString(StringKey::ROOMS_FRAGMENT_ZONE_PLACEHOLDER)};
  for (const Ref<Zone>& zone : mZones) names.push_back(zone->name);
  ddZone->SetData(names, 0);
}

// ---- When it asks

void RoomListLayout::SetVisibility(bool isVisible) {
  mIsVisible = isVisible;
  ::SetVisibility(*this, isVisible);
  if (!isVisible) CancelDelayedAction({this, &RoomListLayout::RefreshList});
  if (isVisible && IsOnStartCalled()) RefreshList();
}

void RoomListLayout::OnResume() {
  BaseController::OnResume();
  if (mIsVisible) RefreshList();
}

void RoomListLayout::OnPause() {
  BaseController::OnPause();
  CancelDelayedAction({this, &RoomListLayout::RefreshList});
}

void RoomListLayout::RefreshList() {
  const float LEAST_INTERVAL = 2;  // seconds, where the configuration says nothing
  const float interval = std::max(LEAST_INTERVAL, float(GetConfig().autoRefreshInterval));
  CancelDelayedAction({this, &RoomListLayout::RefreshList});
  if (IsPolled()) InvokeDelayedAction(interval, {this, &RoomListLayout::RefreshList});
  SendRequest();
}

void RoomListLayout::OnInputValueChange(InputField&, const std::string& text) {
  mCurrentSearchValue = text;
  InvokeDelayedAction(SEND_REQUEST_TIME_INTERVAL, {this, &RoomListLayout::RefreshList}, true);
}

void RoomListLayout::OnDropdownItemSelect(Dropdown&, int index) {
  mSelectedZone = index > 0 ? mZones[size_t(index) - 1] : nullptr;
  HandleZoneSelected();
}

void RoomListLayout::FillRequest(double& lat, double& lon, Text& searchText) const {
  searchText = mCurrentSearchValue;
  const User* user = GetUser();
  if (!user || !user->userLocation) return;
  lat = user->userLocation->lat;
  lon = user->userLocation->lon;
}

void RoomListLayout::ShowTitle(int playerCount, int roomCount) {
  tvTitle->SetString(StringKey::ROOMS_FRAGMENT_LIST_TITLE, ToStringFormatted(playerCount),
                     ToStringFormatted(roomCount));
  tvTitle->SetVisible(true);
}

void RoomListItemLayout::ShowSize(TextView& text, const std::string& size) {
  text.SetText(size);
  btnJoin->GetNode().EnsureComponent<GroupFader>().alpha = IsRoomFull(size) ? 0.4f : 1;
}

void RoomListItemLayout::SetListeners() {
  BaseListItemLayout::SetListeners();
  btnJoin->SetOnClickAction([this] { AttemptToJoin(); });
  btnThis->SetDoubleClickAction([this] { AttemptToJoin(); });
}
