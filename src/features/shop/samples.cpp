#include "core/controller/telling.h"
#include "core/tools/date_utils.h"
#include "features/samples/sample_rewards.h"
#include "features/shop/pack_info_dialog.h"
#include "features/shop/shop_fragment.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "model/shop/types.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

Ref<Offer> AddOffer(int id, int type, PriceType priceType, float price, const Ref<Item>& item = nullptr) {
  auto offer = std::make_shared<Offer>();
  offer->id = id;
  offer->type = OfferType(type);
  offer->priceType = priceType;
  offer->price = price;
  if (item) {
    auto part = std::make_shared<OfferItem>();
    part->itemId = item->id;
    part->duration = 3600;
    offer->offerItems.push_back(part);
  }
  known.offers.AddUnlisted(offer);
  return offer;
}

Ref<Item> AddItem(int id, ItemType type, const char* key) {
  auto item = std::make_shared<Item>();
  item->id = id;
  item->type = type;
  item->key = key;
  known.items.AddUnlisted(item);
  return item;
}

Ref<PackInfo> MakePackInfo(int offerId, int count, int64_t endDate) {
  auto info = std::make_shared<PackInfo>();
  info->offerId = offerId;
  info->count = count;
  info->endDate = endDate;
  return info;
}

// Prices get longer from card to card.
Ref<GetShopResponse> MakeShelf(ShopMenuType menuType) {
  auto response = std::make_shared<GetShopResponse>();
  response->success = true;
  std::vector<int> types;
  std::vector<Ref<Item>> items;
  switch (menuType) {
    case ShopMenuType::CARD_PACK:
      types = {104, 100, 101, 102, 103, 106, 105, 500, 501, 502};
      response->packetInfos = {MakePackInfo(1, 4, DateUtils::GetEpochTimeSec() + 3)};
      break;
    case ShopMenuType::BOOSTER:
      types = {600, 601, 602};
      for (ItemType type : {ItemType::BOOSTER_EXP_2X, ItemType::BOOSTER_TROPHY_2X, ItemType::BOOSTER_PASS_2X})
        items.push_back(AddItem(9040 + int(items.size()), type, ""));
      break;
    case ShopMenuType::BALL:
      types = {300, 301, 302};
      break;
    case ShopMenuType::GOAL_CELEBRATION:
      types = {400, 401, 402};
      break;
    case ShopMenuType::EMOJI:
      types = {201, 202, 203, 204, 205, 207, 208, 213, 214, 215, 216, 217, 218, 219};
      break;
    case ShopMenuType::BALL_TRAIL:
      for (const char* key : {"bt_fire", "bt_rainbow", "bt_stars"})
        items.push_back(AddItem(9000 + int(items.size()), ItemType::BALL_TRAIL, key));
      break;
    case ShopMenuType::SCORE_BANNER:
      for (const char* key : {"sb_sunrise", "sb_fire", "sb_final"})
        items.push_back(AddItem(9010 + int(items.size()), ItemType::SCORE_BANNER, key));
      break;
    case ShopMenuType::GOAL_EMOJI:
      for (const char* key : {"goal_emoji_dance", "goal_emoji_roar", "goal_emoji_crown"})
        items.push_back(AddItem(9020 + int(items.size()), ItemType::GOAL_EMOJI, key));
      break;
    default:
      break;
  }
  const PriceType PAID_IN[] = {PriceType::COIN, PriceType::GEM, PriceType::CASH};
  const float PRICES[] = {60, 900, 12500, 1234567};
  for (size_t i = 0; i < std::max(types.size(), items.size()); i++) {
    const bool isFree = !types.empty() && types[i] == 104;
    AddOffer(int(i) + 1, types.empty() ? 0 : types[i], isFree ? PriceType::REWARDED_AD : PAID_IN[i % 3],
             PRICES[i % 4], items.empty() ? nullptr : items[i]);
    response->offerIds.push_back(int(i) + 1);
  }
  if (menuType != ShopMenuType::CURRENCY) return response;
  for (int type : {1, 2, 3, 4, 5, 6, 100, 101, 102, 103, 104, 200, 201, 202}) {
    auto pack = std::make_shared<Pack>();
    auto part = std::make_shared<PackItem>();
    const ItemType currency = type < 100 ? ItemType::GEM : type < 200 ? ItemType::COIN : ItemType::CASH;
    part->itemId = AddItem(9030 + int(currency), currency, "")->id;
    part->count = (type % 100 + 1) * 250;
    pack->type = CurrencyPackType(type);
    pack->priceType = PAID_IN[size_t(type) % 3];
    pack->price = float(type % 100 * 30 + 20);
    pack->bonus = type % 2 ? "" : "20";
    pack->packItems.push_back(part);
    response->packs.push_back(pack);
  }
  return response;
}

void ShowShelf(ShopMenuType menuType) {
  FillSampleCatalogue();
  BaseActivity& activity = *BaseController::GetCurrentActivity();
  ShopFragment::Start(activity, menuType);
  Tween::After(activity, 0.3f, [menuType] {
    auto request = std::make_shared<GetShopRequest>();
    request->menuType = menuType;
    const Ref<GetShopResponse> response = MakeShelf(menuType);
    response->SetRequest(request);
    TellAnswer(response);
  });
}

void ShowPack(int type, PriceType priceType, int secondsToWait) {
  FillSampleCatalogue();
  const Ref<Offer> offer = AddOffer(1, type, priceType, 80);
  PackInfoDialog::Show(*BaseController::GetCurrentActivity(), offer,
                       MakePackInfo(1, 12, DateUtils::GetEpochTimeSec() + secondsToWait));
}

const Sample SAMPLES[] = {
    {"ShopFragment", [] { ShowShelf(ShopMenuType::CARD_PACK); }},
    {"ShopFragmentCurrency", [] { ShowShelf(ShopMenuType::CURRENCY); }},
    {"ShopFragmentBooster", [] { ShowShelf(ShopMenuType::BOOSTER); }},
    {"ShopFragmentBall", [] { ShowShelf(ShopMenuType::BALL); }},
    {"ShopFragmentBallTrail", [] { ShowShelf(ShopMenuType::BALL_TRAIL); }},
    {"ShopFragmentEmoji", [] { ShowShelf(ShopMenuType::EMOJI); }},
    {"ShopFragmentGoalEmoji", [] { ShowShelf(ShopMenuType::GOAL_EMOJI); }},
    {"ShopFragmentGoalCelebration", [] { ShowShelf(ShopMenuType::GOAL_CELEBRATION); }},
    {"ShopFragmentSoldOut", [] { ShowShelf(ShopMenuType::GOAL_EXPLOSION); }},
    {"ShopFragmentScoreBanner", [] { ShowShelf(ShopMenuType::SCORE_BANNER); }},
    {"PackInfoDialog", [] { ShowPack(101, PriceType::GEM, 0); }},
    {"PackInfoDialogFree", [] { ShowPack(104, PriceType::REWARDED_AD, 0); }},
    {"PackInfoDialogLater", [] { ShowPack(104, PriceType::REWARDED_AD, 4000); }},
};

}  // namespace
