#pragma once

#include <optional>

#include "core/base_controller.h"
#include "match/player_controller.h"
#include "offline/bots/bot_brain.h"

// A bot's brain in its player on the pitch: the player is given what the brain presses.
class BotController final : public BaseController, public PlayerBot {
 public:
  void OnSimulateTick() override;
  void SetBotLevel(int botLevel) override;

 private:
  Child<PlayerController> mPlayerController{this, ""};
  std::optional<BotBrain> mBrain;  // from the player's first tick on
};
