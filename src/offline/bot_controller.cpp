/*
 * Runs the bot's brain once a tick and hands the PlayerController a copy of the player's input as
 * it stands after the brain's tick.
 */
#include "offline/bot_controller.h"

#include "match/map_controller.h"
#include "model/messages/tick_records.h"
#include "model/user_records.h"

REGISTER(BotController, BaseController);

void BotController::OnSimulateTick() {
  const SimPlayer* player = mPlayerController->GetSimPlayer();
  if (!player) return;
  if (!mBrain) {
    mBrain.emplace(*MapController::instance->GetWorld(), player->id, mPlayerController->GetPlayer()->botLevel,
                   Random::ForSpreading());
  }
  mBrain->OnSimulateTick();
  auto input = std::make_shared<PlayerInput>();
  input->id = player->input->id;
  input->SetJoystickState(player->input->joystick);
  input->SetKickState(player->input->kick);
  input->SetSprintState(player->input->sprint);
  mPlayerController->SetCurrentInput(input);
}

// Before the first tick there is no brain to tell; it takes its level from the player when it is
// made.
void BotController::SetBotLevel(int botLevel) {
  if (mBrain) mBrain->SetBotLevel(botLevel);
}
