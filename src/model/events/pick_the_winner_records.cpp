#include "model/events/pick_the_winner_records.h"

#include "model/account/user_records.h"
#include "model/known.h"
#include "model/record_table.h"

RECORD_TABLE(PickTheWinnerTeam, UserPickTheWinnerMatch, PickTheWinnerMatch, PickTheWinnerEvent,
             UserPickTheWinnerEvent, PickTheWinnerEventLeaderboard)

using Result = PickTheWinnerMatchResult;

bool PickTheWinnerMatch::IsStarted() const { return startDate < GetCurrentServerTime(); }

PickTheWinnerMatchStatus PickTheWinnerMatch::GetMatchStatus() const {
  if (!IsStarted()) return PickTheWinnerMatchStatus::WAITING;
  return IsDecided() ? PickTheWinnerMatchStatus::FINISHED : PickTheWinnerMatchStatus::STARTED;
}

Result PickTheWinnerMatch::GetGuessResult() const {
  return userPickTheWinnerMatch ? userPickTheWinnerMatch->guess : Result::NONE;
}

bool PickTheWinnerMatch::IsClaimable() const {
  return IsGuessed() && IsDecided() && IsWinner() && !userPickTheWinnerMatch->isRewardCollected;
}

void PickTheWinnerMatch::SetUserGuess(Result guess) {
  userPickTheWinnerMatch = std::make_shared<UserPickTheWinnerMatch>();
  userPickTheWinnerMatch->guess = guess;
  userPickTheWinnerMatch->pickTheWinnerMatchId = id;
}

const char* PickTheWinnerMatch::GetClaimButtonTextKey(Result outcome) const {
  if (!IsDecided()) {
    if (outcome == GetGuessResult()) return "GLOBAL_SELECTED";
    return outcome == Result::DRAW ? "PICK_THE_WINNER_EVENT_AD_DRAW_BUTTON"
                                   : "PICK_THE_WINNER_EVENT_AD_WINS_BUTTON";
  }
  if (outcome != result) return "PICK_THE_WINNER_EVENT_TEAM_LOST";
  if (!IsGuessed() || !IsWinner()) return "PICK_THE_WINNER_EVENT_TEAM_WON";
  return IsClaimable() ? "GLOBAL_BUTTON_CLAIM" : "SHOP_FRAGMENT_CLAIMED";
}
