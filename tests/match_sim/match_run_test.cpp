#include "match_sim/match_run.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>

namespace {

// Two of each team run after the ball and kick it about.
struct Rerun {
  Rerun() : run(MapType::LEAGUE_CLASSIC_6V6) {
    for (int id = 0; id < 12; id++) {
      SimPlayer& player =
          run.world.AddPlayer(id, Team(1 + id / 6), {.sprintSpeed = 26, .sprintDuration = 20});
      run.world.PlaceForKickOff(player, 6, id % 6);
    }
    run.SetGameState(GameState::PLAYING, Team::NONE);
  }

  // The input belongs to the tick alone, so that it is the same whenever the tick is run.
  void Tick() {
    const int frame = run.world.frame;
    for (SimPlayer& player : run.world.players) {
      const Vec2 way = run.world.ball.position - player.position;
      const JoystickState* best = JoystickState::UP;
      for (const JoystickState& state : JoystickState::STATES) {
        if (Dot({state.x, state.y}, way) > Dot({best->x, best->y}, way)) best = &state;
      }
      const bool isRunning = player.id % 6 < 2;
      player.input = SimInput{.id = frame + 1,
                              .joystick = isRunning ? best : JoystickState::UP,
                              .kick = frame % 40 < 20 ? KickState::UP : KickState::KICK,
                              .sprint = isRunning ? SprintState::DOWN : SprintState::UP};
    }
    run.Tick();
  }

  std::string TakeEvents() {
    std::string text;
    for (const MatchEvent& event : std::exchange(run.events, {})) {
      counts[event.type]++;
      text += std::to_string(event.frame) + " " + std::to_string(int(event.type)) + " " +
              std::to_string(event.playerId) + " " + (event.part ? event.part->path : "") + "\n";
    }
    return text;
  }

  MatchRun run;
  std::map<MatchEvent::Type, int> counts;
};

TEST(MatchRun, TellsEventsOnceHoweverOftenTicksAreRunAgain) {
  Rerun straight, corrected;
  std::vector<MatchState> saves(60 * 60);
  for (size_t tick = 0; tick < saves.size(); tick++) {
    straight.Tick();
    corrected.run.world.Save(&saves[tick]);
    corrected.Tick();
    if (tick % 7 == 6) {  // corrections overlap
      corrected.run.Restore(saves[tick - std::min(tick, tick % 30)]);
      while (corrected.run.world.frame <= int(tick)) corrected.Tick();
    }
    ASSERT_EQ(corrected.TakeEvents(), straight.TakeEvents()) << "tick " << tick;
  }
  using Type = MatchEvent::Type;
  for (Type type : {Type::KICKED, Type::SPRINTED, Type::LIT, Type::TOUCHED, Type::LEFT}) {
    EXPECT_GT(straight.counts[type], 10) << int(type);
  }
}

TEST(MatchRun, AKickThatACorrectionMovesIsStillTheSame) {
  const struct {
    int delay;  // ticks
    int kicks;  // told in all
  } cases[] = {{0, 1}, {5, 1}, {10, 1}, {11, 2}};
  for (const auto& test : cases) {
    MatchRun run(MapType::LEAGUE_CLASSIC_6V6);
    run.world.AddPlayer(1, Team::RED, {}).position = {-3.2f, 0};
    run.SetGameState(GameState::PLAYING, Team::NONE);
    MatchState before;
    run.world.Save(&before);
    auto kickAt = [&](int frame) {
      while (run.world.frame < 20) {
        const KickState kick = run.world.frame == frame ? KickState::KICK : KickState::UP;
        run.world.players[0].input = SimInput{.id = run.world.frame + 1, .kick = kick};
        run.Tick();
      }
    };
    kickAt(2);
    run.Restore(before);
    kickAt(2 + test.delay);
    EXPECT_EQ(std::ranges::count(run.events, MatchEvent::Type::KICKED, &MatchEvent::type), test.kicks)
        << test.delay;
  }
}

}  // namespace
