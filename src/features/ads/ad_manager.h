#pragma once

#include <set>

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "features/ads/ad_format.h"
#include "features/ads/ad_pacing.h"

class AlertDialog;
class ApiRequest;

// The ads: who asks for one gets on with what they wanted, whatever the service does. Where there are none, on a desk and
// in some tests, every ad counts as watched at once.
class AdManager final : public BaseManager<AdManager>, public LifecycleListener {
 public:
  static inline const Event<> EVENT_SDK_INITIALIZED;  // ads can be loaded
  // An ad that earns money has been seen.
  static inline const Event<AdTag, AdInfo> EVENT_INTERSTITIAL_IMPRESSION, EVENT_REWARDED_IMPRESSION,
      EVENT_BANNER_IMPRESSION, EVENT_MREC_IMPRESSION;
  // With the name of its network.
  static inline const Event<AdTag, std::string> EVENT_INTERSTITIAL_CLICK, EVENT_REWARDED_CLICK,
      EVENT_BANNER_CLICK, EVENT_MREC_CLICK;
  // Without an ad when none is there yet, or any more.
  static inline const FullScreenAd::StateEvent EVENT_INTERSTITIAL_STATE_CHANGED, EVENT_REWARDED_STATE_CHANGED;
  static inline const Event<> EVENT_BANNER_READY, EVENT_BANNER_FAIL, EVENT_MREC_READY, EVENT_MREC_FAIL;

  // `onComplete` when the ad has been watched, `onError` when there is none; neither when the player has closed it too
  // early. They may come after the screen that asked has gone, so they capture ids or handles.
  //
  // No ad is watched in vain: when a request that `onComplete` sends has surely come to nothing, or the game has begun anew
  // under the ad, the next one of that tag is taken as watched.
  void ShowRewarded(const Action& onComplete, const Action& onError, AdTag adTag);
  // The same, where the player is told that there is none and nothing else happens.
  void ShowRewarded(const Action& onComplete, AdTag adTag);
  // Between two screens; `onComplete` at once when it isn't the time for one.
  void ShowInterstitial(const Action& onComplete, const Action& onError, AdTag adTag, bool isForced);

  void GiveBack(AdTag adTag) { mCredits.insert(adTag); }  // what it was watched for wasn't needed
  // On the road of each request (app/base_app.h): notes what it is paid with.
  static void Mark(ApiRequest& request);
  // The caller keeps in mind itself that the ad which has just ended was watched.
  static void KeepNoCredit() { sPaying = AdTag::NONE; }

  // An ad that covers the screen is there, or will be in a moment.
  bool IsAdUnderWay() const { return mInterstitial.IsUnderWay() || mRewarded.IsUnderWay(); }

  void ShowBanner(AdPosition position, AdTag adTag) { mBanner.Show(position, adTag); }
  void ShowMRec(AdPosition position, AdTag adTag) { mMRec.Show(position, adTag); }
  void HideBanner() { mBanner.Hide(); }
  void HideMRec() { mMRec.Hide(); }
  // Whether this player sees banners on screens, or in a match.
  static bool IsBannerAdActive(bool isForGame);

  bool IsServiceStarted() const { return mIsServiceStarted; }
  void ShowDebugConsole();

  void Hear(Ears& on) override;
  void OnAControllerStart(BaseController& baseController) override;
  void OnDestroyed() override;

 private:
  static bool IsAdEnabled();
  void Pay(const Action& onComplete, AdTag adTag);
  bool IsInterstitialDue() const;
  void StartServiceIfNeeded();
  void OnServiceStarted();
  void HandleNews(AdType adType, AdNews news, const AdInfo& ad, const std::string& error);
  void CountFailedLoad();

  FullScreenAd mInterstitial{*this, AdType::INTERSTITIAL, EVENT_INTERSTITIAL_IMPRESSION,
                             EVENT_INTERSTITIAL_CLICK, EVENT_INTERSTITIAL_STATE_CHANGED};
  FullScreenAd mRewarded{*this, AdType::REWARDED, EVENT_REWARDED_IMPRESSION, EVENT_REWARDED_CLICK,
                         EVENT_REWARDED_STATE_CHANGED};
  AdView mBanner{*this,
                 AdType::BANNER,
                 EVENT_BANNER_IMPRESSION,
                 EVENT_BANNER_CLICK,
                 EVENT_BANNER_READY,
                 EVENT_BANNER_FAIL};
  AdView mMRec{*this,          AdType::MREC, EVENT_MREC_IMPRESSION, EVENT_MREC_CLICK, EVENT_MREC_READY,
               EVENT_MREC_FAIL};
  AdPacing mPacing;

  std::multiset<AdTag> mCredits;              // the player's, for ads that were watched in vain
  static inline AdTag sPaying = AdTag::NONE;  // of the ad whose end is being handled

  bool mIsServiceStarting = false, mIsServiceStarted = false;
  int mFailedLoadCount = 0;  // of full-screen ads, since the last one that came
  bool mIsAdBlockerReported = false;
  Handle<AlertDialog> mAdBlockerAlert;
};
