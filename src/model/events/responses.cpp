#include "model/events/responses.h"

#include <algorithm>

#include "model/events/pick_the_winner_records.h"
#include "model/record_table.h"

RECORD_TABLE(GetGameEventsResponse, GetGameEventLeaderboardResponse, GetMyUserEventLeaderboardResponse,
             GetDailyEventDetailsResponse, GetDailyLeagueEventDetailsResponse, JoinDailyLeagueEventResponse,
             DailyLeagueEventKeepStreakResponse, GetDifferentTargetEventDetailsResponse,
             GetHeroEventDetailsResponse, GetSingleTargetEventDetailsResponse,
             GetPickTheWinnerEventDetailsResponse, GetPickTheWinnerEventLeaderboardResponse,
             GuessMatchPickTheWinnerEventResponse)

const List<Ref<PickTheWinnerMatch>>& GetPickTheWinnerEventDetailsResponse::GetMatches() {
  static const List<Ref<PickTheWinnerMatch>> NO_MATCHES = EMPTY;
  if (!pickTheWinnerEvent) return NO_MATCHES;
  const auto& matches = pickTheWinnerEvent->pickTheWinnerMatches;
  if (!userPickTheWinnerEvent) return matches;
  for (const Ref<UserPickTheWinnerMatch>& guess : userPickTheWinnerEvent->userPickTheWinnerMatches) {
    auto match = std::find_if(matches.begin(), matches.end(), [&](const Ref<PickTheWinnerMatch>& candidate) {
      return candidate->id == guess->pickTheWinnerMatchId;
    });
    if (match != matches.end()) (*match)->userPickTheWinnerMatch = guess;
  }
  return matches;
}
