/*
 * Takes in what the servers tell of their clock and of the world, keeps it in known and announces
 * the changes. While the main screen is shown it asks the mediator for the online count, and for
 * the daily leaderboards if they are enabled, once a minute. It also decides between a restart and
 * a message when the mediator is lost, and gathers the player's data for the conditions of bundles
 * and offers.
 */
#include "features/start/data_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/project_settings.h"
#include "core/device/system_utils.h"
#include "core/tools/date_utils.h"
#include "engine/clock.h"
#include "engine/platform.h"
#include "features/analytics/analytics_ui_event_manager.h"
#include "features/main_screen/main_fragment.h"
#include "features/start/network_error_dialog.h"
#include "features/start/remote_config_manager.h"
#include "model/account/messages.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/hooks.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/mediator_socket_types.h"
#include "model/shop/responses.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "net/servers.h"
#include "ui/activity_type.h"

REGISTER_MANAGER(DataManager);

namespace {

const float MAIN_FRAGMENT_REQUEST_INTERVAL = 60;  // seconds
// For so long after its return the app still learns what it has lost meanwhile.
const float RETURN_DURATION = 1;

bool IsMainFragment(const BaseController& controller) {
  return dynamic_cast<const MainFragment*>(&controller);
}

// From Sunday, 0.
int GetLocalDayOfWeek(int64_t now) {
  const int THURSDAY = 4;  // the first day of 1970
  // Whole local days since 1970, moved on by the weekday of the first: day 0 gives 4, a Thursday,
  // and day 3 gives 7 % 7 = 0, a Sunday.
  return int((Platform::GetLocalTime(now) / 86'400 + THURSDAY) % 7);
}

}  // namespace

void DataManager::Hear(Ears& on) {
  on(&DataManager::HandleInitData);
  on(&DataManager::HandleOnlineCount);
  on(&DataManager::HandleDailyLeaderboards);
  on(&DataManager::HandleLiveStream);
}

// ---- The servers' clock

void DataManager::HandleInitData(const GetInitDataResponse& response) {
  // A time of zero or less is taken as none given, and the clock stays as it was.
  if (response.serverTime <= 0) return;
  // Keeps the moment of boot on the servers' clock, so that adding the uptime gives their present
  // time, whatever the device's clock says. With a server time of 1000 and an uptime of 300 it is
  // 700, and 20 seconds later 700 + 320 gives 1020.
  known.serverTimeAtBoot = response.serverTime - ModelHooks::sUptime();
  if (ProjectSettings::CLOCK == "servers")
    ModelHooks::sTrialShift += response.serverTime - DateUtils::GetEpochTimeSec();
}

// ---- What the main screen shows

void DataManager::OnAControllerResume(BaseController& baseController) {
  if (!IsMainFragment(baseController)) return;
  // Set before the requests start, so that a late pause of the former fragment no longer matches.
  mMainFragment = &baseController;
  InvokeRepeatingAction(MAIN_FRAGMENT_REQUEST_INTERVAL, {this, &DataManager::SendMainFragmentRequests}, true);
}

// An older one that ends may come after the one that takes its place.
void DataManager::OnAControllerPause(BaseController& baseController) {
  // If B resumes before A pauses, mMainFragment is already B, and A's pause leaves the requests
  // running. The pointer is only compared, never followed, so it may outlast its fragment.
  if (&baseController == mMainFragment) CancelRepeatingAction({this, &DataManager::SendMainFragmentRequests});
}

void DataManager::SendMainFragmentRequests() {
  SendMediatorSocketData(MediatorSocketDataType::GET_ONLINE_COUNT_REQUEST);
  // Looked up at each round, so a changed configuration counts from the next one on.
  if (GetConfig().isDailyLeaderboardEnabled) {
    SendMediatorSocketData(MediatorSocketDataType::GET_DAILY_LEADERBOARDS_REQUEST);
  }
}

void DataManager::HandleOnlineCount(const GetOnlineCountResponseData& data) {
  // Stored before the event goes out, so that listeners find the new value in known. The two
  // handlers below keep the same order.
  known.onlinePlayerCount = data.playerCount;
  SendEvent(EVENT_ONLINE_COUNT_UPDATED);
}

void DataManager::HandleDailyLeaderboards(const Ref<GetDailyLeaderboardsResponse>& data) {
  known.dailyLeaderboardResponse = data;
  SendEvent(EVENT_DAILY_LEADERBOARDS_UPDATED);
}

void DataManager::HandleLiveStream(const LiveStreamUpdatedData& data) {
  known.liveStream = data.liveStream;
  SendEvent(EVENT_LIVE_STREAM_UPDATED);
}

// ---- A lost mediator

void DataManager::OnApplicationForeground() {
  BaseManager::OnApplicationForeground();
  mReturnTime = Clock::GetTime();
}

// The splash screen has its own answer. Who comes back to the game finds it beginning anew; who was playing is
// told what has happened.
void DataManager::OnMediatorSocketDisconnect(bool isManuelDisconnect) {
  if (isManuelDisconnect) return;
  // Chat goes down with the mediator on the splash screen too, hence before the return for it.
  DisconnectChatSocket();
  if (IsCurrentActivity(ActivityType::SPLASH)) return;
  // After a return at 100, a loss noticed at 100.5 restarts the app, and one at 101 or later
  // brings up the dialog. mReturnTime starts far in the past, so the beginning of a run doesn't
  // pass for a return.
  if (IsApplicationInBackground() || Clock::GetTime() < mReturnTime + RETURN_DURATION) return RestartApp();
  AnalyticsUIEventManager::MediatorDisconnect();
  NetworkErrorDialog::Show(NetworkErrorDialog::TYPE_MEDIATOR_DISCONNECT);
}

// ---- Conditions

ConditionData DataManager::GetConditionData() const {
  ConditionData data;
  const User* user = GetUser();
  Ref<Inventory> inventory = user ? user->inventory : nullptr;
  Ref<GetUserBundleStatisticsResponse> statistics = known.bundleStatistics;
  Ref<UserPrefs> prefs = GetUserPrefs();
  // All or nothing: if one of these is absent, the conditions get untouched default data rather
  // than half a player.
  if (!inventory || !statistics || !prefs || !prefs->bundlePrefs) return data;

  data.nowDate = DateUtils::GetEpochTimeSec();
  // Derived from nowDate, which must be set first. Both then speak of the same moment.
  data.dayIndex = GetLocalDayOfWeek(data.nowDate);
  data.deviceType = SystemUtils::GetDeviceTypeName();
  data.level = user->level;
  data.exp = user->totalExperience;
  data.trophy = user->rankedTrophy;
  data.leagueId = user->leagueId;
  // A player without a country keeps the default value. Otherwise the code is turned to lower case
  // in place, "TR" to "tr".
  if (Ref<Country> country = user->GetCountry()) {
    data.country = country->countryCode;
    std::ranges::transform(data.country, data.country.begin(), ::tolower);
  }
  data.matchCount = statistics->totalMatch;
  data.dailyMatchCount = statistics->dailyTotalMatch;
  data.totalIAPAmount = statistics->totalIapAmount;
  data.singleIAPAmount = statistics->maxSingleIapAmount;
  data.lastIAPAmount = statistics->lastIapAmount;
  data.IAPCount = statistics->totalIapCount;
  data.returnedDateDiff = statistics->returnedDateDiff;
  data.purchasedBundleIds = statistics->purchasedBundleIds;
  data.unPurchasedBundleIds = prefs->bundlePrefs->unPurchasedBundles;
  // The tests are optional: without them the rest is still filled in.
  if (auto tests = RemoteConfigManager::GetInstance()->GetABTestConfig()) data.abTests = tests->ToList();
  data.coin = inventory->coin;
  data.gem = inventory->gem;
  data.SetInventoryItems(inventory->inventoryItems);
  return data;
}
