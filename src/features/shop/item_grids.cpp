#include "features/shop/item_grids.h"

#include <cctype>

#include "core/controller/ears.h"
#include "core/tools/texts.h"
#include "features/rewards/pictures/effect_views.h"
#include "features/rewards/pictures/score_banner_view.h"
#include "features/shop/owned_offers.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/shop/records.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "model/shop/types.h"

REGISTER(ShopBallTrailListItemLayout, View);
REGISTER(ShopGoalEmojiListItemLayout, View);
REGISTER(ShopGoalExplosionListItemLayout, View);
REGISTER(ShopScoreBannerListItemLayout, View);
REGISTER(ShopBallTrailListLayout, BaseController);
REGISTER(ShopGoalEmojiListLayout, BaseController);
REGISTER(ShopGoalExplosionListLayout, BaseController);
REGISTER(ShopScoreBannerListLayout, BaseController);

namespace {

// "bt_fire" is named by ITEM_BT_FIRE; empty when there is no such text.
std::string FindName(std::string key) {
  for (char& letter : key) letter = char(std::toupper(letter));
  return GetString("ITEM_" + key);
}

}  // namespace

// ---- Cells

OfferCell::OfferCell() : OfferRow(ShopMenuType::NONE) {}

void OfferCell::SetData(const Ref<Offer>& offer) {
  mOffer = offer;
  Post([this] { Refresh(); });
}

void ShopBallTrailListItemLayout::ShowItem(const std::string& key) { ballTrailView->SetKey(key); }
void ShopGoalEmojiListItemLayout::ShowItem(const std::string& key) {
  prefabView->SetPrefab(key + "_uiprefab");
}
void ShopGoalExplosionListItemLayout::ShowItem(const std::string& key) {
  goalExplosionView->SetKey(key, true);
}
void ShopScoreBannerListItemLayout::ShowItem(const std::string& key) { scoreBannerView->SetMine(key); }

void OfferCell::ShowOffer() {
  const Ref<Item> item = mOffer->offerItems.empty() ? nullptr : mOffer->offerItems.front()->GetItem();
  if (!item) return;
  ShowItem(item->key);
  const std::string name = FindName(item->key);
  if (!name.empty()) tvTitle->SetText(name);
}

void ShopBallTrailListItemLayout::Create(Node& parent, const Ref<Offer>& offer) {
  CreatePrefab<ShopBallTrailListItemLayout>(&parent).SetData(offer);
}
void ShopGoalEmojiListItemLayout::Create(Node& parent, const Ref<Offer>& offer) {
  CreatePrefab<ShopGoalEmojiListItemLayout>(&parent).SetData(offer);
}
void ShopGoalExplosionListItemLayout::Create(Node& parent, const Ref<Offer>& offer) {
  CreatePrefab<ShopGoalExplosionListItemLayout>(&parent).SetData(offer);
}
void ShopScoreBannerListItemLayout::Create(Node& parent, const Ref<Offer>& offer) {
  CreatePrefab<ShopScoreBannerListItemLayout>(&parent).SetData(offer);
}

// ---- Grids

ShopBallTrailListLayout::ShopBallTrailListLayout()
    : ItemGrid(ShopMenuType::BALL_TRAIL, ItemType::BALL_TRAIL, ShopBallTrailListItemLayout::Create) {}
ShopGoalEmojiListLayout::ShopGoalEmojiListLayout()
    : ItemGrid(ShopMenuType::GOAL_EMOJI, ItemType::GOAL_EMOJI, ShopGoalEmojiListItemLayout::Create) {}
ShopGoalExplosionListLayout::ShopGoalExplosionListLayout()
    : ItemGrid(ShopMenuType::GOAL_EXPLOSION, ItemType::GOAL_EXPLOSION,
               ShopGoalExplosionListItemLayout::Create) {}
ShopScoreBannerListLayout::ShopScoreBannerListLayout()
    : ItemGrid(ShopMenuType::SCORE_BANNER, ItemType::SCORE_BANNER, ShopScoreBannerListItemLayout::Create) {}

void ItemGrid::Hear(Ears& on) {
  on([this](const GetShopRequest& request, const GetShopResponse& response) {
    if (request.menuType == mMenuType && GetNode().IsActiveInHierarchy()) Fill(response);
  });
}

void ItemGrid::PrepareUi() {
  BaseController::PrepareUi();
  tvEmptyListMessage->SetVisible(false);
}

void ItemGrid::Fill(const GetShopResponse& response) {
  for (Node* cell : trListContent->GetChildren()) cell->Destroy();
  bool isEmpty = true;
  for (const Ref<Offer>& offer : response.GetOffers()) {
    if (IsAnyOwned(*offer, mItemType)) continue;
    mCreateCell(*trListContent, offer);
    isEmpty = false;
  }
  tvEmptyListMessage->SetVisible(isEmpty);
}
