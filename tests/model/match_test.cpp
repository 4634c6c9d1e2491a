#include "model/match/records.h"

#include "model/match/map_types.h"
#include "model/match/types.h"
#include "tests/support/catalogue_test.h"

namespace {

class MatchTest : public CatalogueTest {
 protected:
  static Match Make(const MapMode* mode, const MapSize* size) {
    Match match;
    match.options = std::make_shared<MatchOptions>();
    match.options->time = 180;
    match.options->mapModeId = mode->id;
    match.options->mapSizeId = size->id;
    return match;
  }

  static Ref<MatchPlayer> Join(Match& match, int id, Team team, bool isSubstitute = false, int clubId = 0) {
    auto player = std::make_shared<MatchPlayer>();
    player->id = id;
    player->team = team;
    player->isSubstitute = isSubstitute;
    player->player = std::make_shared<Player>();
    player->player->username = "player" + std::to_string(id);
    if (clubId) {
      player->player->club = std::make_shared<Club>();
      player->player->club->id = clubId;
      player->player->club->name = "Club " + std::to_string(clubId);
    }
    match.matchPlayers.push_back(player);
    return player;
  }
};

TEST_F(MatchTest, StartsAgainWithoutGoals) {
  Match match = Make(MapMode::JAPAN, MapSize::X6);
  match.teamPoints[Team::TEAM_16] = 3;
  match.currentTime = 50;
  match.Reset();
  EXPECT_EQ(match.currentTime, 0);
  EXPECT_EQ(match.teamPoints.size(), 6U);
  EXPECT_EQ(match.teamRanks.at(Team::TEAM_6), -1);
  match = Make(MapMode::STREETBALL, MapSize::X3);
  match.Reset();
  EXPECT_EQ(match.teamPoints, (IntByTeam{{Team::RED, 0}, {Team::BLUE, 0}}));
}

TEST_F(MatchTest, TheClockCountsUpInOvertime) {
  Match match = Make(MapMode::STREETBALL, MapSize::X1);
  for (auto [time, minutes, seconds, isOver] :
       {std::tuple(61, 1, 59, false), {180, 0, 0, true}, {200, 0, 20, true}}) {
    match.currentTime = time;
    EXPECT_EQ(match.GetRemainingTimeMinutes(), minutes) << time;
    EXPECT_EQ(match.GetRemainingTimeSeconds(), seconds) << time;
    EXPECT_EQ(match.IsTimeOver(), isOver) << time;
  }
  Score score;
  score.time = 65;
  EXPECT_EQ(score.GetTimeDisplayText(), "01:05");
  score.time = 6000;
  EXPECT_EQ(score.GetTimeDisplayText(), "100:00");
}

TEST_F(MatchTest, AGoalCountsForItsTeam) {
  Match match = Make(MapMode::STREETBALL, MapSize::X2);
  match.currentTime = 12;
  Ref<MatchPlayer> scorer = Join(match, 5, Team::RED), assist = Join(match, 6, Team::RED);
  Ref<Score> score = match.AddScore(Team::RED, Team::BLUE, *scorer, assist.get());
  EXPECT_EQ(score->scorePlayerUsername, "player5");
  EXPECT_EQ(score->assistPlayerId, 6);
  EXPECT_EQ(score->time, 12);
  EXPECT_FALSE(score->isOwnGoal);
  score = match.AddScore(Team::BLUE, Team::RED, *scorer, nullptr);
  EXPECT_TRUE(score->isOwnGoal);
  EXPECT_EQ(score->assistPlayerId, -1);
  EXPECT_EQ(score->assistPlayerUsername, "");
  EXPECT_EQ(match.teamPoints, (IntByTeam{{Team::RED, 1}, {Team::BLUE, 1}}));
  EXPECT_EQ(match.GetTeamScore(Team::TEAM_3), 0);
}

TEST_F(MatchTest, WhereEveryonePlaysForThemselvesOnlyTheBeatenGainsNothing) {
  Match match = Make(MapMode::JAPAN, MapSize::X3);
  auto score = std::make_shared<Score>();
  score->scoreTeam = Team::TEAM_3;
  score->goalTeam = Team::RED;
  match.AddScore(score);
  EXPECT_EQ(match.teamPoints, (IntByTeam{{Team::RED, 0}, {Team::BLUE, 1}, {Team::TEAM_3, 2}}));
  score = std::make_shared<Score>();
  score->goalTeam = Team::RED;  // an own goal
  match.AddScore(score);
  EXPECT_EQ(match.teamPoints, (IntByTeam{{Team::RED, 0}, {Team::BLUE, 2}, {Team::TEAM_3, 3}}));
}

TEST_F(MatchTest, EqualPointsShareARank) {
  Match match = Make(MapMode::JAPAN, MapSize::X3);
  match.teamPoints = {{Team::RED, 2}, {Team::BLUE, 2}, {Team::TEAM_3, 1}};
  EXPECT_EQ(match.GetWinnerTeam(), Team::NONE);
  EXPECT_EQ(match.teamRanks, (IntByTeam{{Team::RED, 1}, {Team::BLUE, 1}, {Team::TEAM_3, 3}}));
  match.teamPoints[Team::BLUE] = 3;
  EXPECT_EQ(match.GetWinnerTeam(), Team::BLUE);
}

TEST_F(MatchTest, OnlyThoseInTheRoomMakeATeam) {
  Match match = Make(MapMode::STREETBALL, MapSize::X3);
  Ref<MatchPlayer> bench = Join(match, 1, Team::RED, true, 7);
  EXPECT_FALSE(match.IsAllTeamPlayersInSameClub(Team::RED));
  Ref<MatchPlayer> first = Join(match, 2, Team::RED, false, 7);
  Ref<MatchPlayer> absent = Join(match, 3, Team::RED);
  absent->player = nullptr;
  Join(match, 4, Team::NONE);
  EXPECT_EQ(match.GetTeamPlayers(Team::RED), (Match::Players{first, bench}));
  EXPECT_EQ(match.GetTeamFieldedPlayers(Team::RED), (Match::Players{first}));
  EXPECT_EQ(match.GetTeamedPlayers().size(), 2U);
  EXPECT_EQ(match.GetPlayerIndexInTeam(*bench), 1);
  EXPECT_EQ(match.GetPlayerIndexInTeam(*absent), -1);
  EXPECT_EQ(match.GetMyMatchPlayer(), bench);
  EXPECT_TRUE(match.IsAllTeamPlayersInSameClub(Team::RED));
  EXPECT_EQ(match.GetTeamClubName(Team::RED), "Club 7");
  EXPECT_TRUE(match.GetTeamClubBadge(Team::RED));
  EXPECT_TRUE(match.GetTeamClubName(Team::BLUE).IsNull());
  absent->player = std::make_shared<Player>();
  EXPECT_FALSE(match.IsAllTeamPlayersInSameClub(Team::RED));
}

TEST_F(MatchTest, AGoalBelongsToTheTeamOfItsNumberUntilItIsGivenAway) {
  Match match;
  EXPECT_EQ(match.GetGoalTeam(3), Team::TEAM_3);
  match.SetGoalTeam(3, Team::RED);
  EXPECT_EQ(match.GetGoalTeam(3), Team::RED);
}

}  // namespace
