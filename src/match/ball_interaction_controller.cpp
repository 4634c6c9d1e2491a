/*
 * Passes the events of the match to a BallOwnership and turns the ids that it keeps back into
 * players. All times come from the one clock behind Now(), since the ownership compares them with
 * each other. The scorers have to be asked for before the next SANTRA, which resets everything
 * that they are found from.
 */
#include "match/ball_interaction_controller.h"

#include "engine/clock.h"
#include "match/player_controller.h"
#include "model/config_records.h"
#include "model/match_records.h"

REGISTER(BallInteractionController, BaseController);

Handle<BallInteractionController> BallInteractionController::instance;

namespace {

float Now() { return float(Clock::GetTime()); }

// Who has left the pitch may still be in the match, and its scorer.
Ref<MatchPlayer> FindPlayer(int id) {
  if (PlayerController* player = PlayerController::GetById(id)) return player->GetMatchPlayer();
  const Ref<Match> match = BaseController::GetMatch();
  return match ? match->GetMatchPlayerById(id) : nullptr;
}

}  // namespace

void BallInteractionController::OnAwake() {
  BaseController::OnAwake();
  instance = this;
}

Ref<MatchPlayer> BallInteractionController::GetCurrentBallOwnerPlayer() const {
  const auto& owner = mOwnership.GetCurrentOwner();
  // Null when nobody owns the ball, and also when the owner's id is found neither among the
  // controllers nor in the match.
  return owner ? FindPlayer(owner->playerId) : nullptr;
}

void BallInteractionController::SetCurrentBallOwner(const MatchPlayer& matchPlayer) {
  // Replaces only the current owner; the previous one stays and can still count for an assist.
  mOwnership.SetCurrentOwner(matchPlayer.id, matchPlayer.team);
}

bool BallInteractionController::IsPlayerTouchingToBall(const MatchPlayer& matchPlayer) const {
  return mOwnership.IsTouching(matchPlayer.id);
}

BallInteractionController::Scorers BallInteractionController::GetScoreAndAssistPlayers(Team goalTeam) const {
  const auto [scorerId, assistId] = mOwnership.GetScorers(goalTeam, Now(), GetConfig().maxAssistTime);
  return {FindPlayer(scorerId), FindPlayer(assistId)};
}

void BallInteractionController::OnMatchEvent(const MatchEvent& event) {
  // The team comes from the player's controller, so an event of a player without one is dropped.
  const PlayerController* player = PlayerController::GetById(event.playerId);
  if (!player) return;
  switch (event.type) {
    case MatchEvent::Type::KICKED:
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
  // Only this lets the time of an owner run out: without it, one who has walked away would keep
  // the ball until a kick by somebody else or a reset.
  mOwnership.Update(Now());
}

void BallInteractionController::OnGameStateChanged(const GameState*, const GameState* newGameState, Team) {
  if (newGameState == GameState::SANTRA) mOwnership.Reset();
}
