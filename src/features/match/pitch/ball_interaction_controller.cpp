/*
 * Passes kicks, touches and departures from the match's events on to mOwnership, and moves it on
 * by the clock in each update. Events whose player has no controller are dropped, and the record
 * starts afresh when the game enters SANTRA.
 */
#include "features/match/pitch/ball_interaction_controller.h"

#include "engine/clock.h"
#include "features/match/pitch/player_controller.h"

REGISTER(BallInteractionController, BaseController);

Handle<BallInteractionController> BallInteractionController::instance;

namespace {

float Now() { return float(Clock::GetTime()); }

}  // namespace

void BallInteractionController::OnAwake() {
  BaseController::OnAwake();
  instance = this;
}

void BallInteractionController::OnMatchEvent(const MatchEvent& event) {
  const PlayerController* player = PlayerController::GetById(event.playerId);
  if (!player) return;
  switch (event.type) {
    case MatchEvent::Type::KICKED:
      // Kicks and departures carry a time and touches do not. Update reads the same clock, so the
      // times can be compared.
      return mOwnership.OnKicked(event.playerId, player->GetTeam(), Now());
    case MatchEvent::Type::TOUCHED:
      return mOwnership.OnTouched(event.playerId, player->GetTeam());
    case MatchEvent::Type::LEFT:
      return mOwnership.OnLeft(event.playerId, Now());
    default:
      return;
  }
}

void BallInteractionController::OnUpdate() {
  BaseController::OnUpdate();
  mOwnership.Update(Now());
}

void BallInteractionController::OnGameStateChanged(const GameState*, const GameState* newGameState, Team) {
  if (newGameState == GameState::SANTRA) mOwnership.Reset();
}
