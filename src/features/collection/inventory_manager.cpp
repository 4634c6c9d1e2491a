/*
 * Sends the requests that equip, unequip and buy, and applies the answers to the inventory that
 * the screens read. Hear registers the handlers. A handler typically asks IsThere, stops with an
 * alert if the balance was too low, changes the entries, merges the answer and sends its events
 * last, so that listeners find the new state. Fetched inventories and totals wait for the rewards
 * of the last match. As a fetch replaces the whole inventory, entries kept in list items are
 * looked up again by id before they change.
 */
#include "features/collection/inventory_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/collection/character_manager.h"
#include "features/collection/default_cosmetics.h"
#include "features/match/end/match_end_manager.h"
#include "features/shop/shop_fragment.h"
#include "model/account/messages.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/known.h"
#include "model/rooms/match_messages.h"
#include "model/shop/records.h"
#include "model/shop/types.h"
#include "model/start/responses.h"
#include "net/servers.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(InventoryManager);

namespace {

// The entry that a screen has listed, as the inventory has it now: it may have been fetched anew.
Ref<InventoryItem> FindCurrent(const Ref<InventoryItem>& listed) {
  // An entry whose id is no longer in the inventory comes back as it was listed, so the result is
  // null only when null was passed.
  Ref<InventoryItem> current = listed ? GetInventory()->GetInventoryItemById(listed->id) : nullptr;
  return current ? current : listed;
}

void SpendCards(const Ref<InventoryItem>& listedCards, int count) {
  Ref<InventoryItem> cards = FindCurrent(listedCards);
  if (!cards) return;
  // With 30 cards and a count of 20, 10 are left. With 20 or fewer the entry goes altogether, so
  // no entry stays behind with zero or less.
  if (cards->count > count) {
    cards->count -= count;
  } else {
    // The local Ref keeps the cards alive while their entry is erased, as the comparison still
    // reads them. It goes by itemId, so further entries of the same item go too.
    std::erase_if(GetInventory()->inventoryItems,
                  [&](const Ref<InventoryItem>& entry) { return entry->itemId == cards->itemId; });
  }
}

// Null for kinds without an event of their own, such as emojis; the caller then sends none.
const Event<Ref<InventoryItem>>* GetEquippedEvent(ItemType type) {
  switch (type) {
    case ItemType::HERO:
      return &InventoryManager::EVENT_HERO_EQUIPPED;
    case ItemType::ACCESSORY:
      return &InventoryManager::EVENT_ACCESSORY_EQUIPPED;
    case ItemType::BALL:
      return &InventoryManager::EVENT_BALL_EQUIPPED;
    case ItemType::GOAL_CELEBRATION:
      return &InventoryManager::EVENT_GOAL_CELEBRATION_EQUIPPED;
    case ItemType::GOAL_EXPLOSION:
      return &InventoryManager::EVENT_GOAL_EXPLOSION_EQUIPPED;
    case ItemType::SCORE_BANNER:
      return &InventoryManager::EVENT_SCORE_BANNER_EQUIPPED;
    case ItemType::BALL_TRAIL:
      return &InventoryManager::EVENT_BALL_TRAIL_EQUIPPED;
    case ItemType::SKIN:
      return &InventoryManager::EVENT_SKIN_EQUIPPED;
    default:
      return nullptr;
  }
}

}  // namespace

// ---- The default cosmetics

void InventoryManager::AssignObjects() {
  BaseManager::AssignObjects();
  for (const DefaultCosmetic& cosmetic : DEFAULT_COSMETICS) {
    // A default entry has the cosmetic's id both as its own and as its item's. The entries are
    // appended, so a second run would list them twice.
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
  // Nothing is marked as equipped yet. HandleEquipped does that when the answer comes, and reads
  // the itemType from this request to find what has to be taken off.
  auto request = std::make_shared<EquipInventoryItemRequest>();
  request->inventoryItemId = inventoryItemId;
  request->itemType = itemType;
  SendApiRequest(request, Progress::SHOWN);
}

void InventoryManager::SendUnequipInventoryItemRequest(int inventoryItemId) {
  auto request = std::make_shared<UnequipInventoryItemRequest>();
  request->inventoryItemId = inventoryItemId;
  SendApiRequest(request, Progress::SHOWN);
}

void InventoryManager::SendBuyStoreItemRequest(const StoreItem& storeItem, const ProductType* type,
                                               bool isBoughtWithAd) {
  auto request = std::make_shared<BuyStoreItemRequest>();
  request->productId = storeItem.id;
  request->isBoughtWithAd = isBoughtWithAd;
  request->productType = type;
  request->price = storeItem.price;
  // The price stays in the request even with an ad, but Pay has no balance for REWARDED_AD: an
  // offer of 900 coins then costs no coins.
  request->priceType = isBoughtWithAd ? PriceType::REWARDED_AD : storeItem.priceType;
  SendApiRequest(request, Progress::SHOWN);
}

void InventoryManager::EquipAccessoriesAutomaticallyIfNeeded(AccessoryType accessoryType) {
  auto owned = GetInventory()->GetAccessoryInventoryItemsByAccessoryType(accessoryType);
  // With none or several owned nothing is sent. The size is checked first, as owned[0] needs an
  // entry.
  if (owned.size() != 1 || owned[0]->isEquipped) return;
  SendEquipInventoryItemRequest(owned[0]->id, ItemType::ACCESSORY);
}

void InventoryManager::SendUpdatePlayerDataIfNeeded() {
  UpdatePlayerData data;
  data.items = GetInventory()->GetItemsForMediator();
  if (!data.items.empty()) SendMediatorSocketData(data);
}

// A dialog of the activity would cover the shop. One of a page waits with it.
void InventoryManager::OpenShop(PriceType priceType) {
  BaseActivity* activity = GetCurrentActivity();
  if (!activity) return;
  activity->mSubControllers.ForEach([](BaseUtilityController& controller) {
    auto* dialog = dynamic_cast<BaseDialog*>(&controller);
    // Other controllers fail the cast and are left alone, and a dialog that can't be cancelled
    // stays open.
    if (dialog && !dialog->GetFragment() && dialog->IsCancelable()) dialog->Hide();
  });
  ShopFragment::StartForCurrency(*activity, ShopMenuType::CURRENCY, priceType);
}

void InventoryManager::ShowInsufficientBalanceAlert(PriceType priceType) {
  AlertDialog::Show(GetString(StringKey::SHOP_FRAGMENT_PURCHASE_ALERT_TITLE),
                    GetString(StringKey::SHOP_FRAGMENT_PURCHASE_ALERT_INSUFFICIENT_BALANCE_MESSAGE))
      .SetPositiveButton(GetString(StringKey::SHOP_FRAGMENT_PURCHASE_ALERT_GO_TO_SHOP_BUTTON),
                         [priceType] { OpenShop(priceType); });
}

// Nobody signed in ends the check before the inventory is asked for.
bool InventoryManager::IsThere() { return IsLoggedIn() && GetInventory(); }

void InventoryManager::Pay(PriceType type, float price) {
  // Needs an inventory, so callers ask IsThere first. With 1000 coins and a price of 900 in COIN,
  // 100 coins are left, and gems and cash stay as they are. A fraction of the price is dropped.
  Inventory& inventory = *GetInventory();
  int* balance = type == PriceType::GEM    ? &inventory.gem
                 : type == PriceType::COIN ? &inventory.coin
                 : type == PriceType::CASH ? &inventory.cash
                                           : nullptr;
  // Other price types change no balance, so no event is sent either.
  if (!balance) return;
  *balance -= int(price);
  SendEvent(EVENT_RESOURCES_UPDATED);
}

// ---- Answers

void InventoryManager::Hear(Ears& on) {
  on(MatchEndManager::EVENT_REWARDS_GIVEN, [](const Ref<RankedMatchEndData>& rewards) {
    GetInventory()->AddTo(&Inventory::gem, rewards->rewardGem);
    GetInventory()->AddTo(&Inventory::coin, rewards->rewardCoin);
  });
  auto take = [this](const Ref<Inventory>& received) {
    // IsThere would be wrong here: it wants an inventory, and the first one is only just arriving.
    if (!IsLoggedIn() || !received) return;
    // The object is replaced as a whole, so entries that screens have kept may no longer belong to
    // the inventory. FindCurrent is there for that.
    GetUser()->inventory = received;
    // Goes through SetBalance because the received totals include rewards that are still to be
    // shown. If the servers report 500 gems and a dialog for 50 is open, the balance is 450 until
    // it closes.
    for (auto balance : {&Inventory::gem, &Inventory::coin, &Inventory::cash})
      SetBalance(balance, (*received).*balance);
    SendEvent(EVENT_RESOURCES_UPDATED);
  };
  // They hold what the last match has brought, too.
  auto takeInTurn = [=](const Ref<Inventory>& received) {
    // The call may run later, so the lambda holds copies of take and of the Ref, and take checks
    // the login when it runs.
    MatchEndManager::GetInstance()->InvokeAfterRewards([=] { take(received); });
  };
  on([=](const GetInitDataResponse& response) { takeInTurn(response.inventory); });
  on([=](const GetInventoryResponse& response) { takeInTurn(response.inventory); });
  // Takes the Ref and not a plain reference, so that the response lives until the rewards have
  // been given. Cash isn't read from this answer and stays as it is.
  on([this](const Ref<GetResourcesResponse>& response) {
    MatchEndManager::GetInstance()->InvokeAfterRewards([=, this] {
      // Asked inside the delayed call, since the player may have signed out in the meantime.
      if (!IsThere()) return;
      SetBalance(&Inventory::gem, response->gem);
      SetBalance(&Inventory::coin, response->coin);
      SendEvent(EVENT_RESOURCES_UPDATED);
    });
  });
  on(&InventoryManager::HandleEquipped);
  on(&InventoryManager::HandleUnequipped);
  on(&InventoryManager::HandleHeroClaimed);
  on(&InventoryManager::HandleHeroUpgraded);
  on(&InventoryManager::HandleAccessoryClaimed);
  on(&InventoryManager::HandleSkinBought);
  on(&InventoryManager::HandleSkinChanged);
  on(&InventoryManager::HandleSkinRemoved);
  HearOtherFeatures(on);
}

// ---- Equipping

void InventoryManager::HandleEquipped(const EquipInventoryItemRequest& request, const BaseResponse&) {
  if (!IsThere()) return;
  const Inventory& inventory = *GetInventory();
  Ref<InventoryItem> equipped = inventory.GetInventoryItemById(request.inventoryItemId);
  // An entry that has gone meanwhile ends this before anything else is taken off.
  if (!equipped) return;
  Ref<Item> item = equipped->GetItem();
  // Glasses and collars are worn together.
  bool isAccessory = request.itemType == ItemType::ACCESSORY && item && item->accessory;
  // For an accessory the rivals are those of its own type. If its item or accessory record is
  // missing, the whole item type counts as rivals.
  Inventory::Entries rivals = isAccessory
                                  ? inventory.GetAccessoryInventoryItemsByAccessoryType(item->accessory->type)
                                  : inventory.GetInventoryItemsByItemType(request.itemType);
  if (rivals.empty()) return;
  // Clearing comes first, because the entry being equipped is normally among its rivals and would
  // lose its mark again.
  for (const Ref<InventoryItem>& rival : rivals) rival->isEquipped = false;
  equipped->isEquipped = true;
  // Sent after the marks have changed, as the data is gathered from the inventory at that moment.
  SendUpdatePlayerDataIfNeeded();
  if (const auto* event = GetEquippedEvent(request.itemType)) SendEvent(*event, equipped);
}

void InventoryManager::HandleUnequipped(const UnequipInventoryItemRequest& request, const BaseResponse&) {
  if (!IsThere()) return;
  Ref<InventoryItem> unequipped = GetInventory()->GetInventoryItemById(request.inventoryItemId);
  if (!unequipped) return;
  unequipped->isEquipped = false;
  SendUpdatePlayerDataIfNeeded();
  // The request holds no type, so it is read from the entry. Skins and accessories have an event
  // for this; other kinds are taken off without one.
  ItemType type = unequipped->GetItemType();
  if (type == ItemType::SKIN) SendEvent(EVENT_SKIN_UNEQUIPPED, unequipped);
  if (type == ItemType::ACCESSORY) SendEvent(EVENT_ACCESSORY_UNEQUIPPED, unequipped);
}

// ---- Heroes and accessories

void InventoryManager::HandleHeroClaimed(const ClaimHeroRequest& request, const ClaimHeroResponse& response) {
  if (!IsThere()) return;
  // A refused claim ends here, with the cards and the balances untouched.
  if (response.isNotEnoughBalance) return ShowInsufficientBalanceAlert(request.priceType);
  const Ref<HeroListItem>& listItem = request.heroListItem;
  // The cards are spent here by the hero's own count, and the merge then brings what the answer
  // grants and the new totals.
  SpendCards(listItem->heroCardInventoryItem, listItem->hero->GetFirstLevelRequiredCardCount());
  MergeInventory(response);
  SendEvent(EVENT_HERO_CLAIMED, listItem);
  SendEvent(EVENT_RESOURCES_UPDATED);
}

void InventoryManager::HandleHeroUpgraded(const UpgradeHeroRequest& request,
                                          const UpgradeHeroResponse& response) {
  if (!IsThere()) return;
  if (response.isNotEnoughBalance) return ShowInsufficientBalanceAlert(request.priceType);
  const Ref<HeroListItem>& listItem = request.heroListItem;
  // The list item itself is changed, so that the screens that show it see the new level.
  Ref<InventoryItem> hero = listItem->heroInventoryItem = FindCurrent(listItem->heroInventoryItem);
  // A missing level counts as 1, so the first upgrade leads to 2. The list item must hold an owned
  // hero, as the entry is used without a check.
  hero->level = hero->level.value_or(1) + 1;
  // Read after the level has gone up, since the cards to spend are those of the level reached.
  // Without a record for that level no cards are spent.
  Ref<HeroLevel> reached = listItem->GetCurrentHeroLevel();
  if (reached) SpendCards(listItem->heroCardInventoryItem, reached->requiredCardCount);
  // Other players are shown what is equipped, so upgrading a hero that isn't worn sends nothing.
  if (hero->isEquipped) SendUpdatePlayerDataIfNeeded();
  MergeInventory(response);
  SendEvent(EVENT_HERO_UPGRADED, listItem);
  SendEvent(EVENT_RESOURCES_UPDATED);
}

void InventoryManager::HandleAccessoryClaimed(const ClaimAccessoryRequest& request,
                                              const ClaimAccessoryResponse& response) {
  if (!IsThere()) return;
  if (response.isNotEnoughBalance) return ShowInsufficientBalanceAlert(request.priceType);
  const AccessoryListItem& listItem = *request.accessoryListItem;
  SpendCards(listItem.accessoryCardInventoryItem, listItem.accessory->requiredCardCount);
  MergeInventory(response);
  // Listeners get null in place of a list item and have to look up for themselves what has
  // changed.
  SendEvent(EVENT_ACCESSORY_CLAIMED, nullptr);
  SendEvent(EVENT_RESOURCES_UPDATED);
}

// ---- Skins

void InventoryManager::HandleSkinBought(const BuySkinRequest& request, const BuySkinResponse& response) {
  if (!IsThere()) return;
  if (!response.isPurchased) return ShowInsufficientBalanceAlert(request.priceType);
  Inventory& inventory = *GetInventory();
  // Done before the merge: afterwards it would also clear the mark of a skin that the answer
  // brings as equipped.
  for (auto& skin : inventory.GetInventoryItemsByItemType(ItemType::SKIN)) skin->isEquipped = false;
  MergeInventory(response);
  SendUpdatePlayerDataIfNeeded();
  if (response.inventoryItem) {
    // Looked up by id so that listeners get the inventory's entry, which need not be the object in
    // the answer.
    SendEvent(EVENT_SKIN_CLAIMED, inventory.GetInventoryItemById(response.inventoryItem->id));
  }
  SendEvent(EVENT_RESOURCES_UPDATED);
  // This handler doesn't go through ShowRewards, so it reports the product itself.
  SendEvent(EVENT_PRODUCT_REWARDED, ProductType::SKIN);
}

void InventoryManager::HandleSkinChanged(const UpdateSkinPropertyRequest& request,
                                         const UpdateSkinPropertyResponse& response) {
  if (!IsThere()) return;
  Ref<InventoryItem> skin = GetInventory()->GetInventoryItemById(request.inventoryItemId);
  if (!skin || !response.inventoryItem) return;
  // Just the property is copied into the existing entry. Its equipped mark stays, and screens that
  // hold the entry see the change.
  skin->property = response.inventoryItem->property;
  SendUpdatePlayerDataIfNeeded();
  SendEvent(EVENT_SKIN_PROPERTY_UPDATED, skin);
}

void InventoryManager::HandleSkinRemoved(const RemoveCustomSkinRequest& request, const BaseResponse&) {
  if (!IsThere()) return;
  GetInventory()->RemoveInventoryItemById(request.inventoryItemId);
  // The entry is gone by now, so the event carries its id.
  SendEvent(EVENT_SKIN_REMOVED, request.inventoryItemId);
}
