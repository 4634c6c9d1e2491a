#include "features/analytics/player_snapshot.h"

#include <sys/utsname.h>

#include <nlohmann/json.hpp>

#include "core/device/project_settings.h"
#include "core/device/system_utils.h"
#include "core/tools/date_utils.h"
#include "core/tools/texts.h"
#include "features/analytics/user_metrics_manager.h"
#include "features/collection/character_manager.h"
#include "model/account/user_records.h"
#include "model/collection/character.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/leagues/records.h"

namespace {

const int SECONDS_PER_DAY = 86'400;

Text ToText(bool value) { return value ? "True" : "False"; }
Text ToText(double value) { return ToAmount(value); }
template <class T>
Text ToText(T number) {
  return ToParameter(number);
}

std::string GetSystemName() {
  utsname system{};
  uname(&system);
  return std::string(system.sysname) + " " + system.release;
}

void AddUser(GlobalEventParams& all, const User& user) {
  all.userId = ToText(user.id);
  if (const Ref<Country> country = user.GetCountry()) all.country = country->countryCode;
  all.installDate = ToText(user.createDate);
  all.installDay = ToText((DateUtils::GetEpochTimeSec() - user.createDate) / SECONDS_PER_DAY);
  all.level = ToText(user.level);
  all.rankedTrophy = ToText(user.rankedTrophy);
  all.maxTrophyRoadTrophy = ToText(user.maxTrophyRoadTrophy);
  all.isGuestUser = ToText(user.isGuest);
  all.hasClub = ToText(user.clubMember != nullptr);
  if (user.leaderboard) {
    all.localRank = ToText(user.leaderboard->GetRank(true));
    all.globalRank = ToText(user.leaderboard->GetRank(false));
  }
  if (user.userStatistic) {
    all.winStreak = ToText(user.userStatistic->maxWinStreak);
    all.winRate = ToText(user.userStatistic->winRate);
  }
}

void AddMetrics(GlobalEventParams& all, const UserMetrics& metrics) {
  const int session =
      UserMetricsManager::GetSecondsSinceStart() - UserMetricsManager::GetInstance()->GetSessionStartTime();
  all.sessionCount = ToText(metrics.sessionCount);
  all.sessionDuration = ToText(session + metrics.sessionDuration);
  all.currentSessionDuration = ToText(session);
  all.dailySessionCount = ToText(metrics.dailySessionCount);
  all.totalMatch = ToText(metrics.totalMatch);
  all.win = ToText(metrics.win);
  all.lose = ToText(metrics.lose);
  all.draw = ToText(metrics.draw);
  all.iapCount = ToText(metrics.iapCount);
  all.iapAmount = ToText(metrics.iapAmount);
  all.adImpression = ToText(metrics.adImpression);
  all.adRevenue = ToText(metrics.adRevenue);
  all.totalRevenue = ToText(metrics.iapAmount + metrics.adRevenue);
}

void AddAccessory(const Ref<Accessory>& accessory, Text& id, Text& name, Text& power) {
  if (!accessory) return;
  id = ToText(accessory->id);
  name = accessory->name;
  power = ToText(int(accessory->GetTotalPower()));
}

void AddCharacter(GlobalEventParams& all, const Character& character) {
  all.selectedCharacterPower = ToText(int(character.GetPower()));
  if (character.hero) {
    all.selectedHeroId = ToText(character.hero->id);
    all.selectedHeroName = character.hero->name;
  }
  all.selectedHeroLevel = ToText(character.GetLevel());
  AddAccessory(character.glasses, all.selectedGlassesId, all.selectedGlassesName, all.selectedGlassesPower);
  AddAccessory(character.collar, all.selectedCollarId, all.selectedCollarName, all.selectedCollarPower);
}

void AddInventory(GlobalEventParams& all, const Inventory& inventory) {
  all.currentGem = ToText(inventory.gem);
  all.currentCoin = ToText(inventory.coin);
  all.currentCash = ToText(inventory.cash);
  const CharacterManager& characters = *CharacterManager::GetInstance();
  all.claimedHeroCount = ToText(characters.GetClaimedOrClaimableHeroCount());
  all.claimedGlassesCount = ToText(characters.GetClaimedOrClaimableGlassesCount());
  all.claimedCollarCount = ToText(characters.GetClaimedOrClaimableCollarCount());
  all.claimedBallCount = ToText(inventory.GetAllBalls(false).size());
  all.claimedEmojiCount = ToText(inventory.GetAllEmojis().size());
  all.claimedGoalEmojiCount = ToText(inventory.GetAllGoalEmojis().size());
  all.claimedGoalExplosionCount = ToText(inventory.GetAllGoalExplosions(false).size());
  all.claimedBallTrailCount = ToText(inventory.GetAllBallTrails(false).size());
  all.claimedScoreBannerCount = ToText(inventory.GetAllScoreBanners(false).size());
}

}  // namespace

EventParams PlayerSnapshot::PrepareGlobalEventParams() {
  GlobalEventParams all;
  all.version = ProjectSettings::VERSION_NAME;
  all.deviceType = SystemUtils::GetDeviceTypeName();
  all.osVersion = GetSystemName();
  if (const User* user = GetUser()) {
    AddUser(all, *user);
    if (user->inventory) {
      AddInventory(all, *user->inventory);
      AddCharacter(all, *user->GetCharacter());
    }
  }
  if (known.userMetrics) AddMetrics(all, *known.userMetrics);

  EventParams texts;
  const nlohmann::json fields = nlohmann::json::parse(ToJson(all));
  for (const auto& [name, value] : fields.items()) {
    if (value != "") texts[name] = value.get<std::string>();
  }
  return texts;
}

EventParams PlayerSnapshot::Take() {
  return mKept.empty() ? PrepareGlobalEventParams() : std::exchange(mKept, {});
}
