/*
 * Shows a booster offer in one of two states: at rest with its duration, or at work with a
 * countdown and livelier particles. SetData keeps the offer and posts Refresh, which asks
 * BoosterManager for the state anew and sets the parts for it. Events about added and removed
 * boosters lead to the same Refresh when their kind matches the offer's.
 */
#include "features/rewards/pictures/reward_item_booster_layout.h"

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/tools/date_utils.h"
#include "core/tools/string_key.h"
#include "features/rewards/booster_manager.h"
#include "model/collection/item_types.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/types.h"
#include "ui/fx.h"

REGISTER(RewardItemBoosterLayout, BaseController);

namespace {

// An offer type other than the first two comes out as the pass booster, so pass in booster offers
// only.
ItemType GetItemType(OfferType type) {
  return type == OfferType::BOOSTER_EXP_2X      ? ItemType::BOOSTER_EXP_2X
         : type == OfferType::BOOSTER_TROPHY_2X ? ItemType::BOOSTER_TROPHY_2X
                                                : ItemType::BOOSTER_PASS_2X;
}

}  // namespace

void RewardItemBoosterLayout::Hear(Ears& on) {
  using Boosters = BoosterManager;
  on(Boosters::EVENT_EXP_BOOSTER_ADDED, [this] { HandleAdded(OfferType::BOOSTER_EXP_2X); });
  on(Boosters::EVENT_TROPHY_BOOSTER_ADDED, [this] { HandleAdded(OfferType::BOOSTER_TROPHY_2X); });
  on(Boosters::EVENT_PASS_BOOSTER_ADDED, [this] { HandleAdded(OfferType::BOOSTER_PASS_2X); });
  on(Boosters::EVENT_EXP_BOOSTER_REMOVED, [this] { HandleRemoved(OfferType::BOOSTER_EXP_2X); });
  on(Boosters::EVENT_TROPHY_BOOSTER_REMOVED, [this] { HandleRemoved(OfferType::BOOSTER_TROPHY_2X); });
  on(Boosters::EVENT_PASS_BOOSTER_REMOVED, [this] { HandleRemoved(OfferType::BOOSTER_PASS_2X); });
}

void RewardItemBoosterLayout::SetData(const Ref<Offer>& offer) {
  mOffer = offer;
  Post({this, &RewardItemBoosterLayout::Refresh});
}

void RewardItemBoosterLayout::HandleAdded(OfferType type) {
  // The offer is null until SetData has run, and the sound and punch belong to a booster of this
  // very kind.
  if (!mOffer || mOffer->type != type) return;
  AudioManager::Play(AudioType::CARD_OPEN);
  Fx::Punch(GetNode());
  Refresh();
}

void RewardItemBoosterLayout::HandleRemoved(OfferType type) {
  if (mOffer && mOffer->type == type) Refresh();
}

void RewardItemBoosterLayout::Refresh() {
  GetNode().SetActive(mOffer != nullptr);
  if (!mOffer) return;
  const BoosterManager& boosters = *BoosterManager::GetInstance();
  const ItemType type = GetItemType(mOffer->type);
  const bool isActive = boosters.IsBoosterExists(type);
  const int duration = mOffer->offerItems.empty() ? 0 : mOffer->offerItems.front()->duration;
  imgIcon->SetSprite(GetSpriteFromAtlas(mOffer->GetProductType()->GetSmallIconName(), AtlasType::UI));
  // The label takes a moment in epoch seconds, not a span: with 90 seconds left at 1000 the end is
  // 1090.
  lblTime->SetEnd(isActive ? DateUtils::GetEpochTimeSec() + boosters.GetBoosterRemainingTime(type) : 0, true);
  tvDuration->SetVisible(!isActive);
  // Whole minutes, rounded down: 1800 seconds give 30, and 90 give 1.
  tvDuration->SetString(StringKey::TIME_MINS, duration / 60);
  ptFx2->simulationSpeed = isActive ? 2 : 1;
  ptFx2->rate = isActive ? 50 : 1;
}
