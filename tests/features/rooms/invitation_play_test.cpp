#include "api/api_manager.h"
#include "features/rooms/invitations/invitation_dialog.h"
#include "features/rooms/invitations/room_invitation_manager.h"
#include "model/account/user_records.h"
#include "model/mediator_socket_types.h"
#include "model/party/messages.h"
#include "model/rooms/records.h"
#include "net/servers.h"
#include "tests/support/friend.h"
#include "tests/support/game_on_main_screen.h"

namespace {

using Type = MediatorSocketDataType;

// The first player is the other one, and I am new here.
struct InvitationPlayTest : GameOnMainScreen {
  InvitationPlayTest() {
    Try(R"({"inhabitants": false, "searchTime": 60000})");
    Become(otherDevice);
    ChooseFirstCountry();
    Await("the main screen", IsOnMainScreen);
  }

  const std::string token = ApiManager::GetInstance()->GetAuthorizationToken();
  const int id = GetMyPlayerId();
  TemporaryFolder otherDevice;
};

TEST_F(InvitationPlayTest, TheEndOfOneIsToldBeforeTheNext) {
  Friend other(token);
  CreatePartyRequestData create;
  SendPartyInvitationData invite;
  invite.receiverPlayerId = GetMyPlayerId();
  for (int i = 0; i < 2; i++) {
    other.Say(Type::LEAVE_FROM_PARTY_REQUEST);
    other.Say(create);
    other.Await(Type::CREATE_PARTY_RESPONSE);
    other.Say(invite);
    Await("an invitation", Get<InvitationDialog>);
  }
  Press<InvitationDialog>("AcceptButton");
  Await("the next one", Get<InvitationDialog>);
  SayYes();
  EXPECT_FALSE(Get<AlertDialog>()) << "it lay on top";
  Press<InvitationDialog>("AcceptButton");
  Await("the party", IsPartyExists);
}

TEST_F(InvitationPlayTest, TwoWhoInviteEachOtherAndBothAcceptAreTogether) {
  Friend other(token);
  CreatePartyRequestData create;
  SendMediatorSocketData(create);
  Await("my party", IsPartyExists);
  other.Say(create);
  other.Await(Type::CREATE_PARTY_RESPONSE);
  SendPartyInvitationData invite;
  invite.receiverPlayerId = GetMyPlayerId();
  other.Say(invite);
  Await("the invitation", Get<InvitationDialog>);
  RoomInvitationManager::GetInstance()->SendPartyInvitationRequest(id);
  AnswerToPartyInvitationData answer;
  answer.partyInvitationId =
      other.Await<PartyInvitationReceivedData>(Type::PARTY_INVITATION_RECEIVED)->partyInvitation->id;
  answer.isAccept = true;
  other.Say(answer);
  Await("the other", [this] { return GetParty() && GetParty()->GetPlayerById(id); });

  Press<InvitationDialog>("AcceptButton");
  Wait(1);
  EXPECT_FALSE(Get<InvitationDialog>());
  ASSERT_TRUE(GetParty());
  EXPECT_EQ(GetParty()->players.size(), 2u);
}

}  // namespace
