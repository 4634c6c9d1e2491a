#include <gtest/gtest.h>

#include "match_sim/match_world.h"

namespace {

const JoystickState* const RIGHT = &JoystickState::STATES[8];
const JoystickState* const UP_RIGHT = &JoystickState::STATES[4];

constexpr SimPower POWER{.kickStrength = 250,
                         .powerKickStrength = 500,
                         .mass = 1.25f,
                         .playerSpeed = 10,
                         .sprintSpeed = 20,
                         .sprintDuration = 15,
                         .playerSize = 1};

// A player alone with a ball 3.2 to the right: in reach, and too far to touch.
struct Practice : MatchWorld {
  explicit Practice(const MapType* map = MapType::LEAGUE_CLASSIC_3V3) : MatchWorld(map) {
    SimPlayer& player = AddPlayer(1, Team::RED, POWER);
    player.position = {-3.2f, 0};
    player.input = SimInput{};
    SetGameState(GameState::PLAYING, Team::NONE);
  }
  SimPlayer& Me() { return players[0]; }
  // The player's part of a tick alone: nobody moves.
  void Press(KickState kick, SprintState sprint = SprintState::UP,
             const JoystickState* stick = JoystickState::UP) {
    Me().input = SimInput{Me().input->id + 1, stick, kick, sprint};
    TickPlayer(Me());
  }
};

TEST(PlayerTick, RunsTurnsAndStops) {
  Practice world;
  world.Press(KickState::UP, SprintState::UP, RIGHT);
  EXPECT_NEAR((world.Me().velocity - Vec2{10, 0}).Length(), 0, 1e-4);
  world.Press(KickState::UP, SprintState::UP, UP_RIGHT);  // half the way between the old and the new heading
  EXPECT_NEAR((world.Me().velocity - Vec2{9.2388f, 3.8268f}).Length(), 0, 1e-3);
  world.Press(KickState::UP);
  EXPECT_EQ(world.Me().velocity, Vec2{});
  world.Press(KickState::UP, SprintState::UP, RIGHT);
  world.Press(KickState::UP, SprintState::UP, nullptr);  // a state that nobody knows
  EXPECT_EQ(world.Me().velocity, Vec2{});
}

TEST(PlayerTick, SprintsForItsDurationAndRests) {
  Practice world;
  world.Press(KickState::UP, SprintState::DOWN);
  EXPECT_FALSE(world.Me().isSprinted) << "without a direction";
  std::vector<int> starts;
  int sprintTicks = 0;
  for (int tick = 1; tick <= 200; tick++) {
    world.Press(KickState::UP, SprintState::DOWN, RIGHT);
    if (world.Me().isSprinted) starts.push_back(tick);
    if (tick < 181 && world.Me().velocity.x > 10.1f) sprintTicks++;
  }
  EXPECT_EQ(starts, (std::vector<int>{1, 182}));
  EXPECT_EQ(sprintTicks, 15);
}

TEST(PlayerTick, AHeldButtonKicksOnce) {
  Practice world;
  world.ball.position = {20, 0};
  world.Press(KickState::KICK);
  EXPECT_EQ(world.Me().kickLightStrength, 50);
  EXPECT_FALSE(world.Me().isKickedToBall);
  world.ball.position = {0, 0};
  world.Press(KickState::KICK);
  EXPECT_TRUE(world.Me().isKickedToBall);
  EXPECT_NEAR(world.ball.velocity.x, 25, 1e-4);
  world.TickBall();
  EXPECT_NEAR(world.ball.velocity.x, 24.75, 1e-4);
  world.Press(KickState::KICK);
  EXPECT_FALSE(world.Me().isKickedToBall);
  EXPECT_EQ(world.Me().kickLightStrength, 0);
  world.Press(KickState::UP);
  world.Press(KickState::KICK);  // adds to the speed that the ball has
  EXPECT_NEAR(world.ball.velocity.x, 49.75, 1e-4);
}

TEST(PlayerTick, APowerKickIsBackAfterItsCooldown) {
  const struct {
    const MapType* map;
    int wait;  // ticks from one kick to the next try
    bool isKicked;
  } cases[] = {{MapType::LEAGUE_CLASSIC_3V3, 299, false},
               {MapType::LEAGUE_CLASSIC_3V3, 300, true},
               {MapType::LEAGUE_EQUAL_3V3, 2, true}};
  for (const auto& test : cases) {
    Practice world(test.map);
    world.Press(KickState::POWER_KICK);
    EXPECT_EQ(world.Me().kickLightStrength, 100);
    EXPECT_TRUE(world.Me().isPowerKickedToBall);
    EXPECT_NEAR(world.ball.velocity.x, 50, 1e-4);
    for (int i = 1; i < test.wait; i++) world.Press(KickState::UP);
    world.Press(KickState::POWER_KICK);
    EXPECT_EQ(world.Me().isPowerKickedToBall, test.isKicked) << test.wait;
    EXPECT_EQ(world.Me().kickLightStrength, test.isKicked ? 100 : 0) << test.wait;
    if (!test.isKicked) {
      world.Press(KickState::KICK);
      EXPECT_TRUE(world.Me().isKickedToBall) << "the normal kick still works";
    }
  }
}

TEST(PlayerTick, OnlyKicksBeforeTheKickOff) {
  for (const GameState* state : {GameState::STARTING, GameState::COUNTDOWN}) {
    Practice world;
    world.SetGameState(state, Team::NONE);
    world.Me().sprintCooldownAccumulator = 100;
    world.Me().powerKickCooldownAccumulator = 80;
    world.Press(KickState::KICK, SprintState::DOWN, RIGHT);
    EXPECT_EQ(world.Me().velocity, Vec2{});
    EXPECT_TRUE(world.Me().isKickedToBall);
    EXPECT_EQ(world.Me().sprintCooldownAccumulator, 100);
    EXPECT_EQ(world.Me().powerKickCooldownAccumulator, 79);
  }
}

TEST(PlayerTick, APenalizedPlayerDoesNothing) {
  Practice world;
  world.Me().isPenalized = true;
  world.Press(KickState::KICK, SprintState::DOWN, RIGHT);
  EXPECT_EQ(world.Me().velocity, Vec2{});
  EXPECT_EQ(world.ball.velocity, Vec2{});
}

TEST(PlayerTick, KicksInASetPiece) {
  const struct {
    const GameState* state;
    Team team;
    float speed;  // that a kick of 250 gives
  } cases[] = {{GameState::TOUCH, Team::RED, 25},
               {GameState::OUT, Team::RED, 37.5f},
               {GameState::CORNER, Team::RED, 37.5f},
               {GameState::CORNER, Team::BLUE, 0}};
  for (const auto& test : cases) {
    Practice world(MapType::REAL_SOCCER_CLASSIC_4V4);
    world.SetGameState(test.state, test.team);
    world.Me().position = world.ball.position - Vec2{3.2f, 0};
    EXPECT_TRUE(world.IsBallFrozen());
    world.Press(KickState::KICK);
    EXPECT_NEAR(world.ball.velocity.x, test.speed, 1e-3) << test.state->name;
    EXPECT_EQ(world.IsBallFrozen(), test.speed == 0) << test.state->name;
    EXPECT_FALSE(world.Me().isKickEnable) << "the other team has to release the button too";
  }
}

TEST(PlayerTick, TellsWhatItDid) {
  Practice world;
  std::vector<MatchEvent> events;
  world.onEvent = [&](const MatchEvent& event) { events.push_back(event); };
  world.frame = 77;
  world.Press(KickState::POWER_KICK, SprintState::DOWN, RIGHT);
  ASSERT_EQ(events.size(), 3u);
  EXPECT_EQ(events[0].type, MatchEvent::Type::SPRINTED);
  EXPECT_EQ(events[1].type, MatchEvent::Type::LIT);
  EXPECT_EQ(events[2].type, MatchEvent::Type::KICKED);
  for (const MatchEvent& event : events) {
    EXPECT_EQ(event.frame, 77);
    EXPECT_EQ(event.playerId, 1);
    EXPECT_EQ(event.input.id, 1);
    EXPECT_EQ(event.input.kick, KickState::POWER_KICK);
  }
}

}  // namespace
