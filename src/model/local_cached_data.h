#pragma once

#include "model/record.h"

struct Box;
struct Bundle;
struct Country;
struct DailyEvent;
struct DailyLeagueEvent;
struct DifferentTargetEvent;
struct GetCharactersResponse;
struct HeroEvent;
struct IAPProduct;
struct Item;
struct League;
struct Offer;
struct SingleTargetEvent;
struct TrophyRoadBadge;
struct WatchAndEarnLevel;

// The device's copies of the server's catalogues, each with the version that it was fetched under.
struct LocalCachedData : Record {
  RECORD(LocalCachedData)
  FIELD(int, countriesVersion)
  FIELD(List<Ref<Country>>, countries)
  FIELD(int, leaguesVersion)
  FIELD(List<Ref<League>>, leagues)
  FIELD(int, trophyRoadBadgesVersion)
  FIELD(List<Ref<TrophyRoadBadge>>, trophyRoadBadges)
  FIELD(int, iapProductsVersion)
  FIELD(List<Ref<IAPProduct>>, iapProducts)
  FIELD(int, itemsVersion)
  FIELD(List<Ref<Item>>, items)
  FIELD(int, offersVersion)
  FIELD(List<Ref<Offer>>, offers)
  FIELD(int, boxesVersion)
  FIELD(List<Ref<Box>>, boxes)
  FIELD(int, charactersVersion)
  FIELD(Ref<GetCharactersResponse>, characters)
  FIELD(int, bundlesVersion)
  FIELD(List<Ref<Bundle>>, bundles)
  FIELD(int, differentTargetEventsVersion)
  FIELD(List<Ref<DifferentTargetEvent>>, differentTargetEvents)
  FIELD(int, singleTargetEventsVersion)
  FIELD(List<Ref<SingleTargetEvent>>, singleTargetEvents)
  FIELD(int, dailyEventsVersion)
  FIELD(List<Ref<DailyEvent>>, dailyEvents)
  FIELD(int, dailyLeagueEventsVersion)
  FIELD(List<Ref<DailyLeagueEvent>>, dailyLeagueEvents)
  FIELD(int, heroEventsVersion)
  FIELD(List<Ref<HeroEvent>>, heroEvents)
  FIELD(int, watchAndEarnLevelsVersion)
  FIELD(List<Ref<WatchAndEarnLevel>>, watchAndEarnLevels)
};
