#include "features/match/pitch/ball_controller.h"

#include "core/device/object_pool_manager.h"
#include "features/match/game_manager.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/player_controller.h"
#include "model/match/tick_records.h"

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

SimBall& BallController::GetSim() { return MapController::instance->GetWorld()->ball; }

void BallController::SetPosition(Vec2 position, bool isResetVelocity) {
  if (isResetVelocity) Reset();
  GetSim().position = position;
}

void BallController::Reset() { MapController::instance->GetWorld()->ResetBall(); }

bool BallController::IsInsidePressureArea(Team team) const {
  const float border = MapController::instance->GetBallAreaWidth() / 4;
  return team == Team::BLUE ? GetPosition().x > border : team == Team::RED && GetPosition().x < -border;
}

void BallController::OnSimulateTick() { MapController::instance->GetWorld()->TickBall(); }

void BallController::OnMatchEvent(const MatchEvent& event) {
  mBallInteractionController->OnMatchEvent(event);
  mBallFxController->OnMatchEvent(event);
  if (event.type == MatchEvent::Type::KICKED) SendEvent(EVENT_BALL_KICKED, event.playerId);
}

// Where the ball will be by now, like the players' nodes.
void BallController::OnUpdate() {
  BaseController::OnUpdate();
  if (auto place = mPointer.Drag(GetCamera(), GetPosition(), GetRadius())) SetPosition(*place, false);
  GetNode().SetPosition(GetPosition() + GetVelocity() * GameManager::GetInstance()->GetTimeSinceTick());
}

Ref<BallState> BallController::GetBallState() const {
  auto state = ObjectPoolManager::Get<BallState>();
  const SimBall& ball = GetSim();
  state->x = ball.position.x, state->y = ball.position.y;
  state->vx = ball.velocity.x, state->vy = ball.velocity.y;
  state->angularVelocity = ball.spin;
  return state;
}

void BallController::SetState(const BallState& state) {
  SimBall& ball = GetSim();
  ball.position = {state.x, state.y};
  ball.velocity = {state.vx, state.vy};
  ball.spin = state.angularVelocity;
}
