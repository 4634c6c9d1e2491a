#include "bots/bot_state_controller.h"

#include "common/vector_utils.h"

void BotStateController::OnSimulateTick() {
  PerceiveBall();
  PerceivePlayers();
}

const SimPlayer* BotStateController::GetClosestPlayerToPosition(Vec2 position, bool isIncludeMe,
                                                                Team team) const {
  const SimPlayer* closest = nullptr;
  float best = 9999;
  for (const SimPlayer& player : mWorld.players) {
    if ((!isIncludeMe && player.id == mPlayerId) || (team != Team::NONE && player.team != team)) continue;
    const float distance = (player.position - position).Length();
    if (distance >= best) continue;
    closest = &player;
    best = distance;
  }
  return closest;
}

const SimPlayer* BotStateController::GetClosestTeammateToMe() const {
  return GetClosestPlayerToPosition(GetPlayer().position, false, GetPlayer().team);
}

const SimPlayer* BotStateController::GetClosestOpponentPlayerToMe() const {
  return GetClosestPlayerToPosition(GetPlayer().position, false, GetOpponentTeam(GetPlayer().team));
}

const SimPlayer* BotStateController::GetClosestOpponentPlayerToBall() const {
  return GetClosestPlayerToPosition(GetBall().position, false, GetOpponentTeam(GetPlayer().team));
}

const SimPlayer* BotStateController::GetClosestTeammateAvailableForPass() const {
  const SimPlayer& me = GetPlayer();
  const SimPlayer* closest = nullptr;
  float best = 9999;
  for (const SimPlayer& player : mWorld.players) {
    const bool isAhead = me.IsPlayerAtForwardThanMe(player);
    if (!me.IsTeammate(player) || !(isAhead || player.IsInOpponentArea())) continue;
    const Vec2 way = player.position - me.position;
    if (VectorUtils::GetAngleBetweenTwoVectors(GetBall().position - me.position, way, false) > 120) continue;
    if (way.Length() >= best || !(isAhead || std::abs(way.x) < 20)) continue;
    closest = &player;
    best = way.Length();
  }
  return closest;
}

uint32_t BotStateController::GetOpponentMask() const {
  const bool isRed = GetPlayer().team == Team::RED;
  return 1u << int(isRed ? GameObjectLayer::BLUE_PLAYER : GameObjectLayer::RED_PLAYER);
}
