/*
 * Walks the tables of requests and socket messages and checks that their entries fit together, so
 * that a new entry is covered without a test of its own. Requests are made from their RecordType
 * and give their method, path and answer class; messages are read from text or bytes and must
 * arrive at the right class and table row. Rows and classes are compared by address, so there has
 * to be one object for each. Selected request bodies are spelled out instead, and the encryption
 * switch in ModelHooks is shared state.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <set>

#include "model/account/requests.h"
#include "model/app_types.h"
#include "model/collection/requests.h"
#include "model/events/requests.h"
#include "model/hooks.h"
#include "model/match/requests.h"
#include "model/response.h"
#include "model/shop/product_types.h"
#include "model/shop/requests.h"
#include "tests/model/record_samples.h"

namespace {

TEST(WireCatalogueTest, EveryOperationHasItsRequestPathAndAnswer) {
  std::set<ApiMethodType> methods;
  for (const RecordType* type : AllRequestTypes()) {
    auto request = std::static_pointer_cast<ApiRequest>(type->make());
    // insert reports false for a method already seen, so two requests can't claim the same one.
    EXPECT_TRUE(methods.insert(request->GetApiMethod()).second) << type->name;
    EXPECT_FALSE(GetName(request->GetApiMethod()).empty()) << type->name;
    EXPECT_FALSE(request->GetPath().empty()) << type->name;
    // The dynamic cast gives null for an answer class that isn't a BaseResponse, and the ASSERT
    // stops before it is used. An answer with no content must count as an error.
    auto answer = std::dynamic_pointer_cast<BaseResponse>(FromJson("{}", request->GetResponseClassType()));
    ASSERT_TRUE(answer) << type->name;
    EXPECT_TRUE(answer->IsError());
  }
  // Together with the uniqueness above, equal counts mean that no method is left without a
  // request.
  EXPECT_EQ(methods.size(), TextsOf(ApiMethodType{}).size());
}

// A new answer that gives or takes something makes this fail until its request says so.
TEST(WireCatalogueTest, WhatIsGivenOrTakenIsBooked) {
  // Field names are compared whole, so goods under a new name have to be added here to be noticed.
  const std::set<std::string_view> CHANGED = {
      "gem", "coin", "cash", "rewardCoin", "inventoryItem", "isPurchased", "isNotEnoughBalance"};
  const std::set<std::string_view> HARMLESS = {"GetResourcesRequest",         // what there is
                                               "CheckSeasonRequest",          // is answered alike each time
                                               "UpdateSkinPropertyRequest"};  // the same skin
  for (const RecordType* type : AllRequestTypes()) {
    if (HARMLESS.contains(type->name)) continue;
    const auto request = std::static_pointer_cast<ApiRequest>(type->make());
    const auto answer = FromJson("{}", request->GetResponseClassType());
    // The answer was read from an empty object, so the search by name depends on unset fields
    // being written too.
    const auto fields = nlohmann::json::parse(ToJson(*answer, true));
    const bool isChanging = std::ranges::any_of(CHANGED, [&](auto field) { return fields.contains(field); });
    if (!isChanging) continue;
    EXPECT_TRUE(dynamic_cast<BookedRequest*>(request.get())) << type->name;
  }
}

// Takes the id as a pointer to member, so that one check serves the separate row classes of
// mediator and chat.
template <class SocketType>
void CheckIds(int SocketType::* id) {
  std::set<int> ids;
  for (const SocketType* type : SocketType::ALL) EXPECT_TRUE(ids.insert(type->*id).second) << type->name;
}

TEST(WireCatalogueTest, EveryMessageIsReadIntoItsClass) {
  CheckIds(&MediatorSocketDataType::typeId);
  CheckIds(&ChatSocketDataType::typeId);
  for (auto* type : MediatorSocketDataType::ALL) {
    if (type == MediatorSocketDataType::UNDEFINED) continue;
    auto sample = std::static_pointer_cast<BaseMediatorSocketData>(MakeSample(*type->classType));
    // The class to read is chosen by this number in the text, so it must be set before writing.
    sample->type = type->typeId;
    auto data = ReadMediatorSocketData(ToJson(*sample));
    ASSERT_TRUE(data) << type->name;
    EXPECT_EQ(&data->Type(), type->classType);
    EXPECT_EQ(data->GetDataType(), type);
  }
  for (auto* type : ChatSocketDataType::ALL) {
    if (type == ChatSocketDataType::UNDEFINED) continue;
    // The type alone must be enough to make the right chat class, with the other fields absent.
    auto data = ReadChatSocketData("{\"type\":" + std::to_string(type->typeId) + "}");
    ASSERT_TRUE(data) << type->name;
    EXPECT_EQ(&data->Type(), type->classType);
    EXPECT_EQ(data->GetDataType(), type);
  }
  // Every possible byte gets a row: 0 to 36 their own, and the rest, such as 200, row 0 instead of
  // null.
  for (int id = 0; id < 256; id++) EXPECT_EQ(GameSocketDataType::GetById(uint8_t(id))->id, id <= 36 ? id : 0);
  for (auto* type : GameSocketDataType::ALL) {
    auto data = std::static_pointer_cast<BaseGameSocketData>(MakeSample(*type->classType));
    EXPECT_EQ(data->GetDataType(), type);
    // No cipher is given on either side, so what is tested is the binary layout alone.
    auto read = ReadGameSocketData(data->ToByteArray(nullptr), nullptr);
    ASSERT_TRUE(read) << type->name;
    EXPECT_TRUE(EqualsJson(*read, *data)) << type->name;
  }
}

TEST(WireCatalogueTest, BodiesHoldWhatTheServersExpect) {
  GetInitDataRequest initData;
  SetUserMetricsRequest metrics;
  metrics.id = 7;
  metrics.adImpression = "3";
  BuySkinRequest skin;
  // Price and product type are set here but must not appear in the body, which holds only
  // productIds.
  skin.price = 80;
  skin.productType = ProductType::SKIN;
  BuyRequest bundle;
  // The payload is JSON text kept as a string, so its quotes come out escaped in the body.
  bundle.payload = R"({"bundleId":4})";
  AddVexoAnalyticsEventRequest analytics;
  GetPickTheWinnerEventLeaderboardRequest leaderboard;
  GuestRegisterRequest guest;
  // The table holds references, so the requests above must be locals that outlive it. Whole texts
  // are compared, which makes the order of the fields count as well.
  const struct {
    const Record& request;
    const char* body;
  } cases[] = {
      {initData,
       R"({"inventory":true,"club":true,"communities":true,"pass":true,"userPacketSlots":true,)"
       R"("playerPowerConfig":true,"assetServers":true,"userBundleStatistics":true,"userMetrics":true,)"
       R"("trophyRoadRewards":true,"season":true,"userGemBank":true,"userWatchAndEarn":true,"userEvents":true,)"
       R"("watchAndEarnVersion":2,"leagues":false,"trophyRoadBadges":false,"iapProducts":false,)"
       R"("countries":false,"items":false,"offers":false,"boxes":false,"characters":false,"bundles":false,)"
       R"("watchAndEarnLevels":false,"differentTargetEvents":false,"singleTargetEvents":false,)"
       R"("dailyEvents":false,"dailyLeagueEvents":false,"heroEvents":false,"userSettings":false,)"
       R"("userPrefs":false,"isRequestSendingFromSplash":false})"},
      {metrics, R"({"id":7,"adImpression":"3"})"},
      {skin, R"({"productIds":[]})"},
      {bundle, R"({"productId":0,"shopProductType":0,"payload":"{\"bundleId\":4}"})"},
      {analytics, R"({"events":[]})"},
      {leaderboard, R"({"eventId":0,"offset":0,"limit":20})"},
      {guest, R"({"deviceType":3})"},
  };
  for (const auto& [request, body] : cases) EXPECT_EQ(ToJson(request), body);
}

TEST(WireCatalogueTest, TheFirstRequestIsEncipheredWhateverTheBuild) {
  // GetInitConfigRequest ignores the switch, GetConfigRequest obeys it. The switch outlives this
  // test, so it is left on for whatever runs next.
  ModelHooks::sIsApiEncryptionEnabled = false;
  EXPECT_TRUE(GetInitConfigRequest().IsEncryptionEnabled());
  EXPECT_FALSE(GetConfigRequest().IsEncryptionEnabled());
  ModelHooks::sIsApiEncryptionEnabled = true;
}

}  // namespace
