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

struct InvitationPlayTest : GameOnMainScreen {};

TEST_F(InvitationPlayTest, TwoWhoInviteEachOtherAndBothAcceptAreTogether) {
  Try(R"({"inhabitants": false, "searchTime": 60000})");
  const std::string token = ApiManager::GetInstance()->GetAuthorizationToken();
  const int id = GetMyPlayerId();
  TemporaryFolder otherDevice;
  Become(otherDevice);
  ChooseFirstCountry();
  Await("the main screen", IsOnMainScreen);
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
  Await("the other", [=] { return GetParty() && GetParty()->GetPlayerById(id); });

  Press<InvitationDialog>("AcceptButton");
  Wait(1);
  EXPECT_FALSE(Get<InvitationDialog>());
  ASSERT_TRUE(GetParty());
  EXPECT_EQ(GetParty()->players.size(), 2u);
}

}  // namespace
