#include "engine/text_input.h"
#include "features/clubs/club_fragment.h"
#include "features/clubs/create_club_dialog.h"
#include "features/samples/sample_world.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/clubs/responses.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/requests.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "tests/support/game_test.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/widgets/tab_view.h"
#include "ui/widgets/text_area.h"

namespace {

struct ClubPagesTest : GameTest {
  ClubPagesTest() {
    FillWorldWithSamples();
    BaseController::StartActivity(ActivityType::MAIN);
    Pass(1);
  }
};

TEST_F(ClubPagesTest, AnOwnerAnswersWhoAsks) {
  server.answers["v1/club"] = {R"({"success": true, "club": {"id": 77, "type": 1, "clubMembers": [
      {"id": 601, "type": 0, "user": {"id": 1, "username": "Lena"}}], "clubRequests": [
      {"id": 701, "senderUser": {"id": 501, "username": "Ada"}},
      {"id": 702, "senderUser": {"id": 502, "username": "Bo"}}]}})"};
  known.club = std::make_shared<Club>();
  known.club->id = 77;
  ClubFragment::Start(known.club);
  Pass(1);
  auto& page = *Get<ClubFragment>();
  page.Find<TabView>("Tab").SetSelectedIndex(1);
  Pass(0.5f);
  for (const auto& [button, body] : {std::pair("RejectButton", R"({"requestId":701,"status":1})"),
                                     {"AcceptButton", R"({"requestId":702,"status":2})"}}) {
    Tap(*FindSeen(page.GetNode(), button));
    Pass(0.5f);
    EXPECT_EQ(server.bodies["clubRequest/answer"], body);
  }
}

TEST_F(ClubPagesTest, AStrangerJoinsAsksOrWaits) {
  const int OPEN = 0, BY_INVITATION = 1, ON_REQUEST = 2;
  const struct {
    int type;
    bool hasAsked, canJoin, isWaiting;
  } CLUBS[] = {{ON_REQUEST, false, true, false},
               {ON_REQUEST, true, false, true},
               {OPEN, false, true, false},
               {OPEN, true, true, false},  // it has been opened since
               {BY_INVITATION, true, false, false}};
  for (const auto& [type, hasAsked, canJoin, isWaiting] : CLUBS) {
    auto club = std::make_shared<Club>();
    club->id = 78;
    club->type = type;
    club->isRequestExists = hasAsked;
    server.answers["v1/club"] = {R"({"success": true, "club": )" + ToJson(*club) + "}"};
    ClubFragment::Start(club);
    Pass(1);
    const Node& page = Get<ClubFragment>()->GetNode();
    EXPECT_EQ(FindSeen(page, "JoinButton") != nullptr, canJoin) << type << hasAsked;
    EXPECT_EQ(FindSeen(page, "RequestSent") != nullptr, isWaiting) << type << hasAsked;
  }
}

TEST_F(ClubPagesTest, AClubIsFoundedAsItWasFilledIn) {
  GetUser()->countryId = 3;
  CreateClubDialog::Show(*BaseController::GetCurrentActivity(), false);
  Pass(1);
  auto store = std::make_shared<GetClubBadgeItemsResponse>();
  for (ItemType type : {ItemType::CLUB_BADGE_BORDER, ItemType::CLUB_BADGE_BASE}) {
    auto item = std::make_shared<Item>();
    item->id = 9500 + int(type);
    item->type = type;
    known.items.AddUnlisted(item);
    store->storeItems.push_back(std::make_shared<StoreItem>());
    store->storeItems.back()->itemId = item->id;
    store->storeItems.back()->priceType = PriceType::FREE;
  }
  HearFromBackend<GetClubBadgeItemsRequest>(store);
  auto& dialog = *Get<CreateClubDialog>();
  dialog.Find<InputField>("Name/InputField").SetText("Sunday Foxes", true);
  dialog.Find<TextArea>("Description/TextArea").SetText("After ten");
  for (const char* button : {"RequiredTrophy/IncreaseButton", "Type/IncreaseButton", "CreateButton"}) {
    Tap(dialog.Find<Node>(button));
    Pass(0.5f);
  }
  const std::string& body = server.bodies["club/createV2"];
  EXPECT_TRUE(body.starts_with(
      R"({"name":"Sunday Foxes","description":"After ten","requiredTrophies":200,"countryId":3,"type":1,)"))
      << body;
  EXPECT_FALSE(Get<ClubFragment>()) << "the answer has no club";
}

}  // namespace
