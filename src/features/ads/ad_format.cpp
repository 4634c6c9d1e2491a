/*
 * Runs the life of each kind of ad: loading, showing, and loading again after a failure. Calls go
 * out to AdService, and its answers come back as news through HandleNews, which moves the state on
 * and sends the events. Full-screen ads carry a pair of callbacks and a timer, so that a caller is
 * not left waiting when news fails to come. Banners and rectangles instead remember whether they
 * are wanted and whether they are ready, and are on screen while both hold.
 */
#include "features/ads/ad_format.h"

#include <algorithm>

#include "core/device/exception_manager.h"
#include "core/device/logger.h"
#include "features/ads/ad_manager.h"
#include "model/known.h"
#include "model/start/config_records.h"

namespace {

// The action is moved out of its field before it runs. It can't run a second time, and it may
// itself start a new Show that fills the field again.
void Run(const char* where, Action& action) { ExceptionManager::Guard(where, std::exchange(action, {})); }

}  // namespace

// ---- All of them

AdFormat::AdFormat(AdManager& manager, AdType type, const Event<AdTag, AdInfo>& impression,
                   const Event<AdTag, std::string>& click)
    : mManager(manager), mType(type), mImpression(impression), mClick(click) {}

std::string AdFormat::GetLogName(const char* what) const {
  return std::string("AdManager.") + what + std::string(GetDescription(mType));
}

void AdFormat::Load() {
  // A load asked for directly takes the place of a retry that is still waiting.
  mManager.CancelDelayedAction({this, &AdFormat::Load});
  if (!mManager.IsServiceStarted() || !IsLoadNeeded()) return;
  L::E(GetLogName("Load"));
  OnLoad();
  AdService::sInstance->Load(mType);
}

void AdFormat::LoadLater() {
  const int LEAST_DELAY = 5;  // seconds; without a connection each load fails at once
  const Ref<AdConfig> config = GetConfig().GetAdConfig();
  // With a configured delay of 30 the retry comes after 30 seconds; with 3, or without a config,
  // after 5.
  const int delay = std::max(LEAST_DELAY, config ? config->reloadDelayAfterLoadFail : 0);
  mManager.InvokeDelayedAction(float(delay), {this, &AdFormat::Load}, true);
}

void AdFormat::HandleNews(AdNews news, const AdInfo& ad) {
  if (news == AdNews::PAID) SendEvent(mImpression, mTag, ad);
  if (news == AdNews::CLICKED) SendEvent(mClick, mTag, ad.networkName);
}

// ---- Those that cover the screen

FullScreenAd::FullScreenAd(AdManager& manager, AdType type, const Event<AdTag, AdInfo>& impression,
                           const Event<AdTag, std::string>& click, const StateEvent& stateChanged)
    : AdFormat(manager, type, impression, click), mStateChanged(stateChanged) {}

bool FullScreenAd::IsLoadNeeded() const { return !AdService::sInstance->IsReady(mType); }

void FullScreenAd::TellState(AdState state, const std::optional<AdInfo>& ad) const {
  SendEvent(mStateChanged, state, mTag, ad);
}

void FullScreenAd::Show(const Action& onComplete, const Action& onError, AdTag adTag) {
  // The tag is kept for the news that follows, since impressions, clicks and states are all sent
  // with it.
  mTag = adTag;
  const std::string tag(GetDescription(adTag));
  if (!mManager.IsServiceStarted() || !AdService::sInstance->IsReady(mType)) {
    L::E(GetLogName("Show"), " ad is not ready: ", tag);
    Load();
    // The callbacks of this call are not stored on this path, so those of an ad already showing
    // stay as they are.
    return onError();
  }
  L::E(GetLogName("Show"), ": ", tag);
  mOnComplete = onComplete;
  mOnError = onError;
  // Callbacks, stage and timer are in place before the service is called, so news that comes
  // during that call finds them ready.
  Await(Stage::ASKED_FOR, PATIENCE);
  TellState(AdState::SHOW);
  AdService::sInstance->Show(mType);
}

void FullScreenAd::Await(Stage stage, float seconds) {
  mStage = stage;
  mManager.InvokeDelayedAction(seconds, {this, &FullScreenAd::GiveUp}, true);
}

void FullScreenAd::GiveUp() {
  L::E(GetLogName("GiveUp"));
  // An ad that was seen to start counts as closed when its time runs out, and one that never
  // started counts as failed. There is no news behind this, hence no AdInfo.
  mStage == Stage::SHOWN ? Close({}) : Fail({});
}

void FullScreenAd::Fail(const std::optional<AdInfo>& ad) {
  mStage = Stage::NONE;
  mManager.CancelDelayedAction({this, &FullScreenAd::GiveUp});
  // A rewarded ad keeps its callback, so a reward reported after the failure is still given.
  if (mType != AdType::REWARDED) mOnComplete = {};
  TellState(AdState::SHOW_FAIL, ad);
  LoadLater();
  // The callback runs last, when stage and timer are cleared, so it can ask for another ad.
  Run("AdManager.OnDisplayFail", mOnError);
}

void FullScreenAd::Close(const std::optional<AdInfo>& ad) {
  mStage = Stage::NONE;
  mManager.CancelDelayedAction({this, &FullScreenAd::GiveUp});
  mOnError = {};
  TellState(AdState::HIDE, ad);
  // An interstitial is complete once it closes. A rewarded ad is complete with EARNED, so closing
  // it early runs nothing here, and a reward that comes after the closing still finds its
  // callback.
  if (mType != AdType::REWARDED) Run("AdManager.OnInterstitialHide", mOnComplete);
  Load();
}

void FullScreenAd::HandleNews(AdNews news, const AdInfo& ad) {
  AdFormat::HandleNews(news, ad);
  switch (news) {
    case AdNews::LOADED:
      return TellState(AdState::READY, ad);
    case AdNews::LOAD_FAILED:
      TellState(AdState::LOAD_FAIL);
      return LoadLater();
    case AdNews::SHOWN:
      // The short wait for the start gives way to a longer one for the end.
      Await(Stage::SHOWN, LONGEST_AD);
      return TellState(AdState::SHOWN, ad);
    case AdNews::SHOW_FAILED:
      return Fail(ad);
    case AdNews::EARNED:
      if (mType == AdType::REWARDED) Run("AdManager.OnRewardedComplete", mOnComplete);
      return Load();
    case AdNews::CLOSED:
      return Close(ad);
    default:
      return;
  }
}

// ---- Banner and rectangle

AdView::AdView(AdManager& manager, AdType type, const Event<AdTag, AdInfo>& impression,
               const Event<AdTag, std::string>& click, const Event<>& ready, const Event<>& fail)
    : AdFormat(manager, type, impression, click), mReady(ready), mFail(fail) {}

bool AdView::IsLoadNeeded() const { return !mIsReady && AdManager::IsBannerAdActive(false); }

void AdView::Show(AdPosition position, AdTag adTag) {
  // NONE leaves the tag of the previous showing in force.
  if (adTag != AdTag::NONE) mTag = adTag;
  if (!AdManager::IsBannerAdActive(false)) return;
  // exchange stores the new position and returns the old one, so the service is called just for a
  // real move.
  if (std::exchange(mPosition, position) != position) AdService::sInstance->Move(mType, position);
  mIsWanted = true;
  Load();
  Refresh();
}

void AdView::Hide() {
  mIsWanted = false;
  Refresh();
}

void AdView::Destroy() {
  // With mIsReady cleared, the next Show loads afresh.
  mIsWanted = mIsReady = mIsShown = false;
  AdService::sInstance->Destroy(mType);
}

// Compares what should be on screen with what is, and calls the service when they differ. After a
// Show before loading, wanted is true but ready is false, so nothing happens; LOADED makes both
// true and the ad appears. Hide clears wanted but not ready, so a later Show needs no new load.
void AdView::Refresh() {
  const bool isShown = mIsWanted && mIsReady;
  if (std::exchange(mIsShown, isShown) == isShown) return;
  L::E(GetLogName(isShown ? "Show" : "Hide"));
  isShown ? AdService::sInstance->Show(mType) : AdService::sInstance->Hide(mType);
}

void AdView::HandleNews(AdNews news, const AdInfo& ad) {
  AdFormat::HandleNews(news, ad);
  if (news != AdNews::LOADED && news != AdNews::LOAD_FAILED) return;
  // A failed load also clears a former readiness, so the Refresh below takes down an ad that was
  // on screen.
  mIsReady = news == AdNews::LOADED;
  SendEvent(mIsReady ? mReady : mFail);
  if (!mIsReady) LoadLater();
  Refresh();
}
