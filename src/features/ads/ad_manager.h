#pragma once

#include "core/controller/base_manager.h"

// What an ad is shown for.
enum class AdTag : int {
  NONE = 0,
  JOIN_PUBLIC = 1,
  JOIN_LOBBY = 2,
  CREATE_PARTY = 3,
  CREATE_LOBBY = 4,
  LEAVE_PUBLIC = 5,
  LEAVE_LOBBY = 6,
  PUBLIC_MATCH_END = 8,
  SLOT_SPEED_UP = 10,
  FREE_CARD_PACK = 11,
  MATCH_END_BOOST_2X = 17,
  CARD_PACK_WATCH_AND_EARN = 18,
  BUNDLE = 19,
  WATCH_AND_EARN = 20,
  PICK_THE_WINNER = 21,
  WATCH_AD_FOR_BUY_EMOJI = 35,
  WATCH_AD_FOR_BUY_GOAL_EMOJI = 36,
  WATCH_AD_FOR_BUY_BALL = 37,
  WATCH_AD_FOR_BUY_BALL_TRAIL = 38,
  WATCH_AD_FOR_BUY_GOAL_CELEBRATION = 39,
  WATCH_AD_FOR_BUY_GOAL_EXPLOSION = 40,
  WATCH_AD_FOR_BUY_SCORE_BANNER = 41
};

// The ads. There is no service for them yet, so that every ad counts as watched at once.
class AdManager final : public BaseManager<AdManager> {
 public:
  // `onComplete` when the ad has been watched, `onError` when there is none. Either may come after the screen that asked
  // has gone, so they capture ids or handles.
  void ShowRewarded(const Action& onComplete, const Action& onError, AdTag adTag);
  // The same, where the player is told that there is none and nothing else happens.
  void ShowRewarded(const Action& onComplete, AdTag adTag);
  // Between two screens; `onComplete` at once when it isn't the time for one.
  void ShowInterstitial(const Action& onComplete, const Action& onError, AdTag adTag, bool isForced);
};
