#pragma once

#include "features/rooms/browser/room_list_layout.h"
#include "ui/widgets/addressable_image_view.h"

class PartyRoomListItemLayout final : public RoomListItemLayout {
 public:
  void SetData(const Ref<PartyListItem>& partyListItem);

 private:
  void RefreshLayout();
  void AttemptToJoin() override;

  Child<Node> goLock{this, "JoinButton/Icon"}, btnMinTrophy{this, "MinTrophyButton"};
  Child<TextView> tvPartyName{this, "PartyName/Text"}, tvAvgTrophy{this, "Trophy/Text"}, tvSize{this, "Size"},
      tvZone{this, "Zone"}, tvMinTrophy{this, "MinTrophyButton/Text"}, tvPlayers{this, "Players"};
  Child<AddressableImageView> imgFlag{this, "Flag"};

  Ref<PartyListItem> mPartyListItem;
};

// The parties that look for ranked matches and can be joined.
class PartyRoomListLayout final : public FilteredRoomListLayout<PartyRoomListItemLayout, PartyListItem> {
 public:
  void Hear(Ears& on) override;

 private:
  void SendRequest() override;
};
