#include "model/match/types.h"

#include <gtest/gtest.h>

#include <cmath>

#include "model/match/joystick_state.h"
#include "model/match/map_types.h"

TEST(GameStateTest, UnknownIdIsIdle) {
  EXPECT_EQ(GameState::GetById(0), GameState::NONE);
  EXPECT_EQ(GameState::GetById(12), GameState::CORNER);
  EXPECT_EQ(GameState::GetById(13), GameState::IDLE);
  EXPECT_EQ(GameState::GetById(-1), GameState::IDLE);
  EXPECT_STREQ(GameState::NONE->displayName, "NULL");
  EXPECT_STREQ(GameState::SANTRA->displayName, "SANTRA");
}

TEST(MapTypeTest, EveryMapIsReachedByItsChoices) {
  ASSERT_EQ(MapType::ALL.size(), 66U);
  for (const MapType* map : MapType::ALL) {
    EXPECT_EQ(MapType::Get(map->mapSize, map->mapMode, map->gameMode), map) << map->name;
  }
  EXPECT_EQ(MapType::GetById(130), MapType::STREETBALL_CLASSIC_1V1);
  EXPECT_EQ(MapType::Get(MapSize::X1, MapMode::REAL_SOCCER, GameMode::CLASSIC), nullptr);
}

TEST(MapTypeTest, FreeForAllMakesEveryPlayerATeam) {
  const MapType* japan = MapType::JAPAN_CLASSIC_V5;
  EXPECT_EQ(japan->GetTeamCount(), 5);
  EXPECT_EQ(japan->GetTeamSize(), 1);
  EXPECT_EQ(japan->GetPlayerSize(), 5);
  const MapType* soccer = MapType::REAL_SOCCER_EQUAL_6V6;
  EXPECT_EQ(soccer->GetTeamCount(), 2);
  EXPECT_EQ(soccer->GetTeamSize(), 6);
  EXPECT_EQ(soccer->GetPlayerSize(), 12);
}

TEST(MapModeTest, KnowsItsSizesAndHidesTheUnknownMode) {
  EXPECT_EQ(MapMode::GetById(-1), MapMode::UNKNOWN);
  EXPECT_EQ(MapMode::GetById(7), MapMode::UNKNOWN);
  EXPECT_EQ(MapMode::GetAllDisplayNames().size(), 7U);
  EXPECT_EQ(MapMode::REAL_SOCCER->GetMinMapSize(), MapSize::X4);
  EXPECT_EQ(MapMode::REAL_SOCCER->GetMaxMapSize(), MapSize::X6);
  EXPECT_EQ(MapMode::JAPAN_ELIMINATION->GetMaxMapSize(), MapSize::X8);
  EXPECT_EQ(MapMode::UNKNOWN->GetMinMapSize(), nullptr);
  EXPECT_EQ(MapMode::UNKNOWN->GetMaxMapSize(), nullptr);
}

TEST(MapSizeTest, NamesUpToALimit) {
  EXPECT_EQ(MapSize::GetAllDisplayNames(4), (std::vector<std::string>{"1v1", "2v2", "3v3", "4v4"}));
  EXPECT_TRUE(MapSize::GetAllDisplayNames(0).empty());
}

TEST(JoystickStateTest, SectorsRunClockwiseFromUp) {
  const struct {
    float x, y;
    int id;
  } cases[] = {{0, 1, 0},   {1, 1, 4},      {1, 0, 8},      {0, -1, 16},
               {-1, 0, 24}, {-0.01F, 1, 0}, {-0.2F, 1, 31}, {300, 0, 8}};
  for (const auto& [x, y, id] : cases) {
    EXPECT_EQ(JoystickState::GetByXYValues(x, y)->id, id) << x << ", " << y;
  }
}

TEST(JoystickStateTest, ASectorsDirectionLeadsBackToIt) {
  for (int id = 0; id < JoystickState::STATE_COUNT; ++id) {
    const JoystickState* state = JoystickState::GetById(id);
    ASSERT_NE(state, nullptr);
    EXPECT_EQ(state->id, id);
    EXPECT_EQ(JoystickState::GetByXYValues(state->x, state->y), state) << id;
    EXPECT_NEAR(std::hypot(state->x, state->y), 1, 1e-6);
    EXPECT_NEAR(std::remainder(90 - 11.25 * id - state->angle, 360), 0, 1e-3) << id;
  }
}

TEST(JoystickStateTest, ReleasedWithoutADirection) {
  for (const auto& [x, y] : {std::pair{0.0F, 0.0F}, {0.000001F, 0.0F}, {NAN, 1.0F}, {0.0F, INFINITY}}) {
    EXPECT_EQ(JoystickState::GetByXYValues(x, y), JoystickState::UP) << x << ", " << y;
  }
  EXPECT_EQ(JoystickState::GetById(255), JoystickState::UP);
  EXPECT_EQ(JoystickState::GetById(32), nullptr);
  EXPECT_EQ(JoystickState::GetById(-1), nullptr);
}
