#include "features/match/pitch/ball_controller.h"

#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/player_controller.h"

REGISTER(BallController, BaseController);

Handle<BallController> BallController::instance;

BallController& BallController::Create(Node* parent) {
  auto& ball = CreatePrefab<BallController>("BallPrefab", parent);
  ball.Reset();
  SendEvent(EVENT_CREATED);
  return ball;
}

void BallController::OnAwake() {
  BaseController::OnAwake();
  instance = this;
}

void BallController::PrepareUi() {
  BaseController::PrepareUi();
  GetNode().SetScale(GetRadius() / SimBall::RADIUS);
}

SimBall& BallController::GetSim() { return MapController::instance->GetWorld().ball; }

void BallController::SetPosition(Vec2 position, bool isResetVelocity) {
  if (isResetVelocity) Reset();
  GetSim().position = position;
}

void BallController::Reset() { MapController::instance->GetWorld().ResetBall(); }

bool BallController::IsInsidePressureArea(Team team) const {
  const float border = MapController::instance->GetBallAreaWidth() / 4;
  return team == Team::BLUE ? GetPosition().x > border : team == Team::RED && GetPosition().x < -border;
}

void BallController::OnMatchEvent(const MatchEvent& event) {
  mBallFxController->OnMatchEvent(event);
  if (event.type == MatchEvent::Type::KICKED) SendEvent(EVENT_BALL_KICKED, event.playerId);
}

// Where the ball will be by now, like the players' nodes.
void BallController::OnUpdate() {
  BaseController::OnUpdate();
  if (auto place = mPointer.Drag(GetCamera(), GetPosition(), GetRadius())) SetPosition(*place, false);
  const float FARTHEST_ROLL = 10;  // units in a frame
  const Vec2 place =
      GetPosition() + GetVelocity() * MapController::instance->GetTimeSinceTick() + mShownOffset;
  if ((place - GetNode().GetPosition().XY()).Length() > FARTHEST_ROLL) mBallFxController->ClearTrails();
  GetNode().SetPosition(place);
}
