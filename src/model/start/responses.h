/*
 * Describes the servers' answers that bring the game its settings and starting data. Each is a
 * BaseResponse whose fields hold records, mostly through Ref, and none has logic of its own.
 * GetInitDataResponse gathers many records in one answer, while asset servers, countries and the
 * power configuration also have answers of their own.
 */
#pragma once

#include "model/response.h"

// Declared by name alone, which is enough for a Ref field and keeps the records' headers out of
// this one. Code that reaches into a record must include the header that defines it.
struct AssetServer;
struct Box;
struct Bundle;
struct Club;
struct Community;
struct Config;
struct Country;
struct DailyEvent;
struct DailyLeagueEvent;
struct DifferentTargetEvent;
struct GameEvent;
struct GetCharactersResponse;
struct GetUserBundleStatisticsResponse;
struct HeroEvent;
struct IAPProduct;
struct InitConfig;
struct Inventory;
struct Item;
struct League;
struct Offer;
struct PackSlot;
struct Pass;
struct PassProduct;
struct PassRoadPoint;
struct PlayerPowerConfig;
struct Season;
struct SingleTargetEvent;
struct TrophyRoadBadge;
struct TrophyRoadReward;
struct UserGemBank;
struct UserMetrics;
struct UserPass;
struct UserToken;
struct UserWatchAndEarn;
struct WatchAndEarnLevel;

struct GetInitConfigResponse : BaseResponse {
  RECORD(GetInitConfigResponse)
  FIELD(Ref<InitConfig>, initConfig)
};

// The Config inside carries version numbers for the catalogues, not the catalogues themselves;
// lists such as countries or items come in other responses.
struct GetConfigResponse : BaseResponse {
  RECORD(GetConfigResponse)
  FIELD(Ref<Config>, config)
};

// What the game needs to start, as far as the request asked for it.
struct GetInitDataResponse : BaseResponse {
  // Some fields are whole responses, such as `characters`, so their records lie one level deeper
  // than those of the plain lists. The two JSON texts stay unparsed here.
  RECORD(GetInitDataResponse)
  FIELD(Ref<Inventory>, inventory)
  FIELD(Ref<Club>, club)
  FIELD(List<Ref<Community>>, communities)
  FIELD(List<Ref<TrophyRoadReward>>, trophyRoadRewards)
  FIELD(Ref<UserPass>, userPass)
  FIELD(List<Ref<Pass>>, passes)
  FIELD(List<Ref<PassRoadPoint>>, passRoadPoints)
  FIELD(Ref<PassProduct>, passProduct)
  FIELD(Ref<PlayerPowerConfig>, playerPowerConfig)
  FIELD(List<Ref<AssetServer>>, assetServers)
  FIELD(List<Ref<League>>, leagues)
  FIELD(List<Ref<TrophyRoadBadge>>, trophyRoadBadges)
  FIELD(List<Ref<Country>>, countries)
  FIELD(List<Ref<IAPProduct>>, iapProducts)
  FIELD(List<Ref<Item>>, items)
  FIELD(List<Ref<Offer>>, offers)
  FIELD(List<Ref<Box>>, boxes)
  FIELD(List<Ref<PackSlot>>, userPacketSlots)
  FIELD(List<Ref<Bundle>>, bundles)
  FIELD(List<Ref<GameEvent>>, userEvents)
  FIELD(List<Ref<DifferentTargetEvent>>, differentTargetEvents)
  FIELD(List<Ref<SingleTargetEvent>>, singleTargetEvents)
  FIELD(List<Ref<DailyEvent>>, dailyEvents)
  FIELD(List<Ref<DailyLeagueEvent>>, dailyLeagueEvents)
  FIELD(List<Ref<HeroEvent>>, heroEvents)
  FIELD(Ref<Season>, season)
  FIELD(Ref<GetCharactersResponse>, characters)
  FIELD(Ref<GetUserBundleStatisticsResponse>, userBundleStatistics)
  FIELD(Ref<UserMetrics>, userMetrics)
  FIELD(Ref<UserWatchAndEarn>, userWatchAndEarn)
  FIELD(List<Ref<WatchAndEarnLevel>>, watchAndEarnLevels)
  FIELD(Ref<UserGemBank>, userGemBank)
  FIELD(Text, userSettings)  // a UserSettings as JSON
  FIELD(Text, userPrefs)     // a UserPrefs as JSON
  FIELD(int, serverTime)     // Unix seconds
};

// `pings` and `mostPing` of these servers are filled by AssetServer::SetPings from measured
// values.
struct GetAssetServersResponse : BaseResponse {
  RECORD(GetAssetServersResponse)
  FIELD(List<Ref<AssetServer>>, assetServers)
};

struct GetCountriesResponse : BaseResponse {
  RECORD(GetCountriesResponse)
  FIELD(List<Ref<Country>>, countries)
};

// The same type of record is called `playerPowerConfig` in GetInitDataResponse; `config` here is
// not a Config.
struct GetPlayerPowerConfigResponse : BaseResponse {
  RECORD(GetPlayerPowerConfigResponse)
  FIELD(Ref<PlayerPowerConfig>, config)
};

struct GetTestUsersResponse : BaseResponse {
  RECORD(GetTestUsersResponse)
  FIELD(List<Ref<UserToken>>, userTokenList)
};
