#include <fstream>
#include <nlohmann/json.hpp>

#include "api/api_manager.h"
#include "features/collection/character_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/match/end/match_end_manager.h"
#include "features/passes/pass_manager.h"
#include "features/shop/bundles/bundle_manager.h"
#include "features/shop/pack_slots/pack_slot_manager.h"
#include "features/shop/purchase.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/clubs/requests.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/requests.h"
#include "model/communities/requests.h"
#include "model/events/requests.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "model/leagues/requests.h"
#include "model/passes/records.h"
#include "model/passes/trophy_road_records.h"
#include "model/rooms/match_messages.h"
#include "model/shop/bundle_records.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/requests.h"
#include "model/shop/types.h"
#include "net/servers.h"
#include "tests/support/game_on_main_screen.h"
#include "ui/progress_dialog.h"

// Every way to pay and to be paid, on a line that loses what it can.

namespace {

template <class Request>
Ref<Request> Make(const std::function<void(Request&)>& fill = {}) {
  auto request = std::make_shared<Request>();
  if (fill) fill(*request);
  return request;
}
void Send(const Ref<ApiRequest>& request) { SendApiRequest(request, Progress::SHOWN); }

void BuyFromStore(int id, bool isBoughtWithAd) {
  StoreItem item;
  item.id = id;
  item.price = 600;
  item.priceType = PriceType::COIN;
  InventoryManager::SendBuyStoreItemRequest(item, ProductType::BALL, isBoughtWithAd);
}
void BuyFromShop(ShopProductType shelf, int id, float price, PriceType priceType) {
  Send(Make<BuyRequest>([=](BuyRequest& request) {
    request.shopProductType = shelf;
    request.productId = id;
    request.productType = ProductType::NONE;
    request.price = price;
    request.priceType = priceType;
  }));
}
// `item` is the place of what is chosen, where there is a choice.
void BuyBundle(int id, std::optional<size_t> item = {}) {
  const Ref<Bundle> bundle = BundleManager::GetInstance()->GetBundleById(id);
  BundlePurchasePayload choice;
  choice.bundleId = id;
  if (item) {
    auto selected = std::make_shared<BundlePurchasePayload::SelectedGroupItemData>();
    selected->group = *bundle->bundleItems[*item]->group;
    selected->itemId = bundle->bundleItems[*item]->id;
    choice.selectedItems = {selected};
  }
  Purchase(*bundle, choice, bundle->price, bundle->priceType).Send();
}
void BuyHeroUpgrade(int id, const Ref<HeroListItem>& hero) {
  const Ref<Bundle> bundle = BundleManager::GetInstance()->GetBundleById(id);
  BundlePurchasePayload choice;
  choice.bundleId = id;
  const auto upgrade = bundle->GetSelectableHeroUpgradeProperty(*hero);
  if (!upgrade) return;
  choice.heroUpgrade = std::make_shared<BundlePurchasePayload::SelectableUpgradeHeroData>();
  choice.heroUpgrade->heroId = hero->hero->id;
  choice.heroUpgrade->price = upgrade->price;
  Purchase(*bundle, choice, upgrade->price, upgrade->priceType).Send();
}
Ref<PackSlot> GetSlot(int id) {
  for (const Ref<PackSlot>& slot : known.packSlots)
    if (slot->id == id) return slot;
  return nullptr;
}
void Boost() {
  auto match = std::make_shared<RankedMatchEndData>();
  match->totalExperience = GetUser()->totalExperience;
  match->rewardExperience = 60;
  MatchEndManager::GetInstance()->BoostRewards(match);
}
template <class Request>
void ClaimStep(int eventId) {  // the first
  Send(Make<Request>([=](Request& request) {
    request.eventId = eventId;
    request.eventStepId = 100 * eventId + 1;
  }));
}
template <class Request>
void ClaimPrize(int eventId) {
  Send(Make<Request>([=](Request& request) { request.eventId = eventId; }));
}

// A new way is a line: what the servers call it, and what a tap does.
const struct Way {
  const char* path;
  void (*pay)();
} WAYS[] = {
    {"shop/buy", [] { BuyFromShop(ShopProductType::CURRENCY, 100, 20, PriceType::GEM); }},
    {"shop/buy", [] { BuyFromShop(ShopProductType::OFFER, 2501, 900, PriceType::COIN); }},
    {"shop/buy", [] { BuyFromShop(ShopProductType::GEM_BANK, 2, 600, PriceType::COIN); }},
    {"store/buy", [] { BuyFromStore(10103, false); }},
    {"store/buy", [] { BuyFromStore(10107, true); }},
    {"store/buyCustomSkin",
     [] {
       Send(Make<BuySkinRequest>([](BuySkinRequest& request) {
         request.productIds = {10711};
         request.property = "{}";
         request.price = 100;
         request.priceType = PriceType::COIN;
       }));
     }},
    {"club/createV2",
     [] {
       Send(Make<CreateClubRequest>([](CreateClubRequest& request) {
         request.name = "Sunday Foxes";
         request.description = "Come in!";
         request.clubBadgeProperty = ToJson(*ClubBadge::CreateDefault());
       }));
     }},
    {"community/create",
     [] {
       Send(Make<CreateCommunityRequest>([](CreateCommunityRequest& request) {
         request.name = "Night Foxes";
         request.description = "Come in!";
       }));
     }},
    {"store/buyCustomClubBadge",
     [] {
       const Ref<ClubBadge> badge = ClubBadge::CreateDefault();
       badge->pattern->key = "club_badge_pattern_2";
       Send(Make<BuyClubBadgeRequest>([&](BuyClubBadgeRequest& request) {
         request.productIds = {10901, 10922};
         request.property = ToJson(*badge);
         request.price = 20;
         request.priceType = PriceType::GEM;
       }));
     }},
    {"hero/open",
     [] {
       auto& characters = *CharacterManager::GetInstance();
       characters.SendClaimHeroRequest(characters.GetHeroListItem(12), true);
     }},
    {"hero/levelUp",
     [] {
       auto& characters = *CharacterManager::GetInstance();
       characters.SendUpgradeHeroRequest(characters.GetHeroListItem(11));
     }},
    {"shop/buy", [] { BuyBundle(3); }},
    {"shop/buy", [] { BuyBundle(4); }},     // for ads
    {"shop/buy", [] { BuyBundle(2, 1); }},  // with a ball of my choice
    {"shop/buy", [] { BuyBundle(6, 0); }},  // a box of emojis
    {"shop/buy", [] { BuyBundle(11); }},    // one of a group
    {"shop/buy", [] { BuyHeroUpgrade(5, CharacterManager::GetInstance()->GetHeroListItem(12)); }},
    {"accessory/open",
     [] {
       auto& characters = *CharacterManager::GetInstance();
       for (const Ref<AccessoryListItem>& item : characters.GetAccessoryListItems(AccessoryType::GLASSES))
         if (item->accessory->id == 2) characters.SendClaimAccessoryRequest(item);
     }},
    {"packetSlot/speedUp",
     [] { Send(Make<SpeedUpSlotRequest>([](SpeedUpSlotRequest& request) { request.slotId = 2; })); }},
    {"packetSlot/collect",
     [] {
       if (GetSlot(1)) PackSlotManager::GetInstance()->Claim(GetSlot(1));
     }},
    {"watchAndEarn/increaseAdWatchCountV2", [] { Send(Make<IncreaseWatchAndEarnAdWatchCountRequest>()); }},
    {"adReward/cardPackWatchAndEarn", [] { Send(Make<CardPackWatchAndEarnRequest>()); }},
    {"adReward/boostMatchEndRewardsByAd", Boost},
    {"socialMediaReward/collect",
     [] {
       Send(Make<GetSocialMediaViewRewardRequest>(
           [](auto& request) { request.socialMediaType = SocialMediaType::YOUTUBE; }));
     }},
    {"promotion/use",
     [] { Send(Make<UsePromoCodeRequest>([](auto& request) { request.promotionCode = "KICKOFF"; })); }},
    {"trophyRoadReward/collect",
     [] { Send(Make<CollectTrophyRewardRequest>([](auto& request) { request.trophyRoadRewardId = 2; })); }},
    {"passReward/collect",
     [] {
       if (const auto& pass = known.freePass)
         PassManager::GetInstance()->ClaimReward(*pass->passRoadRewards[0]);
     }},
    {"dailyEvent/collectReward", [] { ClaimStep<ClaimDailyEventRewardRequest>(1); }},
    {"differentTargetEvent/collectReward", [] { ClaimStep<ClaimDifferentTargetEventRewardRequest>(11); }},
    {"singleTargetEvent/collectReward", [] { ClaimStep<ClaimSingleTargetEventRewardRequest>(21); }},
    {"heroEvent/collectReward", [] { ClaimStep<ClaimHeroEventRewardRequest>(41); }},
    {"singleTargetEvent/collectLeaderboardReward",
     [] { ClaimPrize<ClaimSingleTargetEventLeaderboardRewardRequest>(31); }},
    {"heroEvent/collectLeaderboardReward", [] { ClaimPrize<ClaimHeroEventLeaderboardRewardRequest>(51); }},
    {"dailyLeagueEvent/collectReward", [] { ClaimPrize<ClaimDailyLeagueEventRewardRequest>(61); }},
    {"dailyLeagueEvent/keepStreak",
     [] {
       Send(Make<DailyLeagueEventKeepStreakRequest>([](auto& request) {
         request.priceType = PriceType::GEM;
         request.price = 30;
       }));
     }},
    {"pickTheWinnerEvent/collectReward",
     [] {
       Send(Make<CollectPickTheWinnerEventRewardRequest>([](auto& request) {
         request.eventId = 71;
         request.matchId = 1;
       }));
     }},
    {"user/updateUsername",
     [] {
       Send(Make<UpdateUsernameRequest>([](UpdateUsernameRequest& request) {
         request.username = "Striker";
         request.isFree = !GetInventory()->isFreeUsernameChangeUsed;
       }));
     }},
};

struct BookingPlayTest : GameOnMainScreen {
  // Somebody for whom there is something in every way.
  BookingPlayTest() {
    End();
    Stop();
    std::ifstream(folder / "world.json") >> mStart;
    nlohmann::json& account = mStart["accounts"][0];
    nlohmann::json& user = account["user"];
    nlohmann::json& inventory = user["inventory"];
    user["level"] = 9;
    user["totalExperience"] = 5000;
    user["maxTrophyRoadTrophy"] = user["trophyRoadTrophy"] = 60;
    inventory["coin"] = 20000;
    inventory["gem"] = 2000;
    auto& events = account["events"];
    auto takePart = [&events](int eventId, bool isOver, const char* progress) {
      events[std::to_string(eventId)] = {{"endDate", isOver ? 0 : 2'000'000'000},
                                         {"displayEndDate", 2'000'000'000},
                                         {"progress", 0},
                                         {"step", 0},
                                         {"collected", nlohmann::json::array()}};
      events[std::to_string(eventId)].merge_patch(nlohmann::json::parse(progress));
    };
    takePart(1, false, "{}");
    takePart(11, false, R"({"step": 1})");
    takePart(21, false, R"({"progress": 3})");
    takePart(41, false, R"({"progress": 10})");
    takePart(31, true, R"({"progress": 9999})");
    takePart(51, true, R"({"progress": 9999})");
    takePart(61, true, R"({"isJoined": true, "score": 45})");
    takePart(62, false, R"({"isJoined": true, "lost": 2})");
    for (int cards : {51, 52, 72})
      inventory["inventoryItems"].push_back(
          {{"id", FIRST_ENTRY_ID + cards}, {"itemId", cards}, {"count", 60}});
    account.merge_patch(nlohmann::json::parse(R"({"cardsForAds": 1, "guesses": [{"id": 1, "guess": 1}],
        "boostable": {"rewardTrophy": 25, "rewardCoin": 50, "rewardGem": 2, "rewardExperience": 60, "rewardVexoPass": 0, "presents": []},
        "pass": {"endDate": 2000000000, "points": 60, "taken": []},
        "packSlots": [
          {"id": 1, "startDate": 0, "endDate": 0, "price": 25, "openDuration": 600, "isLocked": true, "offerId": 100},
          {"id": 2, "startDate": 0, "endDate": 2000000000, "price": 5, "openDuration": 600, "isLocked": false, "offerId": 100}],
        "gemBank": {"gem": 75, "level": 2, "gemBankLevel":
          {"id": 2, "level": 2, "maxGem": 75, "price": 600, "priceType": 2, "analyticsKey": "gem_bank_2"}}})"));
    Start();
    Begin();
  }
  void BeginAnew() {
    End();
    Stop();
    nlohmann::json world;
    std::ifstream(folder / "world.json") >> world;
    mStart["accounts"][0]["tokens"] =
        world["accounts"][0]["tokens"];  // the device's key is renewed each time
    std::ofstream(folder / "world.json") << mStart;
    Try("{}");
    Start();
    Begin();
    Await("the main screen", IsOnMainScreen);
  }
  // What the player owns, without the gem bank: it is only counted while no dialog waits.
  static std::string GetThings() {
    std::string owned = GetOwned();
    const size_t bank = owned.find("gem bank");
    return bank == std::string::npos ? owned : owned.erase(bank, owned.find('\n', bank) + 1 - bank);
  }
  static void AwaitAnswers() {
    Wait(0.1f);
    Await("all answers", [] { return !ApiManager::GetInstance()->IsWaiting() && !Get<ProgressDialog>(); });
    Wait(0.1f);
  }
  // What the account holds. Packs bring any cards, and 5 coins for one that is of no use, so that these are counted
  // together.
  std::string GetSum() const {
    nlohmann::json world;
    std::ifstream(folder / "world.json") >> world;
    const nlohmann::json& account = world["accounts"][0];
    const nlohmann::json& user = account["user"];
    const nlohmann::json& inventory = user["inventory"];
    int cards = 0;
    std::multiset<std::string> things;
    for (const nlohmann::json& entry : inventory["inventoryItems"]) {
      const int id = entry["itemId"];
      if ((id >= 51 && id < 61) || (id >= 71 && id < 81))
        cards += int(entry["count"]);
      else
        things.insert(std::to_string(id) + "/" + std::to_string(entry.value("level", 0)));
    }
    std::string sum = "gem " + inventory["gem"].dump() + " coin and cards " +
                      std::to_string(int(inventory["coin"]) + 5 * cards) + " name " +
                      std::string(user["username"]) + " trophies " + user["trophyRoadTrophy"].dump() +
                      " slots " + account["packSlots"].dump();
    for (const std::string& thing : things) sum += " " + thing;
    return sum;
  }

 private:
  nlohmann::json mStart;
};

TEST_F(BookingPlayTest, WhateverGetsLostIsPaidOnceAndBothSidesAgree) {
  BeginAnew();
  std::map<std::string, std::string> sums;  // after each way, when all goes well
  for (const Way& way : WAYS) {
    SCOPED_TRACE(way.path);
    const std::string before = GetSum();
    way.pay();
    AwaitAnswers();
    EXPECT_NE(GetSum(), before);
  }
  const std::string expected = GetSum();

  BeginAnew();  // the answer is lost, and the player tries again unless it has come
  for (const Way& way : WAYS) {
    SCOPED_TRACE(way.path);
    Try(R"({"cutOff": ")" + std::string(way.path) + R"("})");
    const std::string before = GetThings();
    way.pay();
    AwaitAnswers();
    Try("{}");
    EXPECT_NE(GetThings(), before);
    if (GetThings() == before) way.pay();
    AwaitAnswers();
    ExpectBothSidesAgree();
  }
  EXPECT_EQ(GetSum(), expected);

  BeginAnew();  // the line breaks before anything is booked, and one tap more does it
  for (const Way& way : WAYS) {
    SCOPED_TRACE(way.path);
    Try(R"({"cutOffBefore": ")" + std::string(way.path) + R"("})");
    const std::string before = GetThings();
    way.pay();
    AwaitAnswers();
    Try("{}");
    EXPECT_EQ(GetThings(), before);
    EXPECT_FALSE(Get<AlertDialog>()) << "the way is free";
    way.pay();
    AwaitAnswers();
    EXPECT_NE(GetThings(), before);
    ExpectBothSidesAgree();
  }
  EXPECT_EQ(GetSum(), expected);

  BeginAnew();  // tapped twice
  for (const Way& way : WAYS) {
    SCOPED_TRACE(way.path);
    way.pay();
    way.pay();
    AwaitAnswers();
    ExpectBothSidesAgree();
  }
  EXPECT_EQ(GetSum(), expected);

  BeginAnew();  // killed before any answer
  for (const Way& way : WAYS) {
    const std::string before = GetSum();
    way.pay();
    EXPECT_TRUE(WaitFor([&] { return GetSum() != before; })) << way.path;
  }
  End();
  Begin();
  Await("the main screen", IsOnMainScreen);
  EXPECT_EQ(GetSum(), expected);
}

}  // namespace
