#pragma once

#include "core/controller/base_manager.h"
#include "model/collection/item_records.h"
#include "model/known.h"

struct AccessoryListItem;
struct BaseResponse;
struct BaseRewardResponse;
struct BuySkinRequest;
struct BuySkinResponse;
struct ClaimAccessoryRequest;
struct ClaimAccessoryResponse;
struct ClaimHeroRequest;
struct ClaimHeroResponse;
struct CurrencyReward;
struct EquipInventoryItemRequest;
struct HeroListItem;
struct PackSlot;
struct RemoveCustomSkinRequest;
struct StoreItem;
struct UnequipInventoryItemRequest;
struct UpdateSkinPropertyRequest;
struct UpdateSkinPropertyResponse;
struct UpgradeHeroRequest;
struct UpgradeHeroResponse;

// Keeps the player's inventory in step with what the servers report: every answer that changes balances or items
// passes through here, and the screens follow the events.
//
// Balances have two regimes. What is bought is paid here, with the price that the request has kept, and its
// currency rewards are added when they have been shown: the totals of such answers are not read. Claims,
// upgrades, skins and club badges bring totals that are taken over.
class InventoryManager final : public BaseManager<InventoryManager> {
 public:
  static inline const Event<Ref<HeroListItem>> EVENT_HERO_CLAIMED;
  static inline const Event<Ref<HeroListItem>> EVENT_HERO_UPGRADED;
  static inline const Event<Ref<InventoryItem>> EVENT_HERO_EQUIPPED;
  static inline const Event<Ref<AccessoryListItem>> EVENT_ACCESSORY_CLAIMED;  // null after a claim
  static inline const Event<Ref<InventoryItem>> EVENT_ACCESSORY_EQUIPPED;
  static inline const Event<Ref<InventoryItem>> EVENT_ACCESSORY_UNEQUIPPED;
  static inline const Event<Ref<InventoryItem>> EVENT_BALL_EQUIPPED;
  static inline const Event<Ref<InventoryItem>> EVENT_GOAL_CELEBRATION_EQUIPPED;
  static inline const Event<Ref<InventoryItem>> EVENT_GOAL_EXPLOSION_EQUIPPED;
  static inline const Event<Ref<InventoryItem>> EVENT_SCORE_BANNER_EQUIPPED;
  static inline const Event<Ref<InventoryItem>> EVENT_BALL_TRAIL_EQUIPPED;
  static inline const Event<int> EVENT_TROPHY_REWARD_COLLECTED;  // the reward's id
  static inline const Event<> EVENT_RESOURCES_UPDATED;
  static inline const Event<const ProductType*> EVENT_PRODUCT_REWARDED;
  static inline const Event<Ref<BaseRewardResponse>> EVENT_SHOW_REWARDS_STARTED;
  static inline const Event<Ref<BaseRewardResponse>> EVENT_SHOW_REWARDS_FINISHED;
  static inline const Event<Ref<InventoryItem>> EVENT_SKIN_CLAIMED;
  static inline const Event<Ref<InventoryItem>> EVENT_SKIN_EQUIPPED;
  static inline const Event<Ref<InventoryItem>> EVENT_SKIN_UNEQUIPPED;
  static inline const Event<Ref<InventoryItem>> EVENT_SKIN_PROPERTY_UPDATED;
  static inline const Event<int> EVENT_SKIN_REMOVED;  // the entry's id

  // Marked as equipped when no other is.
  Ref<InventoryItem> GetDefaultBallInventoryItem() const;
  Ref<InventoryItem> GetDefaultGoalCelebrationInventoryItem() const;
  Ref<InventoryItem> GetDefaultGoalExplosionInventoryItem() const;
  Ref<InventoryItem> GetDefaultScoreBannerInventoryItem() const;
  Ref<InventoryItem> GetDefaultBallTrailInventoryItem() const;

  void SendEquipInventoryItemRequest(int inventoryItemId, ItemType itemType);
  void SendUnequipInventoryItemRequest(int inventoryItemId);
  static void SendBuyStoreItemRequest(const StoreItem& storeItem, const ProductType* type,
                                      bool isBoughtWithAd);
  void EquipAccessoriesAutomaticallyIfNeeded(AccessoryType accessoryType);  // the only one of its type
  void SendUpdatePlayerDataIfNeeded();                                      // what other players are shown

  static bool IsThere();                         // somebody is signed in, and the inventory has come
  static void Pay(PriceType type, float price);  // nothing for what isn't paid in a currency of the game
  static void OpenShop(PriceType priceType);     // on the shelf of that currency
  static void ShowInsufficientBalanceAlert(PriceType priceType);

  // ---- Rewards (reward_arrival.cpp)
  // Gives the player all rewards of an answer and shows them one after another, in a group of the dialogs' queue.
  void ShowRewards(const Ref<BaseRewardResponse>& response, int dialogQueueGroup);
  // The same for one. What it was bought as, and the slot that it comes from, may be unknown.
  void ShowRewardDialog(int dialogQueueGroup, const Ref<Reward>& reward,
                        const ProductType* requestProductType = nullptr, const Ref<PackSlot>& packSlot = {});
  // A currency is the player's when its dialog has closed.
  void ShowCurrencyReward(const CurrencyReward& reward, int dialogQueueGroup);
  // Takes a total of the servers. It holds what has yet to be shown, which is left out until then.
  void SetBalance(int Inventory::* balance, int total);
  int GetTotal(int Inventory::* balance) const;  // as the servers count it
  // Takes the totals of an answer, and what it grants.
  template <class Answer>
  void MergeInventory(const Answer& answer) {
    GetInventory()->MergeInventory(answer);
    SetBalance(&Inventory::gem, answer.gem);
    SetBalance(&Inventory::coin, answer.coin);
    SetBalance(&Inventory::cash, answer.cash);
  }
  // Puts what the player has won into the empty slots of the wheel, unless it is there.
  void FillEmptyEmojiSlot(const Inventory::Entries& inventoryItems);
  void FillEmptyGoalEmojiSlot(const Inventory::Entries& inventoryItems);

  void Hear(Ears& on) override;
  void AssignObjects() override;

 private:
  void HearOtherFeatures(Ears& on);  // inventory_answers.cpp
  void HandleEquipped(const EquipInventoryItemRequest& request, const BaseResponse& response);
  void HandleUnequipped(const UnequipInventoryItemRequest& request, const BaseResponse& response);
  void HandleHeroClaimed(const ClaimHeroRequest& request, const ClaimHeroResponse& response);
  void HandleHeroUpgraded(const UpgradeHeroRequest& request, const UpgradeHeroResponse& response);
  void HandleAccessoryClaimed(const ClaimAccessoryRequest& request, const ClaimAccessoryResponse& response);
  void HandleSkinBought(const BuySkinRequest& request, const BuySkinResponse& response);
  void HandleSkinChanged(const UpdateSkinPropertyRequest& request,
                         const UpdateSkinPropertyResponse& response);
  void HandleSkinRemoved(const RemoveCustomSkinRequest& request, const BaseResponse& response);

  Inventory mWaiting;  // the currencies whose dialogs haven't closed yet; nothing else
};
