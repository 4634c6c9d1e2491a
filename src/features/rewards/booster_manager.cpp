#include "features/rewards/booster_manager.h"

#include "core/controller/ears.h"
#include "features/collection/inventory_manager.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/responses.h"
#include "model/known.h"
#include "model/shop/product_types.h"
#include "model/start/responses.h"

REGISTER_MANAGER(BoosterManager);

namespace {

Ref<InventoryItem> FindBooster(ItemType type) {
  bool isBooster = type == ItemType::BOOSTER_EXP_2X || type == ItemType::BOOSTER_TROPHY_2X ||
                   type == ItemType::BOOSTER_PASS_2X;
  return isBooster && InventoryManager::IsThere() ? GetInventory()->GetInventoryItemByItemType(type, false)
                                                  : nullptr;
}

void RemoveBooster(ItemType type, const Event<>& removed) {
  Ref<InventoryItem> booster = FindBooster(type);
  if (!booster) return;
  GetInventory()->RemoveInventoryItemById(booster->id);
  SendEvent(removed);
}

}  // namespace

void BoosterManager::Hear(Ears& on) {
  // The servers' time comes with it, and is taken after this.
  on([this](const GetInitDataResponse&) {
    InvokeActionInNextFrame({this, &BoosterManager::RefreshDelayedRemoveActions});
  });
  on([this](const GetInventoryResponse&) { RefreshDelayedRemoveActions(); });
  on(InventoryManager::EVENT_PRODUCT_REWARDED, &BoosterManager::HandleRewarded);
}

void BoosterManager::HandleRewarded(const ProductType* type) {
  if (!type->IsBooster()) return;
  if (type->IsTrophyBooster()) SendEvent(EVENT_TROPHY_BOOSTER_ADDED);
  if (type->IsExpBooster()) SendEvent(EVENT_EXP_BOOSTER_ADDED);
  if (type->IsPassBooster()) SendEvent(EVENT_PASS_BOOSTER_ADDED);
  RefreshDelayedRemoveActions();
}

// The timers have stood still.
void BoosterManager::OnApplicationForeground() {
  BaseManager::OnApplicationForeground();
  RefreshDelayedRemoveActions();
}

bool BoosterManager::IsBoosterExists(ItemType itemType) const { return FindBooster(itemType) != nullptr; }

int BoosterManager::GetBoosterRemainingTime(ItemType itemType) const {
  Ref<InventoryItem> booster = FindBooster(itemType);
  if (!booster || !booster->expireDate) return -1;
  return int(*booster->expireDate - GetCurrentServerTime());
}

void BoosterManager::RefreshDelayedRemoveActions() {
  auto refresh = [this](ItemType type, void (BoosterManager::*remove)()) {
    Action action{this, remove};
    CancelDelayedAction(action);
    if (IsBoosterExists(type)) InvokeDelayedAction(float(GetBoosterRemainingTime(type)), action);
  };
  refresh(ItemType::BOOSTER_TROPHY_2X, &BoosterManager::RemoveTrophyBooster);
  refresh(ItemType::BOOSTER_EXP_2X, &BoosterManager::RemoveExpBooster);
  refresh(ItemType::BOOSTER_PASS_2X, &BoosterManager::RemovePassBooster);
}

void BoosterManager::RemoveTrophyBooster() {
  RemoveBooster(ItemType::BOOSTER_TROPHY_2X, EVENT_TROPHY_BOOSTER_REMOVED);
}
void BoosterManager::RemoveExpBooster() {
  RemoveBooster(ItemType::BOOSTER_EXP_2X, EVENT_EXP_BOOSTER_REMOVED);
}
void BoosterManager::RemovePassBooster() {
  RemoveBooster(ItemType::BOOSTER_PASS_2X, EVENT_PASS_BOOSTER_REMOVED);
}
