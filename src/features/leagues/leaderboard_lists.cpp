/*
 * Builds and fills the rows of the player, goal and club boards. Create passes through Make, which
 * makes the row from its prefab and calls SetData on it; SetData picks the number to show and
 * hands it with the rank to RankRow's SetPlace. Player and goal rows leave the rest to RankRow,
 * while a club row passes no user, keeps its club and draws name, flag and badge itself in
 * Refresh.
 */
#include "features/leagues/leaderboard_lists.h"

#include "common/markup_text.h"
#include "core/tools/number_extension.h"
#include "features/clubs/club_fragment.h"
#include "model/account/user_records.h"

REGISTER(UserLeaderboardListItemLayout, RankRow);
REGISTER(ClubLeaderboardListItemLayout, RankRow);
REGISTER(GoalLeaderboardListItemLayout, RankRow);
REGISTER(UserLeaderboardListLayout, RankBoard);
REGISTER(ClubLeaderboardListLayout, RankBoard);
REGISTER(GoalLeaderboardListLayout, RankBoard);

int GetSeasonGoalCount(const User& user) {
  return user.userStatistic ? user.userStatistic->seasonTotalGoal : 0;
}

// SetData runs before the row is returned, so no caller of Create holds a row without data. The
// arguments must match the SetData of the row type.
template <class Row, class... Data>
static Row& Make(Node& parent, const Data&... data) {
  Row& row = BaseUtilityController::CreatePrefab<Row>(&parent);
  row.SetData(data...);
  return row;
}

UserLeaderboardListItemLayout& UserLeaderboardListItemLayout::Create(Node& parent,
                                                                     const Ref<UserLeaderboard>& leaderboard,
                                                                     bool isLocal, bool isMyListItemLayout) {
  return Make<UserLeaderboardListItemLayout>(parent, leaderboard, isLocal, isMyListItemLayout);
}

void UserLeaderboardListItemLayout::SetData(const Ref<UserLeaderboard>& leaderboard, bool isLocal,
                                            bool isMyListItemLayout) {
  const Ref<User>& user = leaderboard->user;
  SetPlace(user, leaderboard->GetRank(isLocal), ToStringFormatted(user ? user->rankedTrophy : 0),
           isMyListItemLayout);
}

GoalLeaderboardListItemLayout& GoalLeaderboardListItemLayout::Create(Node& parent,
                                                                     const Ref<GoalLeaderboard>& leaderboard,
                                                                     bool isLocal, bool isMyListItemLayout) {
  return Make<GoalLeaderboardListItemLayout>(parent, leaderboard, isLocal, isMyListItemLayout);
}

void GoalLeaderboardListItemLayout::SetData(const Ref<GoalLeaderboard>& leaderboard, bool isLocal,
                                            bool isMyListItemLayout) {
  const Ref<User>& user = leaderboard->user;
  // GetSeasonGoalCount takes a reference, so a missing user is caught here and missing statistics
  // there; both give 0.
  SetPlace(user, leaderboard->GetRank(isLocal), ToStringFormatted(user ? GetSeasonGoalCount(*user) : 0),
           isMyListItemLayout);
}

// ---- Clubs

ClubLeaderboardListItemLayout& ClubLeaderboardListItemLayout::Create(Node& parent,
                                                                     const Ref<ClubLeaderboard>& leaderboard,
                                                                     bool isLocal, bool isMyListItemLayout) {
  return Make<ClubLeaderboardListItemLayout>(parent, leaderboard, isLocal, isMyListItemLayout);
}

void ClubLeaderboardListItemLayout::SetListeners() {
  RankRow::SetListeners();
  vThis->SetOnClickAction([this] {
    // mClub is read at the tap, not when the listener is set, so the listeners may be set before
    // the data.
    if (mClub) ClubFragment::Start(mClub);
  });
}

void ClubLeaderboardListItemLayout::SetData(const Ref<ClubLeaderboard>& leaderboard, bool isLocal,
                                            bool isMyListItemLayout) {
  // Stored before SetPlace, because IsMine and Refresh read it.
  mClub = leaderboard->club;
  // A club without a rank record still gets its row, with 0 trophies.
  const bool hasRank = mClub && mClub->clubRank;
  SetPlace(nullptr, leaderboard->GetRank(isLocal),
           ToStringFormatted(hasRank ? mClub->clubRank->totalTrophy : 0), isMyListItemLayout);
}

void ClubLeaderboardListItemLayout::Refresh() {
  RankRow::Refresh();
  // Without a club the row stays as RankRow has drawn it.
  if (!mClub) return;
  ShowName(EscapeAllButColors(mClub->name), mClub->GetFlagName());
  clubBadgeLayout->SetData(mClub->GetClubBadge());
}
