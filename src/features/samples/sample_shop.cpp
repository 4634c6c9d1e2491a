/*
 * Makes what the shop shows as under way: pack slots, a gem bank and a ladder of presents to be
 * earned. Packs and currencies are registered as unlisted offers and items, and slots and rewards
 * refer to them by the id that comes back. The prices and the state go into known, whose config
 * must exist before a slot is made or the presents are filled.
 */
#include "features/samples/sample_shop.h"

#include "core/tools/date_utils.h"
#include "features/samples/sample_rewards.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/types.h"
#include "model/start/config_records.h"

namespace {

// The number is the OfferType itself and also makes the id: 101 becomes offer 5101.
int AddPack(int type) {
  auto offer = std::make_shared<Offer>();
  offer->id = 5000 + type;
  offer->type = OfferType(type);
  known.offers.AddUnlisted(offer);
  return offer->id;
}

// The id follows from the type, so asking for coins twice gives the same id twice.
int AddCurrency(ItemType type) {
  auto item = std::make_shared<Item>();
  item->id = 9500 + int(type);
  item->type = type;
  known.items.AddUnlisted(item);
  return item->id;
}

}  // namespace

Ref<PackSlot> MakeSampleSlot(int id, int secondsLeft) {
  known.config->slotOneMinutePrice = 0.1f;
  known.config->slotSpeedUpTime = 30;
  auto slot = std::make_shared<PackSlot>();
  slot->id = id;
  // Exactly 0 means locked. A negative number leaves the slot unlocked with an end in the past,
  // and a positive one has it still opening.
  slot->isLocked = secondsLeft == 0;
  slot->endDate = DateUtils::GetEpochTimeSec() + secondsLeft;
  slot->openDuration = 3 * 3600;
  slot->price = 25;
  // Odd ids get pack 101, even ones pack 100.
  slot->offerId = AddPack(id % 2 ? 101 : 100);
  slot->packetInfo = std::make_shared<PackInfo>();
  slot->packetInfo->count = 16;
  return slot;
}

Ref<UserGemBank> MakeSampleGemBank(int gem) {
  auto bank = std::make_shared<UserGemBank>();
  bank->gem = gem;
  // 30 hours from now.
  bank->endDate = DateUtils::GetEpochTimeSec() + 108000;
  bank->gemBankLevel = std::make_shared<GemBankLevel>();
  bank->gemBankLevel->maxGem = 150;
  bank->gemBankLevel->level = 3;
  bank->gemBankLevel->price = 900;
  bank->gemBankLevel->priceType = PriceType::COIN;
  return bank;
}

void FillSamplePresents() {
  known.config->gemBankGoalGemValue = 3;
  known.userGemBank = MakeSampleGemBank(60);

  auto level = std::make_shared<WatchAndEarnLevel>();
  // Each call gives either an item or an offer and leaves the other empty. The order of the calls
  // is the order of the ladder, since sortOrder is the size before adding, 0 to 4.
  auto add = [&](int price, int count, std::optional<int> itemId, std::optional<int> offerId) {
    auto reward = std::make_shared<WatchAndEarnReward>();
    reward->sortOrder = int(level->watchAndEarnRewards.size());
    reward->price = float(price);
    reward->count = count;
    reward->itemId = itemId;
    reward->offerId = offerId;
    level->watchAndEarnRewards.push_back(reward);
  };
  add(1, 500, AddCurrency(ItemType::COIN), {});
  add(2, 1, {}, AddPack(101));
  add(3, 40, AddCurrency(ItemType::GEM), {});
  add(3, 1, {}, AddPack(301));
  add(4, 1200000, AddCurrency(ItemType::COIN), {});
  known.watchAndEarnLevels = {level};
  known.userWatchAndEarn = std::make_shared<UserWatchAndEarn>();
  // Counted from 0, so this is the second present, which costs 2; one of that is spent already.
  known.userWatchAndEarn->rewardIndex = 1;
  known.userWatchAndEarn->spentPrice = 1;
  // 5 hours and 20 minutes from now.
  known.userWatchAndEarn->endDate = DateUtils::GetEpochTimeSec() + 19200;
}
