/*
 * Puts a short flash at the kicker's edge, on the side where the ball is. Each part of the prefab
 * springs up and fades, and the whole node is destroyed after SPARK_SECONDS. A power kick takes
 * another prefab and also shakes the camera.
 */
#include "features/match/pitch/kick_flash.h"

#include <cmath>
#include <numbers>

#include "engine/tween.h"
#include "engine/world_sprite.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/player_controller.h"
#include "match_sim/match_world.h"

namespace {

constexpr float SECONDS = 0.22f, SPARK_SECONDS = 0.6f;
constexpr float SHAKE = 0.35f;  // units

// Springs up to its size and fades.
void Burst(Node& node) {
  auto* sprite = node.GetComponent<WorldSprite>();
  if (!sprite) return;
  Tween::Scale(node, node.GetScale(), SECONDS).From(node.GetScale() * 0.4f).Ease(Ease::OUT_QUART);
  Tween::Number(node, sprite->GetColor().a, 0, SECONDS, [sprite](float alpha) {
    sprite->SetAlpha(alpha);
  }).Ease(Ease::IN_CUBIC);
}

}  // namespace

void ShowKickFlash(const PlayerController& player, const MatchEvent& kick, bool isPower) {
  const Vec2 way = kick.ball.position - kick.point;
  const float distance = way.Length();
  // If the kick point is the ball's own position there is no direction, and dividing by 0 would
  // give NaN, so the flash points right.
  const Vec2 direction = distance > 0 ? way / distance : Vec2{1, 0};
  // With the player, or one who runs on would stand in it.
  Node* flash = BaseController::CreatePrefab(isPower ? "PowerKickFlash" : "KickFlash", &player.GetNode());
  if (!flash) return;
  flash->SetLocalPosition(direction * PlayerController::RADIUS);
  flash->SetRotation(std::atan2(direction.y, direction.x) * 180 / std::numbers::pi_v<float>);
  for (Node* part : flash->GetChildren()) Burst(*part);
  // The 0.6 seconds outlast the 0.22 of Burst, so no fade is cut short.
  Tween::After(*flash, SPARK_SECONDS, [flash] { flash->Destroy(); });
  if (isPower && MatchCameraController::instance) MatchCameraController::instance->Shake(SHAKE, 0.2f);
}
