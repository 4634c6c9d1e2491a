#include "features/leagues/league_panel.h"

#include <gtest/gtest.h>

#include "model/leagues/records.h"
#include "model/leagues/types.h"

namespace {

League Make(const LeagueType* type, int minTrophy, int maxTrophy) {
  League league;
  league.id = type->id;
  league.minTrophy = minTrophy;
  league.maxTrophy = maxTrophy;
  return league;
}

TEST(LeaguePanelTest, ShowsMyPlaceToTheThirdOfABar) {
  using Type = LeagueType;
  const struct {
    League mine;
    int trophy;
    const LeagueType* panel;
    int progress;
    bool isSecondReached, isThirdReached;
  } cases[] = {
      {Make(Type::YOUTH_2, 100, 200), 150, Type::YOUTH, 49, true, false},
      {Make(Type::YOUTH_2, 100, 200), 150, Type::AMATEUR, 100, true, true},
      {Make(Type::YOUTH_2, 100, 200), 150, Type::SUPER, 0, false, false},
      {Make(Type::AMATEUR_1, 100, 199), 100, Type::AMATEUR, 0, false, false},
      {Make(Type::SUPER_3, 900, 999), 999, Type::SUPER, 99, true, true},
      {Make(Type::CHAMPIONS_3, 1500, 1500), 9000, Type::CHAMPIONS, 100, true, true},  // nothing is above it
      {Make(Type::NO_LEAGUE, 0, 99), 60, Type::AMATEUR, 0, false, false},
  };
  for (const auto& [mine, trophy, panel, progress, isSecondReached, isThirdReached] : cases) {
    EXPECT_EQ(LeaguePanel::GetProgress(*panel, mine, trophy), progress) << mine.id << " " << panel->name;
    EXPECT_EQ(LeaguePanel::IsReached(*panel, 2, mine), isSecondReached) << mine.id << " " << panel->name;
    EXPECT_EQ(LeaguePanel::IsReached(*panel, 3, mine), isThirdReached) << mine.id << " " << panel->name;
  }
}

}  // namespace
