#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "features/match/pitch/player_controller.h"

struct BotState;

// What a bot has to say to a match: an emoji after goals and at the end, now and then one during an attack, and
// from some bots a goal emoji for their own goals. Nobody answers at once, so all come up to two seconds late.
class BotEmojiController final : public BaseController, public GameListener {
 public:
  static inline const Event<int, int> EVENT_SEND_EMOJI;       // player, item
  static inline const Event<int, int> EVENT_SEND_GOAL_EMOJI;  // player, item

  // Called all the time; every 5 to 10 seconds it looks whether there is something to say.
  void Watch(const BotState& botState);

  void AssignObjects() override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;
  void OnGameGoal(const Ref<Score>& score) override;

 private:
  void OnGoalOrWinReceived();
  void SendRandomEmoji(std::span<const int> itemIds);
  void SendGoalEmoji();
  void ChangeNextEmojiTime();

  Child<PlayerController> mPlayerController{this, ""};
  double mNextEmojiTime = -1;  // game time; -1 before the first look
  bool mIsGoalEmojiExists = false;
};
