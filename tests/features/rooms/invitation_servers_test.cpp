#include "model/account/messages.h"
#include "model/party/messages.h"
#include "model/rooms/public_room_messages.h"
#include "model/rooms/records.h"
#include "tests/support/room_servers_test.h"

namespace {

struct InvitationServersTest : RoomServersTest {
  static Ref<JoinPublicRoomResponseData> JoinRoom(Friend& guest, const char* id) {
    JoinPublicRoomRequestData join;
    join.publicRoomId = id;
    guest.Say(join);
    return guest.Await<JoinPublicRoomResponseData>(Type::JOIN_PUBLIC_ROOM_RESPONSE);
  }
};

TEST_F(InvitationServersTest, WhoAcceptsAnInvitationIsInThePartyOnce) {
  Friend ann(friendToken), bob(otherToken);
  CreatePartyRequestData create;
  create.password = "1234";
  ann.Say(create);
  const Ref<Party> party = ann.Await<CreatePartyResponseData>(Type::CREATE_PARTY_RESPONSE)->party;
  SendPartyInvitationData invite;
  invite.receiverPlayerId = party->players[0]->id + 1;  // accounts are counted
  ann.Say(invite);
  const auto received = bob.Await<PartyInvitationReceivedData>(Type::PARTY_INVITATION_RECEIVED);
  EXPECT_EQ(received->partyInvitation->partyId, party->id);
  bob.Say(Type::GET_MY_PARTY_INVITATION_REQUEST);
  EXPECT_EQ(bob.Await<GetMyPartyInvitationsResponseData>(Type::GET_MY_PARTY_INVITATION_RESPONSE)
                ->partyInvitations.size(),
            1u);

  AnswerToPartyInvitationData answer;
  answer.partyInvitationId = received->partyInvitation->id;
  answer.isAccept = true;
  ann.Say(answer);  // somebody else's
  EXPECT_FALSE(ann.Await<JoinPartyResponseData>(Type::JOIN_PARTY_RESPONSE)->isSuccess);
  bob.Say(answer);
  EXPECT_EQ(bob.Await<JoinPartyResponseData>(Type::JOIN_PARTY_RESPONSE)->party->players.size(), 2u);
  ann.Await(Type::PLAYER_JOINED_TO_PARTY);
  bob.Say(answer);
  EXPECT_FALSE(bob.Await<JoinPartyResponseData>(Type::JOIN_PARTY_RESPONSE)->isSuccess);
}

TEST_F(InvitationServersTest, PublicRoomsAreForEverybodyButWhoIsBannedByAModerator) {
  Friend ann(friendToken), bob(otherToken);
  const Ref<PublicRoom> room = JoinRoom(ann, "1")->publicRoom;
  ASSERT_TRUE(room && room->gameServer);
  EXPECT_FALSE(room->gameServer->joinToken.empty());
  const auto joined = JoinRoom(bob, "1");
  ASSERT_TRUE(joined->isSuccess);
  EXPECT_EQ(joined->publicRoom->players.size(), 2u);
  const int bobId = ann.Await<PlayerJoinedToPublicRoomData>(Type::PLAYER_JOINED_TO_PUBLIC_ROOM)->player->id;

  ChangePlayerBanTypeData ban;
  ban.userId = room->players[0]->id;
  ban.operationUserId = 1;
  ban.isBanned = true;
  bob.Say(ban);  // who is no moderator
  bob.Say(Type::LEAVE_FROM_PUBLIC_ROOM_REQUEST);
  bob.Await(Type::LEAVE_FROM_PUBLIC_ROOM_RESPONSE);
  EXPECT_EQ(ann.Await<PlayerLeftFromPublicRoomData>(Type::PLAYER_LEFT_FROM_PUBLIC_ROOM)->playerId, bobId);
  EXPECT_TRUE(JoinRoom(ann, "2")->isSuccess) << "nobody has banned her";
}

}  // namespace
