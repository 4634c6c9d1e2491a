#include "features/collection/inventory_manager.h"

#include <algorithm>

#include "features/collection/character_manager.h"
#include "features/collection/default_cosmetics.h"
#include "model/account/messages.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/api_types.h"
#include "model/clubs/responses.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/communities/responses.h"
#include "model/events/requests.h"
#include "model/events/responses.h"
#include "model/known.h"
#include "model/leagues/requests.h"
#include "model/notices/records.h"
#include "model/rewards/responses.h"
#include "model/rewards/rewards.h"
#include "model/shop/requests.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "ui/alert_dialog.h"

REGISTER_MANAGER(InventoryManager);

namespace {

// Still to come: the shop, on the shelf of that currency.
void OpenShop(PriceType priceType) { L::E("ShopFragment is still to come"); }

// False for what isn't paid in a currency of the game.
bool AddToBalance(Inventory& inventory, PriceType type, int amount) {
  switch (type) {
    case PriceType::GEM:
      return inventory.gem += amount, true;
    case PriceType::COIN:
      return inventory.coin += amount, true;
    case PriceType::CASH:
      return inventory.cash += amount, true;
    default:
      return false;
  }
}

void Pay(PriceType type, float price) {
  if (!AddToBalance(*GetInventory(), type, -int(price))) return;
  BaseController::SendEvent(InventoryManager::EVENT_RESOURCES_UPDATED);
}

// The entry that a screen has listed, as the inventory has it now: it may have been fetched anew.
Ref<InventoryItem> FindCurrent(const Ref<InventoryItem>& listed) {
  Ref<InventoryItem> current = listed ? GetInventory()->GetInventoryItemById(listed->id) : nullptr;
  return current ? current : listed;
}

void SpendCards(const Ref<InventoryItem>& listedCards, int count) {
  Ref<InventoryItem> cards = FindCurrent(listedCards);
  if (!cards) return;
  if (cards->count > count) {
    cards->count -= count;
  } else {
    std::erase_if(GetInventory()->inventoryItems,
                  [&](const Ref<InventoryItem>& entry) { return entry->itemId == cards->itemId; });
  }
}

int GetEquippedEvent(ItemType type) {
  switch (type) {
    case ItemType::HERO:
      return InventoryManager::EVENT_HERO_EQUIPPED;
    case ItemType::ACCESSORY:
      return InventoryManager::EVENT_ACCESSORY_EQUIPPED;
    case ItemType::BALL:
      return InventoryManager::EVENT_BALL_EQUIPPED;
    case ItemType::GOAL_CELEBRATION:
      return InventoryManager::EVENT_GOAL_CELEBRATION_EQUIPPED;
    case ItemType::GOAL_EXPLOSION:
      return InventoryManager::EVENT_GOAL_EXPLOSION_EQUIPPED;
    case ItemType::SCORE_BANNER:
      return InventoryManager::EVENT_SCORE_BANNER_EQUIPPED;
    case ItemType::BALL_TRAIL:
      return InventoryManager::EVENT_BALL_TRAIL_EQUIPPED;
    case ItemType::SKIN:
      return InventoryManager::EVENT_SKIN_EQUIPPED;
    default:
      return 0;
  }
}

}  // namespace

// ---- The default cosmetics

void InventoryManager::AssignObjects() {
  BaseManager::AssignObjects();
  for (const DefaultCosmetic& cosmetic : DEFAULT_COSMETICS) {
    auto& entry = known.defaultInventoryItems.emplace_back(std::make_shared<InventoryItem>());
    entry->id = cosmetic.id;
    entry->itemId = cosmetic.id;
  }
}

Ref<InventoryItem> InventoryManager::GetDefaultBallInventoryItem() const {
  return GetDefaultInventoryItem(ItemType::BALL);
}
Ref<InventoryItem> InventoryManager::GetDefaultGoalCelebrationInventoryItem() const {
  return GetDefaultInventoryItem(ItemType::GOAL_CELEBRATION);
}
Ref<InventoryItem> InventoryManager::GetDefaultGoalExplosionInventoryItem() const {
  return GetDefaultInventoryItem(ItemType::GOAL_EXPLOSION);
}
Ref<InventoryItem> InventoryManager::GetDefaultScoreBannerInventoryItem() const {
  return GetDefaultInventoryItem(ItemType::SCORE_BANNER);
}
Ref<InventoryItem> InventoryManager::GetDefaultBallTrailInventoryItem() const {
  return GetDefaultInventoryItem(ItemType::BALL_TRAIL);
}

// ---- Requests

void InventoryManager::SendEquipInventoryItemRequest(int inventoryItemId, ItemType itemType) {
  auto request = std::make_shared<EquipInventoryItemRequest>();
  request->inventoryItemId = inventoryItemId;
  request->itemType = itemType;
  SendApiRequest(request, true, false);
}

void InventoryManager::SendUnequipInventoryItemRequest(int inventoryItemId) {
  auto request = std::make_shared<UnequipInventoryItemRequest>();
  request->inventoryItemId = inventoryItemId;
  SendApiRequest(request, true, false);
}

void InventoryManager::EquipAccessoriesAutomaticallyIfNeeded(AccessoryType accessoryType) {
  auto owned = GetInventory()->GetAccessoryInventoryItemsByAccessoryType(accessoryType);
  if (owned.size() != 1 || owned[0]->isEquipped) return;
  SendEquipInventoryItemRequest(owned[0]->id, ItemType::ACCESSORY);
}

void InventoryManager::SendUpdatePlayerDataIfNeeded() {
  UpdatePlayerData data;
  data.items = GetInventory()->GetItemsForMediator();
  if (!data.items.empty()) SendMediatorSocketData(data);
}

void InventoryManager::ShowInsufficientBalanceAlert(PriceType priceType) {
  AlertDialog::Show(GetString(StringKey::SHOP_FRAGMENT_PURCHASE_ALERT_TITLE),
                    GetString(StringKey::SHOP_FRAGMENT_PURCHASE_ALERT_INSUFFICIENT_BALANCE_MESSAGE))
      .SetPositiveButton(GetString(StringKey::SHOP_FRAGMENT_PURCHASE_ALERT_GO_TO_SHOP_BUTTON),
                         [priceType] { OpenShop(priceType); });
}

// ---- Answers

void InventoryManager::OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                                            bool isSuccess) {
  BaseManager::OnApiResponseReceive(methodType, apiResponse, isSuccess);
  if (!isSuccess || !IsLoggedIn()) return;
  auto answer = [&]<class T>(T*) -> const T& { return static_cast<const T&>(*apiResponse); };
#define ANSWER(Response) answer(static_cast<Response*>(nullptr))
  if (methodType == ApiMethodType::GET_INIT_DATA || methodType == ApiMethodType::GET_INVENTORY) {
    Ref<Inventory> received = methodType == ApiMethodType::GET_INIT_DATA
                                  ? ANSWER(GetInitDataResponse).inventory
                                  : ANSWER(GetInventoryResponse).inventory;
    if (received) GetUser()->inventory = received;
    return;
  }
  if (!GetInventory()) return;
  Inventory& inventory = *GetInventory();

  switch (methodType) {
    case ApiMethodType::GET_RESOURCES:
      inventory.gem = ANSWER(GetResourcesResponse).gem;
      inventory.coin = ANSWER(GetResourcesResponse).coin;
      return SendEvent(EVENT_RESOURCES_UPDATED);

    case ApiMethodType::BUY:
    case ApiMethodType::BUY_STORE_ITEM:
    case ApiMethodType::BUY_EXCLUSIVE_HERO:
    case ApiMethodType::BUY_EXCLUSIVE_ACCESSORY: {
      auto request = apiResponse->GetRequest<BaseBuyRequest>();
      return HandlePurchase(apiResponse, ANSWER(BuyResponse).isPurchased, request ? request->price : 0,
                            request ? request->priceType : PriceType::GEM);
    }
    case ApiMethodType::COLLECT_SLOT: {
      auto request = apiResponse->GetRequest<CollectSlotRequest>();
      return HandlePurchase(apiResponse, ANSWER(CollectSlotResponse).isCollected, request->price,
                            request->priceType);
    }

    case ApiMethodType::COLLECT_TROPHY_REWARD:
      ShowRewards(std::static_pointer_cast<BaseRewardResponse>(apiResponse), 1);
      return SendEvent(
          EVENT_TROPHY_REWARD_COLLECTED,
          EventData::Of(apiResponse->GetRequest<CollectTrophyRewardRequest>()->trophyRoadRewardId));
    case ApiMethodType::CLAIM_PASS_REWARD:
    case ApiMethodType::CLAIM_DIFFERENT_TARGET_EVENT_REWARD:
    case ApiMethodType::CLAIM_SINGLE_TARGET_EVENT_REWARD:
    case ApiMethodType::CLAIM_SINGLE_TARGET_EVENT_LEADERBOARD_REWARD:
    case ApiMethodType::CLAIM_HERO_EVENT_REWARD:
    case ApiMethodType::CLAIM_HERO_EVENT_LEADERBOARD_REWARD:
    case ApiMethodType::CLAIM_DAILY_EVENT_REWARD:
    case ApiMethodType::CLAIM_DAILY_LEAGUE_EVENT_REWARD:
    case ApiMethodType::COLLECT_PICK_THE_WINNER_EVENT_REWARD:
    case ApiMethodType::USE_PROMO_CODE:
    case ApiMethodType::INCREASE_WATCH_AND_EARN_AD_WATCH_COUNT:
      return ShowRewards(std::static_pointer_cast<BaseRewardResponse>(apiResponse), 1);
    case ApiMethodType::CARD_PACK_WATCH_AND_EARN:
      inventory.MergeInventory(ANSWER(CardPackWatchAndEarnResponse));
      return SendEvent(EVENT_RESOURCES_UPDATED);
    case ApiMethodType::GET_SOCIAL_MEDIA_REWARD:
      return HandleSocialMediaReward();

    case ApiMethodType::SET_EQUIPPED: {
      auto request = apiResponse->GetRequest<EquipInventoryItemRequest>();
      return HandleEquipped(request->inventoryItemId, request->itemType);
    }
    case ApiMethodType::UNEQUIP_INVENTORY_ITEM:
      return HandleUnequipped(apiResponse->GetRequest<UnequipInventoryItemRequest>()->inventoryItemId);
    case ApiMethodType::CLAIM_HERO:
      return HandleHeroClaimed(apiResponse);
    case ApiMethodType::UPGRADE_HERO:
      return HandleHeroUpgraded(apiResponse);
    case ApiMethodType::CLAIM_ACCESSORY:
      return HandleAccessoryClaimed(apiResponse);

    case ApiMethodType::BUY_SKIN:
      return HandleSkinBought(apiResponse);
    case ApiMethodType::UPDATE_SKIN_PROPERTY: {
      int id = apiResponse->GetRequest<UpdateSkinPropertyRequest>()->inventoryItemId;
      Ref<InventoryItem> skin = inventory.GetInventoryItemById(id);
      const Ref<InventoryItem>& changed = ANSWER(UpdateSkinPropertyResponse).inventoryItem;
      if (!skin || !changed) return;
      skin->property = changed->property;
      SendUpdatePlayerDataIfNeeded();
      return SendEvent(EVENT_SKIN_PROPERTY_UPDATED, EventData::Of(skin));
    }
    case ApiMethodType::REMOVE_CUSTOM_SKIN: {
      int id = apiResponse->GetRequest<RemoveCustomSkinRequest>()->inventoryItemId;
      inventory.RemoveInventoryItemById(id);
      return SendEvent(EVENT_SKIN_REMOVED, EventData::Of(id));
    }

    case ApiMethodType::BUY_CLUB_BADGE:
      if (!ANSWER(BuyClubBadgeResponse).isPurchased) {
        return ShowInsufficientBalanceAlert(apiResponse->GetRequest<BuyClubBadgeRequest>()->priceType);
      }
      inventory.MergeInventory(ANSWER(BuyClubBadgeResponse));
      SendEvent(EVENT_RESOURCES_UPDATED);
      return SendEvent(EVENT_PRODUCT_REWARDED, EventData::Of(ProductType::CLUB_BADGE));
    case ApiMethodType::CREATE_CLUB:
      if (ANSWER(CreateClubResponse).isNotEnoughBalance) return;
      inventory.gem = ANSWER(CreateClubResponse).gem;
      return SendEvent(EVENT_RESOURCES_UPDATED);
    case ApiMethodType::CREATE_COMMUNITY:
      inventory.gem = ANSWER(CreateCommunityResponse).gem;
      return SendEvent(EVENT_RESOURCES_UPDATED);
    case ApiMethodType::DAILY_LEAGUE_EVENT_KEEP_STREAK: {
      auto request = apiResponse->GetRequest<DailyLeagueEventKeepStreakRequest>();
      if (ANSWER(DailyLeagueEventKeepStreakResponse).isNotEnoughBalance) {
        return ShowInsufficientBalanceAlert(request->priceType);
      }
      AddToBalance(inventory, request->priceType, -request->price);
      return SendEvent(EVENT_RESOURCES_UPDATED);
    }
    case ApiMethodType::UPDATE_USERNAME:
      if (!apiResponse->GetRequest<UpdateUsernameRequest>()->isFree) {
        Pay(PriceType::GEM, float(GetConfig().changeUsernamePrice));
      }
      return;
    default:
      return;
  }
#undef ANSWER
}

void InventoryManager::OnPushNotificationDataReceived(const PushDataType* dataType,
                                                      const Ref<BasePushNotification>& basePush) {
  BaseManager::OnPushNotificationDataReceived(dataType, basePush);
  if (dataType != PushDataType::GEM_GIFT_RECEIVED || !IsLoggedIn() || !GetInventory()) return;
  GetInventory()->gem += static_cast<const GiftReceivedPush&>(*basePush).giftGemCount;
}

// ---- Buying

void InventoryManager::HandlePurchase(const Ref<ApiResponse>& apiResponse, bool isDone, float price,
                                      PriceType priceType) {
  if (!isDone) return ShowInsufficientBalanceAlert(priceType);
  Pay(priceType, price);
  ShowRewards(std::static_pointer_cast<BaseRewardResponse>(apiResponse), 1);
}

void InventoryManager::HandleSkinBought(const Ref<ApiResponse>& apiResponse) {
  const auto& response = static_cast<const BuySkinResponse&>(*apiResponse);
  if (!response.isPurchased) {
    return ShowInsufficientBalanceAlert(apiResponse->GetRequest<BuySkinRequest>()->priceType);
  }
  Inventory& inventory = *GetInventory();
  for (auto& skin : inventory.GetInventoryItemsByItemType(ItemType::SKIN)) skin->isEquipped = false;
  inventory.MergeInventory(response);
  SendUpdatePlayerDataIfNeeded();
  if (response.inventoryItem) {
    SendEvent(EVENT_SKIN_CLAIMED, EventData::Of(inventory.GetInventoryItemById(response.inventoryItem->id)));
  }
  SendEvent(EVENT_RESOURCES_UPDATED);
  SendEvent(EVENT_PRODUCT_REWARDED, EventData::Of(ProductType::SKIN));
}

// ---- Equipping

void InventoryManager::HandleEquipped(int inventoryItemId, ItemType itemType) {
  const Inventory& inventory = *GetInventory();
  Ref<InventoryItem> equipped = inventory.GetInventoryItemById(inventoryItemId);
  if (!equipped) return;
  Ref<Item> item = equipped->GetItem();
  // Glasses and collars are worn together.
  bool isAccessory = itemType == ItemType::ACCESSORY && item && item->accessory;
  Inventory::Entries rivals = isAccessory
                                  ? inventory.GetAccessoryInventoryItemsByAccessoryType(item->accessory->type)
                                  : inventory.GetInventoryItemsByItemType(itemType);
  if (rivals.empty()) return;
  for (const Ref<InventoryItem>& rival : rivals) rival->isEquipped = false;
  equipped->isEquipped = true;
  SendUpdatePlayerDataIfNeeded();
  if (int event = GetEquippedEvent(itemType)) SendEvent(event, EventData::Of(equipped));
}

void InventoryManager::HandleUnequipped(int inventoryItemId) {
  Ref<InventoryItem> unequipped = GetInventory()->GetInventoryItemById(inventoryItemId);
  if (!unequipped) return;
  unequipped->isEquipped = false;
  SendUpdatePlayerDataIfNeeded();
  ItemType type = unequipped->GetItemType();
  if (type == ItemType::SKIN) SendEvent(EVENT_SKIN_UNEQUIPPED, EventData::Of(unequipped));
  if (type == ItemType::ACCESSORY) SendEvent(EVENT_ACCESSORY_UNEQUIPPED, EventData::Of(unequipped));
}

// ---- Heroes and accessories

void InventoryManager::HandleHeroClaimed(const Ref<ApiResponse>& apiResponse) {
  const auto& response = static_cast<const ClaimHeroResponse&>(*apiResponse);
  auto request = apiResponse->GetRequest<ClaimHeroRequest>();
  if (response.isNotEnoughBalance) return ShowInsufficientBalanceAlert(request->priceType);
  const Ref<HeroListItem>& listItem = request->heroListItem;
  SpendCards(listItem->heroCardInventoryItem, listItem->hero->GetFirstLevelRequiredCardCount());
  GetInventory()->MergeInventory(response);
  SendEvent(EVENT_HERO_CLAIMED, EventData::Of(listItem));
  SendEvent(EVENT_RESOURCES_UPDATED);
}

void InventoryManager::HandleHeroUpgraded(const Ref<ApiResponse>& apiResponse) {
  const auto& response = static_cast<const UpgradeHeroResponse&>(*apiResponse);
  auto request = apiResponse->GetRequest<UpgradeHeroRequest>();
  if (response.isNotEnoughBalance) return ShowInsufficientBalanceAlert(request->priceType);
  const Ref<HeroListItem>& listItem = request->heroListItem;
  // Who shows the list item sees the new level.
  Ref<InventoryItem> hero = listItem->heroInventoryItem = FindCurrent(listItem->heroInventoryItem);
  if (hero->level) ++*hero->level;
  Ref<HeroLevel> reached = listItem->GetCurrentHeroLevel();
  if (reached) SpendCards(listItem->heroCardInventoryItem, reached->requiredCardCount);
  if (hero->isEquipped) SendUpdatePlayerDataIfNeeded();
  GetInventory()->MergeInventory(response);
  SendEvent(EVENT_HERO_UPGRADED, EventData::Of(listItem));
  SendEvent(EVENT_RESOURCES_UPDATED);
}

void InventoryManager::HandleAccessoryClaimed(const Ref<ApiResponse>& apiResponse) {
  const auto& response = static_cast<const ClaimAccessoryResponse&>(*apiResponse);
  auto request = apiResponse->GetRequest<ClaimAccessoryRequest>();
  if (response.isNotEnoughBalance) return ShowInsufficientBalanceAlert(request->priceType);
  const AccessoryListItem& listItem = *request->accessoryListItem;
  SpendCards(listItem.accessoryCardInventoryItem, listItem.accessory->requiredCardCount);
  GetInventory()->MergeInventory(response);
  SendEvent(EVENT_ACCESSORY_CLAIMED);
  SendEvent(EVENT_RESOURCES_UPDATED);
}
