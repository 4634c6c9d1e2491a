/*
 * Fills one row of the trophy road: the reward, the trophies it takes, a divider for reached or
 * not reached, and a badge where one stands at the same count. SetData stores the reward and posts
 * RefreshLayout, which reads its state anew and leaves the badge part to ShowBadge. A tap sends
 * the collect request, and the row is drawn again once the collected event names its reward.
 */
#include "features/passes/trophy_road_list_item_layout.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "core/tools/number_extension.h"
#include "features/collection/inventory_manager.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/leagues/requests.h"
#include "model/leagues/types.h"
#include "model/shop/product_types.h"
#include "net/servers.h"

REGISTER(TrophyRoadListItemLayout, BaseListItemLayout);

namespace {

// Packs stand on the colour of their rarity, things on a dark ground.
std::string GetGround(const ProductType* type) {
  // A null type passes both tests and ends on card_black. A pack must carry its packType, and a
  // rarity not named below gets blue.
  if (type && type->IsPack()) {
    const RarityType rarity = type->packType->rarityType;
    return std::string("card_") + (rarity == RarityType::LEGENDARY   ? "yellow"
                                   : rarity == RarityType::EXCLUSIVE ? "red"
                                   : rarity == RarityType::RARE      ? "purp"
                                                                     : "blue");
  }
  return type && type->IsCurrency() ? "card_blue" : "card_black";
}

}  // namespace

void TrophyRoadListItemLayout::Hear(Ears& on) {
  on(InventoryManager::EVENT_TROPHY_REWARD_COLLECTED, [this](int id) {
    // The event comes for whichever reward was collected, so the id is compared; the pointer is
    // null until SetData.
    if (mTrophyRoadReward && mTrophyRoadReward->id == id) RefreshLayout();
  });
}

void TrophyRoadListItemLayout::SetListeners() {
  BaseListItemLayout::SetListeners();
  vReward->SetOnTap({this, &TrophyRoadListItemLayout::SendCollectTrophyRewardRequest});
}

void TrophyRoadListItemLayout::SetData(const Ref<TrophyRoadReward>& reward) {
  mTrophyRoadReward = reward;
  // RefreshLayout takes no argument and reads the member, so it draws the reward that is set when
  // it runs.
  Post({this, &TrophyRoadListItemLayout::RefreshLayout});
}

void TrophyRoadListItemLayout::RefreshLayout() {
  const TrophyRoadReward& reward = *mTrophyRoadReward;
  const bool isReached = reward.IsReached();
  vReward->Show(reward, reward.IsClaimable(), GetGround(reward.GetProductType()));
  tvTrophyCount->SetText(ToStringFormatted(reward.GetTrophy()));
  tvTrophyCount->SetColor(isReached ? "#FCA903" : "#FFFFFF88");
  trEmptyDivider->SetActive(!isReached);
  trFilledDivider->SetActive(isReached);

  const auto& badges = known.trophyRoadBadges;
  // Only an equal count matches: a badge at 500 shows on the reward at 500, not on one at 510.
  auto badge = std::ranges::find(badges, reward.GetTrophy(), [](const auto& badge) { return badge->trophy; });
  ShowBadge(badge == badges.end() ? nullptr : badge->get());
}

void TrophyRoadListItemLayout::ShowBadge(const TrophyRoadBadge* badge) {
  // Both cases set every position and visibility, because a row can be given another reward and
  // must lose the traces of the last.
  SetLocalPositionY(vReward, badge ? 340 : 280);
  SetLocalPositionY(trTrophyCount, badge ? -300 : -120);
  trRewardBgBottomArrow->SetActive(!badge);
  imgBadgeIcon->GetNode().SetActive(badge);
  tvBadgeName->SetVisible(badge);
  if (!badge) return;
  const TrophyBadgeType& type = *badge->GetBadgeType();
  imgBadgeIcon->SetSprite(GetSpriteFromAtlas(type.icon, AtlasType::TROPHY_BADGE));
  // A subIndex of 0 has no tier; from 1 on the tier goes on a second line.
  tvBadgeName->SetText(type.GetName() + (type.subIndex > 0 ? "<br>" + type.GetTier() : ""));
}

void TrophyRoadListItemLayout::SendCollectTrophyRewardRequest() {
  // The tap listener is there in every state, so this test holds back the request.
  if (!mTrophyRoadReward->IsClaimable()) return;
  auto request = std::make_shared<CollectTrophyRewardRequest>();
  request->trophyRoadRewardId = mTrophyRoadReward->id;
  request->productType = mTrophyRoadReward->GetProductType();
  const Ref<Item> item = mTrophyRoadReward->GetItem();
  const int count = mTrophyRoadReward->count;
  // At most one amount is filled: 50 gems give earnedGem 50, and the other two keep their
  // defaults. Without an item none is filled.
  if (item && item->type == ItemType::GEM) request->earnedGem = count;
  if (item && item->type == ItemType::COIN) request->earnedCoin = count;
  if (item && item->type == ItemType::CASH) request->earnedCash = count;
  SendApiRequest(request, Progress::SHOWN);
}
