#include <algorithm>
#include <limits>

#include "common/find_or_null.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/collection/character.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/skin_records.h"
#include "model/known.h"
#include "model/rewards/records.h"
#include "model/shop/product_types.h"

namespace {

template <class Test>
Inventory::Entries Filter(const Inventory& inventory, Test test) {
  Inventory::Entries found;
  std::ranges::copy_if(inventory.inventoryItems, std::back_inserter(found), test);
  return found;
}

template <class Test>
Ref<InventoryItem> Find(const Inventory::Entries& entries, Test test) {
  return FindOrNull(entries, test);
}

auto IsOfType(ItemType type) {
  return [type](const Ref<InventoryItem>& entry) { return entry->GetItemType() == type; };
}

Inventory::Entries GetAll(const Inventory& inventory, ItemType type, bool isIncludeDefault) {
  Inventory::Entries entries = Filter(inventory, IsOfType(type));
  Ref<InventoryItem> standard = isIncludeDefault ? GetDefaultInventoryItem(type) : nullptr;
  if (standard) entries.insert(entries.begin(), standard);
  return entries;
}

// As much of it as an int holds.
int Sum(int64_t owned, int64_t more) {
  using Limits = std::numeric_limits<int>;
  return int(std::clamp<int64_t>(owned + more, Limits::min(), Limits::max()));
}

// The catalogue's items of the entries; those that it doesn't know are left out.
std::vector<Ref<Item>> ItemsOf(const Inventory::Entries& entries) {
  std::vector<Ref<Item>> items;
  for (const Ref<InventoryItem>& entry : entries) {
    if (Ref<Item> item = entry->GetItem()) items.push_back(item);
  }
  return items;
}

// The designs that entries hold as texts; those that can't be read are left out.
template <class Read>
auto DesignsOf(const Inventory::Entries& entries, Read read) {
  std::vector<decltype(read(Text()))> designs;
  for (const Ref<InventoryItem>& entry : entries) {
    auto design = read(entry->property);
    if (!design) continue;
    design->inventoryItemId = entry->id;
    designs.push_back(design);
  }
  return designs;
}

}  // namespace

Ref<InventoryItem> GetDefaultInventoryItem(ItemType type) {
  Ref<InventoryItem> entry = Find(known.defaultInventoryItems, IsOfType(type));
  if (!entry) return nullptr;
  const User* user = GetUser();
  // It follows whoever is signed in.
  entry->isEquipped = !(user && user->inventory && user->inventory->GetInventoryItemByItemType(type, true));
  return entry;
}

Ref<InventoryItem> Inventory::GetInventoryItemById(int inventoryItemId) const {
  for (ItemType type : {ItemType::BALL, ItemType::GOAL_CELEBRATION, ItemType::GOAL_EXPLOSION,
                        ItemType::SCORE_BANNER, ItemType::BALL_TRAIL}) {
    Ref<InventoryItem> standard = GetDefaultInventoryItem(type);
    if (standard && standard->id == inventoryItemId) return standard;
  }
  return Find(inventoryItems, [=](const auto& entry) { return entry->id == inventoryItemId; });
}

Ref<InventoryItem> Inventory::GetInventoryItemByItemType(ItemType type, bool isOnlyEquipped) const {
  return Find(inventoryItems, [=](const auto& entry) {
    return entry->GetItemType() == type && (entry->isEquipped || !isOnlyEquipped);
  });
}

Inventory::Entries Inventory::GetInventoryItemsByItemType(ItemType type) const {
  Entries entries = Filter(*this, IsOfType(type));
  if (Ref<InventoryItem> standard = GetDefaultInventoryItem(type)) entries.push_back(standard);
  return entries;
}

Inventory::Entries Inventory::GetAccessoryInventoryItemsByAccessoryType(AccessoryType type) const {
  return Filter(*this, [=](const auto& entry) {
    Ref<Item> item = entry->GetItem();
    return item && item->type == ItemType::ACCESSORY && item->accessory && item->accessory->type == type;
  });
}

Ref<InventoryItem> Inventory::GetHero(int heroId) const {
  return Find(inventoryItems, [=](const auto& entry) {
    Ref<Item> item = entry->GetItem();
    return item && item->type == ItemType::HERO && item->hero && item->hero->id == heroId;
  });
}

Ref<InventoryItem> Inventory::GetAccessory(int accessoryId) const {
  return Find(inventoryItems, [=](const auto& entry) {
    Ref<Item> item = entry->GetItem();
    return item && item->type == ItemType::ACCESSORY && item->accessory && item->accessory->id == accessoryId;
  });
}

std::vector<Ref<Item>> Inventory::GetItemsByType(ItemType type) const {
  return ItemsOf(Filter(*this, IsOfType(type)));
}

Ref<Item> Inventory::GetItemById(int itemId) const {
  Ref<InventoryItem> found = Find(inventoryItems, [=](const auto& entry) {
    Ref<Item> item = entry->GetItem();
    return item && item->id == itemId;
  });
  return found ? found->GetItem() : nullptr;
}

bool Inventory::IsAllEmojisBought(const EmojiType* type) const {
  size_t owned = std::ranges::count_if(
      GetAllEmojis(), [=](const auto& entry) { return entry->GetItem()->GetEmojiType() == type; });
  size_t all = std::ranges::count_if(known.items.GetAll(), [=](const Ref<Item>& item) {
    return item->type == ItemType::EMOJI && item->GetEmojiType() == type;
  });
  return owned == all;
}

bool Inventory::IsRemoveAdsExists() const {
  return std::ranges::any_of(inventoryItems, IsOfType(ItemType::NO_ADS));
}

Ref<Character> Inventory::GetCharacter() const {
  return GetCharacterByInventoryItems(Filter(*this, [](const auto& entry) { return entry->isEquipped; }));
}

std::vector<Ref<Item>> Inventory::GetEquippedItems() const {
  return ItemsOf(Filter(*this, [](const auto& entry) { return entry->isEquipped; }));
}

Ref<InventoryItem> Inventory::GetEquippedBallInventoryItem() const {
  return GetInventoryItemByItemType(ItemType::BALL, true);
}

std::vector<Ref<Item>> Inventory::GetItemsForMediator() const {
  std::vector<Ref<Item>> items;
  for (const Ref<InventoryItem>& entry : inventoryItems) {
    if (!entry->IsSendableToMediator()) continue;
    Ref<Item> item = entry->GetItem();
    item->level = entry->level;
    item->skinProperty = entry->property;
    items.push_back(item);
  }
  return items;
}

Inventory::Entries Inventory::GetAllBalls(bool isIncludeDefault) const {
  return GetAll(*this, ItemType::BALL, isIncludeDefault);
}
Inventory::Entries Inventory::GetAllBallTrails(bool isIncludeDefault) const {
  return GetAll(*this, ItemType::BALL_TRAIL, isIncludeDefault);
}
Inventory::Entries Inventory::GetAllGoalCelebrations(bool isIncludeDefault) const {
  return GetAll(*this, ItemType::GOAL_CELEBRATION, isIncludeDefault);
}
Inventory::Entries Inventory::GetAllGoalExplosions(bool isIncludeDefault) const {
  return GetAll(*this, ItemType::GOAL_EXPLOSION, isIncludeDefault);
}
Inventory::Entries Inventory::GetAllScoreBanners(bool isIncludeDefault) const {
  return GetAll(*this, ItemType::SCORE_BANNER, isIncludeDefault);
}
Inventory::Entries Inventory::GetAllEmojis() const { return GetAll(*this, ItemType::EMOJI, false); }
Inventory::Entries Inventory::GetAllGoalEmojis() const { return GetAll(*this, ItemType::GOAL_EMOJI, false); }

std::vector<Ref<ClubBadge>> Inventory::GetAllClubBadges() const {
  return DesignsOf(GetInventoryItemsByItemType(ItemType::CLUB_BADGE), ClubBadge::Create);
}
std::vector<Ref<Skin>> Inventory::GetAllSkins() const {
  return DesignsOf(GetInventoryItemsByItemType(ItemType::SKIN), Skin::Create);
}

void Inventory::MergeInventoryItems(const Entries& newItems) {
  for (const Ref<InventoryItem>& newItem : newItems) {
    Ref<Item> item = newItem->GetItem();
    if (newItem->isDuplicateItem || (item && item->GetProductType()->IsCurrency())) continue;
    auto old = std::ranges::find(inventoryItems, newItem->id, &InventoryItem::id);
    // Heroes and accessories come with a new level, so the new entry takes the place of the old one.
    ItemType type = old == inventoryItems.end() ? ItemType::NONE : (*old)->GetItemType();
    if (old == inventoryItems.end()) {
      inventoryItems.push_back(Clone(*newItem));
    } else if (type == ItemType::HERO || type == ItemType::ACCESSORY) {
      inventoryItems.erase(old);
      inventoryItems.push_back(Clone(*newItem));
    } else if ((*old)->isCanExpire) {
      (*old)->expireDate = newItem->expireDate;
    } else {
      (*old)->count = Sum((*old)->count, newItem->count);
    }
  }
}

void Inventory::AddTo(int Inventory::* balance, int64_t amount) {
  this->*balance = Sum(this->*balance, amount);
}

void Inventory::MergeDuplicatePrices(const Reward& reward) {
  int refund = reward.GetDuplicatePrice();
  if (refund <= 0) return;
  switch (reward.GetDuplicatePriceType()) {
    case PriceType::GEM:
      AddTo(&Inventory::gem, refund);
      break;
    case PriceType::COIN:
      AddTo(&Inventory::coin, refund);
      break;
    case PriceType::CASH:
      AddTo(&Inventory::cash, refund);
      break;
    default:
      break;
  }
}

void Inventory::RemoveInventoryItemById(int inventoryItemId) {
  auto found = std::ranges::find(inventoryItems, inventoryItemId, &InventoryItem::id);
  if (found != inventoryItems.end()) inventoryItems.erase(found);
}
