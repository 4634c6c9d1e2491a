#pragma once

#include "features/rooms/browser/room_list_layout.h"
#include "ui/widgets/addressable_image_view.h"

class LobbyRoomListItemLayout final : public RoomListItemLayout {
 public:
  void SetData(const Ref<LobbyListItem>& lobbyListItem);

 private:
  void RefreshLayout();
  void AttemptToJoin() override;

  Child<Node> goLock{this, "JoinButton/Icon"}, tvInMatch{this, "InMatch"};
  Child<TextView> tvLobbyName{this, "LobbyName/Text"}, tvSize{this, "Size"}, tvZone{this, "Zone"},
      tvMode{this, "Mode"};
  Child<AddressableImageView> imgFlag{this, "Flag"};

  Ref<LobbyListItem> mLobbyListItem;
};

// The lobbies that can be joined.
class LobbyRoomListLayout final : public FilteredRoomListLayout<LobbyRoomListItemLayout, LobbyListItem> {
 public:
  void Hear(Ears& on) override;

 private:
  void SendRequest() override;
};
