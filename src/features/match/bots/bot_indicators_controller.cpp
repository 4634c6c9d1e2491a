/*
 * Shows developers what a bot is aiming at, with four coloured markers and with debug lines.
 * BindViews makes the markers, hidden at first; OnUpdate switches them by a key and lets Show move
 * them, and OnDestroyed takes them away. The brain is only borrowed through SetBrain, and until it
 * is set no marker is moved and no line is drawn.
 */
#include "features/match/bots/bot_indicators_controller.h"

#include "bots/bot_brain.h"
#include "engine/keyboard.h"
#include "engine/line.h"
#include "engine/world_sprite.h"
#include "ui/base_activity.h"

REGISTER(BotIndicatorsController, BaseController);

namespace {

constexpr Color BLUE{0, 0, 1, 1}, RED{1, 0, 0, 1}, BLACK{0, 0, 0, 1}, YELLOW{1, 235 / 255.f, 4 / 255.f, 1};
constexpr float ARM = 3;  // how far from the player a direction is marked

void DrawTriangle(const BotState::Triangle& triangle, const Color& color) {
  DrawDebugLine(triangle.point1, triangle.point2, color);
  DrawDebugLine(triangle.point2, triangle.point3, color);
  DrawDebugLine(triangle.point3, triangle.point1, color);
}

}  // namespace

void BotIndicatorsController::BindViews() {
  BaseController::BindViews();
  auto create = [this](const Color& color) {
    // The markers hang under the scene's root and not under the player, so they do not follow it,
    // and OnDestroyed has to remove them.
    Node* marker = CreatePrefab("BotTarget", GetActivity()->GetSceneRoot());
    marker->GetComponent<WorldSprite>()->SetColor(color);
    marker->SetActive(false);
    return marker;
  };
  goRegionalPosition = create(BLUE);
  goTargetPosition = create(RED);
  goTargetDirection = create(BLACK);
  goCurrentDirection = create(YELLOW);
}

void BotIndicatorsController::OnUpdate() {
  BaseController::OnUpdate();
  // Every bot's component asks for the key itself, so one press switches all bots that have one.
  if (Keyboard::WentDown('i')) {
    mIsEnabled = !mIsEnabled;
    for (const auto& marker : {goRegionalPosition, goTargetPosition, goTargetDirection, goCurrentDirection})
      marker->SetActive(mIsEnabled);
  }
  if (mIsEnabled && mBrain && mPlayerController->GetSimPlayer()) Show(*mBrain);
  // Drawn whether or not the markers are switched on: three points, joined by two lines.
  if (const BotBrain::WallPass* pass = mBrain ? mBrain->GetWallPass() : nullptr) {
    DrawDebugLine((*pass)[0], (*pass)[1], YELLOW);
    DrawDebugLine((*pass)[1], (*pass)[2], YELLOW);
  }
}

void BotIndicatorsController::Show(BotBrain& brain) const {
  const Vec2 me = mPlayerController->GetPosition();
  const BotSteering& steering = brain.GetSteering();
  // With the stick up the bot is not heading anywhere, so the red marker is laid on the player
  // instead of on a target.
  const bool isResting = brain.GetJoystickState() == JoystickState::UP;
  goRegionalPosition->SetPosition(steering.GetRegionalPosition());
  goTargetPosition->SetPosition(isResting ? me : steering.GetTargetPosition());
  // A player at (10, 5) who aims along (1, 0) gets the black marker at (13, 5).
  goTargetDirection->SetPosition(me + steering.GetTargetDirection() * ARM);
  goCurrentDirection->SetPosition(me + steering.GetCurrentDirection() * ARM);

  const BotState& state = brain.GetBotState();
  DrawTriangle(state.shootTriangle, BLACK);
  DrawTriangle(state.forwardOpponentTriangle, RED);
  if (state.ballKickTriangle) DrawTriangle(*state.ballKickTriangle, YELLOW);
}

void BotIndicatorsController::OnDestroyed() {
  BaseController::OnDestroyed();
  // A handle is still empty if BindViews never ran.
  for (const auto& marker : {goRegionalPosition, goTargetPosition, goTargetDirection, goCurrentDirection})
    if (marker) marker->Destroy();
}
