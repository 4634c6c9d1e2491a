#include "features/clubs/club_manager.h"

#include "features/account/login_manager.h"
#include "features/chat/chat_layout.h"
#include "features/chat/chat_list_layout.h"
#include "model/account/messages.h"
#include "model/account/requests.h"
#include "model/chat/messages.h"
#include "model/chat_socket_types.h"
#include "model/clubs/records.h"
#include "model/clubs/requests.h"
#include "model/clubs/responses.h"
#include "model/collection/item_records.h"
#include "model/collection/requests.h"
#include "model/notices/records.h"
#include "model/start/responses.h"
#include "tests/features/analytics/open_activity.h"
#include "tests/support/event_ear.h"
#include "tests/support/room_manager_test.h"

namespace {

using Chat = ChatSocketDataType;
using Clubs = ClubManager;

// Writes down what the game says to the chat, too, and that it looks for its club.
struct ClubEar final : RoomEar {
  void Hear(Ears& on) override {
    RoomEar::Hear(on);
    on([this](const BaseChatSocketData& data) {
      if (!isFed) said += data.GetDataType()->name + std::string(" ");
    });
    on([this](const GetMyClubRequest& request) {
      if (request.GetRetryCount() == 0) heard += "looks ";  // nobody answers, so it is sent again
    });
  }
  std::string said;
};

struct ClubManagerTest : RoomManagerTest<ClubEar> {
  ClubManagerTest() {
    ProjectSettings::CHAT_SOCKET_URL = addresses.at(1);
    EmptyActivity::Open(ActivityType::MAIN);
    ConnectChatSocket("me");
    EXPECT_TRUE(WaitFor([] { return ChatLayout::instance != nullptr; }, Frame));
    Wait(0.1f);
    TakeAll();
  }

  // Messages come back in order, as on the mediator.
  std::string TakeAll() {
    const std::string last = "REPORT_CHAT_MESSAGE ";
    ReportChatMessageData report;
    SendChatSocketData(report);
    EXPECT_TRUE(WaitFor([&] { return ear.said.ends_with(last); }, Frame));
    const std::string said = std::exchange(ear.said, "");
    return TakeHeard() + events.Take() + said.substr(0, said.size() - last.size()) + TakeSent();
  }
  template <class Data>
  void Tell(const Chat* type, const std::string& username) {
    auto notice = std::make_shared<Data>();
    notice->username = username;
    notice->type = type->typeId;
    ear.isFed = true;
    TellMessage(type, Ref<BaseChatSocketData>(notice));
    ear.isFed = false;
  }
  template <class Request>
  static void Answer(const std::string& answer, const std::string& request = "{}") {
    SayAsBackend<Request>(FromJson<typename Request::Response>(answer), FromJson<Request>(request));
  }

  template <class Request>
  static void Refuse() {
    const auto response = std::make_shared<typename Request::Response>();
    response->SetRequest(std::make_shared<Request>());
    TellAnswer(response);
  }

  EventEar& events = EventEar::Listen({{Clubs::EVENT_ME_JOINED, "joined"},
                                       {Clubs::EVENT_ME_LEFT, "left"},
                                       {Clubs::EVENT_ME_KICKED, "lost"},
                                       {Clubs::EVENT_CLUB_REMOVED, "removed"},
                                       {Clubs::EVENT_UNREAD_CLUB_REQUEST_COUNT_CHANGED, "requests"},
                                       {Clubs::EVENT_UNREAD_CLUB_INVITATION_COUNT_CHANGED, "invitations"},
                                       {Clubs::EVENT_UNREAD_CLUB_MAIL_COUNT_CHANGED, "mails"}});
};

const std::string MINE = R"({"club": {"id": 7, "name": "Foxes", "clubMembers": [
    {"id": 1, "type": 0, "user": {"id": 1, "username": "Lena"}}, {"id": 2, "type": 2, "user": {"id": 2, "username": "Otto"}}]}})";
// People are let in on request, and two wait for it. One member, of that rank.
std::string MakeAskedClub(int rank) {
  return R"({"club": {"id": 7, "name": "Foxes", "type": 2, "clubMembers": [{"id": 1, "type": )" +
         std::to_string(rank) + R"(, "user": {"id": 1}}], "clubRequests": [{"id": 71}, {"id": 72}]}})";
}

TEST_F(ClubManagerTest, WhatHappensInClubsIsKeptCountedAndPassedOn) {
  const struct {
    const char* what;
    std::function<void()> happens;
    std::string
        expected;  // the club held, requests, invitations and mails that wait, and what was told to whom
  } STEPS[] = {
      {"no money", [] { Answer<CreateClubRequest>(R"({"isNotEnoughBalance": true})"); }, "- 0 0 0 "},
      {"founded", [] { Answer<CreateClubRequest>(MINE); }, "Foxes 0 0 0 joined JOIN_CLUB UPDATE_PLAYER "},
      {"it can't be fetched", [] { Refuse<GetClubRequest>(); }, "Foxes 0 0 0 looks "},
      {"it is there without me", [] { Answer<GetClubRequest>(R"({"club": {"id": 7}})"); },
       "Foxes 0 0 0 looks "},
      {"the same again", [] { Answer<GetMyClubRequest>(MINE); }, "Foxes 0 0 0 "},
      {"a start without a club", [] { Answer<GetInitDataRequest>("{}"); }, "Foxes 0 0 0 "},
      {"a known name comes", [=, this] { Tell<PlayerJoinedClubData>(Chat::PLAYER_JOINED_TO_CLUB, "Otto"); },
       "Foxes 0 0 0 "},
      {"a new one", [=, this] { Tell<PlayerJoinedClubData>(Chat::PLAYER_JOINED_TO_CLUB, "Ines"); },
       "Foxes 0 0 0 looks "},
      {"a stranger goes", [=, this] { Tell<PlayerLeftClubData>(Chat::PLAYER_LEFT_FROM_CLUB, "Ines"); },
       "Foxes 0 0 0 "},
      {"a member goes", [=, this] { Tell<PlayerLeftClubData>(Chat::PLAYER_LEFT_FROM_CLUB, "Otto"); },
       "Foxes 0 0 0 looks "},
      {"mail", [=, this] { Feed(Type::CLUB_OWNER_SENT_MAIL); }, "Foxes 0 0 1 mails "},
      {"read", [] { Answer<GetClubMailsRequest>("{}"); }, "Foxes 0 0 0 mails "},
      {"an answer to one more than was counted",
       [] { ClubManager::GetInstance()->SendAnswer(ClubRequest(), AnswerStatus::ACCEPT); },
       "Foxes 0 0 0 looks requests "},
      {"kicks", [] { Answer<KickPlayerFromClubRequest>("{}", R"({"userId": 2})"); },
       "Foxes 0 0 0 looks KICK_PLAYER_FROM_CLUB_CHAT_ROOM ADMIN_KICKED_PLAYER_FROM_CLUB "},
      {"another is kicked",
       [=, this] { Feed(Type::ADMIN_KICKED_PLAYER_FROM_CLUB, R"({"kickedUserId": 2})"); }, "Foxes 0 0 0 "},
      {"another club ends", [=, this] { Feed(Type::OWNER_REMOVED_CLUB, R"({"clubId": 8})"); },
       "Foxes 0 0 0 "},
      {"is kicked", [=, this] { Feed(Type::ADMIN_KICKED_PLAYER_FROM_CLUB, R"({"kickedUserId": 1})"); },
       "- 0 0 0 lost UPDATE_PLAYER "},
      {"no club ends", [=, this] { Feed(Type::OWNER_REMOVED_CLUB, R"({"clubId": 7})"); }, "- 0 0 0 "},
      {"invited", [=, this] { Feed(Type::PLAYER_SENT_CLUB_INVITATION); }, "- 0 1 0 invitations "},
      {"declines", [] { Answer<AnswerClubInvitationRequest>("{}", R"({"status": 1})"); },
       "- 0 0 0 invitations "},
      {"accepts", [] { Answer<AnswerClubInvitationRequest>(MINE, R"({"status": 2})"); },
       "Foxes 0 0 0 invitations joined JOIN_CLUB UPDATE_PLAYER "},
      {"the club ends", [=, this] { Feed(Type::OWNER_REMOVED_CLUB, R"({"clubId": 7})"); },
       "- 0 0 0 lost UPDATE_PLAYER "},
      {"asks to join and is back on the main screen",
       [] {
         Answer<JoinClubRequestRequest>("{}");
         ClubManager::GetInstance()->LookWhetherLetIn();
       },
       "- 0 0 0 looks "},
      {"has mail from a club", [=, this] { Feed(Type::CLUB_OWNER_SENT_MAIL); }, "- 0 0 1 looks mails "},
      {"finds itself let in", [] { Answer<GetClubRequest>(MINE); }, "- 0 0 1 looks "},
      {"and is", [] { Answer<GetMyClubRequest>(MINE); },
       "Foxes 0 0 1 joined JOIN_CLUB_CHAT_ROOM UPDATE_PLAYER "},
      {"puts a badge on", [] { Answer<ChangeClubBadgeRequest>(R"({"club": {"clubBadge": {"id": 5}}})"); },
       "Foxes with badge 5 0 0 1 "},
      {"leaves as the last owner", [] { Answer<LeaveClubRequest>(R"({"isClubDeleted": true})"); },
       "- 0 0 0 removed mails left LEAVE_FROM_CLUB OWNER_REMOVED_CLUB UPDATE_PLAYER "},
      {"leaves nothing", [] { Answer<LeaveClubRequest>("{}"); }, "- 0 0 0 "},
      {"changes nothing", [] { Answer<UpdateClubRequest>(MINE); }, "- 0 0 0 "},
      {"joins, and hears nothing of it", [] { Refuse<JoinClubRequest>(); }, "- 0 0 0 looks "},
      {"joins", [] { Answer<JoinClubRequest>(MINE); }, "Foxes 0 0 0 joined JOIN_CLUB UPDATE_PLAYER "},
      // What the mediator says back here is one for me, too.
      {"invites", [] { Answer<ClubInvitationRequest>("{}", R"({"receiverUserId": 5})"); },
       "Foxes 0 0 0 invitations PLAYER_SENT_CLUB_INVITATION "},
      {"two wait to be let in", [] { Answer<GetMyClubRequest>(MakeAskedClub(0)); },
       "Foxes 2 1 0 requests UPDATE_PLAYER "},
      {"opens the club", [] { Answer<UpdateClubRequest>(R"({"club": {"name": "Foxes", "type": 0}})"); },
       "Foxes 0 1 0 requests UPDATE_PLAYER "},
      {"and closes it again", [] { Answer<UpdateClubRequest>(R"({"club": {"name": "Foxes", "type": 2}})"); },
       "Foxes 2 1 0 requests UPDATE_PLAYER "},
      {"is no owner any more", [] { Answer<GetMyClubRequest>(MakeAskedClub(2)); },
       "Foxes 0 1 0 requests UPDATE_PLAYER "},
      {"is invited by the same club again", [=, this] { Feed(Type::PLAYER_SENT_CLUB_INVITATION); },
       "Foxes 0 2 0 invitations "},
      {"and has one invitation in the list",
       [] { Answer<GetClubInvitationsRequest>(R"({"clubInvitations": [{"id": 5}]})"); },
       "Foxes 0 1 0 invitations "},
  };
  for (const auto& [what, happens, expected] : STEPS) {
    happens();
    const User& me = *GetUser();
    std::string state = GetClub() ? std::string(GetClub()->name) : "-";
    if (GetClub() && GetClub()->clubBadge) state += " with badge " + std::to_string(GetClub()->clubBadge->id);
    for (int count : {me.unreadClubRequestCount, me.unreadClubInvitationCount, me.unreadClubNoticeCount})
      state += " " + std::to_string(count);
    EXPECT_EQ(state + " " + TakeAll(), expected) << what;
    const bool hasTab = ChatLayout::instance->FindOptional<Node>("Tabs/Content") &&
                        ChatLayout::instance->Find<Node>("Tabs/Content").GetChildren().size() == 3;
    EXPECT_EQ(hasTab, GetClub() != nullptr) << what;
  }
  LoginManager::GetInstance()->EndAccount({});
  EXPECT_FALSE(GetClub());
}

}  // namespace
