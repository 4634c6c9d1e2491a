#pragma once

#include <optional>

#include "core/controller/base_manager.h"
#include "core/device/catalogue_store.h"
#include "model/leagues/records.h"

struct CheckSeasonResponse;
struct GetMyUserLeaderboardRequest;
struct GetUserLeaderboardResponse;
struct LevelUpReward;
struct RankedMatchEndData;

// The leagues and the season that runs. The end of the last one comes with the game's start, and is told on the main
// screen.
class LeagueManager final : public BaseManager<LeagueManager> {
 public:
  // Null for a league that isn't in the catalogue.
  Ref<League> GetLeagueById(int id) const { return FindInCatalogue<League>(id); }
  Ref<League> GetLeagueByType(const LeagueType* leagueType) const;  // null when there is none

  // Whatever a new level has brought, but for the first ones, which are the player's already.
  static void GiveLevelRewards(const Ref<LevelUpReward>& levelReward, size_t givenCount = 0);

  void Hear(Ears& on) override;

 private:
  void HandleCheckSeasonResponse(const Ref<CheckSeasonResponse>& response);
  void HandleMyPlace(const GetMyUserLeaderboardRequest& request, const GetUserLeaderboardResponse& response);
  static void FetchMyPlace();
  void FetchMyPlaceIfChanged();
  void ShowSeasonOver();
  static void TellChat(const Ref<RankedMatchEndData>& match);
  void ShowChanges(const Ref<RankedMatchEndData>& match);

  CatalogueStore<League> mLeagues = STORE_OF(Leagues, leagues);
  std::optional<SeasonOverData> mWaitingSeasonOverData;
  Ref<RankedMatchEndData> mLastMatch;  // after which the player's place was asked for
};
