/*
 * Ties each leaderboard to its row, records and requests. LeaderboardListLayout is a template over
 * a board struct, which supplies the row class, the type of one place, the response and the
 * requests for the player's own place, the whole world and the region. The three list classes at
 * the end only give the instances a name under which they can be registered. Another board needs a
 * row class, such a struct, a list class and two registrations.
 */
#pragma once

#include "features/leagues/leaderboard_list_layout.h"
#include "model/clubs/records.h"
#include "model/clubs/responses.h"
#include "model/leagues/records.h"
#include "model/leagues/requests.h"
#include "model/leagues/responses.h"
#include "ui/widgets/club_badge_layout.h"

// The boards of all players, by their trophies and by the goals of the season, and of all clubs.

class UserLeaderboardListItemLayout final : public RankRow {
 public:
  UserLeaderboardListItemLayout() : RankRow("Trophy/Text", "Trophy/Divider") {}

  static UserLeaderboardListItemLayout& Create(Node& parent, const Ref<UserLeaderboard>& leaderboard,
                                               bool isLocal, bool isMyListItemLayout);
  void SetData(const Ref<UserLeaderboard>& leaderboard, bool isLocal, bool isMyListItemLayout);
};

class GoalLeaderboardListItemLayout final : public RankRow {
 public:
  // The base gets the Goal nodes here, where the other two rows give it the Trophy ones, so the
  // prefab must have them under these names.
  GoalLeaderboardListItemLayout() : RankRow("Goal/Text", "Goal/Divider") {}

  static GoalLeaderboardListItemLayout& Create(Node& parent, const Ref<GoalLeaderboard>& leaderboard,
                                               bool isLocal, bool isMyListItemLayout);
  void SetData(const Ref<GoalLeaderboard>& leaderboard, bool isLocal, bool isMyListItemLayout);
};

// A tap opens the club.
class ClubLeaderboardListItemLayout final : public RankRow {
 public:
  ClubLeaderboardListItemLayout() : RankRow("Trophy/Text", "Trophy/Divider") {}

  static ClubLeaderboardListItemLayout& Create(Node& parent, const Ref<ClubLeaderboard>& leaderboard,
                                               bool isLocal, bool isMyListItemLayout);
  void SetData(const Ref<ClubLeaderboard>& leaderboard, bool isLocal, bool isMyListItemLayout);

  // False as long as no club is set, so it can be asked before SetData.
  bool IsMine() const override { return mClub && mClub->IsMyClub(); }
  void SetListeners() override;

 private:
  void Refresh() override;

  Child<ClubBadgeLayout> clubBadgeLayout{this, "ClubBadgeLayout"};
  // Null until SetData, and after it too when the place carries no club; whoever reads it checks
  // first.
  Ref<Club> mClub;
};

int GetSeasonGoalCount(const User& user);  // 0 for those who have no statistics

struct PlayersBoard {
  using Row = UserLeaderboardListItemLayout;
  using Place = UserLeaderboard;
  using Response = GetUserLeaderboardResponse;
  // A pointer to a member, read as response.*PLACES. The responses name their lists differently,
  // leaderboards here and clubLeaderboards for clubs, and so the shared template needn't know the
  // names.
  static constexpr auto PLACES = &Response::leaderboards;
  static constexpr auto MY_PLACE = &Response::leaderboard;
  using MyRequest = GetMyUserLeaderboardRequest;
  using WorldRequest = GetAllRegionsUserLeaderboardRequest;
  using RegionRequest = GetMyRegionUserLeaderboardRequest;
};
struct ClubsBoard {
  using Row = ClubLeaderboardListItemLayout;
  using Place = ClubLeaderboard;
  using Response = GetClubLeaderboardResponse;
  static constexpr auto PLACES = &Response::clubLeaderboards;
  static constexpr auto MY_PLACE = &Response::clubLeaderboard;
  using MyRequest = GetMyClubLeaderboardRequest;
  using WorldRequest = GetAllRegionsClubLeaderboardRequest;
  using RegionRequest = GetMyRegionClubLeaderboardRequest;
};
struct GoalsBoard {
  using Row = GoalLeaderboardListItemLayout;
  using Place = GoalLeaderboard;
  using Response = GetGoalLeaderboardResponse;
  static constexpr auto PLACES = &Response::goalLeaderboards;
  static constexpr auto MY_PLACE = &Response::goalLeaderboard;
  using MyRequest = GetMyGoalLeaderboardRequest;
  using WorldRequest = GetAllRegionsGoalLeaderboardRequest;
  using RegionRequest = GetMyRegionGoalLeaderboardRequest;
};

class UserLeaderboardListLayout final : public LeaderboardListLayout<PlayersBoard> {};
class ClubLeaderboardListLayout final : public LeaderboardListLayout<ClubsBoard> {};
class GoalLeaderboardListLayout final : public LeaderboardListLayout<GoalsBoard> {};
