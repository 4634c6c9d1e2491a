#include <gtest/gtest.h>

#include "model/clubs/responses.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/collection/skin_records.h"
#include "model/events/pick_the_winner_records.h"
#include "model/events/requests.h"
#include "model/events/responses.h"
#include "model/friends/responses.h"
#include "model/leagues/requests.h"
#include "model/rewards/records.h"
#include "model/rewards/responses.h"
#include "model/shop/bundle_records.h"
#include "model/shop/product_types.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "tests/support/catalogue_test.h"

namespace {

class ResponsesTest : public CatalogueTest {
 protected:
  // The ids of store items, in a list of what they sell.
  template <class T>
  static std::vector<int> StoreIdsOf(const std::vector<Ref<T>>& pieces) {
    std::vector<int> ids;
    for (const Ref<T>& piece : pieces) ids.push_back(piece->storeItemId);
    return ids;
  }
};

TEST_F(ResponsesTest, AStatusTellsTheError) {
  const struct {
    int status;
    ApiErrorType type;
  } cases[] = {
      {0, ApiErrorType::NO_CONNECTION},  {200, ApiErrorType::UNKNOWN},      {400, ApiErrorType::BAD_REQUEST},
      {401, ApiErrorType::AUTH_FAILURE}, {403, ApiErrorType::AUTH_FAILURE}, {404, ApiErrorType::UNKNOWN},
      {405, ApiErrorType::NOT_ALLOWED},  {406, ApiErrorType::NO_CONTENT},   {408, ApiErrorType::TIMEOUT},
      {500, ApiErrorType::SERVER},       {502, ApiErrorType::BAD_GATEWAY},
  };
  BaseResponse answer;
  for (const auto& [status, type] : cases) {
    answer.SetStatusCode(status);
    EXPECT_EQ(answer.GetApiErrorType(), type) << status;
  }
  answer.SetHttpRequestState(HttpRequestState::TIMED_OUT);
  EXPECT_EQ(answer.GetApiErrorType(), ApiErrorType::TIMEOUT);
  answer.SetHttpRequestState(HttpRequestState::CONNECTION_TIMED_OUT);
  EXPECT_EQ(answer.GetApiErrorType(), ApiErrorType::NO_CONNECTION);
  answer.SetHttpRequestState(HttpRequestState::ABORTED);
  EXPECT_EQ(answer.GetApiErrorType(), ApiErrorType::UNKNOWN);
}

TEST_F(ResponsesTest, ARewardKnowsWhatWasAskedFor) {
  auto answer = FromJson<BuyResponse>(
      R"({"rewards":[{"inventoryItems":[{"id":1},{"id":2}]},{},{"inventoryItems":[{"id":3}]}]})");
  std::vector<Ref<InventoryItem>> items = answer->GetAllInventoryItems();
  ASSERT_EQ(items.size(), 3U);
  EXPECT_EQ(items[2], answer->rewards[2]->inventoryItems[0]);

  EXPECT_EQ(answer->GetProductType(), ProductType::NONE);
  answer->SetRequest(std::make_shared<ClaimDailyEventRewardRequest>());
  EXPECT_EQ(answer->GetProductType(), ProductType::NONE);
  auto trophy = std::make_shared<CollectTrophyRewardRequest>();
  trophy->productType = ProductType::HERO;
  answer->SetRequest(trophy);
  EXPECT_EQ(answer->GetProductType(), ProductType::HERO);

  auto skin = std::make_shared<BuySkinRequest>();
  skin->productType = ProductType::SKIN;
  answer->SetRequest(skin);
  EXPECT_EQ(answer->GetProductType(), ProductType::SKIN);
  EXPECT_FALSE(answer->GetBundlePurchasePayload());
  auto bundle = std::make_shared<BuyRequest>();
  answer->SetRequest(bundle);
  EXPECT_FALSE(answer->GetBundlePurchasePayload());
  bundle->payload = R"({"bundleId":4})";
  EXPECT_EQ(answer->GetBundlePurchasePayload()->bundleId, 4);
}

TEST_F(ResponsesTest, TheEndOfASeasonComparesBothLeagues) {
  Ref<League> old = Add<League>(R"({"id":5})"), next = Add<League>(R"({"id":4})");
  known.user->leagueId = 5;
  known.user->rankedTrophy = 900;
  auto answer = FromJson<CheckSeasonResponse>(R"({"trophy":450,"leagueId":4})");
  SeasonOverData data = answer->GetSeasonOverData();
  EXPECT_EQ(data.oldLeague, old);
  EXPECT_EQ(data.newLeague, next);
  EXPECT_EQ(data.oldTrophy, 900);
  EXPECT_EQ(data.newTrophy, 450);
  EXPECT_EQ(data.checkSeasonResponse, answer);
  answer->leagueId = {};
  EXPECT_FALSE(answer->GetSeasonOverData().newLeague);
}

TEST_F(ResponsesTest, FriendsInRoomsComeFirst) {
  auto answer = FromJson<GetFriendsResponse>(
      R"({"friends":[{"id":1,"onlineStatus":2},{"id":2,"onlineStatus":1},{"id":3,"onlineStatus":4}]})");
  EXPECT_EQ(answer->GetOnlineCount(), 2);
  std::vector<int> ids;
  for (const Ref<User>& user : answer->GetFriendsSortedByOnlineStatus()) ids.push_back(user->id);
  EXPECT_EQ(ids, (std::vector{3, 1, 2}));
}

TEST_F(ResponsesTest, TheEditorsListWhatIsOnSale) {
  AddItem(1, ItemType::CLUB_BADGE_BASE);
  AddItem(2, ItemType::CLUB_BADGE_AVATAR);
  auto badges = FromJson<GetClubBadgeItemsResponse>(
      R"({"storeItems":[{"id":10,"itemId":2,"price":5},{"id":11,"itemId":1},{"id":12,"itemId":99},{"id":13}]})");
  EXPECT_EQ(StoreIdsOf(badges->GetPatterns()), (std::vector{11}));
  EXPECT_TRUE(badges->GetBorders().empty());
  std::vector<Ref<ClubBadgePiece>> icons = badges->GetIcons();
  EXPECT_EQ(StoreIdsOf(icons), (std::vector{-1, 10}));
  EXPECT_TRUE(icons[0]->isSelected && icons[0]->key.IsNull() && !icons[1]->isSelected);
  EXPECT_EQ(icons[1]->key, "item_2");

  Add<Item>(R"({"id":3,"type":20,"key":"stripes","properties":"{\"layerCount\":3}"})");
  Add<Item>(R"({"id":4,"type":20,"key":"dots"})");
  auto skins =
      FromJson<GetSkinItemsResponse>(R"({"storeItems":[{"id":20,"itemId":3},{"id":21,"itemId":4}]})");
  std::vector<Ref<SkinPiece>> patterns = skins->GetPatterns();
  EXPECT_EQ(StoreIdsOf(patterns), (std::vector{20, 21}));
  EXPECT_EQ(patterns[0]->layerCount, 3);
  EXPECT_EQ(patterns[0]->variantCount, 1);
  EXPECT_EQ(patterns[1]->layerCount, 1);
  EXPECT_EQ(StoreIdsOf(skins->GetBorders()), (std::vector{-1}));
  EXPECT_EQ(StoreIdsOf(skins->GetIcons()), (std::vector{-1}));
}

TEST_F(ResponsesTest, ReadyMadeSkinsOfMyCountryComeFirst) {
  Add<Country>(R"({"id":3,"countryCode":"TR"})");
  known.user->countryId = 3;
  Add<Item>(R"({"id":1,"type":23,"key":"skin_de"})");
  Add<Item>(R"({"id":2,"type":23,"key":"skin_tr"})");
  Add<Item>(R"({"id":3,"type":23,"key":"skin_fr"})");
  Add<Item>(R"({"id":4,"type":23,"key":"skin_tr_2"})");
  auto answer = FromJson<GetSkinItemsResponse>(
      R"({"storeItems":[{"id":11,"itemId":1},{"id":12,"itemId":2},{"id":13,"itemId":3},{"id":14,"itemId":4}]})");
  auto owned = FromJson<Skin>(R"({"preDesignedKey":"skin_de"})");
  auto skins = answer->GetPreDesignedSkins({owned, std::make_shared<Skin>()});
  EXPECT_EQ(StoreIdsOf(skins), (std::vector{12, 14, 13}));
  EXPECT_TRUE(skins[0]->isSelected);
}

TEST_F(ResponsesTest, CharactersKnowTheirLevelsAndPrices) {
  Add<Item>(R"({"id":1,"type":75,"hero":{"id":100}})");
  auto answer = FromJson<GetCharactersResponse>(
      R"({"heroLevels":[{"heroId":100,"level":1},{"heroId":101,"level":1},{"heroId":100,"level":2}],)"
      R"("characterStoreItems":[{"id":1,"itemId":1},{"id":2,"itemId":1},{"id":3,"itemId":9}]})");
  EXPECT_EQ(answer->GetHeroLevels(100).size(), 2U);
  EXPECT_EQ(answer->GetHeroLevel(100, 2), answer->heroLevels[2]);
  EXPECT_FALSE(answer->GetHeroLevel(100, 3));
  EXPECT_EQ(answer->GetHeroStoreItem(100)->id, 2);
  EXPECT_FALSE(answer->GetHeroStoreItem(101));
  EXPECT_FALSE(answer->GetAccessoryStoreItem(100));
}

TEST_F(ResponsesTest, MatchesCarryTheGuesses) {
  auto answer = FromJson<GetPickTheWinnerEventDetailsResponse>(
      R"({"pickTheWinnerEvent":{"pickTheWinnerMatches":[{"id":1},{"id":2}]},)"
      R"("userPickTheWinnerEvent":{"userPickTheWinnerMatches":[{"id":8,"pickTheWinnerMatchId":2},{"id":9}]}})");
  const auto& matches = answer->GetMatches();
  EXPECT_FALSE(matches.at(0)->userPickTheWinnerMatch);
  EXPECT_EQ(matches.at(1)->userPickTheWinnerMatch->id, 8);
  EXPECT_TRUE(GetPickTheWinnerEventDetailsResponse().GetMatches().empty());
}

TEST_F(ResponsesTest, OffersComeInTheOrderOfTheShelf) {
  Ref<Offer> one = Add<Offer>(R"({"id":1})"), two = Add<Offer>(R"({"id":2})");
  auto answer = FromJson<GetShopResponse>(R"({"offerIds":[2,7,1]})");
  EXPECT_EQ(answer->GetOffers(), (std::vector{two, one}));
}

}  // namespace
