#pragma once

#include "core/controller/base_manager.h"
#include "model/local_cached_data.h"

struct GetInitDataRequest;

// The catalogues by the names of their operations here, and of their fields in all records: the request that
// asks for them, the answer that brings them, the device's copy, and with "Version" behind it the configuration.
#define CACHED_CATALOGUES(V)                      \
  V(Countries, countries)                         \
  V(Leagues, leagues)                             \
  V(TrophyRoadBadges, trophyRoadBadges)           \
  V(IAPProducts, iapProducts)                     \
  V(Items, items)                                 \
  V(Offers, offers)                               \
  V(Boxes, boxes)                                 \
  V(Characters, characters)                       \
  V(Bundles, bundles)                             \
  V(DifferentTargetEvents, differentTargetEvents) \
  V(SingleTargetEvents, singleTargetEvents)       \
  V(DailyEvents, dailyEvents)                     \
  V(DailyLeagueEvents, dailyLeagueEvents)         \
  V(HeroEvents, heroEvents)                       \
  V(WatchAndEarnLevels, watchAndEarnLevels)

// Keeps the server's catalogues on the device, so that only those travel whose version has risen: large things
// that change rarely. Those who serve a catalogue read it here when they are created, and hand in what arrives.
// Another version of the game begins with nothing.
class LocalCachedDataManager final : public BaseManager<LocalCachedDataManager> {
 public:
#define DECLARE(Name, field)                                    \
  const decltype(LocalCachedData::field)& Get##Name() const;    \
  void Set##Name(const decltype(LocalCachedData::field)& data); \
  bool Is##Name##NeedUpdate() const; /* there is none, or an old one */
  CACHED_CATALOGUES(DECLARE)
#undef DECLARE

  // Sets the flag of each catalogue that needs an update. False when none does.
  bool AskForOutdated(GetInitDataRequest& request) const;
  void ClearLocalCachedData();

  void AssignObjects() override;

 private:
  void Save();  // once for all that one answer has brought

  Ref<LocalCachedData> localCachedData;
};
