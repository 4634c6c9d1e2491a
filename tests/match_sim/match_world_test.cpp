#include "match_sim/match_world.h"

#include <gtest/gtest.h>

#include <deque>

#include "tests/match_sim/random_match.h"

namespace {

TEST(MatchWorld, RunsTheSameInEveryBuild) {
  RandomMatch match;
  const Vec2 end = match.world.GetPitch().playerAreaSize * 0.5f;
  for (int tick = 0; tick < RANDOM_MATCH_TICKS; tick++) {
    match.Tick();
    for (const SimPlayer& player : match.world.players) {
      ASSERT_TRUE(std::abs(player.position.x) < end.x && std::abs(player.position.y) < end.y) << tick;
    }
  }
  EXPECT_EQ(match.GetHash(), RANDOM_MATCH_HASH) << std::hex << match.GetHash();
}

// What is left of an event to tell it from others.
std::string ToText(const MatchEvent& event) {
  return std::to_string(event.frame) + " " + std::to_string(int(event.type)) + " " +
         std::to_string(event.playerId) + " " + std::to_string(event.input.id) + " " +
         (event.part ? event.part->path : "");
}

TEST(MatchWorld, RunsTheSameAgainFromAnyTick) {
  RandomMatch match;
  struct Moment {
    MatchState state;
    uint64_t hash;                    // when the tick that led here was over
    std::vector<std::string> events;  // of that tick
  };
  std::deque<Moment> moments;
  std::vector<std::string> events;
  match.world.onEvent = [&](const MatchEvent& event) { events.push_back(ToText(event)); };
  int rerun = 0;
  for (int tick = 0; tick < 3 * 60 * MatchWorld::FRAME_RATE; tick++) {
    events.clear();
    match.Tick();
    moments.push_back({{}, match.GetHash(), events});
    match.world.Save(&moments.back().state);
    if (moments.size() > 40) moments.pop_front();
    if (tick % 25 != 24) continue;

    const size_t start = size_t(tick / 25) % moments.size();
    match.world.Restore(moments[start].state);
    for (size_t i = start + 1; i < moments.size(); i++) {
      events.clear();
      match.Tick();
      ASSERT_EQ(match.GetHash(), moments[i].hash) << "from " << start << " to " << i << " before " << tick;
      ASSERT_EQ(events, moments[i].events);
      rerun++;
    }
  }
  EXPECT_GT(rerun, 5000);
}

// A client's touches are those of its own prediction, for which somebody was still there.
TEST(MatchWorld, NobodyWhoHasGoneLeavesTheBallOnceMore) {
  MatchWorld world(MapType::STREETBALL_CLASSIC_2V2, {});
  for (int id = 1; id <= 3; id++) world.AddPlayer(id, Team::RED, {}).position = {-20, float(3 * id)};
  world.FindPlayer(3)->position = {3, 0};
  world.Tick();
  MatchState state;
  world.Save(&state);
  world.RemovePlayer(3);
  state.players.pop_back();
  world.Restore(state);
  std::vector<std::string> events;
  world.onEvent = [&](const MatchEvent& event) { events.push_back(ToText(event)); };
  world.AddPlayer(4, Team::RED, {});
  EXPECT_EQ(events, std::vector<std::string>());
}

}  // namespace
