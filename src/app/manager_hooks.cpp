#include "model/manager_hooks.h"

#include "account/config_manager.h"
#include "account/country_manager.h"
#include "account/remote_config_manager.h"
#include "account/user_manager.h"
#include "app/model_hooks.h"
#include "collection/character_manager.h"
#include "collection/inventory_manager.h"
#include "collection/item_manager.h"
#include "core/addressable_manager.h"
#include "core/logger.h"
#include "model/config_records.h"
#include "model/hooks.h"
#include "net/zone_ping_manager.h"

namespace {

// What a manager says, or nothing while there is none: records are also read when the game has ended.
template <class Manager, class F>
auto Ask(F&& ask) {
  Manager* manager = Manager::GetInstance();
  return manager ? ask(*manager) : decltype(ask(*manager))();
}

template <class T>
const T& OrDefaults(const Ref<T>& record) {
  static const T DEFAULTS;
  return record ? *record : DEFAULTS;
}

}  // namespace

void ConnectManagers() {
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
  ManagerHooks::sItemsByIds = [](const std::vector<int>& ids) {
    return Ask<ItemManager>([&](auto& items) { return items.GetItemsByIds(ids); });
  };
  ManagerHooks::sEmojisByType = [](const EmojiType* type) {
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

  AddressableManager::sMeasurePings = [](const List<Ref<AssetServer>>& servers, Action done) {
    ZonePingManager::GetInstance()->StartAssetServerPingMeasurement(servers, std::move(done));
  };
}
