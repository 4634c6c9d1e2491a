#include "features/rooms/invitations/room_invitation_manager.h"

#include "features/account/login_manager.h"
#include "features/rooms/invitations/invitation_dialog.h"
#include "model/rooms/records.h"
#include "tests/support/room_manager_test.h"
#include "ui/base_activity.h"

namespace {

struct InvitationEar : RoomEar {};
REGISTER(InvitationEar, BaseController);

struct BareMainActivity : BaseActivity {
  const ActivityType* GetActivityType() const override { return ActivityType::MAIN; }
};
REGISTER(BareMainActivity, BaseActivity);

struct RoomInvitationManagerTest : RoomManagerTest<InvitationEar> {
  RoomInvitationManagerTest() {
    WriteLayout(
        "MainScene",
        "<Scene><Node name='Root' template='SceneRoot'><BareMainActivity name='Activity'/></Node></Scene>");
    WriteLayout(
        "MatchReplayScene",
        "<Scene><Node name='Root' template='SceneRoot'><BaseActivity name='Activity'/></Node></Scene>");
    OpenMainScreen();
  }

  static RoomInvitationManager& Invitations() { return *RoomInvitationManager::GetInstance(); }

  // How often the mediator has been answered.
  int CountAnswers() {
    const std::string sent = TakeSent(), word = "ANSWER_TO_";
    int count = 0;
    for (size_t at = sent.find(word); at != std::string::npos; at = sent.find(word, at + 1)) count++;
    return count;
  }
};

// The answer goes out once, when the player is free for it.
TEST_F(RoomInvitationManagerTest, AnAcceptanceWaitsForTheWayOutOfTheLastRoom) {
  const struct {
    const char* name;
    void (*enter)();
    const Type* left;
    int atOnce, afterwards;
  } cases[] = {
      {"no room", [] {}, nullptr, 1, 0},
      {"party", [] { known.party = std::make_shared<Party>(); }, Type::LEAVE_FROM_PARTY_RESPONSE, 0, 1},
      {"lobby", [] { known.lobby = std::make_shared<Lobby>(); }, Type::LEAVE_FROM_LOBBY_RESPONSE, 0, 1},
      {"public room", [] { known.publicRoom = std::make_shared<PublicRoom>(); }, nullptr, 0, 0},
  };
  for (const auto& test : cases) {
    known.party = nullptr, known.lobby = nullptr, known.publicRoom = nullptr;
    test.enter();
    auto invitation = std::make_shared<PartyInvitation>();
    invitation->id = "i";
    Invitations().AcceptInvitation(invitation, nullptr);
    EXPECT_EQ(CountAnswers(), test.atOnce) << test.name;
    if (!test.left) continue;
    Feed(test.left, R"({"isSuccess": false})");
    EXPECT_EQ(CountAnswers(), 0) << test.name;
    Feed(test.left, R"({"isSuccess": true})");
    Wait(1);
    EXPECT_EQ(CountAnswers(), test.afterwards) << test.name;
    Feed(test.left, R"({"isSuccess": true})");
    EXPECT_EQ(CountAnswers(), 0) << test.name;
  }
}

// They have accepted mine meanwhile.
TEST_F(RoomInvitationManagerTest, WhoeverIsWithMeIsNotLeftForTheirInvitation) {
  known.party = std::make_shared<Party>();
  known.party->players = {std::make_shared<Player>()};
  auto invitation = std::make_shared<PartyInvitation>();
  invitation->senderPlayer = known.party->players[0];
  Invitations().AcceptInvitation(invitation, nullptr);
  EXPECT_EQ(TakeSent(), "");
}

TEST_F(RoomInvitationManagerTest, OnesThatArriveAreShownOrRejected) {
  const char* const INVITATION =
      R"({"partyInvitation": {"id": "i", "senderPlayer": {"id": 7, "username": "Ann"}}})";
  for (int i = 0; i < 3; i++) Feed(Type::PARTY_INVITATION_RECEIVED, INVITATION);  // told again
  Wait(0.5f);
  ASSERT_TRUE(Get<InvitationDialog>());
  Feed(Type::PARTY_INVITATION_RECEIVED, INVITATION);
  EXPECT_EQ(CountAnswers(), 0);
  Tap(Get<InvitationDialog>()->Find<Node>("RejectButton"));
  Wait(1);
  EXPECT_FALSE(Get<InvitationDialog>());
  EXPECT_EQ(CountAnswers(), 1);

  Invitations().MuteInvitations();
  Feed(Type::PARTY_INVITATION_RECEIVED, INVITATION);
  Wait(0.5f);
  EXPECT_FALSE(Get<InvitationDialog>());
  EXPECT_EQ(CountAnswers(), 1);
  SendEvent(LoginManager::EVENT_LOGGED_OUT);
  Feed(Type::PARTY_INVITATION_RECEIVED, INVITATION);
  Wait(0.5f);
  ASSERT_TRUE(Get<InvitationDialog>()) << "the next account has asked for no peace";
  Tap(Get<InvitationDialog>()->Find<Node>("RejectButton"));
  Wait(1);

  BaseController::StartActivity(ActivityType::MATCH_REPLAY);
  Wait(1);
  TakeSent();
  Feed(Type::PARTY_INVITATION_RECEIVED, INVITATION);
  EXPECT_EQ(TakeSent(), "") << "it waits for the end of the replay";
  for (const char* asked : {"GET_MY_LOBBY_INVITATION_REQUEST GET_MY_PARTY_INVITATION_REQUEST ", ""}) {
    BaseController::FinishActivity();
    Wait(1);
    EXPECT_EQ(TakeSent(), asked);
    BaseController::StartActivity(ActivityType::MATCH_REPLAY);
    Wait(1);
  }
}

}  // namespace
