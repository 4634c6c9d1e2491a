/*
 * Connects the records' lookups to the managers that hold the data, so that the model needn't know
 * them. Each hook finds its manager when it is called, so the managers may come and go after
 * ConnectManagers has run. Most lookups pass through Ask, which covers a missing manager, and the
 * configs also through OrDefaults, which covers a missing record.
 */
#include "model/manager_hooks.h"

#include "app/model_hooks.h"
#include "core/device/addressable_manager.h"
#include "core/device/logger.h"
#include "features/account/country_manager.h"
#include "features/account/user_manager.h"
#include "features/collection/character_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/collection/item_manager.h"
#include "features/start/config_manager.h"
#include "features/start/remote_config_manager.h"
#include "model/hooks.h"
#include "model/start/config_records.h"
#include "net/zone_ping_manager.h"

namespace {

// What a manager says, or nothing while there is none: records are also read when the game has ended.
template <class Manager, class F>
auto Ask(F&& ask) {
  // The fallback is an empty value of the type that the question returns: null for a pointer, an
  // empty list for a list. That type must therefore have a default constructor, and the question
  // must return by value.
  Manager* manager = Manager::GetInstance();
  return manager ? ask(*manager) : decltype(ask(*manager))();
}

template <class T>
const T& OrDefaults(const Ref<T>& record) {
  // One object for each record type, built at first need and kept to the end, so that the
  // reference stays good. A reference to a real record is good only while its manager, or someone
  // else, holds that record.
  static const T DEFAULTS;
  return record ? *record : DEFAULTS;
}

}  // namespace

void ConnectManagers() {
  // A bare pointer that doesn't keep the user alive: read it anew rather than store it.
  ModelHooks::sSignedInUser = [] { return Ask<UserManager>([](auto& users) { return users.user.get(); }); };
  ManagerHooks::sConfig = []() -> const Config& {
    return OrDefaults(Ask<ConfigManager>([](auto& configs) { return configs.config; }));
  };
  ManagerHooks::sPlayerPowerConfig = []() -> const PlayerPowerConfig& {
    return OrDefaults(Ask<ConfigManager>([](auto& configs) { return configs.playerPowerConfig; }));
  };
  ManagerHooks::sRemoteAdConfig = [] {
    return Ask<RemoteConfigManager>([](auto& configs) { return configs.GetAdConfig(); });
  };
  L::sIsRecordEnabled = ConfigManager::IsLogRecordEnabled;

  Catalogue<Country>::sGetById = [](int id) {
    return Ask<CountryManager>([=](auto& countries) { return countries.GetCountryById(id); });
  };
  Catalogue<Item>::sGetById = [](int id) {
    return Ask<ItemManager>([=](auto& items) { return items.GetItemById(id); });
  };
  // Capturing by reference is enough, as Ask runs the question before the hook returns.
  ManagerHooks::sItemsByIds = [](const std::vector<int>& ids) {
    return Ask<ItemManager>([&](auto& items) { return items.GetItemsByIds(ids); });
  };
  ManagerHooks::sEmojisByType = [](const EmojiType* type) {
    // The result is put into the Items type by name, so that the answer without a manager is an
    // empty one of the same type.
    return Ask<ItemManager>([=](auto& items) { return ItemManager::Items(items.GetEmojisByType(type)); });
  };

  ManagerHooks::sDefaultInventoryItem = [](ItemType type) {
    return Ask<InventoryManager>([=](auto& inventory) { return inventory.GetDefaultInventoryItem(type); });
  };
  ManagerHooks::sHeroLevels = [](int heroId) {
    return Ask<CharacterManager>([=](auto& characters) { return characters.GetHeroLevels(heroId); });
  };
  ManagerHooks::sCharacterByItems = [](const std::vector<Ref<Item>>& items) {
    return Ask<CharacterManager>([&](auto& characters) { return characters.GetCharacterByItems(items); });
  };
  ManagerHooks::sCharacterByInventoryItems = [](const std::vector<Ref<InventoryItem>>& items) {
    return Ask<CharacterManager>(
        [&](auto& characters) { return characters.GetCharacterByInventoryItems(items); });
  };

  // ConnectGround sets this hook to the same call, so a change here is needed there as well. It
  // doesn't go through Ask: the manager must exist before pings are measured.
  AddressableManager::sMeasurePings = [](const List<Ref<AssetServer>>& servers, Action done) {
    ZonePingManager::GetInstance()->StartAssetServerPingMeasurement(servers, std::move(done));
  };
}
