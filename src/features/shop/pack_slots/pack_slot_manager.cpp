#include "features/shop/pack_slots/pack_slot_manager.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "features/ads/ad_manager.h"
#include "features/match/end/match_end_manager.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/known.h"
#include "model/rewards/responses.h"
#include "model/rooms/match_messages.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "model/start/responses.h"
#include "net/servers.h"

REGISTER_MANAGER(PackSlotManager);

namespace {

// The mark of the pack with which the tutorial explains them; it means nothing to others.
void ClearTutorialMarkIfNeeded(PackSlot& packSlot) {
  if (!TutorialManager::IsUITutorialAvailable()) packSlot.isFirstSlotPacket = false;
}

template <class Test>
Ref<PackSlot> FindFirst(const List<Ref<PackSlot>>& packSlots, Test&& test) {
  return FindOrNull(packSlots, [&](const auto& slot) { return test(*slot); });
}

template <class Request>
Ref<Request> MakeRequest(const PackSlot& packSlot) {
  auto request = std::make_shared<Request>();
  request->slotId = packSlot.id;
  request->productType = packSlot.GetProductType();
  return request;
}

}  // namespace

void PackSlotManager::Hear(Ears& on) {
  on(&PackSlotManager::HandleInitData);
  on([this](const UnlockSlotResponse& response) { HandleUpdated(response.userPacketSlot); });
  on([this](const SpeedUpSlotResponse& response) { HandleUpdated(response.userPacketSlot); });
  on(&PackSlotManager::HandleCollected);
  on(MatchEndManager::EVENT_REWARDS_GIVEN, [this](const Ref<RankedMatchEndData>& match) {
    if (match->packetSlot && !match->isSlotFull) AddCardPackSlotFromMatchEndReward(match->packetSlot);
  });
}

// ---- What the player does with them

void PackSlotManager::Unlock(const Ref<PackSlot>& packSlot) {
  SendApiRequest(MakeRequest<UnlockSlotRequest>(*packSlot), Progress::SHOWN);
}

void PackSlotManager::SpeedUp(const Ref<PackSlot>& packSlot) {
  // It may have got ready during the ad.
  auto speedUp = [packSlot] {
    if (!packSlot->IsOpening()) return AdManager::GetInstance()->GiveBack(AdTag::SLOT_SPEED_UP);
    SendApiRequest(MakeRequest<SpeedUpSlotRequest>(*packSlot), Progress::SHOWN);
  };
  AdManager::GetInstance()->ShowRewarded(speedUp, AdTag::SLOT_SPEED_UP);
}

void PackSlotManager::Claim(const Ref<PackSlot>& packSlot) {
  const auto request = MakeRequest<CollectSlotRequest>(*packSlot);
  request->price = float(packSlot->GetPrice());
  request->priceType = PriceType::GEM;
  request->cardPackSlot = packSlot;
  SendApiRequest(request, Progress::SHOWN);
}

// ---- What there is

Ref<PackSlot> PackSlotManager::GetOpeningCardPack() const {
  return FindFirst(known.packSlots, [](const PackSlot& slot) { return slot.IsOpening(); });
}

Ref<PackSlot> PackSlotManager::GetTutorialCardPackSlot() const {
  return FindFirst(known.packSlots, [](const PackSlot& slot) { return slot.isFirstSlotPacket; });
}

void PackSlotManager::Put(const Ref<PackSlot>& packSlot) {
  ClearTutorialMarkIfNeeded(*packSlot);
  std::erase_if(known.packSlots, [&](const auto& slot) { return slot->id == packSlot->id; });
  known.packSlots.push_back(packSlot);
}

void PackSlotManager::HandleInitData(const GetInitDataResponse& data) {
  if (data.userPacketSlots.IsNull()) return;
  known.packSlots = data.userPacketSlots;
  for (const Ref<PackSlot>& slot : known.packSlots) ClearTutorialMarkIfNeeded(*slot);
  SendEvent(EVENT_PACK_SLOTS_RECEIVED);
}

void PackSlotManager::HandleUpdated(const Ref<PackSlot>& packSlot) {
  if (!packSlot) return;
  Put(packSlot);
  SendEvent(EVENT_PACK_SLOT_UPDATED, packSlot);
}

void PackSlotManager::HandleCollected(const CollectSlotRequest& request,
                                      const CollectSlotResponse& response) {
  const Ref<PackSlot> packSlot =
      FindFirst(known.packSlots, [&](const PackSlot& slot) { return slot.id == request.slotId; });
  if (!response.isCollected) return SendEvent(EVENT_PACK_SLOT_NOT_COLLECTED, packSlot);
  if (!packSlot) return;
  std::erase(known.packSlots, packSlot);
  SendEvent(EVENT_PACK_SLOT_COLLECTED, packSlot);
}

void PackSlotManager::AddCardPackSlotFromMatchEndReward(const Ref<PackSlot>& cardPackSlot) {
  Put(cardPackSlot);
  SendEvent(EVENT_PACK_SLOTS_RECEIVED);
  if (cardPackSlot->isFirstSlotPacket) SendEvent(EVENT_TUTORIAL_PACK_SLOT_RECEIVED, cardPackSlot);
}
