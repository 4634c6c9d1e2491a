/*
 * Ties a bot's brain to the node of its player. CreateBrain makes the brain and shares it with the
 * caller; until then the other methods pass over whatever needs one. On each update the brain's
 * state goes to the emojis and the name of its movement to the developers' label, if there is one.
 */
#include "features/match/bots/bot_controller.h"

#include "core/controller/ears.h"
#include "core/device/logger.h"
#include "core/device/project_settings.h"
#include "engine/rectangle.h"
#include "features/match/pitch/map_controller.h"
#include "features/test_pitch/game_play_test_panel.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/start/config_records.h"

REGISTER(BotController, BaseController);

void BotController::Hear(Ears& on) {
  using Panel = GamePlayTestPanel;
  on(Panel::EVENT_MANUEL_MOVEMENT_ENABLE_CHANGE, [this](bool isManuel) {
    // Ignored while the bot is not in the match; CreateBrain asks the panel for this setting
    // itself, so an earlier choice still counts.
    if (IsInMatch()) mBrain->SetManuelMovementTypeEnabled(isManuel);
  });
  on(Panel::EVENT_MOVEMENT_TYPE_SELECTED, [this](const BotMovementType* type) {
    if (IsInMatch()) mBrain->SetMovementType(type);
  });
}

void BotController::BindViews() {
  BaseController::BindViews();
  if (!ProjectSettings::BOT_INDICATORS_ENABLED) return;
  tvUsername = Find<Label>("Username/Text");
  Rectangle& place = *tvUsername->GetNode().GetRectangle();
  place.SetSize({5000, place.GetSize().y});
}

void BotController::AssignObjects() {
  BaseController::AssignObjects();
  mBotEmojiController = GetNode().AddComponent<BotEmojiController>();
  // Otherwise the handle stays empty, which CreateBrain has to check.
  if (ProjectSettings::BOT_INDICATORS_ENABLED)
    mBotIndicatorsController = GetNode().AddComponent<BotIndicatorsController>();
}

// The map controller and the player must be there already, as the world and the level come from
// them.
std::shared_ptr<PlayerMind> BotController::CreateBrain(int playerId) {
  const int level = mPlayerController->GetPlayer()->botLevel;
  mBrain = std::make_shared<BotBrain>(MapController::instance->GetWorld(), playerId, level,
                                      Random::ForSpreading());
  // The inverse counts down from the top: with a highest level of 10, level 10 gives 1 and level 3
  // gives 8.
  L::E("Bot started, level: ", level, ", inverse: ", GetConfig().maxBotLevel - level + 1);
  const auto& panel = GamePlayTestPanel::instance;
  mBrain->SetManuelMovementTypeEnabled(panel && panel->IsManuelMovementEnabled());
  // The indicators keep a bare pointer that lives as long as mBrain holds the brain, so a new
  // brain has to be passed on here too.
  if (mBotIndicatorsController) mBotIndicatorsController->SetBrain(*mBrain);
  return mBrain;
}

void BotController::SetBotLevel(int botLevel) {
  if (mBrain) mBrain->SetBotLevel(botLevel);
}

void BotController::OnUpdate() {
  BaseController::OnUpdate();
  if (mBrain && mBrain->GetInnerFrame() > 0) {
    mBotEmojiController->Watch(mBrain->GetBotState());
    if (tvUsername) tvUsername->SetText(mBrain->GetMovementType()->name);
  }
  const Vec2 place = mPlayerController->GetPosition();
  // Dragging works without a brain as well; an empty result leaves the player where it is.
  if (auto target = mPointer.Drag(GetCamera(), place, mPlayerController->GetRadius()))
    mPlayerController->SetPosition(*target);
}
