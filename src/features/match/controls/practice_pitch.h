#pragma once

#include <optional>

#include "engine/object.h"
#include "match_sim/match_run.h"

class MapController;
class Node;
struct GameMode;
struct MapSize;

// A street to try the controls on: my hero, a ball, nobody else, and no referee. The screen ticks it in its fixed step,
// and has a game pad and a camera.
class PracticePitch {
 public:
  static constexpr float GOAL_DELAY = 2;  // seconds until the ball comes back out of a goal

  void Build(Node& scene, const MapSize* mapSize, const GameMode* gameMode);
  void Leave();
  bool IsThere() const { return bool(mMapController); }
  void Tick();

 private:
  void FetchBall();

  std::optional<MatchRun> mRun;
  Handle<MapController> mMapController;  // while there is a pitch
  float mBallInGoalTime = 0;             // seconds
};
