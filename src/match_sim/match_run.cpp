/*
 * Runs the world tick by tick and turns what it raises into a list of events and a record of who
 * has the ball. Each world event passes through OnWorldEvent: without a referee, repeats from
 * ticks run again are dropped; the others update ownership, join the list and reach the referee if
 * there is one. Restore marks the events of the ticks it takes back, and IsToldBefore uses up
 * these marks when the same things happen again.
 */
#include "match_sim/match_run.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

MatchRun::MatchRun(const MapType* map, const MatchSettings& settings) : world(map, settings) {
  world.onEvent = [this](const MatchEvent& event) { OnWorldEvent(event); };
}

void MatchRun::Tick() {
  world.Tick();
  if (referee) referee->Update();
  FinishTick();
}

void MatchRun::StepPhysics() {
  world.StepPhysics();
  FinishTick();
}

// Runs after the frame has counted up, so ownership sees the time at the tick's end. Old entries
// are measured both ways, as going back can put the frame before them: at frame 500 one of 440
// stays and one of 439 goes.
void MatchRun::FinishTick() {
  ownership.Update(GetTime());
  std::erase_if(mTold,
                [&](const Told& told) { return std::abs(world.frame - told.frame) > LONGEST_WAY_BACK; });
}

void MatchRun::StartReferee(Match& match) {
  SetGameState(match.GetGameState(), match.gameStateTeam);
  referee.emplace(match, *this);
}

void MatchRun::SetGameState(const GameState* state, Team team) {
  world.SetGameState(state, team);
  if (state == GameState::SANTRA) ownership.Reset();
}

void MatchRun::ChangeMap(const MapType* map) {
  // The new world is built from the old one's settings before it takes its place.
  MatchWorld last = std::exchange(world, MatchWorld(map, world.GetSettings()));
  // Only the state is copied; mass, radius and speed limits stay those of the new map.
  static_cast<SimBallState&>(world.ball) = last.ball;
  world.players = std::move(last.players);
  world.frame = last.frame;
  world.onEvent = std::move(last.onEvent);
  // Comes after ball and players are in place, since a set piece positions the ball by where it
  // lies and may move players away from it.
  world.SetGameState(last.GetGameState(), last.GetGameStateTeam());
  mTold.clear();  // of other parts
}

// ---- What ticks do

void MatchRun::OnWorldEvent(const MatchEvent& event) {
  if (!referee && IsToldBefore(event)) return;
  // Ownership comes first, so that the referee judges with the touch or kick already counted.
  FollowBall(event);
  events.push_back(event);
  if (referee) referee->OnMatchEvent(event);
}

void MatchRun::FollowBall(const MatchEvent& event) {
  const SimPlayer* player = world.FindPlayer(event.playerId);
  // Touches of posts and walls carry player -1 and don't change ownership.
  if (!player) return;
  if (event.type == MatchEvent::Type::KICKED) ownership.OnKicked(player->id, player->team, GetTime());
  if (event.type == MatchEvent::Type::TOUCHED) ownership.OnTouched(player->id, player->team);
  if (event.type == MatchEvent::Type::LEFT) ownership.OnLeft(player->id, GetTime());
}

// ---- Going back

void MatchRun::Restore(const MatchState& state) {
  // A state of frame 295 was saved before that frame's tick ran, so events of 295 itself are taken
  // back too. Marks from an earlier return stay.
  for (Told& told : mTold) told.isTakenBack |= told.frame >= state.frame;
  world.Restore(state);
}

// A kick told at 300 and taken back matches one at 303: the entry moves to 303, loses its mark and
// isn't told again. At 311 it would be more than SAME_TICKS away and count as new. As each match
// clears one mark, two equal events need two entries.
bool MatchRun::IsToldBefore(const MatchEvent& event) {
  const auto told = std::ranges::find_if(mTold, [&](const Told& told) {
    return told.isTakenBack && told.type == event.type && told.playerId == event.playerId &&
           told.part == event.part && std::abs(told.frame - event.frame) <= SAME_TICKS;
  });
  const Told now{event.type, event.frame, event.playerId, event.part, false};
  if (told == mTold.end()) return mTold.push_back(now), false;
  *told = now;
  return true;
}
