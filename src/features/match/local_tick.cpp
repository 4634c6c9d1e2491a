#include "features/match/local_tick.h"

#include "features/match/game_manager.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/player_controller.h"

void RunLocalTick() {
  if (PlayerController* me = PlayerController::GetMe()) {
    GamePadLayout::instance->PrepareCurrentInputs();
    me->SetCurrentInput(GamePadLayout::instance->PreparePlayerInput());
  }
  for (PlayerController* player : PlayerController::ALL) player->OnSimulateTick();
  BallController::instance->OnSimulateTick();
  MapController::instance->OnSimulateTick();
  GameManager::GetInstance()->SimulatePhysic();
}
