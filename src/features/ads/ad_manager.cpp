/*
 * Asks the service for ads and tells the callers how they ended. A request passes the checks here
 * and goes to mInterstitial or mRewarded; the service's news comes back through HandleNews, on the
 * main thread. A rewarded ad that was watched ends in Pay, which sets sPaying while onComplete
 * runs, so that Mark can note the tag on the requests sent meanwhile. When such a request fails in
 * vain, the tag becomes a credit, and the next ShowRewarded of that tag uses it up instead of
 * showing an ad.
 */
#include "features/ads/ad_manager.h"

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/device/exception_manager.h"
#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "core/tools/date_utils.h"
#include "core/tools/string_key.h"
#include "engine/platform.h"
#include "features/account/login_manager.h"
#include "features/analytics/analytics_ui_event_manager.h"
#include "features/start/gdpr_manager.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "ui/activity_type.h"
#include "ui/alert_dialog.h"
#include "ui/toast.h"

REGISTER_MANAGER(AdManager);

namespace {

// False also while the user or the inventory isn't there yet. A caller to whom unknown and not
// owned differ must test for both first, as IsBannerAdActive does.
bool IsRemoveAdsOwned() {
  return GetUser() && GetUser()->inventory && GetUser()->inventory->IsRemoveAdsExists();
}

std::string Describe(AdNews news, const AdInfo& ad, const std::string& error) {
  switch (news) {
    case AdNews::LOADED:
      return ": " + ad.networkName + ", revenue: " + ToParameter(ad.revenue);
    case AdNews::LOAD_FAILED:
      return ": " + error;
    case AdNews::PAID:
      return ", network: " + ad.networkName + ", revenue: " + ToParameter(ad.revenue) + "$";
    default:
      return "";
  }
}

}  // namespace

// ---- Who may see any

bool AdManager::IsAdEnabled() { return Platform::IsPhone() && !ProjectSettings::AVOID_AD_FOR_TEST; }

bool AdManager::IsBannerAdActive(bool isForGame) {
  if (!IsAdEnabled() || !known.config || !GetUser() || !GetUser()->inventory || IsRemoveAdsOwned())
    return false;
  const std::string& availability = known.config->bannerAdAvailability;
  // With "onlyUI" the screens get a banner and a match doesn't; a value other than these two means
  // none anywhere.
  return availability == "all" || (availability == "onlyUI" && !isForGame);
}

bool AdManager::IsInterstitialDue() const {
  const Ref<AdConfig> config = GetConfig().GetAdConfig();
  return config && config->isInterstitialEnabled && known.userMetrics && !IsRemoveAdsOwned() &&
         mPacing.IsIntervalReached(*config, known.userMetrics->totalMatch, DateUtils::GetEpochTimeSec());
}

// ---- Those that cover the screen

void AdManager::ShowInterstitial(const Action& onComplete, const Action& onError, AdTag adTag,
                                 bool isForced) {
  if (!IsAdEnabled()) return onComplete();
  if (!IsAdUnderWay()) mInterstitial.SetTag(adTag);  // also when it isn't the time for one
  // This stands before the next test, so an interstitial that isn't due counts as done even while
  // another ad is under way. onError is left for one that is due or forced and finds the screen
  // taken.
  if (!isForced && !IsInterstitialDue()) return onComplete();
  if (IsAdUnderWay()) return onError();
  // What it leads to has gone when the game has begun anew under it.
  auto unlessAnew = [](const Action& action) -> Action {
    // The action is captured by copy, since the ad ends after this call has returned.
    return [action] {
      if (!IsCurrentActivity(ActivityType::SPLASH)) action();
    };
  };
  mInterstitial.Show(unlessAnew(onComplete), unlessAnew(onError), adTag);
}

void AdManager::ShowRewarded(const Action& onComplete, const Action& onError, AdTag adTag) {
  if (!IsAdEnabled()) return onComplete();
  if (IsAdUnderWay()) return onError();
  const auto credit = mCredits.find(adTag);
  if (credit == mCredits.end()) return mRewarded.Show([=, this] { Pay(onComplete, adTag); }, onError, adTag);
  // Taken off before Pay, since onComplete may ask for the same tag at once and would find this
  // credit again. Erasing by iterator removes one credit; erasing by tag would drop all of that
  // tag, so two given back would pay only once.
  mCredits.erase(credit);
  Pay(onComplete, adTag);
}

void AdManager::Pay(const Action& onComplete, AdTag adTag) {
  if (IsCurrentActivity(ActivityType::SPLASH)) return GiveBack(adTag);
  // Set just while onComplete runs: a request that it sends right away is marked, one that it
  // leaves for a later frame isn't.
  sPaying = adTag;
  ExceptionManager::Guard("AdManager.Pay", onComplete);
  sPaying = AdTag::NONE;
}

void AdManager::Mark(ApiRequest& request) {
  if (sPaying != AdTag::NONE) request.SetAdTag(sPaying);
}

void AdManager::ShowRewarded(const Action& onComplete, AdTag adTag) {
  ShowRewarded(onComplete, [] { Toast::Show(GetString(StringKey::AD_MANAGER_NO_ADS_MESSAGE)); }, adTag);
}

// ---- The service

void AdManager::Hear(Ears& on) {
  on(GdprManager::EVENT_CHECKED, &AdManager::StartServiceIfNeeded);
  on([this](const Failed<ApiRequest>& failed) {
    const AdTag adTag = failed.request.GetAdTag();
    // What isn't booked may be asked for again, whether it has arrived or not.
    const bool isInVain =
        failed.response.IsOutcomeKnown() || !dynamic_cast<const BookedRequest*>(&failed.request);
    // A booked request whose outcome is unknown may have succeeded, so it brings no credit: one ad
    // could otherwise pay twice.
    if (adTag != AdTag::NONE && isInVain) GiveBack(adTag);
  });
  // Credits belong to the player who leaves. So does a rewarded ad that is still running, and
  // without its onComplete it can't pay the next player.
  on(LoginManager::EVENT_LOGGED_OUT, [this] {
    mCredits.clear();
    mRewarded.Forget();
  });
  for (const auto* event : {&EVENT_INTERSTITIAL_STATE_CHANGED, &EVENT_REWARDED_STATE_CHANGED})
    on(*event, [](AdState state, AdTag, const std::optional<AdInfo>&) {
      // The music stops when the ad is seen, not when it is asked for, and both ways of ending
      // bring it back.
      if (state == AdState::SHOWN) AudioManager::SetMusicMuted(true);
      if (state == AdState::HIDE || state == AdState::SHOW_FAIL) AudioManager::SetMusicMuted(false);
    });
}

// The consent check and the main screen may come in either order, so both lead to
// StartServiceIfNeeded, and the later one starts the service.
void AdManager::OnAControllerStart(BaseController& baseController) {
  if (baseController.GetKind() == ControllerKind::ACTIVITY) StartServiceIfNeeded();
}

// On the first main screen, once it is known what the player thinks of the use of data.
void AdManager::StartServiceIfNeeded() {
  const GdprManager& consent = *GdprManager::GetInstance();
  if (mIsServiceStarting || !IsAdEnabled() || !consent.IsChecked() || !IsCurrentActivity(ActivityType::MAIN))
    return;
  // Set before Start and left set, because the service answers later and another activity may
  // start before it does.
  mIsServiceStarting = true;
  L::E("AdManager.InitIfNeeded");
  AdService::Settings settings;
  settings.adUnitIdentifiers = {{AdType::INTERSTITIAL, ProjectSettings::INTERSTITIAL_AD_UNIT_ID},
                                {AdType::REWARDED, ProjectSettings::REWARDED_AD_UNIT_ID},
                                {AdType::BANNER, ProjectSettings::BANNER_AD_UNIT_ID},
                                {AdType::MREC, ProjectSettings::MREC_AD_UNIT_ID}};
  settings.isConsentGiven = consent.IsGdprAccepted();
  settings.isVerbose = ProjectSettings::AD_DEBUGGER_ENABLED;
  AdService::sInstance->Start(
      settings, [] { MainThread::Invoke([] { GetInstance()->OnServiceStarted(); }); },
      [](AdType adType, AdNews news, const AdInfo& ad, const std::string& error) {
        // The service may call on any thread, and what it passes by reference may be gone by the
        // time the main thread gets here, so all of it is copied.
        MainThread::Invoke([=] { GetInstance()->HandleNews(adType, news, ad, error); });
      });
}

void AdManager::OnServiceStarted() {
  L::E("AdManager SDK initialized");
  // Set first, so that whoever hears the event already finds IsServiceStarted true.
  mIsServiceStarted = true;
  SendEvent(EVENT_SDK_INITIALIZED);
  for (AdFormat* format : std::initializer_list<AdFormat*>{&mInterstitial, &mRewarded, &mBanner, &mMRec})
    format->Load();
}

void AdManager::HandleNews(AdType adType, AdNews news, const AdInfo& ad, const std::string& error) {
  L::E("AdManager.On", GetDescription(adType), GetDescription(news), Describe(news, ad, error));
  // Banner and rectangle leave here, so their loads neither raise nor reset the count of failed
  // ones.
  if (adType == AdType::BANNER) return mBanner.HandleNews(news, ad);
  if (adType == AdType::MREC) return mMRec.HandleNews(news, ad);
  if (news == AdNews::LOADED) mFailedLoadCount = 0;
  if (adType == AdType::REWARDED) return mRewarded.HandleNews(news, ad);
  if (news == AdNews::LOAD_FAILED) CountFailedLoad();
  // The pause counts from an ad that was really on the screen, so one that fails to show doesn't
  // put off the next. Rewarded ads have left above and don't move it either.
  if (news == AdNews::SHOWN)
    mPacing = {known.userMetrics ? known.userMetrics->totalMatch : 0, DateUtils::GetEpochTimeSec()};
  mInterstitial.HandleNews(news, ad);
}

// A device on which loads keep failing has an ad blocker.
void AdManager::CountFailedLoad() {
  const int SUSPICIOUS = 5;
  // Goes on at the 5th, 10th and 15th failure since the last ad that loaded, and returns at those
  // between. An alert that a match holds back at the 5th gets its next chance at the 10th.
  if (++mFailedLoadCount % SUSPICIOUS) return;
  // The exchange returns the old value, so analytics hears of it once, while the alert below may
  // come again.
  if (!std::exchange(mIsAdBlockerReported, true)) AnalyticsUIEventManager::AdBlockerDetected();
  const Ref<AdConfig> config = GetConfig().GetAdConfig();
  const bool isAlertWanted = config && config->isAdBlockerDetectionAlertEnabled;
  if (!isAlertWanted || mAdBlockerAlert || IsCurrentActivity(ActivityType::GAME)) return;
  mAdBlockerAlert =
      AlertDialog::Show(GetString(StringKey::AD_MANAGER_AD_BLOCKER_DETECTED_ALERT_TITLE),
                        GetString(StringKey::AD_MANAGER_AD_BLOCKER_DETECTED_ALERT_MESSAGE), false)
          .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_OK));
}

void AdManager::ShowDebugConsole() { AdService::sInstance->ShowDebugger(); }

void AdManager::OnDestroyed() {
  BaseManager::OnDestroyed();
  mBanner.Destroy();
  mMRec.Destroy();
}
