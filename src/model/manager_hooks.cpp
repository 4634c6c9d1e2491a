#include "model/manager_hooks.h"

#include <ctime>

#include "model/start/config_records.h"

namespace {

template <class T>
const T& Defaults() {
  static const T defaults;
  return defaults;
}

template <class Result, class... Arguments>
Result Nothing(Arguments...) {
  return {};
}

}  // namespace

const Config& (*ManagerHooks::sConfig)() = Defaults<Config>;
const PlayerPowerConfig& (*ManagerHooks::sPlayerPowerConfig)() = Defaults<PlayerPowerConfig>;
Ref<AdConfig> (*ManagerHooks::sRemoteAdConfig)() = Nothing;
Ref<GetUserBundleStatisticsResponse> (*ManagerHooks::sUserBundleStatistics)() = Nothing;
Ref<UserMetrics> (*ManagerHooks::sUserMetrics)() = Nothing;
Ref<Season> (*ManagerHooks::sCurrentSeason)() = Nothing;
Ref<Club> (*ManagerHooks::sMyClub)() = Nothing;
std::vector<Ref<HeroLevel>> (*ManagerHooks::sHeroLevels)(int) = Nothing;
std::vector<Ref<Item>> (*ManagerHooks::sItemsByIds)(const std::vector<int>&) = Nothing;
std::vector<Ref<Item>> (*ManagerHooks::sEmojisByType)(const EmojiType*) = Nothing;
Ref<InventoryItem> (*ManagerHooks::sDefaultInventoryItem)(ItemType) = Nothing;
Ref<PassRoadReward> (*ManagerHooks::sHeroPassRoadReward)(int) = Nothing;
Ref<PassRoadReward> (*ManagerHooks::sAccessoryPassRoadReward)(int) = Nothing;
bool (*ManagerHooks::sIsPassRoadRewardClaimable)(const PassRoadReward&) = [](const PassRoadReward&) {
  return false;
};
Ref<Character> (*ManagerHooks::sCharacterByItems)(const std::vector<Ref<Item>>&) = Nothing;
Ref<Character> (*ManagerHooks::sCharacterByInventoryItems)(const std::vector<Ref<InventoryItem>>&) = Nothing;
bool (*ManagerHooks::sIsDeveloper)(int) = Nothing;
int64_t (*ManagerHooks::sNow)() = [] { return int64_t(std::time(nullptr)); };
