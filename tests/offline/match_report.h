/*
 * Plays a bot match inside the constructor, tick by tick, until it is finished or LONGEST has
 * passed, and leaves the result in plain fields.
 */
#pragma once

#include <map>
#include <set>

#include "tests/offline/bot_match.h"

// Plays a match to its end and notes what happened in it.
struct MatchReport {
  explicit MatchReport(const BotMatch::Setup& setup) {
    BotMatch match(setup);
    match.onGameState = [&](const GameState* state, Team) { states[state]++; };
    const Vec2 end = match.world.GetPitch().playerAreaSize * 0.5f;
    while (!match.match.IsFinished() && match.GetTime() < LONGEST) {
      match.Tick();
      const Vec2 ball = match.world.ball.position;
      // The comparison is negated so that a NaN position counts as lost too.
      isBallLost |= !(std::abs(ball.x) < end.x && std::abs(ball.y) < end.y);
      for (const auto& bot : match.bots) movements.insert(bot->GetMovementType());
    }
    isFinished = match.match.IsFinished();
    seconds = match.GetTime();
    red = match.match.GetTeamScore(Team::RED);
    blue = match.match.GetTeamScore(Team::BLUE);
    // The match is copied because the BotMatch that owns it ends with this constructor.
    match_ = match.match;
  }

  static constexpr float LONGEST = 3600;  // seconds

  bool isFinished, isBallLost = false;
  float seconds;
  int red, blue;
  std::map<const GameState*, int> states;  // how often each came
  std::set<const BotMovementType*> movements;
  Match match_;
};
