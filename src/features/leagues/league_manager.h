#pragma once

#include <optional>

#include "core/controller/base_manager.h"
#include "core/device/catalogue_store.h"
#include "model/leagues/records.h"

struct CheckSeasonResponse;
struct GetMyUserLeaderboardRequest;
struct GetUserLeaderboardResponse;
struct RankedMatchEndData;

// The leagues and the season that runs. The end of the last one comes with the game's start, and is told on the main
// screen.
class LeagueManager final : public BaseManager<LeagueManager> {
 public:
  // Whoever is in a league that nobody knows has none.
  Ref<League> GetLeagueById(int id) const { return FindInCatalogue<League>(id); }
  Ref<League> GetLeagueByType(const LeagueType* leagueType) const;  // null when there is none

  void Hear(Ears& on) override;

 private:
  void HandleCheckSeasonResponse(const Ref<CheckSeasonResponse>& response);
  void HandleMyPlace(const GetMyUserLeaderboardRequest& request, const GetUserLeaderboardResponse& response);
  void FetchMyPlaceIfChanged();
  void ShowSeasonOver();

  CatalogueStore<League> mLeagues = STORE_OF(Leagues, leagues);
  std::optional<SeasonOverData> mWaitingSeasonOverData;
  Ref<RankedMatchEndData> mLastMatch;  // after which the player's place was asked for
};
