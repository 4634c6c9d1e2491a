#include "features/collection/character_manager.h"

#include <algorithm>

#include "common/random.h"
#include "core/controller/ears.h"
#include "core/device/local_cached_data_manager.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"
#include "model/start/responses.h"
#include "model/value_type.h"
#include "net/servers.h"

REGISTER_MANAGER(CharacterManager);

namespace {

// By the player's level that unlocks them, then by the catalogue's own order.
template <class T>
void SortByUnlockLevel(std::vector<Ref<Item>>& items, Ref<T> Item::* thing) {
  std::erase_if(items, [=](const Ref<Item>& item) { return !((*item).*thing); });
  std::ranges::stable_sort(items, {}, [=](const Ref<Item>& item) {
    const T& value = *((*item).*thing);
    return std::tuple(value.unlockLevel, value.sortOrder, item->rarity);
  });
}

}  // namespace

// ---- The data

void CharacterManager::AssignObjects() {
  BaseManager::AssignObjects();
  known.characters = LocalCachedDataManager::GetInstance()->GetCharacters();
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
    known.characters = received;
    LocalCachedDataManager::GetInstance()->SetCharacters(received);
  }
  Sort();
}

void CharacterManager::SendGetCharactersRequestSoon() {
  InvokeDelayedAction(Random::ForSpreading().Float(0, FETCH_DELAY),
                      {this, &CharacterManager::SendGetCharactersRequest}, true);
}

void CharacterManager::Sort() {
  if (!known.characters) return;
  known.heroes = known.characters->GetHeroItems();
  known.accessories = known.characters->GetAccessoryItems();
  SortByUnlockLevel(known.heroes, &Item::hero);
  SortByUnlockLevel(known.accessories, &Item::accessory);
}

// ---- The catalogue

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
  return known.characters ? known.characters->GetHeroStoreItem(heroId) : nullptr;
}

Ref<StoreItem> CharacterManager::GetAccessoryStoreItem(int accessoryId) const {
  return known.characters ? known.characters->GetAccessoryStoreItem(accessoryId) : nullptr;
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
  SendApiRequest(request, isShowProgress ? Progress::SHOWN : Progress::HIDDEN);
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
  SendApiRequest(request, Progress::SHOWN);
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
  SendApiRequest(request, Progress::SHOWN);
}

void CharacterManager::SendGetCharactersRequest() {
  SendApiRequest(std::make_shared<Quiet<GetCharactersRequest>>());
}
