#pragma once

#include "core/base_controller.h"
#include "match/sim/ball_ownership.h"
#include "match/sim/match_world.h"

// Who has the ball, see BallOwnership.
class BallInteractionController final : public BaseController {
 public:
  static Handle<BallInteractionController> instance;

  Ref<MatchPlayer> GetCurrentBallOwnerPlayer() const;  // null: nobody has touched it yet
  void SetCurrentBallOwner(const MatchPlayer& matchPlayer);
  bool IsPlayerTouchingToBall(const MatchPlayer& matchPlayer) const;
  struct Scorers {
    Ref<MatchPlayer> scorer, assist;  // null: nobody
  };
  // `goalTeam`: whose goal the ball is in.
  Scorers GetScoreAndAssistPlayers(Team goalTeam) const;

  BallOwnership& GetOwnership() { return mOwnership; }

  void OnMatchEvent(const MatchEvent& event);
  void OnAwake() override;
  void OnUpdate() override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;

 private:
  BallOwnership mOwnership;
};
