#pragma once

#include <memory>

#include "model/enumeration.h"

class BotBrain;
class BaseBotMovementController;
struct BotMovementType;

// The edges of the ball area, off which bots play the ball.
enum class BotWall { NONE, TOP, BOTTOM, LEFT, RIGHT };

using BotMovement = std::unique_ptr<BaseBotMovementController>;
using CreateBotMovement = BotMovement(BotBrain&, const BotMovementType&);
CreateBotMovement CreateStop, CreateWaitForBall, CreateSaveMyGoal, CreateMoveToInsideBallArea;
CreateBotMovement CreateMySantra, CreateOpponentSantra, CreateGoalCelebration, CreateUpsetForOpponentGoal;
CreateBotMovement CreateMoveToBallDirectly, CreateMoveBallToOpponentGoal, CreateShoot, CreatePassToTeammate;
CreateBotMovement CreatePullBackFromWall, CreateWallPass, CreateWallRocket;

constexpr int ENDLESS = 999999;

// What a bot can be doing. It goes on for the least number of ticks, unless it finishes by itself, and ends
// after the greatest.
#define BOT_MOVEMENT_TYPES(V, T)                                                     \
  V(T, STOP, CreateStop, 0, ENDLESS)                                                 \
  V(T, MY_SANTRA, CreateMySantra, 0, ENDLESS)                                        \
  V(T, OPPONENT_SANTRA, CreateOpponentSantra, 0, ENDLESS)                            \
  V(T, GOAL_CELEBRATION, CreateGoalCelebration, 0, ENDLESS)                          \
  V(T, UPSET_FOR_OPPONENT_GOAL, CreateUpsetForOpponentGoal, 0, ENDLESS)              \
  V(T, SHOOT, CreateShoot, 60, 120)                                                  \
  V(T, MOVE_TO_BALL_DIRECTLY, CreateMoveToBallDirectly, 0, ENDLESS)                  \
  V(T, MOVE_BALL_TO_OPPONENT_GOAL, CreateMoveBallToOpponentGoal, 60, 180)            \
  V(T, MOVE_TO_INSIDE_BALL_AREA, CreateMoveToInsideBallArea, 10, 10)                 \
  V(T, SAVE_MY_GOAL, CreateSaveMyGoal, 0, ENDLESS)                                   \
  V(T, WALL_ROCKET_TOP, CreateWallRocket, 60, 180, BotWall::TOP)                     \
  V(T, WALL_ROCKET_BOTTOM, CreateWallRocket, 60, 180, BotWall::BOTTOM)               \
  V(T, WALL_ROCKET_LEFT, CreateWallRocket, 60, 180, BotWall::LEFT)                   \
  V(T, WALL_ROCKET_RIGHT, CreateWallRocket, 60, 180, BotWall::RIGHT)                 \
  V(T, WALL_PASS_TOP, CreateWallPass, 60, 180, BotWall::TOP)                         \
  V(T, WALL_PASS_BOTTOM, CreateWallPass, 60, 180, BotWall::BOTTOM)                   \
  V(T, WAIT_FOR_BALL, CreateWaitForBall, 0, ENDLESS)                                 \
  V(T, PASS_TO_TEAMMATE, CreatePassToTeammate, 60, 180)                              \
  V(T, PULL_BACK_FROM_TOP_WALL, CreatePullBackFromWall, 60, 180, BotWall::TOP)       \
  V(T, PULL_BACK_FROM_BOTTOM_WALL, CreatePullBackFromWall, 60, 180, BotWall::BOTTOM) \
  V(T, PULL_BACK_FROM_LEFT_WALL, CreatePullBackFromWall, 60, 180, BotWall::LEFT)     \
  V(T, PULL_BACK_FROM_RIGHT_WALL, CreatePullBackFromWall, 60, 180, BotWall::RIGHT)

struct BotMovementType {
  ENUMERATION(BotMovementType, BOT_MOVEMENT_TYPES)
  CreateBotMovement* create;
  int minMovementFrame, maxMovementFrame;
  BotWall wall = BotWall::NONE;
};
ENUMERATION_ROWS(BotMovementType, BOT_MOVEMENT_TYPES)
