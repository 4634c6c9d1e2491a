#include <algorithm>

#include "core/device/exception_manager.h"
#include "features/account/user_settings_manager.h"
#include "features/collection/character_manager.h"
#include "features/collection/inventory_manager.h"
#include "model/account/settings_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/rewards/records.h"
#include "model/rewards/responses.h"
#include "model/rewards/rewards.h"
#include "model/shop/product_types.h"
#include "model/shop/requests.h"
#include "model/shop/types.h"
#include "model/start/config_records.h"
#include "ui/dialog_queue_manager.h"

// How InventoryManager gives the player what the servers grant. Things are the player's at once, before the first
// dialog opens; currencies when theirs has closed.

namespace {

struct ShownReward {
  Ref<Reward> reward;
  const ProductType* productType;
  Ref<PackSlot> packSlot;
  Ref<HeroListItem> earlierHeroListItem;  // of a hero: as it was before
};

// Still to come: each queues the dialog that fits. `closed` is for the moment in which it has closed.
void QueueRewardDialog(const ShownReward& reward, int dialogQueueGroup) {
  L::E("The dialog of a reward is still to come");
}
void QueueCurrencyRewardDialog(const CurrencyReward& reward, int dialogQueueGroup, const Action& closed) {
  closed();
}

bool IsOneOf(const ProductType* type, std::initializer_list<const ProductType*> types) {
  return std::ranges::find(types, type) != types.end();
}

}  // namespace

void InventoryManager::ShowRewards(const Ref<BaseRewardResponse>& response, int dialogQueueGroup) {
  if (response->rewards.empty()) return;
  SendEvent(EVENT_SHOW_REWARDS_STARTED, response);
  auto buy = response->GetRequest<BuyRequest>();
  auto slot = response->GetRequest<CollectSlotRequest>();
  bool isCurrencyBought = buy && buy->shopProductType == ShopProductType::CURRENCY;
  for (const Ref<Reward>& reward : response->rewards) {
    const ProductType* type = reward->GetProductType();
    bool isCurrency = type && type->IsCurrency();
    ShowRewardDialog(dialogQueueGroup, reward,
                     isCurrency && isCurrencyBought ? response->GetProductType() : nullptr,
                     !isCurrency && slot ? slot->cardPackSlot : nullptr);
  }
  // Its turn comes when the dialogs of all rewards have closed.
  DialogQueueManager::GetInstance()->AddAction(
      *this, [=] { SendEvent(EVENT_SHOW_REWARDS_FINISHED, response); }, 0, dialogQueueGroup);
}

void InventoryManager::ShowRewardDialog(int dialogQueueGroup, const Ref<Reward>& reward,
                                        const ProductType* requestProductType,
                                        const Ref<PackSlot>& packSlot) {
  const ProductType* type = reward->GetProductType();
  if (!type) {
    return ExceptionManager::SendDebug("InventoryManager.ShowRewardDialog error: unknown reward " +
                                       ToJson(*reward));
  }
  Inventory& inventory = *GetInventory();
  CharacterManager& characters = *CharacterManager::GetInstance();
  bool hadRemoveAds = inventory.IsRemoveAdsExists();
  ShownReward shown{reward, type, packSlot, nullptr};
  Ref<Hero> hero = type == ProductType::HERO ? reward->GetHeroReward().hero : nullptr;
  if (hero) shown.earlierHeroListItem = characters.GetHeroListItem(hero->id);

  if (!type->IsBox()) inventory.MergeInventoryItems(reward->inventoryItems);
  if (reward->GetDuplicatePrice() > 0) {
    inventory.MergeDuplicatePrices(*reward);
    SendEvent(EVENT_RESOURCES_UPDATED);
  }
  SendUpdatePlayerDataIfNeeded();
  SendEvent(EVENT_PRODUCT_REWARDED, type);

  if (type->IsCurrency()) {
    CurrencyReward currency = reward->GetCurrencyReward();
    if (requestProductType && requestProductType->IsCurrencyPack()) currency.productType = requestProductType;
    return ShowCurrencyReward(currency, dialogQueueGroup);
  }
  if (IsOneOf(type, {ProductType::EMOJI, ProductType::EMOJI_PACK, ProductType::EMOJI_BOX})) {
    FillEmptyEmojiSlot(reward->inventoryItems);
  }
  if (type->IsGoalEmoji()) FillEmptyGoalEmojiSlot(reward->inventoryItems);
  if (!type->IsRemoveAds() || !hadRemoveAds) QueueRewardDialog(shown, dialogQueueGroup);

  if (hero && shown.earlierHeroListItem) {
    Ref<HeroListItem> current = characters.GetHeroListItem(hero->id);
    bool isUpgrade = shown.earlierHeroListItem->isClaimed;
    SendEvent(isUpgrade ? EVENT_HERO_UPGRADED : EVENT_HERO_CLAIMED, current);
  }
  Ref<Accessory> accessory =
      type == ProductType::ACCESSORY ? reward->GetAccessoryReward().accessory : nullptr;
  if (accessory) {
    for (const Ref<AccessoryListItem>& listItem : characters.GetAccessoryListItems(accessory->type)) {
      if (listItem->accessory->id != accessory->id) continue;
      SendEvent(EVENT_ACCESSORY_CLAIMED, listItem);
    }
    EquipAccessoriesAutomaticallyIfNeeded(accessory->type);
  }
  if (type->IsBox()) {
    for (const Ref<Reward>& content : reward->boxRewards) ShowRewardDialog(dialogQueueGroup, content);
  }
}

void InventoryManager::ShowCurrencyReward(const CurrencyReward& reward, int dialogQueueGroup) {
  QueueCurrencyRewardDialog(reward, dialogQueueGroup, [reward] {
    if (!IsThere()) return;
    GetInventory()->gem += reward.earnedGem;
    GetInventory()->coin += reward.earnedCoin;
    GetInventory()->cash += reward.earnedCash;
    SendEvent(EVENT_RESOURCES_UPDATED);
  });
}

// ---- The emoji wheels

template <class Slots>
static void FillEmptySlots(Slots& slots, const Inventory::Entries& entries) {
  for (const Ref<InventoryItem>& entry : entries) {
    Ref<Item> item = entry->GetItem();
    if (!item) continue;
    for (int* slot : {&slots.center, &slots.right, &slots.left, &slots.up, &slots.down}) {
      if (*slot != -1) continue;
      *slot = item->id;
      break;
    }
  }
  UserSettingsManager::GetInstance()->SendSetUserSettingsRequest();
}

void InventoryManager::FillEmptyEmojiSlot(const Inventory::Entries& inventoryItems) {
  FillEmptySlots(*GetUserSettings()->emojiSlotSettings2, inventoryItems);
}

void InventoryManager::FillEmptyGoalEmojiSlot(const Inventory::Entries& inventoryItems) {
  FillEmptySlots(*GetUserSettings()->goalEmojiSlotSettings2, inventoryItems);
}
