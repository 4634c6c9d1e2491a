#include <algorithm>

#include "core/device/exception_manager.h"
#include "features/account/user_settings_manager.h"
#include "features/collection/character_manager.h"
#include "features/collection/characters/hero_upgrade_reward_dialog.h"
#include "features/collection/inventory_manager.h"
#include "features/rewards/dialogs/ball_reward_dialog.h"
#include "features/rewards/dialogs/box_reward_dialog.h"
#include "features/rewards/dialogs/currency_reward_dialog.h"
#include "features/rewards/dialogs/emoji_reward_dialog.h"
#include "features/rewards/dialogs/goal_celebration_reward_dialog.h"
#include "features/rewards/dialogs/item_reward_dialogs.h"
#include "features/rewards/reveal/card_pack_reward_dialog.h"
#include "model/account/settings_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/rewards/records.h"
#include "model/rewards/responses.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/requests.h"
#include "model/shop/types.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

// How InventoryManager gives the player what the servers grant. Things are the player's at once, before the first
// dialog opens; currencies when theirs has closed.

namespace {

// Over a match nothing opens: what comes then is the player's without a word.
BaseActivity* FindStage(const BaseController& controller) {
  BaseActivity* activity = controller.GetActivity();
  return activity && activity->GetActivityType() != ActivityType::GAME ? activity : nullptr;
}

template <class Dialog, class Thing>
void ShowIfAny(BaseActivity& activity, const std::optional<Thing>& thing, int group) {
  if (thing) Dialog::Show(activity, *thing, group);
}

// Queues the dialog that fits; some things have none. A hero that the player had before has risen.
void QueueRewardDialog(BaseActivity& activity, const Ref<Reward>& reward, const ProductType& type,
                       const Ref<PackSlot>& packSlot, const Ref<HeroListItem>& ownedBefore, int group) {
  if (type.IsCharacterPack() || type.IsAccessoryPack()) {
    CardPackRewardDialog::Show(activity, reward->GetCardPackReward(), packSlot, group);
  } else if (&type == ProductType::HERO_CARD || &type == ProductType::ACCESSORY_CARD) {
    CardPackRewardDialog::Show(activity, reward->GetCardRewards(), group);
  } else if (type.IsEmojiBox()) {
    EmojiBoxRewardDialog::Show(activity, reward->GetEmojiRewards(), group);
  } else if (type.IsEmoji() || type.IsEmojiPack()) {
    EmojiRewardDialog::Show(activity, reward->GetEmojiRewards(), group);
  } else if (type.IsBall() || type.IsBallPack()) {
    BallRewardDialog::Show(activity, reward, group);
  } else if (type.IsGc() || type.IsGcPack()) {
    GoalCelebrationRewardDialog::Show(activity, reward, group);
  } else if (type.IsBox()) {
    BoxRewardDialog::Show(activity, reward, group);
  } else if (type.IsBallTrail()) {
    ShowIfAny<BallTrailRewardDialog>(activity, reward->GetBallTrailReward(), group);
  } else if (type.IsGoalExplosion()) {
    ShowIfAny<GoalExplosionRewardDialog>(activity, reward->GetGoalExplosionReward(), group);
  } else if (type.IsScoreBanner()) {
    ShowIfAny<ScoreBannerRewardDialog>(activity, reward->GetScoreBannerReward(), group);
  } else if (type.IsGoalEmoji()) {
    ShowIfAny<GoalEmojiRewardDialog>(activity, reward->GetGoalEmojiReward(), group);
  } else if (type.IsRemoveAds()) {
    RemoveAdsRewardDialog::Show(activity, group);
  } else if (&type == ProductType::HERO) {
    const HeroReward hero = reward->GetHeroReward();
    if (ownedBefore) {
      HeroUpgradeRewardDialog::Show(activity, ownedBefore, hero.level, group);
    } else if (hero.hero) {
      HeroRewardDialog::Show(activity, hero, group);
    }
  } else if (&type == ProductType::ACCESSORY) {
    if (reward->GetAccessoryReward().accessory)
      AccessoryRewardDialog::Show(activity, reward->GetAccessoryReward(), group);
  }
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
    // The catalogue may be older than the answer. What it knows is the player's all the same.
    ExceptionManager::SendDebug("InventoryManager.ShowRewardDialog error: unknown reward " + ToJson(*reward));
    type = ProductType::NONE;
  }
  Inventory& inventory = *GetInventory();
  CharacterManager& characters = *CharacterManager::GetInstance();
  bool hadRemoveAds = inventory.IsRemoveAdsExists();
  Ref<Hero> hero = type == ProductType::HERO ? reward->GetHeroReward().hero : nullptr;
  Ref<HeroListItem> ownedBefore = hero ? characters.GetHeroListItem(hero->id) : nullptr;
  if (ownedBefore && !ownedBefore->isClaimed) ownedBefore = nullptr;
  // The entry is about to rise.
  if (ownedBefore)
    ownedBefore->heroInventoryItem = std::make_shared<InventoryItem>(*ownedBefore->heroInventoryItem);

  if (!type->IsBox()) inventory.MergeInventoryItems(reward->inventoryItems);
  if (reward->GetDuplicatePrice() > 0) {
    inventory.MergeDuplicatePrices(*reward);
    SendEvent(EVENT_RESOURCES_UPDATED);
  }
  if (type->IsEmoji() || type->IsEmojiPack() || type->IsEmojiBox())
    FillEmptyEmojiSlot(reward->inventoryItems);
  if (type->IsGoalEmoji()) FillEmptyGoalEmojiSlot(reward->inventoryItems);
  SendUpdatePlayerDataIfNeeded();
  SendEvent(EVENT_PRODUCT_REWARDED, type);

  if (type->IsCurrency()) {
    CurrencyReward currency = reward->GetCurrencyReward();
    if (requestProductType && requestProductType->IsCurrencyPack()) currency.productType = requestProductType;
    return ShowCurrencyReward(currency, dialogQueueGroup);
  }
  BaseActivity* activity = FindStage(*this);
  if (activity && !(type->IsRemoveAds() && hadRemoveAds)) {
    // A fault costs the reward its dialog, but neither the others nor their end.
    ExceptionManager::Guard("InventoryManager.QueueRewardDialog", [&] {
      QueueRewardDialog(*activity, reward, *type, packSlot, ownedBefore, dialogQueueGroup);
    });
  }

  if (hero) {
    SendEvent(ownedBefore ? EVENT_HERO_UPGRADED : EVENT_HERO_CLAIMED, characters.GetHeroListItem(hero->id));
  }
  Ref<Accessory> accessory =
      type == ProductType::ACCESSORY ? reward->GetAccessoryReward().accessory : nullptr;
  if (accessory) {
    for (const Ref<AccessoryListItem>& listItem : characters.GetAccessoryListItems(accessory->type)) {
      if (listItem->accessory->id == accessory->id) SendEvent(EVENT_ACCESSORY_CLAIMED, listItem);
    }
    EquipAccessoriesAutomaticallyIfNeeded(accessory->type);
  }
  if (type->IsBox()) {
    for (const Ref<Reward>& content : reward->boxRewards) ShowRewardDialog(dialogQueueGroup, content);
  }
}

// ---- Currencies

static void Add(Inventory& balances, const CurrencyReward& reward, int sign) {
  balances.AddTo(&Inventory::gem, int64_t(sign) * reward.earnedGem);
  balances.AddTo(&Inventory::coin, int64_t(sign) * reward.earnedCoin);
  balances.AddTo(&Inventory::cash, int64_t(sign) * reward.earnedCash);
}

void InventoryManager::ShowCurrencyReward(const CurrencyReward& reward, int dialogQueueGroup) {
  if (reward.GetCount() <= 0) return;
  Add(mWaiting, reward, 1);
  if (BaseActivity* activity = FindStage(*this))
    CurrencyRewardDialog::Show(*activity, reward, {}, dialogQueueGroup);
  // Comes when the dialog has closed, and also when its screen has gone before it could open.
  auto give = [this, reward] {
    Add(mWaiting, reward, -1);
    if (!IsThere()) return;
    Add(*GetInventory(), reward, 1);
    SendEvent(EVENT_RESOURCES_UPDATED);
  };
  DialogQueueManager::GetInstance()->AddAction(*this, give, 0, dialogQueueGroup);
}

void InventoryManager::SetBalance(int Inventory::* balance, int total) {
  (*GetInventory()).*balance = total - mWaiting.*balance;
}

int InventoryManager::GetTotal(int Inventory::* balance) const {
  return (*GetInventory()).*balance + mWaiting.*balance;
}

// ---- The emoji wheels

template <class Slots>
static void FillEmptySlots(Slots& slots, const Inventory::Entries& entries) {
  for (const Ref<InventoryItem>& entry : entries) {
    Ref<Item> item = entry->GetItem();
    if (!item) continue;
    int* places[] = {&slots.center, &slots.right, &slots.left, &slots.up, &slots.down};
    auto find = [&](int id) { return std::ranges::find_if(places, [=](int* slot) { return *slot == id; }); };
    auto empty = find(-1);
    if (find(item->id) == std::end(places) && empty != std::end(places)) **empty = item->id;
  }
  UserSettingsManager::GetInstance()->SendSetUserSettingsRequest();
}

void InventoryManager::FillEmptyEmojiSlot(const Inventory::Entries& inventoryItems) {
  FillEmptySlots(*GetUserSettings()->emojiSlotSettings2, inventoryItems);
}

void InventoryManager::FillEmptyGoalEmojiSlot(const Inventory::Entries& inventoryItems) {
  FillEmptySlots(*GetUserSettings()->goalEmojiSlotSettings2, inventoryItems);
}
