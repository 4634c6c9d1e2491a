/*
 * Keeps the leagues and the running season up to date from the server's responses, and carries out
 * what a ranked match or a season's end has changed. Hear ties the responses and events to their
 * handlers. After a match the chat is told, dialogs and rewards are shown, and the player's place
 * is asked for again. A season's end takes two steps: HandleCheckSeasonResponse stores the data
 * and updates the user, and ShowSeasonOver shows it when the main screen resumes.
 */
#include "features/leagues/league_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "features/account/login_manager.h"
#include "features/account/user_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/leagues/league_up_dialog.h"
#include "features/leagues/level_up_dialog.h"
#include "features/leagues/season_over_dialog.h"
#include "features/main_screen/main_fragment.h"
#include "features/match/end/match_end_manager.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/leagues/requests.h"
#include "model/leagues/responses.h"
#include "model/leagues/types.h"
#include "model/rewards/records.h"
#include "model/rewards/responses.h"
#include "model/rooms/match_messages.h"
#include "net/servers.h"
#include "ui/activity_type.h"

REGISTER_MANAGER(LeagueManager);

namespace {

// There is nothing to reach above the top league: its range is empty, and whoever is in it has filled it.
void CloseTopLeague(const List<Ref<League>>& leagues) {
  // Needs the list in rising order, as the last entry is taken for the top league. The empty range
  // makes LeaguePanel::GetProgress count its step as filled.
  if (!leagues.empty()) leagues.back()->maxTrophy = leagues.back()->minTrophy;
}

}  // namespace

Ref<League> LeagueManager::GetLeagueByType(const LeagueType* leagueType) const {
  return known.leagues.GetById(leagueType->id);
}

void LeagueManager::Hear(Ears& on) {
  on([this](const GetInitDataResponse& response) {
    CloseTopLeague(response.leagues);
    mLeagues.Take(response);
    // A response without a season keeps the one known, while GetActiveSeasonResponse below
    // replaces it even with null.
    if (response.season) known.season = response.season;
  });
  on([this](const GetLeaguesResponse& response) {
    CloseTopLeague(response.leagues);
    mLeagues.Set(response.leagues);
  });
  on([](const GetActiveSeasonResponse& response) { known.season = response.season; });
  on(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED,
     [this] { mWaitingSeasonOverData.reset(); });  // they come anew
  on(&LeagueManager::HandleCheckSeasonResponse);
  on(&LeagueManager::HandleMyPlace);
  on([](const SelectCountryResponse&) { FetchMyPlace(); });  // among other people it is another one
  on(MatchEndManager::EVENT_REWARDS_GIVEN, &LeagueManager::TellChat);
  on(MatchEndManager::EVENT_SHOW_CHANGES, &LeagueManager::ShowChanges);
  on(MatchEndManager::EVENT_REWARDS_FINISHED, &LeagueManager::FetchMyPlaceIfChanged);
  on(MainFragment::EVENT_ON_RESUME, &LeagueManager::ShowSeasonOver);
}

void LeagueManager::HandleMyPlace(const GetMyUserLeaderboardRequest&,
                                  const GetUserLeaderboardResponse& response) {
  if (!response.leaderboard) return;
  UserManager::GetInstance()->UpdateUser([&](User& user) { user.leaderboard = response.leaderboard; });
}

// ---- What a match has changed

// Also when the next match begins, and no dialog tells the player.
void LeagueManager::TellChat(const Ref<RankedMatchEndData>& match) {
  UpdatePlayerChatData data;
  if (match->IsLeagueChanged()) data.leagueId = match->newLeagueId;
  if (match->IsLevelChanged()) data.level = match->newLevel;
  // Fields that haven't changed stay unset, and a match that changed neither sends nothing.
  if (data.leagueId || data.level) SendChatSocketData(data);
}

void LeagueManager::ShowChanges(const Ref<RankedMatchEndData>& match) {
  if (!IsCurrentActivity(ActivityType::GAME)) {
    if (match->IsLeagueChanged() && match->GetNewLeague())
      LeagueUpDialog::Show(*GetCurrentActivity(), match->GetNewLeague());
    if (match->IsLevelChanged()) LevelUpDialog::Show(*GetCurrentActivity(), match);
  }
  auto isShown = [](const Ref<Reward>& reward) { return reward->isClaimDialogShown; };
  // When the dialog of every reward has been shown, nothing is left to give; all_of is also true
  // for an empty list.
  if (match->levelReward && !std::ranges::all_of(match->levelReward->rewards, isShown))
    GiveLevelRewards(match->levelReward);
}

void LeagueManager::GiveLevelRewards(const Ref<LevelUpReward>& levelReward, size_t givenCount) {
  // With givenCount 2 and five rewards those at 2, 3 and 4 are shown; a count at or past the size
  // shows none.
  for (size_t i = givenCount; levelReward && i < levelReward->rewards.size(); i++)
    InventoryManager::GetInstance()->ShowRewardDialog(0, levelReward->rewards[i]);
}

// The player hasn't asked for it, so that nobody tells them of a failure.
void LeagueManager::FetchMyPlace() { SendApiRequest(std::make_shared<Quiet<GetMyUserLeaderboardRequest>>()); }

// Once for each match.
void LeagueManager::FetchMyPlaceIfChanged() {
  const Ref<RankedMatchEndData> match = MatchEndManager::GetInstance()->GetRankedMatchEndData();
  // The exchange stands before the trophy check, so a match without a trophy change is remembered
  // too. With no match it isn't reached and mLastMatch stays.
  if (!match || std::exchange(mLastMatch, match) == match || match->rewardTrophy == 0) return;
  FetchMyPlace();
}

// ---- The end of a season

void LeagueManager::HandleCheckSeasonResponse(const Ref<CheckSeasonResponse>& response) {
  if (!response->isSeasonChanged) return;
  mWaitingSeasonOverData = response->GetSeasonOverData();  // with what the user still has
  UserManager::GetInstance()->UpdateUser([&](User& user) {
    user.userSeason = response->userSeason;
    user.rankedTrophy = response->trophy;
    user.leaderboard = response->leaderboard;
    // A response without a league id leaves the user in the old league.
    if (response->leagueId) user.leagueId = *response->leagueId;
  });
}

void LeagueManager::ShowSeasonOver() {
  // Until the inventory manager is there the data stays, and the next resume tries again.
  if (!mWaitingSeasonOverData || !InventoryManager::IsThere()) return;
  // Emptied before anything is shown, so a further resume can't show the same season twice.
  const SeasonOverData data = *std::exchange(mWaitingSeasonOverData, {});
  // Decides about the dialog alone; the rewards below are passed on in either case.
  const bool isToldOf = data.checkSeasonResponse->isShowSeasonOverDialog && known.season &&
                        IsLeague(data.oldLeague) && IsLeague(data.newLeague);
  if (isToldOf) SeasonOverDialog::Show(*GetCurrentActivity(), data);
  InventoryManager::GetInstance()->ShowRewards(data.checkSeasonResponse, 0);
}
