/*
 * Fills the shop's cards for packs, currencies, boosters, balls, celebrations and emojis. The
 * layouts tell a card its kind through the registered attributes. Take then picks the card's own
 * record out of the shop's response, and Refresh and ShowOffer put it on the views. The carousel
 * cards share one ShowOffer and differ in the items that GetItems yields for their offer. A
 * booster card is also drawn again between responses, whenever a booster comes or goes.
 */
#include "features/shop/shop_rows.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "core/tools/date_utils.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/collection/item_manager.h"
#include "features/rewards/booster_manager.h"
#include "features/rewards/pictures/reward_item_booster_layout.h"
#include "features/shop/owned_offers.h"
#include "features/shop/pack_info_dialog.h"
#include "features/shop/purchase.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/responses.h"
#include "model/shop/types.h"

REGISTER(ShopCardPackListItemLayout, View).Set("offer-type", &OfferRow::SetOfferType);
// This card gets a currency pack type rather than an offer type, because it looks for a Pack and
// not for an offer.
REGISTER(ShopCurrencyListItemLayout, View).Set("pack-type", &ShopCurrencyListItemLayout::SetCurrencyPackType);
REGISTER(ShopBoosterListItemLayout, View).Set("offer-type", &OfferRow::SetOfferType);
REGISTER(ShopBallListItemLayout, View).Set("offer-type", &OfferRow::SetOfferType);
REGISTER(ShopGoalCelebrationListItemLayout, View).Set("offer-type", &OfferRow::SetOfferType);
REGISTER(ShopEmojiListItemLayout, View).Set("offer-type", &OfferRow::SetOfferType);
REGISTER(ShopEmojiCollectionItemLayout, View).Set("offer-type", &OfferRow::SetOfferType);

// ---- Card packs

ShopCardPackListItemLayout::ShopCardPackListItemLayout() : OfferRow(ShopMenuType::CARD_PACK) {}

void ShopCardPackListItemLayout::Take(const GetShopResponse& response) {
  OfferRow::Take(response);
  // Reads mOffer, so the base has to take the response first. Without an offer nothing matches.
  auto isMine = [this](const Ref<PackInfo>& info) { return mOffer && info->offerId == mOffer->id; };
  mPackInfo = FindOrNull(response.packetInfos, isMine);
}

void ShopCardPackListItemLayout::Refresh() {
  // Whatever an earlier countdown has left is undone before the offer is drawn. A card that turned
  // from a rewarded ad into a paid offer would otherwise go on ticking and keep its price hidden.
  CancelRepeatingAction({this, &ShopCardPackListItemLayout::CountDown});
  trFree->SetActive(false);
  tvNextFree->SetVisible(false);
  priceLayout->GetNode().SetActive(true);
  OfferRow::Refresh();
}

void ShopCardPackListItemLayout::ShowOffer() {
  // Reads mOffer unchecked, so it may run only while there is an offer. Other kinds of price need
  // no countdown.
  if (mOffer->priceType == PriceType::REWARDED_AD)
    InvokeRepeatingAction(1, {this, &ShopCardPackListItemLayout::CountDown}, true);
}

void ShopCardPackListItemLayout::CountDown() {
  // With 1 second left the card still waits, with 0 it is free. Without pack info it isn't free
  // either: it waits and shows no time.
  const bool isFree = mPackInfo && mPackInfo->GetRemainingTime() <= 0;
  trFree->SetActive(isFree);
  tvNextFree->SetVisible(!isFree);
  priceLayout->GetNode().SetActive(!isFree);
  // Once free there is nothing left to count, so the action ends itself. The next Refresh starts
  // it again if the offer still costs an ad.
  if (isFree) return CancelRepeatingAction({this, &ShopCardPackListItemLayout::CountDown});
  tvNextFree->SetString(
      StringKey::SHOP_FRAGMENT_NEXT_FREE,
      mPackInfo ? DateUtils::GetRemainingTimeStringByDuration(mPackInfo->GetRemainingTime()) : "");
}

void ShopCardPackListItemLayout::Buy() {
  if (mOffer) PackInfoDialog::Show(*GetActivity(), mOffer, mPackInfo);
}

// ---- Currencies

ShopCurrencyListItemLayout::ShopCurrencyListItemLayout() : OfferRow(ShopMenuType::CURRENCY) {}

void ShopCurrencyListItemLayout::Take(const GetShopResponse& response) {
  // The base's Take isn't called, since this card lives by mPack alone. Refresh and Buy therefore
  // test mPack and not mOffer.
  auto isMine = [this](const Ref<Pack>& pack) { return pack->type == mCurrencyPackType; };
  mPack = FindOrNull(response.packs, isMine);
}

void ShopCurrencyListItemLayout::Refresh() {
  // A currency pack that the response lacks hides the whole card, and the return keeps the lines
  // below from reading null.
  SetVisible(mPack != nullptr);
  if (!mPack) return;
  const ProductType& type = *ProductType::GetByCurrencyPackType(mPack->type);
  // Chooses which of the pack's amounts is counted: what is neither a gem nor a coin pack shows
  // its cash.
  const ItemType currency = type.IsGemPack()    ? ItemType::GEM
                            : type.IsCoinPack() ? ItemType::COIN
                                                : ItemType::CASH;
  priceLayout->SetData(mPack->priceType, ToStringFormatted(int(mPack->price)));
  tvCount->SetText(ToStringFormatted(mPack->GetCurrencyCount(currency)));
  // The badge is for those who still have ads: it goes once the inventory holds the removal, even
  // if the pack contains it.
  trRemoveAds->SetActive(mPack->IsRemoveAdsExists() && !GetInventory()->IsRemoveAdsExists());
  trBonus->SetActive(!mPack->bonus.empty());
  // A bonus of "20" reads "%20". The text lies within trBonus, so it isn't seen when there is no
  // bonus.
  tvPercentage->SetText("%" + mPack->bonus);
}

void ShopCurrencyListItemLayout::Buy() {
  if (mPack) Purchase(*mPack).Confirm();
}

// ---- Boosters

ShopBoosterListItemLayout::ShopBoosterListItemLayout() : OfferRow(ShopMenuType::BOOSTER) {}

void ShopBoosterListItemLayout::Hear(Ears& on) {
  OfferRow::Hear(on);
  using Boosters = BoosterManager;
  // Both the start and the end of a booster matter, as ShowOffer shows the plus only while one of
  // the same type is at work.
  for (const Event<>* event : {&Boosters::EVENT_EXP_BOOSTER_ADDED, &Boosters::EVENT_EXP_BOOSTER_REMOVED,
                               &Boosters::EVENT_TROPHY_BOOSTER_ADDED, &Boosters::EVENT_TROPHY_BOOSTER_REMOVED,
                               &Boosters::EVENT_PASS_BOOSTER_ADDED, &Boosters::EVENT_PASS_BOOSTER_REMOVED})
    on(*event, [this] { Refresh(); });
}

void ShopBoosterListItemLayout::ShowOffer() {
  boosterLayout->SetData(mOffer);
  // Only the first item of the offer counts. An empty offer gives a null booster, then a null
  // item, and so hides the plus.
  const Ref<OfferItem> booster = mOffer->offerItems.empty() ? nullptr : mOffer->offerItems.front();
  const Ref<Item> item = booster ? booster->GetItem() : nullptr;
  trPlus->SetActive(item && BoosterManager::GetInstance()->IsBoosterExists(item->type));
  // The duration is in seconds and the text in minutes: 1800 gives 30.
  if (booster) tvPlus->SetText("+" + GetString(StringKey::TIME_MINS, booster->duration / 60));
}

// ---- What is drawn from many

namespace {

// The packs of a kind are for common, rare and legendary things, in this order.
std::vector<Ref<Item>> GetItemsOfPack(ItemType itemType, RarityType Item::* rarity, OfferType offerType,
                                      OfferType common) {
  const RarityType RARITIES[] = {RarityType::COMMON, RarityType::RARE, RarityType::LEGENDARY};
  // Counts from the common pack of the kind: the type right after it gives 1 and so RARE, the next
  // gives 2 and LEGENDARY. The three offer types must therefore stay consecutive and in this
  // order. An index outside 0 to 2 asks for NONE.
  const int index = int(offerType) - int(common);
  const RarityType wanted = index >= 0 && index < 3 ? RARITIES[index] : RarityType::NONE;
  auto items = ItemManager::GetInstance()->GetItemsByType(itemType);
  // Works on a local copy of the list. The member pointer says which rarity decides, since balls
  // and celebrations go by different fields.
  std::erase_if(items, [=](const Ref<Item>& item) { return (*item).*rarity != wanted; });
  return items;
}

}  // namespace

void CarouselRow::ShowOffer() {
  // What passes by goes on when the shelf is loaded anew.
  if (Items items = GetItems(); items != mItems) carouselView->SetData(mItems = std::move(items));
}

ShopBallListItemLayout::ShopBallListItemLayout() : CarouselRow(ShopMenuType::BALL) {}

CarouselRow::Items ShopBallListItemLayout::GetItems() const {
  return GetItemsOfPack(ItemType::BALL, &Item::rarity, mOfferType, OfferType::BALL_PACK_COMMON);
}

ShopGoalCelebrationListItemLayout::ShopGoalCelebrationListItemLayout()
    : CarouselRow(ShopMenuType::GOAL_CELEBRATION) {}

CarouselRow::Items ShopGoalCelebrationListItemLayout::GetItems() const {
  // Celebrations are sorted into packs by spinRarity, where balls go by rarity.
  return GetItemsOfPack(ItemType::GOAL_CELEBRATION, &Item::spinRarity, mOfferType, OfferType::GC_PACK_COMMON);
}

ShopEmojiListItemLayout::ShopEmojiListItemLayout() : CarouselRow(ShopMenuType::EMOJI) {}

CarouselRow::Items ShopEmojiListItemLayout::GetItems() const {
  // The family comes from the offer itself, so mOffer must be set, while the other carousels need
  // only mOfferType.
  return ItemManager::GetInstance()->GetEmojisByType(mOffer->GetEmojiType());
}

void ShopEmojiCollectionItemLayout::Take(const GetShopResponse& response) {
  ShopEmojiListItemLayout::Take(response);
  // Must follow the base's Take, which would otherwise set the offer again. Dropping it here
  // leaves the card without anything to offer to a player who owns one of these emojis.
  if (mOffer && IsAnyOwned(*mOffer, ItemType::EMOJI)) mOffer = nullptr;
}

void ShopEmojiCollectionItemLayout::ShowOffer() {
  ShopEmojiListItemLayout::ShowOffer();
  // mItems is brought up to date by the base's ShowOffer, so the count comes after it: four emojis
  // read "x4".
  tvCount->SetText("x" + std::to_string(mItems.size()));
}
