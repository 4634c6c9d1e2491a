#include "features/collection/character_manager.h"

#include <algorithm>

#include "common/random.h"
#include "core/controller/ears.h"
#include "core/device/exception_manager.h"
#include "core/device/local_cached_data_manager.h"
#include "model/collection/item_types.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/mediator_socket_types.h"
#include "model/shop/product_types.h"
#include "model/start/responses.h"
#include "model/value_type.h"

REGISTER_MANAGER(CharacterManager);

namespace {

// By the player's level that unlocks them, then by the catalogue's own order.
template <class T>
void SortByUnlockLevel(std::vector<Ref<Item>>& items, Ref<T> Item::*thing) {
  std::erase_if(items, [=](const Ref<Item>& item) { return !((*item).*thing); });
  std::ranges::stable_sort(items, {}, [=](const Ref<Item>& item) {
    const T& value = *((*item).*thing);
    return std::tuple(value.unlockLevel, value.sortOrder, item->rarity);
  });
}

// The hero or accessory with the id; null when there is none.
template <class T>
Ref<T> FindById(const std::vector<Ref<Item>>& items, Ref<T> Item::*thing, int id) {
  for (const Ref<Item>& item : items) {
    if (((*item).*thing)->id == id) return (*item).*thing;
  }
  return nullptr;
}

}  // namespace

// ---- The data

void CharacterManager::AssignObjects() {
  BaseManager::AssignObjects();
  charactersResponse = LocalCachedDataManager::GetInstance()->GetCharacters();
  Sort();
}

void CharacterManager::Hear(Ears& on) {
  on(&CharacterManager::HandleCharacters);
  on([this](const GetInitDataResponse& response) { HandleCharacters(response.characters); });
  on(MediatorSocketDataType::CHARACTER_DATA_UPDATED, &CharacterManager::SendGetCharactersRequestSoon);
}

// The items that the data name may be new, also when the data are not.
void CharacterManager::HandleCharacters(const Ref<GetCharactersResponse>& received) {
  if (received) {
    charactersResponse = received;
    LocalCachedDataManager::GetInstance()->SetCharacters(received);
  }
  Sort();
}

void CharacterManager::SendGetCharactersRequestSoon() {
  InvokeDelayedAction(Random::ForSpreading().Float(0, FETCH_DELAY),
                      {this, &CharacterManager::SendGetCharactersRequest}, true);
}

void CharacterManager::Sort() {
  if (!charactersResponse) return;
  mHeroItems = charactersResponse->GetHeroItems();
  mAccessoryItems = charactersResponse->GetAccessoryItems();
  SortByUnlockLevel(mHeroItems, &Item::hero);
  SortByUnlockLevel(mAccessoryItems, &Item::accessory);
}

// ---- The catalogue

Ref<Hero> CharacterManager::GetHero(int heroId) const { return FindById(mHeroItems, &Item::hero, heroId); }

Ref<Accessory> CharacterManager::GetAccessory(int accessoryId) const {
  return FindById(mAccessoryItems, &Item::accessory, accessoryId);
}

Ref<Hero> CharacterManager::GetDefaultHero() const {
  auto isDefault = [](const Ref<Item>& item) { return item->key.starts_with("hero_default"); };
  auto found = std::ranges::find_if(mHeroItems, isDefault);
  return found == mHeroItems.end() ? nullptr : (*found)->hero;
}

std::vector<Ref<HeroLevel>> CharacterManager::GetHeroLevels(int heroId) const {
  return charactersResponse ? charactersResponse->GetHeroLevels(heroId) : std::vector<Ref<HeroLevel>>();
}

Ref<HeroLevel> CharacterManager::GetHeroLevel(int heroId, int level) const {
  return charactersResponse ? charactersResponse->GetHeroLevel(heroId, level) : nullptr;
}

int CharacterManager::GetHeroStrength(int heroId, int level) const {
  Ref<HeroLevel> heroLevel = GetHeroLevel(heroId, level);
  return heroLevel ? heroLevel->strength : 0;
}

int CharacterManager::GetHeroAgility(int heroId, int level) const {
  Ref<HeroLevel> heroLevel = GetHeroLevel(heroId, level);
  return heroLevel ? heroLevel->agility : 0;
}

int CharacterManager::GetHeroFlair(int heroId, int level) const {
  Ref<HeroLevel> heroLevel = GetHeroLevel(heroId, level);
  return heroLevel ? heroLevel->flair : 0;
}

int CharacterManager::GetHeroAvgPower(int heroId, int level) const {
  return (GetHeroStrength(heroId, level) + GetHeroAgility(heroId, level) + GetHeroFlair(heroId, level)) / 3;
}

Ref<StoreItem> CharacterManager::GetHeroStoreItem(int heroId) const {
  return charactersResponse ? charactersResponse->GetHeroStoreItem(heroId) : nullptr;
}

Ref<StoreItem> CharacterManager::GetAccessoryStoreItem(int accessoryId) const {
  return charactersResponse ? charactersResponse->GetAccessoryStoreItem(accessoryId) : nullptr;
}

// ---- Characters

Ref<Character> CharacterManager::GetCharacterByInventoryItems(
    const Inventory::Entries& inventoryItems) const {
  std::vector<Ref<Item>> items;
  Ref<Item> heroItem;
  std::optional<int> level;
  for (const Ref<InventoryItem>& entry : inventoryItems) {
    Ref<Item> item = entry->GetItem();
    if (!item) continue;
    items.push_back(item);
    if (heroItem || item->type != ItemType::HERO || !item->hero) continue;
    heroItem = item;
    level = entry->level;
  }
  if (!heroItem) {
    ExceptionManager::SendDebug(
        "CharacterManager.GetCharacterByInventoryItems error: heroItem is null, inventoryItems: " +
        ToJson(List<Ref<InventoryItem>>(inventoryItems)));
  }
  return MakeCharacter(heroItem, level, items);
}

Ref<Character> CharacterManager::GetCharacterByItems(const std::vector<Ref<Item>>& items) const {
  auto found = std::ranges::find_if(items, [](const Ref<Item>& item) { return item->hero != nullptr; });
  if (found != items.end()) return MakeCharacter(*found, (*found)->level, items);
  ExceptionManager::SendDebug("CharacterManager.GetCharacterByItems error: heroItem is null, items: " +
                              ToJson(List<Ref<Item>>(items)));
  return MakeCharacter(nullptr, {}, {});
}

// The catalogue's own heroes and accessories: those of another player's items may be older.
Ref<Character> CharacterManager::MakeCharacter(const Ref<Item>& heroItem, std::optional<int> level,
                                               const std::vector<Ref<Item>>& items) const {
  auto character = std::make_shared<Character>();
  if (!heroItem) {
    character->rarityType = RarityType::COMMON;
    character->hero = GetDefaultHero();
    if (character->hero) character->heroLevel = GetHeroLevel(character->hero->id, 1);
    return character;
  }
  auto find = [&](AccessoryType type) -> Ref<Accessory> {
    for (const Ref<Item>& item : items) {
      if (item->accessory && item->accessory->type == type) return GetAccessory(item->accessory->id);
    }
    return nullptr;
  };
  character->rarityType = heroItem->rarity;
  character->hero = GetHero(heroItem->hero->id);
  if (!character->hero) character->hero = heroItem->hero;
  character->glasses = find(AccessoryType::GLASSES);
  character->collar = find(AccessoryType::COLLAR);
  character->heroLevel = GetHeroLevel(heroItem->hero->id, level.value_or(1));
  return character;
}

// ---- Requests

void CharacterManager::SendClaimHeroRequest(const Ref<HeroListItem>& heroListItem, bool isShowProgress) {
  auto request = std::make_shared<ClaimHeroRequest>();
  request->inventoryId = GetInventory()->id;
  request->heroId = heroListItem->hero->id;
  request->heroName = heroListItem->hero->name;
  request->heroListItem = heroListItem;
  if (Ref<HeroLevel> first = GetHeroLevel(heroListItem->hero->id, 1)) {
    request->price = float(first->upgradePrice);
    request->priceType = first->upgradePriceType;
  }
  SendApiRequest(request, isShowProgress, false);
}

void CharacterManager::SendClaimAccessoryRequest(const Ref<AccessoryListItem>& accessoryListItem) {
  const Accessory& accessory = *accessoryListItem->accessory;
  auto request = std::make_shared<ClaimAccessoryRequest>();
  request->inventoryId = GetInventory()->id;
  request->accessoryId = accessory.id;
  request->accessoryName = accessory.name;
  request->accessoryListItem = accessoryListItem;
  request->price = accessory.price;
  request->priceType = accessory.priceType;
  SendApiRequest(request, true, false);
}

void CharacterManager::SendUpgradeHeroRequest(const Ref<HeroListItem>& heroListItem) {
  if (!heroListItem->heroInventoryItem) return;
  auto request = std::make_shared<UpgradeHeroRequest>();
  request->inventoryItemId = heroListItem->heroInventoryItem->id;
  request->heroName = heroListItem->hero->name;
  request->heroListItem = heroListItem;
  if (Ref<HeroLevel> next = heroListItem->GetNextHeroLevel()) {
    request->price = float(next->upgradePrice);
    request->priceType = next->upgradePriceType;
  }
  SendApiRequest(request, true, false);
}

void CharacterManager::SendGetCharactersRequest() {
  SendApiRequest(std::make_shared<GetCharactersRequest>(), false, false);
}
