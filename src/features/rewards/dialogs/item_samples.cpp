/*
 * Fills sample screens and opens sample dialogs for rewards, with made-up data. The table at the
 * end ties each name to a function. Galleries fill the screen that they are given, while the
 * dialog samples go through the same Show functions as real rewards. Samples that look up heroes
 * or accessories must call FillSampleCatalogue first, because FindItem searches what it has put
 * into the known items.
 */
#include "core/tools/date_utils.h"
#include "features/rewards/confirm_buy.h"
#include "features/rewards/dialogs/currency_reward_dialog.h"
#include "features/rewards/dialogs/item_reward_dialogs.h"
#include "features/rewards/pictures/ball_view.h"
#include "features/rewards/pictures/effect_views.h"
#include "features/rewards/pictures/emoji_box_view.h"
#include "features/rewards/pictures/reward_item_layout.h"
#include "features/rewards/pictures/score_banner_view.h"
#include "features/samples/sample_rewards.h"
#include "features/samples/sample_world.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/types.h"
#include "ui/sample.h"

namespace {

// The item has its type and key and is otherwise as constructed. It isn't added to the known
// items, so FindItem won't see it.
Ref<Item> MakeItem(ItemType type, const char* key) {
  auto item = std::make_shared<Item>();
  item->type = type;
  item->key = key;
  return item;
}

// Returns the first item whose type and key both match, or null when there is none. OpenHero and
// OpenAccessory use the result directly, so their keys must be in the sample catalogue.
Ref<Item> FindItem(ItemType type, const char* key) {
  for (const Ref<Item>& item : known.items.GetAll()) {
    if (item->type == type && item->key == key) return item;
  }
  return nullptr;
}

Ref<Offer> MakeOffer(OfferType type) {
  auto offer = std::make_shared<Offer>();
  offer->type = type;
  // One item is enough to carry a duration, here 30 * 60 = 1800.
  offer->offerItems = {std::make_shared<OfferItem>()};
  offer->offerItems.front()->duration = 30 * 60;
  return offer;
}

// Experience is doubled for two more minutes.
void StartBooster() {
  const Ref<Item> item = MakeItem(ItemType::BOOSTER_EXP_2X, "booster");
  item->id = 1;
  // The inventory entry refers to its item by id, so the item gets an id and is made known before
  // the entry is added.
  known.items.AddUnlisted(item);
  auto entry = std::make_shared<InventoryItem>();
  entry->id = 50000;
  entry->itemId = item->id;
  entry->isCanExpire = true;
  // 119 seconds from now, so a countdown starts just below two minutes, at 1:59.
  entry->expireDate = DateUtils::GetEpochTimeSec() + 119;
  GetInventory()->inventoryItems.push_back(entry);
}

void FillRewardGallery(Node& screen) {
  // Must come before the lookups below, which search the catalogue.
  FillSampleCatalogue();
  const Ref<Item> hero = FindItem(ItemType::HERO, "hero_sola");
  const Ref<Item> heroCard = FindItem(ItemType::HERO_CARD, "hero_knox");
  const Ref<Item> glassesCard = FindItem(ItemType::ACCESSORY_CARD, "glasses_sport");
  using P = ProductType;
  // Item and offer default to null, so a row names them just where its tile needs them. Where an
  // offer comes without an item, the nullptr in between keeps the places right.
  const struct {
    const ProductType* type;
    int count;
    Ref<Item> item = nullptr;
    Ref<Offer> offer = nullptr;
  } tiles[] = {
      {P::COIN, 2500},
      {P::GEM, 60},
      {P::CASH_PACK_3, 40},
      {P::CHARACTER_PACK_RARE, 1},
      {P::CHARACTER_PACK_LEGENDARY, 3},
      {P::ACCESSORY_PACK_COMMON, 2},
      {P::EMOJI_PACK, 1, nullptr, MakeOffer(OfferType::EMOJI_PACK_COOL)},
      {P::BALL_PACK_COMMON, 5},
      {P::GC_PACK_RARE, 1},
      {P::HERO_CARD, 20, heroCard},
      {P::ACCESSORY_CARD, 4, glassesCard},
      {P::HERO, 1, hero},
      {P::HERO, 4, hero},
      {P::ACCESSORY, 1, glassesCard},
      {P::REMOVE_ADS, 1},
      {P::BOOSTER_EXP_2X, 1, nullptr, MakeOffer(OfferType::BOOSTER_EXP_2X)},
      {P::BOOSTER_TROPHY_2X, 1, nullptr, MakeOffer(OfferType::BOOSTER_TROPHY_2X)},
      {P::BOOSTER_PASS_2X, 1, nullptr, MakeOffer(OfferType::BOOSTER_PASS_2X)},
      {P::BALL, 1, MakeItem(ItemType::BALL, "ball_tiger")},
      {P::EMOJI, 1, MakeItem(ItemType::EMOJI, "emoji_lol_1")},
      {P::GOAL_EMOJI, 1, MakeItem(ItemType::GOAL_EMOJI, "goal_emoji_roar")},
      {P::GOAL_CELEBRATION, 1, MakeItem(ItemType::GOAL_CELEBRATION, "gc_phoenix")},
      {P::GOAL_EXPLOSION, 1, MakeItem(ItemType::GOAL_EXPLOSION, "ge_fire")},
      {P::SCORE_BANNER, 1, MakeItem(ItemType::SCORE_BANNER, "sb_fire")},
      {P::BALL_TRAIL, 1, MakeItem(ItemType::BALL_TRAIL, "bt_rainbow")},
      {P::BOX_RARE, 1},
      {P::PASS, 1},
  };
  // SetData takes its arguments in another order than the fields of the table: offer, item, type,
  // count.
  for (const auto& [type, count, item, offer] : tiles) {
    BaseUtilityController::CreatePrefab<RewardItemLayout>(screen.FindBelow("Tiles"))
        .SetData(offer, item, type, count);
  }
  StartBooster();
}

// Works for each record that can be made empty and has a key, which is what these dialogs and
// previews are given.
template <class Cosmetic>
Cosmetic MakeCosmetic(const char* key) {
  Cosmetic cosmetic;
  cosmetic.key = key;
  return cosmetic;
}

void FillPreviewGallery(Node& screen) {
  FillSampleCatalogue();
  GetPart<BallTrailView>(screen, "BallTrail").SetKey("bt_rainbow");
  GetPart<GoalCelebrationView>(screen, "GoalCelebration").SetKey("gc_galaxy");
  GetPart<GoalExplosionView>(screen, "GoalExplosion").SetKey("ge_ice");
  GetPart<BallView>(screen, "Ball").SetKey("ball_galaxy");
  // The banner takes a whole record, where the effects and the ball above take a key.
  GetPart<ScoreBannerView>(screen, "ScoreBanner").SetMine(MakeCosmetic<ScoreBanner>("sb_final"));
  GetPart<EmojiBoxView>(screen, "EmojiBox").SetData(EmojiType::COOL, true);
}

// ---- Dialogs

template <class Dialog, class Thing>
void Open(const Thing& thing) {
  // Thing is deduced from the argument, so callers name just the dialog. It is queued for the
  // current activity in group 0.
  Dialog::Show(*BaseUtilityController::GetCurrentActivity(), thing, 0);
}

void OpenHero() {
  FillSampleCatalogue();
  const Ref<Item> item = FindItem(ItemType::HERO, "hero_sola");
  // Level 3 is made up; hero and rarity come from the catalogue's item.
  Open<HeroRewardDialog>(HeroReward{item->hero, item->rarity, 3});
}

void OpenAccessory() {
  FillSampleCatalogue();
  // The accessory and its rarity are read from its card, so no separate accessory item is needed.
  const Ref<Item> card = FindItem(ItemType::ACCESSORY_CARD, "glasses_sport");
  Open<AccessoryRewardDialog>(AccessoryReward{card->accessory, card->rarity});
}

// Open doesn't fit here, because this Show also takes a callback for hiding, which is left empty.
void OpenCurrency(const CurrencyReward& reward) {
  CurrencyRewardDialog::Show(*BaseUtilityController::GetCurrentActivity(), reward, {}, 0);
}

// The table stores functions, so neither the catalogue nor the current activity is touched while
// it is built. The two currency samples cover both ways of showing an amount: 50 gems as a won
// amount, and 12000 coins as a bought pack with a title.
const Sample SAMPLES[] = {
    {"RewardGallery", FillRewardGallery},
    {"PreviewGallery", FillPreviewGallery},
    {"HeroRewardDialog", OpenHero},
    {"AccessoryRewardDialog", OpenAccessory},
    {"BallTrailRewardDialog", [] { Open<BallTrailRewardDialog>(MakeCosmetic<BallTrail>("bt_fire")); }},
    {"GoalEmojiRewardDialog",
     [] { Open<GoalEmojiRewardDialog>(MakeCosmetic<GoalEmoji>("goal_emoji_roar")); }},
    {"GoalExplosionRewardDialog",
     [] { Open<GoalExplosionRewardDialog>(MakeCosmetic<GoalExplosion>("ge_stars")); }},
    {"ScoreBannerRewardDialog", [] { Open<ScoreBannerRewardDialog>(MakeCosmetic<ScoreBanner>("sb_fire")); }},
    {"RemoveAdsRewardDialog",
     [] { RemoveAdsRewardDialog::Show(*BaseUtilityController::GetCurrentActivity(), 0); }},
    {"CurrencyRewardDialog", [] { OpenCurrency({.productType = ProductType::GEM, .earnedGem = 50}); }},
    {"CurrencyRewardDialogBought",
     [] { OpenCurrency({.productType = ProductType::COIN_PACK_4, .earnedCoin = 12000}); }},
    {"ConfirmBuy", [] { ConfirmBuy([] {}); }},
};

}  // namespace
