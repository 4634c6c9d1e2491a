#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "core/device/catalogue_store.h"
#include "model/events/records.h"

struct DailyLeagueEventKeepStreakRequest;
struct DailyLeagueEventKeepStreakResponse;
struct JoinDailyLeagueEventRequest;
struct PickTheWinnerMatch;
enum class PickTheWinnerMatchResult : int;

// The live events that there are for the player now, and what each kind of them is about.
//
//   1. The servers send the list at the start, every ten minutes, and when something has changed it. The definitions are
//      catalogues, which the device keeps.
//   2. An event that has ended stays for a while, grey, so that its presents can be fetched. Then it goes by itself, but
//      only on the main screen.
//   3. An entry is marked when something can be fetched in it: by the servers, by a match, by its page.
class GameEventManager final : public BaseManager<GameEventManager>, public GameListener {
 public:
  static inline const Event<> EVENT_AVAILABLE_GAME_EVENTS_CHANGED;
  static inline const Event<> EVENT_CLAIMABLE_REWARDS_CHANGED;  // an entry's mark
  static inline const Event<> EVENT_JOINED_TO_AN_EVENT;
  static inline const Event<> EVENT_ACTIVATED;  // by the level that a match has brought
  static inline const Event<int>
      EVENT_SHOW_DAILY_LEAGUE_MULTIPLIER;  // the place that a match has lifted the player to

  static constexpr float CHECK_EXPIRATIONS_INTERVAL = 3, REFRESH_GAME_EVENTS_INTERVAL = 600;  // seconds

  bool IsActivated() const { return mIsActivated; }
  Ref<GameEvent> GetDailyLeague() const;  // today's; null without one
  bool IsClaimableRewardAvailable() const;
  bool IsJoinableEventAvailable() const;

  void SetGameEventClaimableRewardAvailable(int id,
                                            bool isClaimableRewardAvailable);  // by the entry's own id
  void ClearGameEventClaimableReward(int eventId);                             // by its definition's
  static void SendGetGameEventsRequest();
  void CheckExpirations();

  void Hear(Ears& on) override;
  void OnStart() override;
  void OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                            const Ref<ScoresData>& scoresData) override;

 private:
  void HandleInitData(const GetInitDataResponse& response);
  void SetGameEvents(const List<Ref<GameEvent>>& gameEvents);
  void TellList();
  static void Guess(const Ref<PickTheWinnerMatch>& match, PickTheWinnerMatchResult result);
  void HandleJoined(const JoinDailyLeagueEventRequest& request);
  void ShowChanges(const RankedMatchEndData& match);
  void ActivateIfReached();

  double mNextFetchTime = -9999;  // after an event has gone, on the game's clock
  bool mIsActivated = false;

  CatalogueStore<DifferentTargetEvent> mDifferentTargetEvents =
      STORE_OF(DifferentTargetEvents, differentTargetEvents);
  CatalogueStore<SingleTargetEvent> mSingleTargetEvents = STORE_OF(SingleTargetEvents, singleTargetEvents);
  CatalogueStore<DailyEvent> mDailyEvents = STORE_OF(DailyEvents, dailyEvents);
  CatalogueStore<DailyLeagueEvent> mDailyLeagueEvents = STORE_OF(DailyLeagueEvents, dailyLeagueEvents);
  CatalogueStore<HeroEvent> mHeroEvents = STORE_OF(HeroEvents, heroEvents);
};
