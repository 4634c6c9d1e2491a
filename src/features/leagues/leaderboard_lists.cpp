#include "features/leagues/leaderboard_lists.h"

#include "core/tools/number_extension.h"
#include "model/account/user_records.h"

REGISTER(UserLeaderboardListItemLayout, RankRow);
REGISTER(GoalLeaderboardListItemLayout, RankRow);
REGISTER(UserLeaderboardListLayout, RankBoard);
REGISTER(GoalLeaderboardListLayout, RankBoard);

int GetSeasonGoalCount(const User& user) {
  return user.userStatistic ? user.userStatistic->seasonTotalGoal : 0;
}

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
  SetPlace(user, leaderboard->GetRank(isLocal), ToStringFormatted(user ? GetSeasonGoalCount(*user) : 0),
           isMyListItemLayout);
}
