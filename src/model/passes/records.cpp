#include "model/passes/records.h"

#include <algorithm>

#include "model/collection/item_records.h"
#include "model/hooks.h"
#include "model/record_table.h"
#include "model/shop/records.h"
#include "model/shop/types.h"

RECORD_TABLE(RoadReward, PassRoadPoint, PassRoadReward, Pass, UserPass, PassProduct, PlayerWinStreak,
             UserWeeklyReward)

const ProductType* RoadReward::GetProductType() const {
  if (const Ref<Item> item = GetItem()) return item->GetProductType();
  const Ref<Offer> offer = GetOffer();
  return offer ? offer->GetProductType() : nullptr;
}

std::string Pass::GetRemainingTime() const {
  const int64_t hours = std::max<int64_t>(1, (endDate - ModelHooks::sNow()) / 3600);
  const std::string parameters[] = {std::to_string(hours / 24), std::to_string(hours % 24)};
  return GetText("PASS_FRAGMENT_REMAINING_TIME", parameters);
}

PassType UserPass::GetPassType() const {
  const Ref<Pass> pass = GetPass();
  return pass ? pass->type : PassType::FREE;
}
