#pragma once

#include <optional>
#include <vector>

#include "match_sim/ball_ownership.h"
#include "match_sim/match_world.h"
#include "match_sim/referee/referee.h"

// One run of a match on plain data: the world, who has the ball and, where the match is decided, the referee. The
// tick is everybody's; what differs is who gives the players their inputs, and who is told what came of it.
//
// A match on this device, and one of bots in a test:
//   1. Put the players into the world, those of bots with a mind, and call StartReferee.
//   2. In each step: my player's input, Tick, and show the events. Without a referee it is practice.
// The game server does the same with the inputs that have arrived, sends the events as messages, and now and then
// what the world saves as a snapshot.
// The prediction of a match that a server decides goes back to what it has saved, and runs ticks again
// (prediction/prediction.h). What was told before going back isn't told again.
class MatchRun {
 public:
  explicit MatchRun(const MapType* map, const MatchSettings& settings = {});
  MatchRun(const MatchRun&) = delete;  // its parts know each other

  MatchWorld world;
  BallOwnership ownership;
  std::optional<Referee> referee;  // a run that has one never goes back
  // What has happened, each thing once and in its order. Whoever shows it takes it out.
  std::vector<MatchEvent> events;

  void Tick();
  // The end of a tick alone, for a match that is shown again: hits and touches, while nobody acts.
  void StepPhysics();
  float GetTime() const { return float(world.frame) / MatchWorld::FRAME_RATE; }  // seconds

  // From now on the referee keeps the record. Its players are in the world.
  void StartReferee(Match& match);
  void SetGameState(const GameState* state, Team team);
  void ChangeMap(const MapType* map);  // players and ball stay where they are
  void Restore(const MatchState& state);

 private:
  // A kick that a correction moves by a few ticks is still the same kick.
  static constexpr int SAME_TICKS = 10;
  static constexpr int LONGEST_WAY_BACK = 60;  // ticks

  // An event of a tick that may be run again.
  struct Told {
    MatchEvent::Type type;
    int frame;
    int playerId;
    const PitchPart* part;
    bool isTakenBack;  // until it happens again
  };

  void FinishTick();
  void OnWorldEvent(const MatchEvent& event);
  bool IsToldBefore(const MatchEvent& event);
  void FollowBall(const MatchEvent& event);

  std::vector<Told> mTold;
};
