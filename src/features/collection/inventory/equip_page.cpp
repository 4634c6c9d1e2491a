#include "features/collection/inventory/equip_page.h"

#include <algorithm>
#include <set>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/tools/number_extension.h"
#include "engine/canvas.h"
#include "features/ads/ad_manager.h"
#include "features/collection/inventory/inventory_category_layout.h"
#include "features/collection/inventory_manager.h"
#include "features/rewards/rarity_palette.h"
#include "model/collection/character.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "model/shop/responses.h"

REGISTER(EquipPage, InventoryPage);
REGISTER(InventoryBallLayout, EquipPage);
REGISTER(InventoryBallTrailLayout, EquipPage);
REGISTER(InventoryGoalCelebrationLayout, EquipPage);
REGISTER(InventoryGoalExplosionLayout, EquipPage);
REGISTER(InventoryScoreBannerLayout, EquipPage);

void EquipPage::Hear(Ears& on) {
  InventoryPage::Hear(on);
  on(mKind.equippedEvent, &EquipPage::HandleEquipped);
}

void EquipPage::SetListeners() {
  InventoryPage::SetListeners();
  btnSelect->SetOnClickAction([this] {
    InventoryManager::GetInstance()->SendEquipInventoryItemRequest(mSelected->inventoryItemId, mItemType);
  });
  btnBuy->SetOnClickAction([this] { Buy(*mSelected); });
  btnWatchAd->SetOnClickAction({this, &EquipPage::WatchAdForBuy});
}

void EquipPage::PrepareUi() {
  InventoryPage::PrepareUi();
  RefreshSelected();
}

// ---- What there is

void EquipPage::TakeStore(const GetStoreResponse& store) {
  mItems.clear();
  for (const Ref<InventoryItem>& entry : (GetInventory().get()->*mKind.getOwned)(true)) {
    Ref<Item> item = entry->GetItem();
    if (!item) continue;
    const auto& owned = mItems.emplace_back(MakeItem(*item));
    owned->inventoryItemId = entry->id;
    owned->isBought = true;
    owned->isEquipped = entry->isEquipped;
  }
  for (const Ref<StoreItem>& storeItem : store.storeItems) {
    Ref<Item> item = storeItem->GetItem();
    if (!item) continue;
    const auto& offered = mItems.emplace_back(MakeItem(*item));
    offered->storeItem = storeItem;
    offered->isNew = mKind.isSoldHere && storeItem->isNewStoreItem;
  }
  KeepSelection();
  Post({this, &EquipPage::RefreshList});
  Post({this, &EquipPage::RefreshSelected});
}

// What has just been bought here stays chosen. In the other lists it is always what is worn.
void EquipPage::KeepSelection() {
  const Ref<EquippableItem> before = mKind.isSoldHere ? mSelected : nullptr;
  auto found = std::ranges::find_if(
      mItems, [&](const auto& item) { return before ? item->id == before->id : item->isEquipped; });
  if (found == mItems.end()) return;
  mSelected = *found;
  mSelected->isSelected = mKind.isSoldHere;
}

void EquipPage::RefreshList() {
  for (Node* child : trListContent->GetChildren()) child->Destroy();
  mRows.clear();
  FillList();
}

void EquipPage::FillList() { AddRows(*trListContent, mItems); }

void EquipPage::AddRows(Node& parent, const Items& items) {
  for (const Ref<EquippableItem>& item : items) {
    auto& row = CreatePrefab<EquipRow>(mKind.rowName, &parent);
    row.SetData(item);
    row.SetOnClickAction([this, item] { Select(item); });
    mRows.push_back(row);
  }
}

// ---- What is chosen

void EquipPage::Select(const Ref<EquippableItem>& item) {
  mSelected = item;
  for (const Handle<EquipRow>& row : mRows) {
    if (row->GetItem() == item) {
      row->StartSelectedAnim();
    } else {
      row->StopSelectedAnim();
    }
  }
  RefreshSelected();
}

void EquipPage::RefreshSelected() {
  const bool isOwned = mSelected && mSelected->isBought;
  const bool isOffered = mSelected && mSelected->storeItem;
  const bool isForAds = isOffered && mSelected->IsWatchAdForBuyEnabled();
  const bool isForSale = isOffered && mKind.isSoldHere;
  btnSelect->SetVisible(isOwned && !mSelected->isEquipped);
  trSelected->SetActive(isOwned && mSelected->isEquipped);
  btnBuy->SetVisible(isForSale);
  btnWatchAd->SetVisible(isForAds);
  trOr->SetActive(isForSale && isForAds);
  if (isForSale) {
    const StoreItem& offer = *mSelected->storeItem;
    plBuy->SetData(offer.priceType, ToStringFormatted(int(offer.price)));
  }
  RefreshAdButtonText();
  if (mSelected) ShowPreview(*mSelected);
}

void EquipPage::RefreshAdButtonText() {
  if (!mSelected || !mSelected->IsWatchAdForBuyEnabled()) return;
  const AdPayment payment = GetAdPayment(*mSelected, {});
  plWatchAd->SetRewardedAdPrice(float(payment.getWatchedCount()), payment.price);
}

void EquipPage::WatchAdForBuy() {
  GetAdPayment(*mSelected, [page = Handle<EquipPage>(this)] {
    if (page) page->RefreshAdButtonText();
  }).Pay();
}

void EquipPage::HandleEquipped(const Ref<InventoryItem>& equipped) {
  for (const Ref<EquippableItem>& item : mItems)
    item->isEquipped = item->isBought && item->inventoryItemId == equipped->id;
  for (const Handle<EquipRow>& row : mRows) row->RefreshEquipped();
  RefreshSelected();
  AudioManager::Play(AudioType::ACCESSORY_EQUIP);
}

// ---- Balls

InventoryBallLayout::InventoryBallLayout()
    : EquipPage({ItemType::BALL, ProductType::BALL, AdTag::WATCH_AD_FOR_BUY_BALL, &Inventory::GetAllBalls,
                 InventoryManager::EVENT_BALL_EQUIPPED, "InventoryBallListItemLayout", false}) {}

Ref<EquippableItem> InventoryBallLayout::MakeItem(const Item& item) const {
  return std::make_shared<Ball>(item.ToBall());
}

// The player's own from the rarest down, then all by their rarity: what is owned is there twice.
void InventoryBallLayout::FillList() {
  Items owned;
  std::ranges::copy_if(mItems, std::back_inserter(owned), [](const auto& item) { return item->isBought; });
  std::ranges::stable_sort(owned, std::greater{}, [](const auto& item) { return item->rarity; });
  if (!owned.empty())
    AddCategory(GetString(StringKey::INVENTORY_FRAGMENT_CLAIMED_CATEGORY_TITLE), "green", owned);
  for (RarityType rarity : {RarityType::COMMON, RarityType::RARE, RarityType::LEGENDARY}) AddCategory(rarity);
}

void EquipPage::AddCategory(RarityType rarity) {
  Items items;
  std::ranges::copy_if(mItems, std::back_inserter(items),
                       [=](const auto& item) { return item->rarity == rarity; });
  const char* name = RarityPalette::NAME.Get(rarity);
  AddCategory(GetText(name ? name : StringKey::RARITY_UNCOMMON),
              rarity == RarityType::EXCLUSIVE ? "blue" : GetRarityColorName(rarity), items);
}

void EquipPage::AddCategory(const std::string& title, const std::string& color, const Items& items) {
  AddRows(InventoryCategoryLayout::Create(*trListContent, title, color).GetList(), items);
}

// ---- Trails

InventoryBallTrailLayout::InventoryBallTrailLayout()
    : EquipPage({ItemType::BALL_TRAIL, ProductType::BALL_TRAIL, AdTag::WATCH_AD_FOR_BUY_BALL_TRAIL,
                 &Inventory::GetAllBallTrails, InventoryManager::EVENT_BALL_TRAIL_EQUIPPED,
                 "InventoryBallTrailListItemLayout", true}) {}

Ref<EquippableItem> InventoryBallTrailLayout::MakeItem(const Item& item) const {
  return std::make_shared<BallTrail>(item.ToBallTrail());
}

void InventoryBallTrailLayout::PrepareUi() {
  EquipPage::PrepareUi();
  ballPreview->SetMine();
}

// ---- Celebrations

InventoryGoalCelebrationLayout::InventoryGoalCelebrationLayout()
    : EquipPage({ItemType::GOAL_CELEBRATION, ProductType::GOAL_CELEBRATION,
                 AdTag::WATCH_AD_FOR_BUY_GOAL_CELEBRATION, &Inventory::GetAllGoalCelebrations,
                 InventoryManager::EVENT_GOAL_CELEBRATION_EQUIPPED, "InventoryGoalCelebrationListItemLayout",
                 false}) {}

Ref<EquippableItem> InventoryGoalCelebrationLayout::MakeItem(const Item& item) const {
  return std::make_shared<GoalCelebration>(item.ToGoalCelebration());
}

void InventoryGoalCelebrationLayout::PrepareUi() {
  EquipPage::PrepareUi();
  characterLayout->SetCharacter(*GetInventory()->GetCharacter(), false);
}

void InventoryGoalCelebrationLayout::FillList() {
  std::set<RarityType> rarities;
  for (const auto& item : mItems) rarities.insert(item->rarity);
  for (RarityType rarity : rarities) AddCategory(rarity);
}

// ---- Explosions

InventoryGoalExplosionLayout::InventoryGoalExplosionLayout()
    : EquipPage({ItemType::GOAL_EXPLOSION, ProductType::GOAL_EXPLOSION,
                 AdTag::WATCH_AD_FOR_BUY_GOAL_EXPLOSION, &Inventory::GetAllGoalExplosions,
                 InventoryManager::EVENT_GOAL_EXPLOSION_EQUIPPED, "InventoryGoalExplosionListItemLayout",
                 true}) {}

Ref<EquippableItem> InventoryGoalExplosionLayout::MakeItem(const Item& item) const {
  return std::make_shared<GoalExplosion>(item.ToGoalExplosion());
}

// ---- Banners

InventoryScoreBannerLayout::InventoryScoreBannerLayout()
    : EquipPage({ItemType::SCORE_BANNER, ProductType::SCORE_BANNER, AdTag::WATCH_AD_FOR_BUY_SCORE_BANNER,
                 &Inventory::GetAllScoreBanners, InventoryManager::EVENT_SCORE_BANNER_EQUIPPED,
                 "InventoryScoreBannerListItemLayout", true}) {}

Ref<EquippableItem> InventoryScoreBannerLayout::MakeItem(const Item& item) const {
  return std::make_shared<ScoreBanner>(item.ToScoreBanner());
}

void InventoryScoreBannerLayout::ShowPreview(const EquippableItem& item) {
  scoreBannerView->SetVisible(true);
  scoreBannerView->SetMine(static_cast<const ScoreBanner&>(item));
}

void InventoryScoreBannerLayout::Select(const Ref<EquippableItem>& item) {
  EquipPage::Select(item);
  Node& banner = scoreBannerView->GetNode();
  Tween::Kill(banner);
  Tween::Kill(*cgScoreBannerView);
  Tween::LocalPosition(banner, {0, 0}, 0.2f).From(Vec2{-800, 0});
  Tween::Alpha(*cgScoreBannerView, 1, 0.4f).From(0.f);
}
