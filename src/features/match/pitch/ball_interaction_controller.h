/*
 * Holds one BallOwnership and the hooks that keep it current: match events, the update and changes
 * of the game state.
 */
#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "match_sim/ball_ownership.h"
#include "match_sim/match_world.h"

// Tells BallOwnership what happens to the ball.
class BallInteractionController final : public BaseController, public GameListener {
 public:
  static Handle<BallInteractionController> instance;

  // Refers to a member, so it must not be kept beyond the controller's life.
  BallOwnership& GetOwnership() { return mOwnership; }

  void OnMatchEvent(const MatchEvent& event);
  void OnAwake() override;
  void OnUpdate() override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;

 private:
  BallOwnership mOwnership;
};
