/*
 * Advances a local match by one tick: my input is taken from the game pad first, then players,
 * ball and map tick, and physics runs last.
 */
#include "offline/local_tick.h"

#include "match/ball_controller.h"
#include "match/game_pad_layout.h"
#include "match/map_controller.h"
#include "match/player_controller.h"

void RunLocalTick() {
  if (PlayerController* me = PlayerController::GetMe()) {
    GamePadLayout::instance->PrepareCurrentInputs();
    me->SetCurrentInput(GamePadLayout::instance->PreparePlayerInput());
  }
  for (PlayerController* player : PlayerController::ALL) player->OnSimulateTick();
  BallController::instance->OnSimulateTick();
  MapController::instance->OnSimulateTick();
  BaseController::SimulatePhysic();
}
