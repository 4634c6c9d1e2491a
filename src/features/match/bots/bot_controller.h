#pragma once

#include <optional>

#include "bots/bot_brain.h"
#include "core/controller/base_controller.h"
#include "engine/label.h"
#include "features/match/bots/bot_emoji_controller.h"
#include "features/match/bots/bot_indicators_controller.h"
#include "features/match/pitch/pitch_pointer.h"
#include "features/match/pitch/player_controller.h"

// A bot's brain in its player on the pitch: the player is given what the brain presses.
class BotController final : public BaseController, public PlayerBot {
 public:
  void Hear(Ears& on) override;
  void OnSimulateTick() override;
  void SetBotLevel(int botLevel) override;

  void BindViews() override;
  void AssignObjects() override;
  void OnUpdate() override;

 private:
  bool IsInMatch() const { return mBrain && mPlayerController->GetSimPlayer(); }
  void CreateBrain(const SimPlayer& player);

  Child<PlayerController> mPlayerController{this, ""};
  Handle<BotEmojiController> mBotEmojiController;
  Handle<BotIndicatorsController> mBotIndicatorsController;
  Handle<Label> tvUsername;        // says what the bot is doing, where developers look
  std::optional<BotBrain> mBrain;  // from the player's first tick on
  PitchPointer mPointer;
};
