/*
 * Decides by chance when a bot sends an emoji and which one. Watch looks at the place of the ball
 * at intervals, while OnGameGoal and OnGameStateChanged react to goals and to the end of a match.
 * Those two lead to OnGoalOrWinReceived, except when a scorer shows a goal emoji instead. The
 * senders wait for a random delay and then raise an event with the player and the item; showing it
 * is left to whoever listens.
 */
#include "features/match/bots/bot_emoji_controller.h"

#include "bots/bot_state.h"
#include "common/find_or_null.h"
#include "common/random.h"
#include "engine/clock.h"
#include "features/collection/item_manager.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/match/records.h"

REGISTER(BotEmojiController, BaseController);

namespace {

// Item ids, grouped by the moment that they are sent at. An id may stand in more than one list, as
// 2130 does in MY_GOAL and MY_ATTACK.
constexpr int MY_GOAL[] = {2001, 2002, 2003, 2008, 2009, 2016, 2018, 2019, 2021, 2025, 2026, 2029, 2030, 2031,
                           2032, 2034, 2040, 2042, 2045, 2047, 2052, 2094, 2096, 2101, 2102, 2105, 2106, 2107,
                           2109, 2116, 2119, 2124, 2125, 2126, 2127, 2128, 2129, 2130, 2131, 2140, 2141};
constexpr int OPPONENT_GOAL[] = {2000, 2004, 2005, 2006, 2007, 2010, 2011, 2012, 2013, 2014, 2015, 2017,
                                 2020, 2022, 2024, 2027, 2028, 2033, 2035, 2036, 2037, 2038, 2041, 2043,
                                 2044, 2046, 2048, 2049, 2050, 2051, 2053, 2054, 2055, 2097, 2108, 2114,
                                 2115, 2122, 2121, 2117, 2133, 2134, 2137, 2138, 2139};
constexpr int MY_ATTACK[] = {2023, 2024, 2028, 2039, 2044, 2050, 2094, 2100, 2123, 2130, 2140};
constexpr int OPPONENT_ATTACK[] = {2000, 2005, 2007, 2010, 2011, 2012, 2013, 2014, 2015, 2020, 2022, 2037};

// Apart from the dice that the bot plays with.
Random& GetDice() { return Random::ForLooks(); }
// The number drawn lies below 100, so 30 lets 0 to 29 pass, which is 30 cases of 100.
bool IsRandomOk(int possibilityPercentage) { return GetDice().Int(100) < possibilityPercentage; }
float GetDelay() { return GetDice().Float(0, 2); }

}  // namespace

void BotEmojiController::AssignObjects() {
  BaseController::AssignObjects();
  // Rolled once for the bot and then kept. With the 25 percent in OnGameGoal, a bot's goal brings
  // a goal emoji in about one case of eight, taken over many bots.
  mIsGoalEmojiExists = IsRandomOk(50);
}

void BotEmojiController::ChangeNextEmojiTime() {
  mNextEmojiTime = Clock::GetTime() + double(GetDice().Float(5, 10));
}

void BotEmojiController::Watch(const BotState& s) {
  if (Clock::GetTime() < mNextEmojiTime) return;
  // The first look finds -1 here and only sets the timer, so a bot makes no remark on an attack in
  // its first 5 seconds or more.
  if (mNextEmojiTime >= 0 && GetGameState() == GameState::PLAYING) {
    if (s.ballCloseToMyPenaltyArea) {
      // A bot that is itself the closest to the ball keeps quiet.
      if (!s.meClosestToBallInEveryone && IsRandomOk(30)) SendRandomEmoji(OPPONENT_ATTACK);
    } else if (s.ballCloseToOpponentPenaltyArea && s.meClosestToBallInMyTeam && IsRandomOk(50)) {
      SendRandomEmoji(MY_ATTACK);
    }
  }
  // Set anew even if nothing was said, so a failed roll also costs 5 to 10 seconds.
  ChangeNextEmojiTime();
}

void BotEmojiController::OnGameGoal(const Ref<Score>& score) {
  // An own goal bears the bot's id too, but is not its goal to celebrate.
  const bool isMine = score->scorePlayerId == mPlayerController->GetMatchPlayer()->id && !score->isOwnGoal;
  if (isMine && mIsGoalEmojiExists && IsRandomOk(25)) {
    SendGoalEmoji();
  } else {
    OnGoalOrWinReceived();
  }
}

void BotEmojiController::OnGameStateChanged(const GameState*, const GameState* newGameState,
                                            Team relatedTeam) {
  const bool isDecided = newGameState == GameState::GOAL || newGameState->IsEndOfMatch();
  if (isDecided && relatedTeam != Team::NONE) OnGoalOrWinReceived();
}

void BotEmojiController::OnGoalOrWinReceived() {
  // The side is read from the game state and not passed in, so the state must already name the
  // team that scored or won.
  if (mPlayerController->GetTeam() == GetGameStateTeam()) {
    if (IsRandomOk(50)) SendRandomEmoji(MY_GOAL);
  } else if (IsRandomOk(30)) {
    SendRandomEmoji(OPPONENT_GOAL);
  }
}

// The catalogue may lack some of them.
void BotEmojiController::SendRandomEmoji(std::span<const int> itemIds) {
  // The span is used only after the delay, so it must point at storage that lasts; the constant
  // arrays above do.
  InvokeDelayedAction(GetDelay(), [this, itemIds] {
    const int itemId = itemIds[size_t(GetDice().Int(int(itemIds.size())))];
    const auto& emojis = ItemManager::GetInstance()->GetItemsByType(ItemType::EMOJI);
    // There is no second pick: if the item is missing, the bot stays silent this time.
    if (!FindOrNull(emojis, itemId, &Item::id)) return;
    SendEvent(EVENT_SEND_EMOJI, mPlayerController->GetMatchPlayer()->id, itemId);
  });
}

void BotEmojiController::SendGoalEmoji() {
  const auto& emojis = ItemManager::GetInstance()->GetItemsByType(ItemType::GOAL_EMOJI);
  if (emojis.empty()) return;
  // Both ids are fixed before the delay, so the delayed action needs nothing of this controller
  // any more.
  const int playerId = mPlayerController->GetMatchPlayer()->id;
  const int itemId = emojis[size_t(GetDice().Int(int(emojis.size())))]->id;
  InvokeDelayedAction(GetDelay(), [playerId, itemId] { SendEvent(EVENT_SEND_GOAL_EMOJI, playerId, itemId); });
}
