/*
 * Asks the servers for the store of one kind of item and hands the answer to the subclass through
 * TakeStore. The request goes out at the first showing and after rewards of that kind, and answers
 * for other kinds are passed over. What the player picks is bought through InventoryManager, after
 * a confirmation or after ads.
 */
#include "features/collection/inventory/inventory_page.h"

#include "core/controller/ears.h"
#include "features/ads/ad_payment.h"
#include "features/collection/inventory_manager.h"
#include "features/rewards/confirm_buy.h"
#include "model/collection/cosmetic_items.h"
#include "model/collection/requests.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/responses.h"
#include "net/servers.h"

REGISTER(InventoryPage, BaseLayout);

void InventoryPage::Hear(Ears& on) {
  BaseLayout::Hear(on);
  on([this](const GetStoreRequest& request, const GetStoreResponse& store) {
    if (request.itemType == mItemType) TakeStore(store);
  });
  on(InventoryManager::EVENT_PRODUCT_REWARDED, [this](const ProductType* rewarded) {
    if (!rewarded || !IsOfMyKind(*rewarded)) return;
    TakeStore({});  // it's owned at once, also when the servers don't answer
    SendStoreRequest();
  });
}

bool InventoryPage::IsOfMyKind(const ProductType& rewarded) const {
  // Packs and boxes are product types of their own, so comparing addresses with mProductType alone
  // would miss them.
  return &rewarded == mProductType || (mItemType == ItemType::BALL && rewarded.IsBallPack()) ||
         (mItemType == ItemType::GOAL_CELEBRATION && rewarded.IsGcPack()) ||
         (mItemType == ItemType::EMOJI && (rewarded.IsEmojiPack() || rewarded.IsEmojiBox()));
}

void InventoryPage::SetVisibility(bool isVisible) {
  GetNode().SetActive(isVisible);
  // The flag is touched only when the page is shown, so hiding it first doesn't use up its
  // request.
  if (isVisible && std::exchange(mIsFirstVisible, false)) SendStoreRequest();
}

void InventoryPage::SendStoreRequest() {
  auto request = std::make_shared<GetStoreRequest>();
  request->itemType = mItemType;
  request->SetSenders({dynamic_cast<const void*>(this)});
  SendApiRequest(request, Progress::SHOWN);
}

void InventoryPage::Buy(const CosmeticItem& item) const {
  if (!item.storeItem) return;
  // Captures storeItem itself, since the reference to item may be gone when the player answers.
  ConfirmBuy([storeItem = item.storeItem, type = mProductType] {
    InventoryManager::SendBuyStoreItemRequest(*storeItem, type, false);
  });
}

AdPayment InventoryPage::GetAdPayment(const CosmeticItem& item, Action onWatched) const {
  return AdPayment::For(*item.storeItem, mAdTag, std::move(onWatched),
                        [storeItem = item.storeItem, type = mProductType] {
                          InventoryManager::SendBuyStoreItemRequest(*storeItem, type, true);
                        });
}
