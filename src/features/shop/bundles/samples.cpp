#include <vector>

#include "engine/tween.h"
#include "features/samples/sample_rewards.h"
#include "features/samples/sample_world.h"
#include "features/shop/bundles/bundle_dialog.h"
#include "features/shop/bundles/bundle_manager.h"
#include "model/account/requests.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/shop/bundle_records.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/responses.h"
#include "model/shop/types.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

// ---- What there is besides the sample catalogue

int AddItem(ItemType type, const char* key) {
  auto item = std::make_shared<Item>();
  item->id = 7000 + int(type);
  item->type = type;
  item->key = key;
  known.items.AddUnlisted(item);
  return item->id;
}

int AddOffer(OfferType type) {
  auto offer = std::make_shared<Offer>();
  offer->id = 8000 + int(type);
  offer->type = type;
  known.offers.AddUnlisted(offer);
  return offer->id;
}

// ---- The offers

struct Present {
  int itemId = 0, offerId = 0;  // one of them
  int count = 1, group = 0;     // of those in a group the player chooses one
};

Ref<Bundle> MakeBundle(int id, const char* key, const char* text, PriceType priceType, float price,
                       int discount, const std::vector<Present>& presents) {
  auto bundle = std::make_shared<Bundle>();
  bundle->id = id;
  bundle->prefabKey = key;
  bundle->stringKey = text;
  bundle->analyticsKey = key;
  bundle->priceType = priceType;
  bundle->price = price;
  if (discount) bundle->discountPercentage = discount;
  bundle->purchaseLimit = bundle->startLimit = -1;
  bundle->sortOrder = id;
  for (const Present& present : presents) {
    auto item = std::make_shared<BundleItem>();
    item->id = 100 * id + int(bundle->bundleItems.size());
    item->count = present.count;
    if (present.itemId) item->itemId = present.itemId;
    if (present.offerId) item->offerId = present.offerId;
    if (present.group) item->group = present.group;
    bundle->bundleItems.push_back(item);
  }
  return bundle;
}

List<Ref<Bundle>> MakeBundles() {
  const int COIN = 1, GEM = 2, CARDS = 1004, HERO = 1102, BALL = 2002,
            CELEBRATION = 4007;  // of the catalogue
  const int noAds = AddItem(ItemType::NO_ADS, "remove_ads"),
            banner = AddItem(ItemType::SCORE_BANNER, "sb_fire");
  const int explosion = AddItem(ItemType::GOAL_EXPLOSION, "ge_stars"),
            trail = AddItem(ItemType::BALL_TRAIL, "bt_fire");
  const int pack = AddOffer(OfferType::CHARACTER_PACK_REGULAR), lol = AddOffer(OfferType::EMOJI_BOX_LOL);
  const int cool = AddOffer(OfferType::EMOJI_BOX_COOL);
  List<Ref<Bundle>> bundles;
  bundles.push_back(MakeBundle(1, "starter_pack", "STARTER_PACK", PriceType::GEM, 400, 80,
                               {{GEM, 0, 50},
                                {COIN, 0, 1500},
                                {HERO, 0, 3},
                                {banner},
                                {BALL},
                                {explosion},
                                {CELEBRATION},
                                {trail},
                                {0, pack},
                                {0, lol},
                                {noAds}}));
  bundles.push_back(MakeBundle(2, "goal_rush", "MIXED_OFFER", PriceType::GEM, 480, 60,
                               {{CARDS, 0, 20}, {BALL, 0, 1, 1}, {BALL + 1, 0, 1, 1}, {COIN, 0, 2500}}));
  bundles.push_back(
      MakeBundle(3, "card_packs", "CARD_PACK_OFFER", PriceType::COIN, 900, 40, {{0, pack}, {GEM, 0, 10}}));
  bundles.back()->duration = 600;
  bundles.push_back(MakeBundle(4, "ads_for_coins", "AD_CURRENCY_OFFER", PriceType::REWARDED_AD, 3, 0,
                               {{COIN, 0, 800}, {GEM, 0, 10}}));
  bundles.push_back(
      MakeBundle(5, "emoji_box", "EMOJI_BOX", PriceType::GEM, 30, 25, {{0, lol, 1, 1}, {0, cool, 1, 1}}));
  for (int id : {6, 7, 8}) {
    bundles.push_back(MakeBundle(id, "", "", PriceType::GEM, 250, 0,
                                 {{HERO - 8 + id, 0, id - 4}, {COIN, 0, 1000}, {CARDS, 0, 10}}));
    bundles.back()->group = 1;
    bundles.back()->groupSortOrder = id;
  }
  bundles.push_back(MakeBundle(9, "choose_one", "EL_CLASICO_CHOOSE_ONE", PriceType::GEM, 450, 40,
                               {{HERO}, {COIN, 0, 1000}, {noAds}}));
  bundles.back()->group = 1;
  bundles.back()->groupSortOrder = 9;
  return bundles;
}

// Offers are only there on the main screen.
void ShowOffer(int id) {
  FillWorldWithSamples();
  FillSampleCatalogue();
  known.config->autoBundleShowInterval = 2'000'000'000;  // none shows itself
  auto data = std::make_shared<GetInitDataResponse>();
  data->bundles = MakeBundles();
  data->userBundleStatistics = std::make_shared<GetUserBundleStatisticsResponse>();
  HearFromBackend<GetInitDataRequest>(data);
  BaseController::StartActivity(ActivityType::MAIN);
  Tween::After(*BundleManager::GetInstance(), 0.5f, [id] {
    BundleManager::GetInstance()->CheckExpirations();
    BundleDialog::Show(*BaseController::GetCurrentActivity(), id);
  });
}

const Sample SAMPLES[] = {
    {"BundleDialog", [] { ShowOffer(2); }},         {"BundleDialogStarter", [] { ShowOffer(1); }},
    {"BundleDialogQuick", [] { ShowOffer(3); }},    {"BundleDialogForAds", [] { ShowOffer(4); }},
    {"BundleDialogEmojiBox", [] { ShowOffer(5); }}, {"BundleDialogChooseOne", [] { ShowOffer(9); }},
};

}  // namespace
