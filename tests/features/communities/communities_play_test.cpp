#include "api/api_manager.h"
#include "core/tools/string_key.h"
#include "features/communities/community_fragment.h"
#include "features/communities/community_lists.h"
#include "features/communities/community_mails_dialog.h"
#include "features/communities/create_community_dialog.h"
#include "features/communities/search_community_fragment.h"
#include "features/main_screen/main_fragment.h"
#include "features/main_screen/main_fragment_right_menu_layout.h"
#include "model/collection/item_records.h"
#include "model/communities/records.h"
#include "model/communities/requests.h"
#include "model/communities/responses.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "tests/support/game_on_main_screen.h"
#include "tests/support/other_account.h"
#include "tests/support/server_voices.h"
#include "ui/base_activity.h"

namespace {

// Two people at the same servers, each on a device of their own.
struct CommunitiesPlayTest : GameOnMainScreen {
  CommunitiesPlayTest() { Try(R"({"inhabitants": false})"); }

  static void OpenCommunities() {
    Await("the main screen", IsOnMainScreen);
    Press<MainFragment>("Menu");
    Press<MainFragmentRightMenuLayout>("Communities");
  }
  static void OpenFirst(const std::string& list) {
    auto* row = dynamic_cast<CommunityListItemLayout*>(
        Get<SearchCommunityFragment>()->Find<RecyclerView>(list + "/List").GetCell(0));
    ASSERT_TRUE(row);
    Tap(row->GetNode());
    Wait(0.5f);
  }
  static int CountMembers() { return Get<CommunityFragment>()->Find<RecyclerView>("MemberList").GetCount(); }

  template <class List>
  static void ExpectRows(int count) {
    auto& list =
        BaseController::CreatePrefab<List>(BaseController::GetCurrentActivity()->GetScreensParent(), true);
    list.SetVisibility(true);
    Await("rows", [&] { return list.template Find<RecyclerView>("List").GetCount() == count; });
    list.GetNode().Destroy();
  }

  // The first player is the other one from now on.
  OtherAccount& BecomeNewcomer() {
    const std::string token = ApiManager::GetInstance()->GetAuthorizationToken();
    Become(otherDevice);
    ChooseFirstCountry();
    return OtherAccount::Of(token);
  }
  static Ref<CreateCommunityRequest> MakeFoundRequest() {
    auto found = std::make_shared<CreateCommunityRequest>();
    found->name = "Kick Gang";
    found->description = "Come in!";
    return found;
  }

  TemporaryFolder otherDevice;
};

TEST_F(CommunitiesPlayTest, ACommunityIsFoundedFoundJoinedAndLeft) {
  const int gem = GetInventory()->gem;
  OpenCommunities();
  Press<SearchCommunityFragment>("CreateButton");
  Get<CreateCommunityDialog>()->Find<InputField>("Name/InputField").SetText("Kick Gang", true);
  Press<CreateCommunityDialog>("CreateButton");
  Await("my community", [] { return known.communities.size() == 1 && Get<CommunityFragment>(); });
  EXPECT_EQ(GetInventory()->gem, gem - GetConfig().createCommunityPrice);
  EXPECT_FALSE(Get<SearchCommunityFragment>());
  const int id = known.communities[0]->id, ownerId = GetMyPlayerId();

  Press<CommunityFragment>("NoticesButton");
  Press<CommunityMailsDialog>("NewMailButton");
  Get<SendCommunityMailDialog>()->Find<TextArea>("Message").SetText("Cup night on Friday!");
  Try(R"({"inhabitants": false, "cutOff": "communityNotice/send"})");
  Press<SendCommunityMailDialog>("SendButton");
  Await("the news, although their answer was lost", [] { return !Get<SendCommunityMailDialog>(); });
  Try(R"({"inhabitants": false})");
  EXPECT_EQ(Get<CommunityMailsDialog>()->Find<Node>("List/Content").GetChildren().size(), 1u);

  Become(otherDevice);
  ChooseFirstCountry();
  OpenCommunities();
  Await("the others", [] {
    return Get<SearchCommunityFragment>()->Find<Node>("SearchList/SearchInput").IsActiveInHierarchy();
  });
  Get<SearchCommunityFragment>()->Find<InputField>("SearchList/SearchInput").SetText("kick gang", true);
  Await("the community",
        [] { return Get<SearchCommunityFragment>()->Find<RecyclerView>("SearchList/List").GetCount() == 1; });
  Wait(0.5f);
  OpenFirst("SearchList");
  Press<CommunityFragment>("JoinButton");
  Await("me among the members", [] { return CountMembers() == 2; });
  EXPECT_EQ(known.communities.size(), 1u);
  EXPECT_EQ(Get<CommunityFragment>()->Find<BadgeView>("NoticesButton/BadgeView").GetCount(), 1);
  EXPECT_FALSE(Get<CommunityFragment>()->Find<Node>("SettingsButton").IsActive());

  // What a plain member's game doesn't offer, and may not do.
  auto rank = std::make_shared<Quiet<SetUserCommunityMemberTypeRequest>>();
  rank->communityId = id;
  rank->userId = GetMyPlayerId();
  rank->SetMemberType(CommunityMemberType::OWNER);
  auto settings = std::make_shared<Quiet<ChangeCommunitySettingsRequest>>();
  settings->id = id;
  settings->name = settings->description = "Mine now";
  auto kick = std::make_shared<Quiet<KickPlayerFromCommunityRequest>>();
  kick->communityId = id;
  kick->userId = ownerId;
  for (const Ref<ApiRequest>& request : std::initializer_list<Ref<ApiRequest>>{rank, settings, kick})
    SendApiRequest(request);
  Wait(1);
  Get<CommunityFragment>()->Finish();
  Wait(0.5f);
  OpenFirst("SearchList");
  Await("the members", [] { return CountMembers() == 2; });
  EXPECT_EQ(Get<CommunityFragment>()->GetData()->name, "Kick Gang");
  EXPECT_EQ(Get<CommunityFragment>()->GetData()->memberType, CommunityMemberType::MEMBER->id);

  // The only owner goes, and with them the community.
  Become(device);
  OpenCommunities();
  Press<CommunityFragment>("LeaveButton");
  SayYes();
  Await("the search", Get<SearchCommunityFragment>);
  EXPECT_TRUE(known.communities.empty());
}

// While its page is open another owner goes; later the community ends without a word.
TEST_F(CommunitiesPlayTest, NobodyEndsACommunityUnawaresOrIsStuckInOne) {
  const int otherId = GetMyPlayerId();
  OtherAccount& other = BecomeNewcomer();
  const auto found = MakeFoundRequest();
  SendApiRequest(found);
  Await("my community", [] { return known.communities.size() == 1; });
  const int id = known.communities[0]->id;
  auto join = std::make_shared<JoinCommunityRequest>();
  join->communityId = id;
  auto makeRank = [=](int userId, const CommunityMemberType* type) {
    auto rank = std::make_shared<SetUserCommunityMemberTypeRequest>();
    rank->communityId = id;
    rank->userId = userId;
    rank->SetMemberType(type);
    return rank;
  };
  auto leave = std::make_shared<LeaveCommunityRequest>();
  leave->communityId = id;
  auto joinAsOwner = [&] {
    ASSERT_TRUE(other.Ask(join));
    SendApiRequest(makeRank(otherId, CommunityMemberType::OWNER));
    Wait(0.5f);
  };
  joinAsOwner();
  OpenCommunities();
  Await("the members", [] { return CountMembers() == 2; });
  ASSERT_TRUE(other.Ask(leave));
  Press<CommunityFragment>("LeaveButton");
  Await("the question", Get<AlertDialog>);
  Wait(0.5f);
  EXPECT_EQ(Get<AlertDialog>()->Find<Label>("Message").GetText(),
            GetString(StringKey::COMMUNITY_FRAGMENT_LEAVE_LAST_OWNER_MESSAGE));
  Press<AlertDialog>("NegativeButton");
  Get<CommunityFragment>()->Finish();

  joinAsOwner();
  SendApiRequest(makeRank(GetMyPlayerId(), CommunityMemberType::MEMBER));
  Wait(0.5f);
  ASSERT_TRUE(other.Ask(leave));
  OpenCommunities();
  Await("the way back", [] { return known.communities.empty() && IsOnMainScreen() && Get<AlertDialog>(); });
  Get<AlertDialog>()->Hide();
  OpenCommunities();
  Await("the search", Get<SearchCommunityFragment>);
}

// One that I leave, come back to, and leave; and one that ends while its page is open twice.
TEST_F(CommunitiesPlayTest, WhoHasNoCommunityAnyMoreFindsTheOthers) {
  OtherAccount& other = BecomeNewcomer();
  auto leave = std::make_shared<LeaveCommunityRequest>();
  leave->communityId = other.Ask(MakeFoundRequest())->community->id;
  for (int id : {4, leave->communityId}) {
    auto join = std::make_shared<JoinCommunityRequest>();
    join->communityId = id;
    SendApiRequest(join);
    Await("a community", [=] { return !known.communities.empty() && known.communities.back()->id == id; });
  }

  OpenCommunities();
  auto awaitJoined = [](int count) {
    Await("the joined ones", [=] {
      return Get<SearchCommunityFragment>()->Find<RecyclerView>("JoinedList/List").GetCount() == count;
    });
    Wait(0.5f);
  };
  awaitJoined(2);
  OpenFirst("JoinedList");
  for (const auto& [button, count] : {std::pair("LeaveButton", 1), {"JoinButton", 2}, {"LeaveButton", 1}}) {
    Press<CommunityFragment>(button);
    if (count == 1) SayYes();
    awaitJoined(count);
  }
  Get<CommunityFragment>()->Finish();
  Wait(0.5f);

  OpenFirst("JoinedList");
  Press<CommunityFragment>("OtherCommunitiesButton");
  awaitJoined(1);
  OpenFirst("JoinedList");
  Await("the page", [] { return Get<CommunityFragment>()->Find<Node>("LeaveButton").IsActiveInHierarchy(); });
  ASSERT_TRUE(other.Ask(leave));
  Press<CommunityFragment>("LeaveButton");
  auto isInSearch = [] {
    return dynamic_cast<SearchCommunityFragment*>(BaseController::GetCurrentFragment()) != nullptr;
  };
  Await("the search", isInSearch);
  const Handle search(BaseController::GetCurrentFragment());
  Wait(1);
  EXPECT_TRUE(search) << "the page below has put another in its place";
  EXPECT_TRUE(known.communities.empty());
  Get<AlertDialog>()->Hide();
  for (int i = 0; i < 3 && !IsOnMainScreen(); i++) {
    EXPECT_TRUE(isInSearch()) << "a page of what is gone";
    BaseController::GetCurrentFragment()->Finish();
    Wait(0.5f);
  }
  EXPECT_TRUE(IsOnMainScreen());
}

// Lists that stand on no page of their own.
TEST_F(CommunitiesPlayTest, EachListShowsItsCommunities) {
  auto join = std::make_shared<JoinCommunityRequest>();
  join->communityId = 4;
  SendApiRequest(join);
  Await("my community", [] { return known.communities.size() == 1; });
  ExpectRows<MyCommunitiesListLayout>(1);
  ExpectRows<SuggestedCommunitiesListLayout>(11);
  ExpectRows<SearchCommunitiesListLayout>(12);

  // Whoever was kicked out hears of it by seeing the page.
  const auto page = std::make_shared<GetCommunityResponse>();
  page->community = Clone(*known.communities[0]);
  page->community->memberType = CommunityMemberType::NONE->id;
  SayAsBackend<GetCommunityRequest>(page);
  EXPECT_TRUE(known.communities.empty());
}

TEST_F(CommunitiesPlayTest, ScrollingOnBringsAllMembers) {
  auto community = std::make_shared<Community>();
  community->id = 4;
  CommunityFragment::Start(community);
  for (int count : {20, 40, 45}) {
    Await("a page", [=] { return CountMembers() == count; });
    Wait(0.3f);
    Get<CommunityFragment>()->Find<RecyclerView>("MemberList").SetNormalizedPosition(0);
  }
  EXPECT_EQ(Get<CommunityFragment>()->GetData()->userCount, 45);
}

}  // namespace
