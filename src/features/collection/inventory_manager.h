#pragma once

#include "core/controller/base_manager.h"
#include "model/collection/item_records.h"

class ApiResponse;
struct BaseRewardResponse;
struct CurrencyReward;
struct HeroListItem;
struct PackSlot;

// Keeps the player's inventory in step with what the servers report: every answer that changes balances or items
// passes through here, and the screens follow the events.
//
// Balances have two regimes. What is bought is paid here, with the price that the request has kept, and its
// currency rewards are added when they have been shown: the totals of such answers are not read. Claims,
// upgrades, skins and club badges bring totals that are taken over.
class InventoryManager final : public BaseManager<InventoryManager> {
 public:
  static inline const int EVENT_HERO_CLAIMED = GetNewEventId();   // Ref<HeroListItem>
  static inline const int EVENT_HERO_UPGRADED = GetNewEventId();  // Ref<HeroListItem>
  static inline const int EVENT_HERO_EQUIPPED =
      GetNewEventId();  // Ref<InventoryItem>, as all of the equipped
  static inline const int EVENT_ACCESSORY_CLAIMED =
      GetNewEventId();  // Ref<AccessoryListItem>; nothing after a claim
  static inline const int EVENT_ACCESSORY_EQUIPPED = GetNewEventId();
  static inline const int EVENT_ACCESSORY_UNEQUIPPED = GetNewEventId();
  static inline const int EVENT_BALL_EQUIPPED = GetNewEventId();
  static inline const int EVENT_GOAL_CELEBRATION_EQUIPPED = GetNewEventId();
  static inline const int EVENT_GOAL_EXPLOSION_EQUIPPED = GetNewEventId();
  static inline const int EVENT_SCORE_BANNER_EQUIPPED = GetNewEventId();
  static inline const int EVENT_BALL_TRAIL_EQUIPPED = GetNewEventId();
  static inline const int EVENT_TROPHY_REWARD_COLLECTED = GetNewEventId();  // int, the reward's id
  static inline const int EVENT_RESOURCES_UPDATED = GetNewEventId();
  static inline const int EVENT_PRODUCT_REWARDED = GetNewEventId();       // const ProductType*
  static inline const int EVENT_SHOW_REWARDS_STARTED = GetNewEventId();   // Ref<BaseRewardResponse>
  static inline const int EVENT_SHOW_REWARDS_FINISHED = GetNewEventId();  // the same
  static inline const int EVENT_SKIN_CLAIMED = GetNewEventId();           // Ref<InventoryItem>
  static inline const int EVENT_SKIN_EQUIPPED = GetNewEventId();          // Ref<InventoryItem>
  static inline const int EVENT_SKIN_UNEQUIPPED = GetNewEventId();        // Ref<InventoryItem>
  static inline const int EVENT_SKIN_PROPERTY_UPDATED = GetNewEventId();  // Ref<InventoryItem>
  static inline const int EVENT_SKIN_REMOVED = GetNewEventId();           // int, the entry's id

  // Marked as equipped when no other is.
  Ref<InventoryItem> GetDefaultBallInventoryItem() const;
  Ref<InventoryItem> GetDefaultGoalCelebrationInventoryItem() const;
  Ref<InventoryItem> GetDefaultGoalExplosionInventoryItem() const;
  Ref<InventoryItem> GetDefaultScoreBannerInventoryItem() const;
  Ref<InventoryItem> GetDefaultBallTrailInventoryItem() const;

  void SendEquipInventoryItemRequest(int inventoryItemId, ItemType itemType);
  void SendUnequipInventoryItemRequest(int inventoryItemId);
  void EquipAccessoriesAutomaticallyIfNeeded(AccessoryType accessoryType);  // the only one of its type
  void SendUpdatePlayerDataIfNeeded();                                      // what other players are shown

  static void ShowInsufficientBalanceAlert(PriceType priceType);

  // ---- Rewards (reward_arrival.cpp)
  // Gives the player all rewards of an answer and shows them one after another, in a group of the dialogs' queue.
  void ShowRewards(const Ref<BaseRewardResponse>& response, int dialogQueueGroup);
  // The same for one. What it was bought as, and the slot that it comes from, may be unknown.
  void ShowRewardDialog(int dialogQueueGroup, const Ref<Reward>& reward,
                        const ProductType* requestProductType = nullptr, const Ref<PackSlot>& packSlot = {});
  // Puts what the player has won into the empty slots of the wheel.
  void FillEmptyEmojiSlot(const Inventory::Entries& inventoryItems);
  void FillEmptyGoalEmojiSlot(const Inventory::Entries& inventoryItems);

  void AssignObjects() override;
  void OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                            bool isSuccess) override;
  void OnPushNotificationDataReceived(const PushDataType* dataType,
                                      const Ref<BasePushNotification>& basePush) override;

 private:
  void HandlePurchase(const Ref<ApiResponse>& apiResponse, bool isDone, float price, PriceType priceType);
  void HandleEquipped(int inventoryItemId, ItemType itemType);
  void HandleUnequipped(int inventoryItemId);
  void HandleHeroClaimed(const Ref<ApiResponse>& apiResponse);
  void HandleHeroUpgraded(const Ref<ApiResponse>& apiResponse);
  void HandleAccessoryClaimed(const Ref<ApiResponse>& apiResponse);
  void HandleSkinBought(const Ref<ApiResponse>& apiResponse);
  void HandleSocialMediaReward();
  static void AddCurrencyReward(const CurrencyReward& reward);
};
