#pragma once

#include <optional>

#include "model/values.h"

struct AdConfig;
struct Character;
struct Club;
struct Config;
struct EmojiType;
struct GetUserBundleStatisticsResponse;
struct HeroLevel;
struct InventoryItem;
struct Item;
struct PassRoadReward;
struct PlayerPowerConfig;
struct Season;
struct UserMetrics;
enum class ItemType : int;

// What the managers keep and records ask for. The application fills these when it starts; until then nothing
// is there, and the configurations hold their defaults.

// Items, offers, boxes, passes, countries and leagues, each by its id.
template <class T>
struct Catalogue {
  static inline Ref<T> (*sGetById)(int id) = [](int) { return Ref<T>(); };
};

struct ManagerHooks {
  static const Config& (*sConfig)();
  static const PlayerPowerConfig& (*sPlayerPowerConfig)();
  static Ref<AdConfig> (*sRemoteAdConfig)();
  static Ref<GetUserBundleStatisticsResponse> (*sUserBundleStatistics)();
  static Ref<UserMetrics> (*sUserMetrics)();
  static Ref<Season> (*sCurrentSeason)();
  static Ref<Club> (*sMyClub)();
  static std::vector<Ref<HeroLevel>> (*sHeroLevels)(int heroId);              // the first level first
  static std::vector<Ref<Item>> (*sItemsByIds)(const std::vector<int>& ids);  // in the catalogue's order
  static std::vector<Ref<Item>> (*sEmojisByType)(const EmojiType* type);
  // The cosmetic that everybody owns, for the types that have one.
  static Ref<InventoryItem> (*sDefaultInventoryItem)(ItemType type);
  // What the pass gives; null when it doesn't.
  static Ref<PassRoadReward> (*sHeroPassRoadReward)(int heroId);
  static Ref<PassRoadReward> (*sAccessoryPassRoadReward)(int accessoryId);
  static bool (*sIsPassRoadRewardClaimable)(const PassRoadReward& reward);
  // The character that equipped things make up.
  static Ref<Character> (*sCharacterByItems)(const std::vector<Ref<Item>>& items);
  static Ref<Character> (*sCharacterByInventoryItems)(const std::vector<Ref<InventoryItem>>& items);
  static bool (*sIsDeveloper)(int userId);
  static int64_t (*sNow)();  // Unix seconds
};

// The entry that a record names by its id. It is looked up when it is first asked for; what isn't there yet
// is looked up again.
template <class T>
class CatalogueEntry {
 public:
  Ref<T> Get(std::optional<int> id) const {
    if (id != mId) mEntry = nullptr;
    mId = id;
    if (!mEntry && id) mEntry = Catalogue<T>::sGetById(*id);
    return mEntry;
  }

 private:
  mutable std::optional<int> mId;
  mutable Ref<T> mEntry;
};
