#pragma once

#include <memory>

#include "bots/bot_brain.h"
#include "core/controller/base_controller.h"
#include "engine/label.h"
#include "features/match/bots/bot_emoji_controller.h"
#include "features/match/bots/bot_indicators_controller.h"
#include "features/match/pitch/pitch_pointer.h"
#include "features/match/pitch/player_controller.h"

// What is seen and heard of a bot, beside its player. The brain plays in the match's world by itself.
class BotController final : public BaseController {
 public:
  void Hear(Ears& on) override;
  std::shared_ptr<PlayerMind> CreateBrain(int playerId);  // once the player is in the match
  void SetBotLevel(int botLevel);

  void BindViews() override;
  void AssignObjects() override;
  void OnUpdate() override;

 private:
  bool IsInMatch() const { return mBrain && mPlayerController->GetSimPlayer(); }

  Child<PlayerController> mPlayerController{this, ""};
  Handle<BotEmojiController> mBotEmojiController;
  Handle<BotIndicatorsController> mBotIndicatorsController;
  Handle<Label> tvUsername;  // says what the bot is doing, where developers look
  std::shared_ptr<BotBrain> mBrain;
  PitchPointer mPointer;
};
