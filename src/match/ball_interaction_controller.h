/*
 * Declares the controller that holds the BallOwnership and links it to match events, updates and
 * game states.
 */
#pragma once

#include "core/base_controller.h"
#include "match/sim/ball_ownership.h"
#include "match/sim/match_world.h"

// Tells BallOwnership what happens to the ball.
class BallInteractionController final : public BaseController {
 public:
  static Handle<BallInteractionController> instance;

  // A live reference: what a caller changes here also changes who scores and assists.
  BallOwnership& GetOwnership() { return mOwnership; }

  void OnMatchEvent(const MatchEvent& event);
  void OnAwake() override;
  void OnUpdate() override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;

 private:
  BallOwnership mOwnership;
};
