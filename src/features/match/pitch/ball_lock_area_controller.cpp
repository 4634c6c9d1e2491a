/*
 * Reads from the match world in each update whether the ball is frozen and, if so, shows one of
 * two backgrounds at the ball, in the colour of the side that the game state belongs to.
 */
#include "features/match/pitch/ball_lock_area_controller.h"

#include "features/match/pitch/map_controller.h"

REGISTER(BallLockAreaController, BaseController);

Handle<BallLockAreaController> BallLockAreaController::instance;

BallLockAreaController& BallLockAreaController::Create(Node* parent) {
  return CreatePrefab<BallLockAreaController>("BallLockArea", parent);
}

void BallLockAreaController::OnAwake() {
  BaseController::OnAwake();
  instance = this;
}

float BallLockAreaController::GetOutCornerAreaRadius() const { return MatchWorld::OUT_CORNER_AREA_RADIUS; }

void BallLockAreaController::OnUpdate() {
  BaseController::OnUpdate();
  const MatchWorld& world = MapController::instance->GetWorld();
  const bool isOn = world.IsBallFrozen(), isTouch = world.GetGameState() == GameState::TOUCH;
  // Both are set before the early return, or the last circle would stay lit once the ball is free.
  srTouchBg->GetNode().SetActive(isOn && isTouch);
  srOutCornerBg->GetNode().SetActive(isOn && !isTouch);
  if (!isOn) return;
  const bool isRed = world.GetGameStateTeam() == Team::RED;
  WorldSprite& shown = isTouch ? *srTouchBg : *srOutCornerBg;
  shown.SetSpriteName(isRed ? "ball_lock_area_red" : "ball_lock_area_blue");
  GetNode().SetPosition(world.ball.position);
}
