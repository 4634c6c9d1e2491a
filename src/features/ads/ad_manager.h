#pragma once

#include <optional>

#include "core/controller/base_manager.h"
#include "model/ads/types.h"

// The ads. There is no service for them yet, so that every ad counts as watched at once.
class AdManager final : public BaseManager<AdManager> {
 public:
  static inline const Event<> EVENT_SDK_INITIALIZED;  // ads can be loaded
  // One that pays has been seen.
  static inline const Event<AdTag, AdInfo> EVENT_INTERSTITIAL_IMPRESSION, EVENT_REWARDED_IMPRESSION,
      EVENT_BANNER_IMPRESSION, EVENT_MREC_IMPRESSION;
  // Without an ad when none is there yet, or any more.
  static inline const Event<AdState, AdTag, std::optional<AdInfo>> EVENT_INTERSTITIAL_STATE_CHANGED,
      EVENT_REWARDED_STATE_CHANGED;

  // `onComplete` when the ad has been watched, `onError` when there is none. Either may come after the screen that asked
  // has gone, so they capture ids or handles.
  void ShowRewarded(const Action& onComplete, const Action& onError, AdTag adTag);
  // The same, where the player is told that there is none and nothing else happens.
  void ShowRewarded(const Action& onComplete, AdTag adTag);
  // Between two screens; `onComplete` at once when it isn't the time for one.
  void ShowInterstitial(const Action& onComplete, const Action& onError, AdTag adTag, bool isForced);
};
