#include "features/collection/booking_manager.h"

#include "model/clubs/requests.h"
#include "model/clubs/responses.h"
#include "tests/features/analytics/open_activity.h"
#include "tests/features/collection/collection_test.h"
#include "ui/alert_dialog.h"

namespace {

constexpr const char* POORER = R"({"id": 70, "gem": 60, "coin": 50, "cash": 5, "inventoryItems": [
    {"id": 101, "itemId": 11, "level": 1, "isEquipped": true}, {"id": 102, "itemId": 21, "count": 8},
    {"id": 103, "itemId": 22, "count": 4}, {"id": 104, "itemId": 31}, {"id": 105, "itemId": 41}]})";
const RestStandIn::Answer LOST{"", 0};

// Hears what becomes of a club that is founded.
struct Founder final : BaseController {
  void Hear(Ears& on) override {
    on([this](const CreateClubRequest&, const CreateClubResponse&) { heard += "founded "; });
    on([this](const UpdateUsernameRequest&, const BaseResponse&) { heard += "renamed "; });
    on([this](const Failed<CreateClubRequest>& failed) {
      heard += failed.response.IsOutcomeKnown() ? "undone " : "unknown ";
    });
  }
  std::string heard;
};
REGISTER(Founder, BaseController);

struct BookingManagerTest : CollectionTest {
  BookingManagerTest() {
    EmptyActivity::Open(ActivityType::MAIN);
    GetUser()->username = "Ada";
    server.answers["user/getProfile"] = {
        R"({"success": true, "user": {"id": 7, "username": "Ada", "level": 9}})"};
    Pass(1);
    TakeAsked();
  }
  void Own(const std::string& inventory) {
    server.answers["auth/initData"] = {R"({"success": true, "inventory": )" + inventory + "}"};
  }
  // What was asked, what the founder has heard, and whether the form that they have filled in is still open.
  std::string Found() {
    if (!form || form->IsDestroyed()) form = &AlertDialog::Show("Your club", "Sunday Foxes");
    SendApiRequest(std::make_shared<CreateClubRequest>(), Progress::SHOWN);
    Pass(1);
    const bool isOpen = form && !form->IsDestroyed();
    return TakeAsked() + "| " + std::exchange(founder.heard, "") + (isOpen ? "open" : "closed");
  }

  Founder& founder = Node::Create("Founder").AddComponent<Founder>();
  Handle<AlertDialog> form;
};

TEST_F(BookingManagerTest, WhatWasntBookedIsStillWanted) {
  Own(INVENTORY);
  server.answers["club/createV2"] = LOST;
  EXPECT_EQ(Found(), "club/createV2 user/getProfile auth/initData | undone open");
  EXPECT_EQ(Found(),
            "user/getProfile auth/initData club/createV2 user/getProfile auth/initData | undone open")
      << "it looks once more, since the first may be late";
  server.answers["club/createV2"] = {R"({"success": true, "gem": 60})"};
  EXPECT_EQ(Found(), "user/getProfile auth/initData club/createV2 | founded open");
  EXPECT_EQ(Found(), "club/createV2 | founded open");
}

TEST_F(BookingManagerTest, WhatCameLateIsntSentAgain) {
  Own(INVENTORY);
  server.answers["club/createV2"] = LOST;
  EXPECT_EQ(Found(), "club/createV2 user/getProfile auth/initData | undone open");
  Own(POORER);
  EXPECT_EQ(Found(), "user/getProfile auth/initData | unknown closed");
}

// What a match has brought since isn't the old wish.
TEST_F(BookingManagerTest, AnOldDoubtHoldsUpNoOtherWish) {
  constexpr const char* RICHER = R"({"id": 70, "gem": 102, "coin": 110, "cash": 5, "inventoryItems": [
      {"id": 101, "itemId": 11, "level": 1, "isEquipped": true}, {"id": 102, "itemId": 21, "count": 8},
      {"id": 103, "itemId": 22, "count": 4}, {"id": 104, "itemId": 31}, {"id": 105, "itemId": 41}]})";
  for (const bool isSameWish : {true, false}) {
    SCOPED_TRACE(isSameWish);
    Own(INVENTORY);
    Mine().coin = 50, Mine().gem = 100;
    server.answers["club/createV2"] = LOST;
    EXPECT_EQ(Found(), "club/createV2 user/getProfile auth/initData | undone open");
    Own(RICHER);
    Mine().coin = 110, Mine().gem = 102;
    server.answers["club/createV2"] = {R"({"success": true, "gem": 102})"};
    if (isSameWish) {
      EXPECT_EQ(Found(), "user/getProfile auth/initData club/createV2 | founded open");
    } else {
      server.answers["user/updateUsername"] = {R"({"success": true})"};
      SendApiRequest(std::make_shared<UpdateUsernameRequest>(), Progress::SHOWN);
      Pass(1);
      EXPECT_EQ(TakeAsked() + "| " + founder.heard, "user/updateUsername | renamed ");
    }
  }
}

TEST_F(BookingManagerTest, InDoubtItWasBooked) {
  server.answers["club/createV2"] = LOST;
  Own(POORER);
  EXPECT_EQ(Found(), "club/createV2 user/getProfile auth/initData | unknown closed");
  Own(INVENTORY);
  server.answers["user/getProfile"] = LOST;
  EXPECT_EQ(Found(), "club/createV2 user/getProfile user/getProfile auth/initData | unknown closed");
}

// The mediator and the chat are told by those who hear of a success.
TEST_F(BookingManagerTest, ANameThatTheCheckFindsIsASuccess) {
  Own(INVENTORY);
  server.answers["user/updateUsername"] = LOST;
  server.answers["user/getProfile"] = {
      R"({"success": true, "user": {"id": 7, "username": "Striker", "level": 9}})"};
  auto request = std::make_shared<UpdateUsernameRequest>();
  request->username = "Striker";
  request->isFree = true;
  SendApiRequest(request, Progress::SHOWN);
  Pass(1);
  EXPECT_EQ(founder.heard, "renamed ");
  EXPECT_EQ(GetUser()->username, "Striker");
  EXPECT_TRUE(GetInventory()->isFreeUsernameChangeUsed);
}

}  // namespace
