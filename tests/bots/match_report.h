#pragma once

#include <algorithm>
#include <map>
#include <set>

#include "tests/bots/bot_match.h"

// Plays a match of bots to its end and notes what happened in it.
struct MatchReport {
  explicit MatchReport(const BotMatch::Setup& setup) {
    BotMatch match(setup);
    const Vec2 end = match.world.GetPitch().playerAreaSize * 0.5f;
    for (int restTicks = 0; !match.match.IsFinished() && match.GetTime() < LONGEST;) {
      match.Tick();
      for (const MatchEvent& event : std::exchange(match.events, {})) Note(event, match.world);
      const SimBall& ball = match.world.ball;
      const GameState* state = match.match.GetGameState();
      const bool isPlaying = state == GameState::PLAYING;
      const bool isOnField = std::abs(ball.position.x) < end.x && std::abs(ball.position.y) < end.y;
      ticksInPlay += isPlaying;
      deadTicks += state->IsTouchOrOutOrCorner();
      restTicks = isPlaying && ball.velocity.Length() < 1 ? restTicks + 1 : 0;
      allRestTicks += restTicks > 0;
      longestRest = std::max(longestRest, restTicks);
      isBallLost |= !isOnField || restTicks > LONGEST_REST * MatchWorld::FRAME_RATE;
      for (const auto& bot : match.bots) movements.insert(bot->GetMovementType());
    }
    seconds = match.GetTime();
    record = match.match;
  }

  static constexpr float LONGEST = 3600;   // seconds that no match takes
  static constexpr int LONGEST_REST = 20;  // seconds in which somebody gets to any ball

  bool IsGoldenGoal() const { return record.GetGameState() == GameState::WIN && record.IsTimeOver(); }
  int CountGoals(auto test) const {
    return int(std::ranges::count_if(record.scores, [&](const Ref<Score>& score) { return test(*score); }));
  }
  int CountOwnGoals() const {
    return CountGoals([](const Score& score) { return score.isOwnGoal; });
  }
  int CountAssists() const {
    return CountGoals([](const Score& score) { return score.assistPlayerId >= 0; });
  }
  int Count(const GameState* state) const { return states.contains(state) ? states.at(state) : 0; }

  Match record;       // as the match has left it
  float seconds = 0;  // that it took
  int ticksInPlay = 0;
  int deadTicks = 0;                           // in which the ball awaited a throw-in, goal kick or corner
  int allRestTicks = 0;                        // in play
  int longestRest = 0;                         // ticks
  int kicksToMates = 0, kicksToOpponents = 0;  // by who kicked the ball next
  bool isBallLost = false;                     // off the field, or where nobody gets to it
  std::map<const GameState*, int> states;      // how often each came
  std::set<const BotMovementType*> movements;

 private:
  void Note(const MatchEvent& event, MatchWorld& world) {
    if (event.type == MatchEvent::Type::DECIDED) {
      states[event.gameState]++;
      if (event.gameState == GameState::SANTRA) mLastKicker = nullptr;
    }
    if (event.type != MatchEvent::Type::KICKED) return;
    const SimPlayer* kicker = world.FindPlayer(event.playerId);
    if (mLastKicker && mLastKicker != kicker) {
      (mLastKicker->team == kicker->team ? kicksToMates : kicksToOpponents)++;
    }
    mLastKicker = kicker;
  }

  const SimPlayer* mLastKicker = nullptr;
};
