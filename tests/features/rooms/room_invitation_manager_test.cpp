#include "features/rooms/room_invitation_manager.h"

#include "features/rooms/invitation_dialog.h"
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

TEST_F(RoomInvitationManagerTest, OnesThatArriveAreShownOrRejected) {
  const char* const INVITATION =
      R"({"partyInvitation": {"id": "i", "senderPlayer": {"id": 7, "username": "Ann"}}})";
  Feed(Type::PARTY_INVITATION_RECEIVED, INVITATION);
  Wait(0.5f);
  ASSERT_TRUE(Get<InvitationDialog>());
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

  BaseController::StartActivity(ActivityType::GAME);
  Wait(1);
  Feed(Type::PARTY_INVITATION_RECEIVED, INVITATION);
  EXPECT_EQ(CountAnswers(), 0) << "it waits for the end of the match";
}

}  // namespace
