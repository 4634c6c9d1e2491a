/*
 * Joins the player's items and the store's offers into one list of records, draws rows for them
 * and shows the chosen one with the buttons that fit it. TakeStore rebuilds the records, finds the
 * chosen one again and then posts the redraw. A tap moves mSelected and an equip event updates the
 * flags, both without a rebuild. Rows and mItems share the same records, so a flag set on a record
 * is seen by both.
 */
#include "features/collection/inventory/equip_page.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/ads/ad_payment.h"
#include "features/collection/inventory/inventory_category_layout.h"
#include "features/collection/inventory_manager.h"
#include "features/rewards/pictures/rarity_palette.h"
#include "features/shop/shop_fragment.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "model/shop/responses.h"

REGISTER(EquipPage, InventoryPage);

void EquipPage::Hear(Ears& on) {
  InventoryPage::Hear(on);
  on(mKind.equippedEvent, &EquipPage::HandleEquipped);
}

void EquipPage::SetListeners() {
  InventoryPage::SetListeners();
  // The click handlers read mSelected without a null check. They rely on RefreshSelected, which
  // shows each button only when a fitting item is chosen.
  btnSelect->SetOnClickAction([this] {
    InventoryManager::GetInstance()->SendEquipInventoryItemRequest(mSelected->inventoryItemId, mItemType);
  });
  btnBuy->SetOnClickAction([this] {
    if (IsSoldHere()) return Buy(*mSelected);
    ShopFragment::Start(*GetActivity(), mKind.shopMenuType);
  });
  btnWatchAd->SetOnClickAction({this, &EquipPage::WatchAdForBuy});
}

void EquipPage::PrepareUi() {
  InventoryPage::PrepareUi();
  RefreshSelected();
}

// ---- What there is

void EquipPage::TakeStore(const GetStoreResponse& store) {
  // Owned items go in before offers, and KeepSelection takes the first match. An id that is in
  // both is therefore chosen as the owned record.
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
    offered->isNew = IsSoldHere() && storeItem->isNewStoreItem;
  }
  // The records are new, so mSelected must be moved to one of them before the posted calls draw
  // the rows and the buttons.
  KeepSelection();
  Post({this, &EquipPage::RefreshList});
  Post({this, &EquipPage::RefreshSelected});
}

// What has just been bought here stays chosen. In the other lists it is always what is worn.
void EquipPage::KeepSelection() {
  const Ref<EquippableItem> before = IsSoldHere() ? mSelected : nullptr;
  auto found = std::ranges::find_if(
      mItems, [&](const auto& item) { return before ? item->id == before->id : item->isEquipped; });
  // With no match mSelected stays as it was, which is null on a first load.
  if (found == mItems.end()) return;
  mSelected = *found;
  // The row reads this flag in PrepareUi to start glowing, so only pages that sell their items
  // open with a glowing row.
  mSelected->isSelected = IsSoldHere();
}

void EquipPage::RefreshList() {
  for (Node* child : trListContent->GetChildren()) child->Destroy();
  mRows.clear();
  FillList();
}

void EquipPage::FillList() { AddRows(*trListContent, mItems); }

void EquipPage::AddCategory(RarityType rarity) {
  Items items;
  std::ranges::copy_if(mItems, std::back_inserter(items),
                       [=](const auto& item) { return item->rarity == rarity; });
  const char* name = RarityPalette::NAME.Get(rarity);
  // A rarity without a name of its own gets the uncommon title.
  AddCategory(GetText(name ? name : StringKey::RARITY_UNCOMMON),
              rarity == RarityType::EXCLUSIVE ? "blue" : GetRarityColorName(rarity), items);
}

void EquipPage::AddCategory(const std::string& title, const std::string& color, const Items& items) {
  AddRows(InventoryCategoryLayout::Create(*trListContent, title, color).GetList(), items);
}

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
    // Records are compared by pointer, not by id. If a page lists one record in two sections, both
    // rows glow.
    if (row->GetItem() == item) {
      row->StartSelectedAnim();
    } else {
      row->StopSelectedAnim();
    }
  }
  RefreshSelected();
}

// An owned record has no storeItem, so it gets neither offer button. An offer that can be had for
// ads shows both buttons and the "or" between them if sold here, but only the ad button if the
// shop sells it.
void EquipPage::RefreshSelected() {
  const bool isOwned = mSelected && mSelected->isBought;
  const bool isOffered = mSelected && mSelected->storeItem;
  const bool isForAds = isOffered && mSelected->IsWatchAdForBuyEnabled();
  const bool isForSale = isOffered && (IsSoldHere() || !isForAds);
  btnSelect->SetVisible(isOwned && !mSelected->isEquipped);
  trSelected->SetActive(isOwned && mSelected->isEquipped);
  btnBuy->SetVisible(isForSale);
  btnWatchAd->SetVisible(isForAds);
  trOr->SetActive(isForSale && isForAds);
  if (isForSale && IsSoldHere()) {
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
  // The callback holds a Handle and tests it, as the page may be gone when it runs.
  GetAdPayment(*mSelected, [page = Handle<EquipPage>(this)] {
    if (page) page->RefreshAdButtonText();
  }).Pay();
}

void EquipPage::HandleEquipped(const Ref<InventoryItem>& equipped) {
  // Every record is set anew, so the one worn before loses its flag. TakeStore gives offers no
  // inventoryItemId, hence the test of isBought first.
  for (const Ref<EquippableItem>& item : mItems)
    item->isEquipped = item->isBought && item->inventoryItemId == equipped->id;
  for (const Handle<EquipRow>& row : mRows) row->RefreshEquipped();
  RefreshSelected();
  AudioManager::Play(AudioType::ACCESSORY_EQUIP);
}
