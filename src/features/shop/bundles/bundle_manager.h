#pragma once

#include <map>
#include <set>
#include <vector>

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "model/values.h"

class BaseActivity;
struct Bundle;
struct BundlePrefs;
struct BuyRequest;
struct BuyResponse;
struct ConditionData;
struct HeroListItem;
struct Purchase;

// Offers for a while: which of them are there for the player now, and how they are bought.
//
//   1. A bundle is there while its condition holds for the player and its limit of purchases isn't reached.
//   2. One with a duration starts when the player first looks at it, and ends when its time is over. It can start again
//      after its pause, if it has one, and as often as its limit allows. All this is remembered with the player's
//      preferences, so that it is the same on every device.
//   3. Of a group the player buys one member, or the parent, which is all of them. Only the parent is listed.
//   4. This is checked each minute, and when something has happened that conditions may ask for. It only changes on the
//      main screen.
//
// Now and then an offer shows itself: bundle_promotions.cpp.
class BundleManager final : public BaseManager<BundleManager>, public LifecycleListener, public GameListener {
 public:
  static inline const Event<Ref<Bundle>> EVENT_BUNDLE_BOUGHT;
  // The key that the ad was counted under. The purchase isn't paid yet.
  static inline const Event<std::string> EVENT_BUNDLE_REWARDED_AD_WATCHED;
  static inline const Event<> EVENT_AVAILABLE_BUNDLES_CHANGED;

  static constexpr float CHECK_INTERVAL = 60;  // seconds

  const std::vector<Ref<Bundle>>& GetAvailableBundles() const { return mAvailableBundles; }
  Ref<Bundle> GetBundleById(int id) const;  // also a member of a group; null when there is none
  void CheckExpirations();
  void StartBundle(Bundle& bundle);

  // ---- Both ask first, or show an ad. What was chosen in each group of items is the id of the bundle's item.
  using SelectedItems = std::map<int, int>;
  void BuyStandardBundle(const Bundle& bundle, const SelectedItems& selectedItems = {});
  void BuySelectableHeroUpgradeBundle(const Bundle& bundle, const HeroListItem& hero);

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                            const Ref<ScoresData>& scoresData) override;
  void OnAControllerStart(BaseController& baseController) override;
  void OnAControllerDestroy(BaseController& baseController) override;

 private:
  void SetBundles(const List<Ref<Bundle>>& bundles);
  void ForgetOldTimes();
  bool RefreshTimes(Bundle& bundle, BundlePrefs& prefs);  // true when it has just ended
  void Buy(const Purchase& purchase, const std::string& analyticsKey);
  static void SettleAds();
  void HandleSent(const BuyRequest& request);
  void HandleBought(const BuyRequest& request, const BuyResponse& response);

  // ---- What shows itself
  void HearForPromotions(Ears& on);
  void ShowBundleIfNeeded(bool isAfterMatch);
  Ref<Bundle> FindNextBundle() const;
  void ShowBundle(BaseActivity& activity, const Bundle& bundle);
  void ShowPassDialogIfNeeded();

  std::vector<Ref<Bundle>> mBundles, mAvailableBundles;  // in their order

  // Since the game began:
  std::set<int> mShownBundles;
  int64_t mLastShownTime = 0;  // Unix seconds
  bool mIsPassShown = false, mIsGemBankShown = false, mIsWatchAndEarnShown = false;
  bool mIsPassRewardClaimed = false;  // on the page of the pass that is open
};
