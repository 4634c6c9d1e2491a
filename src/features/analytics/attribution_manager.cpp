/*
 * Starts the attribution service at most once, and from then on sends it match milestones and the
 * revenue of ads. InitIfNeeded is tried whenever the main screen starts, and when the consent is
 * settled while that screen is showing. The sending methods do nothing before it has succeeded,
 * and keep nothing for later.
 */
#include "features/analytics/attribution_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/project_settings.h"
#include "core/tools/string_extension.h"
#include "engine/platform.h"
#include "features/analytics/report_service.h"
#include "features/start/gdpr_manager.h"
#include "model/account/user_records.h"
#include "model/ads/types.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(AttributionManager);

namespace {

// A number's place in the list is the index of its token, so one inserted in the middle would
// shift the tokens of all that follow.
constexpr int MILESTONES[] = {1,  5,   10, 25,
                              50, 100, 250};  // matches, in the order of the configuration's tokens

// "de,fr": these countries; "all": every one; "all,!de": all but this one.
bool IsCountryWanted(const std::string& filter, const std::string& code) {
  auto has = [&](const std::string& part) { return filter.find(part) != std::string::npos; };
  // The exclusion wins wherever it stands. With "all,!de", "de" is refused and "fr" accepted; with
  // "de,fr", "it" is refused, and an empty filter accepts nobody.
  return !has("!" + code) && (has("all") || has(code));
}

}  // namespace

// A player who answers late is on the main screen already.
void AttributionManager::Hear(Ears& on) {
  on(GdprManager::EVENT_CHECKED, [this] {
    if (IsCurrentActivity(ActivityType::MAIN)) InitIfNeeded();
  });
}

void AttributionManager::OnAControllerStart(BaseController& baseController) {
  if (BaseActivity::TypeOf(baseController) == ActivityType::MAIN) InitIfNeeded();
}

void AttributionManager::InitIfNeeded() {
  const Ref<Country> country = GetUser() ? GetUser()->GetCountry() : nullptr;
  // A condition that fails now is not final, as the next start of the main screen tries again. A
  // country also proves that there is a user, whose id is read below.
  if (mIsInitialized || !Platform::IsPhone() || !GdprManager::GetInstance()->IsChecked() || !country) return;
  L::E("AttributionManager.InitIfNeeded");
  // The code is put in lower case because the search in the filter is exact. This test comes
  // before the flag is set, so a country refused now is tested again next time.
  if (!IsCountryWanted(GetConfig().adjustCountries2, ToLower(country->countryCode))) return;
  mIsInitialized = true;
  // Any environment but PROD reports to the service's sandbox, which keeps trial runs out of the
  // real figures.
  const bool isPublic = ProjectSettings::ANALYTICS_ENV_TYPE == EnvType::PROD;
  const std::string userId = std::to_string(GetUser()->id);
  ReportService::sAttribution->Start({{"app_token", ProjectSettings::ATTRIBUTION_APP_TOKEN},
                                      {"environment", isPublic ? "production" : "sandbox"},
                                      {"log_level", isPublic ? "suppress" : "verbose"},
                                      {"external_device_id", userId},
                                      {"is_sending_in_background", int64_t(true)},
                                      {"callback_user_id", userId}});  // comes with each report
  L::E("AttributionManager started");
}

void AttributionManager::SendMatchFinishedEvent(int matchCount) const {
  // Finds the exact count only: 10 matches are at index 2 and use the third token, while 11 are
  // not in the list and send nothing.
  const auto* milestone = std::ranges::find(MILESTONES, matchCount);
  if (!mIsInitialized || milestone == std::end(MILESTONES)) return;
  const Text token = GetConfig().GetAdjustMatchFinishedEventToken(int(milestone - MILESTONES));
  // The configuration may have no token for a milestone, and without one there is no event to
  // name.
  if (token.empty()) return;
  L::E("AttributionManager.SendMatchFinishedEvent: ", matchCount);
  ReportService::sAttribution->Send(token, {});
}

void AttributionManager::SendAdRevenue(const AdInfo& ad) const {
  // Ads shown before the service has started are not made up for afterwards.
  if (!mIsInitialized) return;
  ReportService::sAttribution->Send("ad_revenue", {{"source", "ads_mediation"},
                                                   {"revenue", ad.revenue},
                                                   {"currency", AdInfo::CURRENCY},
                                                   {"network", ad.networkName},
                                                   {"ad_unit", ad.adUnitIdentifier},
                                                   {"placement", ad.placement}});
}

void AttributionManager::SendInGameAdRevenue(const AdInfo& ad) const {
  if (!mIsInitialized) return;
  // The same event as in SendAdRevenue, but with the source "unknown" and without unit and
  // placement.
  ReportService::sAttribution->Send("ad_revenue", {{"source", "unknown"},
                                                   {"revenue", ad.revenue},
                                                   {"currency", AdInfo::CURRENCY},
                                                   {"network", ad.networkName}});
}
