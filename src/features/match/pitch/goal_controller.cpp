/*
 * Keeps which team a goal belongs to, colours it, shakes it when it is hit and plays the effects
 * when the ball goes in. The number comes from the node's name; the team comes from the match and
 * may change later through OnGameGoalTeamChanged. Goals are heard of in two ways, by the replay's
 * event and by OnGameGoal, and both lead to PlayGoalExplosion.
 */
#include "features/match/pitch/goal_controller.h"

#include "core/controller/ears.h"
#include "features/match/cosmetics.h"
#include "features/match/match_events.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/team_colors.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/records.h"

REGISTER(GoalController, BaseController);

namespace {

constexpr TeamColors GOAL_COLORS({0xFF5169, 0x3E7AFF, 0xFFEA43, 0x32FF4A, 0xFF4AFD, 0x32EDFF, 0xFF994A,
                                  0xFFFFFF});
constexpr float EXPLOSION_SECONDS = 3;

}  // namespace

void GoalController::Hear(Ears& on) {
  on(MatchReplayEvents::EVENT_GOAL, [this](const Ref<Score>& score, const Ref<Player>& player) {
    if (score->goalTeam == mGoalTeam) PlayGoalExplosion(*score, *player);
  });
}

void GoalController::AssignObjects() {
  BaseController::AssignObjects();
  // The name must be Goal and a number, so Goal2 gives 2; std::stoi throws if no number follows.
  // Without a match the number itself is taken as the team.
  mId = std::stoi(GetNode().GetName().substr(std::string_view("Goal").size()));
  const Ref<Match> match = GetMatch();
  mGoalTeam = match ? match->GetGoalTeam(mId) : Team(mId);
}

void GoalController::PrepareUi() {
  BaseController::PrepareUi();
  ChangeBgIfNeeded();
}

void GoalController::SetTeam(Team team) {
  mGoalTeam = team;
  Post({this, &GoalController::ChangeBgIfNeeded});
}

// Elsewhere the sides' own colours are in the picture.
void GoalController::ChangeBgIfNeeded() {
  if (MapController::instance->GetPitch().map->mapMode->isFFA) srBg->SetColor(GOAL_COLORS.Of(mGoalTeam));
}

void GoalController::OnGameGoalTeamChanged(int goalId, Team team) {
  if (goalId == mId) SetTeam(team);
}

void GoalController::Shake(float strength) {
  Node& goal = srBg->GetNode();
  // A shake still under way is finished first, or the new one would start from a scale in
  // mid-swing.
  Tween::Complete(goal);
  Tween::ShakeScale(goal, Vec2{1, 1} * (strength * 0.01f), 0.5f);
}

void GoalController::OnGameGoal(const Ref<Score>& score) {
  if (score->goalTeam != mGoalTeam) return;
  if (Ref<Player> player = GetPlayerById(score->scorePlayerId)) PlayGoalExplosion(*score, *player);
}

void GoalController::PlayGoalExplosion(const Score& score, const Player& player) {
  if (!BallController::instance) return;
  // An own goal gets no explosion, but the camera shakes all the same.
  if (!score.isOwnGoal) {
    const std::string key = ChooseCosmetic(player.GetEquippedGoalExplosionItem(), "ge_");
    Node& explosion = CreateWorldEffect(key, GetNode());
    explosion.SetPosition({GetNode().GetPosition().x, BallController::instance->GetPosition().y});
    Tween::After(explosion, EXPLOSION_SECONDS, [&explosion] { explosion.Destroy(); });
  }
  if (MatchCameraController::instance) MatchCameraController::instance->Shake(2, 0.5f);
}
