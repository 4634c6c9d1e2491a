#include "features/friends/friend_manager.h"
#include "features/friends/friends_fragment.h"
#include "features/friends/search_friend_dialog.h"
#include "model/friends/records.h"
#include "model/friends/requests.h"
#include "model/friends/responses.h"
#include "model/known.h"
#include "tests/support/other_account.h"
#include "tests/support/room_servers_test.h"
#include "ui/base_activity.h"

namespace {

using Status = UserFriendshipStatus;

// Ann and me, at the real servers.
struct FriendshipTest : RoomServersTest {
  FriendshipTest() {
    annId = GetMyPlayerId() - 2;  // accounts are counted
    activity = BaseController::CreatePrefab("SceneRoot", nullptr)
                   ->FindChild("Activity")
                   ->AddComponent<BaseActivity>();
    Wait(0.1f);
  }

  template <class Request, class Member>
  static Ref<Request> Make(Member Request::* field, const Member& value) {
    auto request = std::make_shared<Request>();
    (*request).*field = value;
    return request;
  }
  static void AwaitAnswers() {
    ASSERT_TRUE(WaitFor([] { return !ApiManager::GetInstance()->IsWaiting(); }, Frame));
    Wait(0.1f);
  }
  Status SeenBy(OtherAccount& account, int userId) {
    return account.Ask(Make(&GetProfileRequest::userId, userId))->user->friendshipStatus;
  }

  // What the search for Ann offers me.
  std::string FindLabel() {
    SearchFriendDialog::Show(*activity);
    Wait(0.1f);
    auto& dialog = *Get<SearchFriendDialog>();
    dialog.Find<InputField>("SearchInput").SetText("Player" + std::to_string(annId), true);
    Wait(SearchFriendDialog::SEARCH_DELAY + 0.1f);
    AwaitThat("Ann's row", [&] { return dialog.Find<RecyclerView>("List").GetCount() == 1; });
    Wait(0.1f);
    auto& row = dynamic_cast<PersonRow&>(*dialog.Find<RecyclerView>("List").GetCell(0));
    std::string label;
    for (const char* name : {"AddButton", "RequestSent", "Friend"})
      if (row.Find<Node>(name).IsActive()) label += name;
    dialog.Hide();
    Wait(0.1f);
    return label;
  }

  Handle<BaseActivity> activity;
  int annId;
};

TEST_F(FriendshipTest, EachStepIsSeenOnBothSides) {
  enum Deed { ASK, ACCEPT, DECLINE, REMOVE };
  const struct {
    bool isMine;
    Deed deed;
    Status myView, annsView;
    const char* label;
  } STEPS[] = {
      {true, ASK, Status::REQUEST_SENT, Status::REQUEST_RECEIVED, "RequestSent"},
      {false, DECLINE, Status::DEFAULT, Status::DEFAULT, "AddButton"},
      {false, ASK, Status::REQUEST_RECEIVED, Status::REQUEST_SENT, "AddButton"},
      {true, ASK, Status::FRIEND, Status::FRIEND, "Friend"},  // who was asked already
      {false, REMOVE, Status::DEFAULT, Status::DEFAULT, "AddButton"},
      {false, ASK, Status::REQUEST_RECEIVED, Status::REQUEST_SENT, "AddButton"},
      {true, DECLINE, Status::DEFAULT, Status::DEFAULT, "AddButton"},
      {true, ASK, Status::REQUEST_SENT, Status::REQUEST_RECEIVED, "RequestSent"},
      {false, ACCEPT, Status::FRIEND, Status::FRIEND, "Friend"},
      {true, REMOVE, Status::DEFAULT, Status::DEFAULT, "AddButton"},
  };
  FriendManager& friends = *FriendManager::GetInstance();
  OtherAccount& ann = OtherAccount::Of(friendToken);
  OtherAccount& me = OtherAccount::Of(token);  // as the servers see me, without a word to the game
  Friend annIsHere(friendToken);
  const int myId = GetMyPlayerId();

  auto answer = [](OtherAccount& account, Deed deed) {
    const auto list = account.Ask(std::make_shared<GetFriendRequestsRequest>())->friendRequestList;
    auto request = std::make_shared<AnswerAddFriendRequest>();
    request->requestId = list.at(0)->id;
    request->status = deed == ACCEPT ? AnswerStatus::ACCEPT : AnswerStatus::REJECT;
    return std::pair(list.at(0), request);
  };
  int number = 0;
  for (const auto& [isMine, deed, myView, annsView, label] : STEPS) {
    SCOPED_TRACE("step " + std::to_string(++number));
    if (isMine) {
      if (deed == ASK) friends.AddFriend(annId);
      if (deed == REMOVE) friends.RemoveFriend(annId);
      if (deed == DECLINE) friends.AnswerFriendRequest(*answer(me, deed).first, AnswerStatus::REJECT);
      AwaitAnswers();
    } else if (deed == ASK) {
      ann.Ask(Make(&AddFriendRequest::receiverUserId, myId));
      PlayerSentFriendRequestData news;
      news.receiverUserId = myId;
      annIsHere.Say(news);
      AwaitThat("her request", [] { return GetUser()->unreadFriendRequestCount > 0; });
    } else if (deed == REMOVE) {
      ann.Ask(Make(&RemoveFriendRequest::userId, myId));
    } else {
      ann.Ask(answer(ann, deed).second);
    }
    EXPECT_EQ(SeenBy(me, annId), myView);
    EXPECT_EQ(SeenBy(ann, myId), annsView);
    EXPECT_EQ(GetUser()->unreadFriendRequestCount, myView == Status::REQUEST_RECEIVED);
    EXPECT_EQ(ann.Ask(std::make_shared<GetFriendRequestsRequest>())->friendRequestList.size(),
              size_t(annsView == Status::REQUEST_RECEIVED));
    EXPECT_EQ(FindLabel(), label);
  }
}

// Without its servers: every answer is a failure.
TEST_F(FriendshipTest, WhatFailsIsTakenBack) {
  std::vector<Status> seen;
  struct Watcher : BaseController {
    void Hear(Ears& on) override {
      on(FriendManager::EVENT_FRIENDSHIP_CHANGED, [this](int, Status status) { seen->push_back(status); });
    }
    std::vector<Status>* seen = nullptr;
  };
  Node::Create("Watcher").AddComponent<Watcher>().seen = &seen;
  visitor.Destroy();
  Frame();  // which ends it
  Stop();
  FriendManager& friends = *FriendManager::GetInstance();
  auto settle = [&] {
    AwaitAnswers();
    return std::exchange(seen, {});
  };
  friends.AddFriend(annId);
  EXPECT_EQ(settle(), (std::vector{Status::REQUEST_SENT, Status::DEFAULT}));
  friends.RemoveFriend(annId);
  EXPECT_EQ(settle(), (std::vector{Status::DEFAULT, Status::FRIEND}));

  GetUser()->unreadFriendRequestCount = 1;
  FriendRequest request;
  request.senderUser = std::make_shared<User>();
  friends.AnswerFriendRequest(request, AnswerStatus::ACCEPT);
  EXPECT_EQ(GetUser()->unreadFriendRequestCount, 0);
  EXPECT_EQ(settle(), (std::vector{Status::FRIEND, Status::REQUEST_RECEIVED}));
  EXPECT_EQ(GetUser()->unreadFriendRequestCount, 1);
}

}  // namespace
