#include "match_sim/referee/local_referee.h"

#include <algorithm>

#include "model/known.h"
#include "model/match/messages.h"
#include "model/start/config_records.h"

namespace {

constexpr int GOLDEN_GOAL_MINUTES = 10;  // of overtime, until even a golden goal is given up

}  // namespace

void LocalReferee::Start(float now) {
  mNow = now;
  for (SimPlayer& player : mWorld.players) PlaceForSantra(player);
  StartCountdown(Countdown::FIRST_SANTRA, mMatch.startCountdown + 1);
}

void LocalReferee::PlaceForSantra(SimPlayer& player) {
  const MatchPlayer& matchPlayer = *mMatch.GetMatchPlayerById(player.id);
  const int teamSize = int(mMatch.GetTeamFieldedPlayers(player.team).size());
  mWorld.PlaceForKickOff(player, teamSize, mMatch.GetPlayerIndexInTeam(matchPlayer));
}

// A delay of less than a second is one second.
void LocalReferee::StartCountdown(Countdown countdown, int seconds) {
  mCountdown = countdown;
  mRemainingTime = std::max(seconds, 1);
  mNextStepTime = mNow + 1;
}

void LocalReferee::Update(float now) {
  mNow = now;
  CheckTime();
  if (mCountdown == Countdown::NONE || now < mNextStepTime) return;
  mNextStepTime = now + 1;
  if (mMatch.gamePlayState != GamePlayState::RESUMED || --mRemainingTime > 0) return;
  const Countdown countdown = mCountdown;
  mCountdown = Countdown::NONE;
  OnCountdownOver(countdown);
}

void LocalReferee::OnCountdownOver(Countdown countdown) {
  switch (countdown) {
    case Countdown::FIRST_SANTRA:
      return Santra(Team::RED);
    case Countdown::AFTER_GOAL:
      return Santra(mMatch.scores.back()->scoreTeam == Team::RED ? Team::BLUE : Team::RED);
    case Countdown::AUTO_CONTINUE:
      return AutoContinue();
    case Countdown::NONE:
      return;
  }
}

// Whoever gets the ball this way may take all the time.
void LocalReferee::AutoContinue() {
  const Team other = GetOpponentTeam(mMatch.gameStateTeam);
  if (mMatch.GetGameState() == GameState::TOUCH)
    ChangeGameState(GameState::TOUCH, other);
  else if (mMatch.GetGameState() == GameState::CORNER)
    ChangeGameState(GameState::OUT, other);
  else
    ContinuePlaying();
}

void LocalReferee::ChangeGameState(const GameState* state, Team team) {
  mCountdown = Countdown::NONE;
  mListener.ChangeGameState(state, team);
}

void LocalReferee::FinishMatch(const GameState* state, Team team) {
  mCountdown = Countdown::NONE;
  mListener.FinishMatch(state, team);
}

void LocalReferee::Santra(Team team) {
  mWorld.ResetBall();
  for (SimPlayer& player : mWorld.players) {
    if (!player.isPenalized) PlaceForSantra(player);
  }
  StartSetPiece(GameState::SANTRA, team);
}

void LocalReferee::StartSetPiece(const GameState* state, Team team) {
  ChangeGameState(state, team);
  StartCountdown(Countdown::AUTO_CONTINUE, GetConfig().autoContinuePlayingDelay);
}

void LocalReferee::ContinuePlaying() { ChangeGameState(GameState::PLAYING, Team::NONE); }

void LocalReferee::OnMatchEvent(const MatchEvent& event) {
  if (event.playerId < 0) return;
  const GameState* state = mMatch.GetGameState();
  const bool isKick = event.type == MatchEvent::Type::KICKED;
  const bool isTouch = event.type == MatchEvent::Type::TOUCHED;
  if ((state == GameState::SANTRA && (isKick || isTouch)) || (state->IsTouchOrOutOrCorner() && isKick)) {
    ContinuePlaying();
  }
}

void LocalReferee::HandleGoal(Team goalTeam, const MatchPlayer& scorer, const MatchPlayer* assist) {
  Team scoreTeam = scorer.team;
  if (scoreTeam == goalTeam) {
    scoreTeam = mMatch.options->GetMapMode()->isFFA ? Team::NONE : GetOpponentTeam(scorer.team);
  }
  const Ref<Score> score = mMatch.AddScore(scoreTeam, goalTeam, scorer, assist);
  mCountdown = Countdown::NONE;
  mListener.Goal(score);
  if (!mMatch.IsTimeOver() && mMatch.GetTeamScore(scoreTeam) < mMatch.options->scoreLimit)
    StartCountdown(Countdown::AFTER_GOAL, GetConfig().afterGoalDelay);
  else
    FinishMatch(GameState::WIN, scoreTeam);
}

void LocalReferee::CheckTime() {
  if (mMatch.GetGameState() != GameState::PLAYING || !mMatch.IsTimeOver()) return;
  const Team winner = mMatch.GetWinnerTeam();
  const int overtime = (mMatch.currentTime - mMatch.options->time) / 60;  // whole minutes
  const int limit = mMatch.options->isGoldenGoalEnable ? GOLDEN_GOAL_MINUTES : mMatch.options->extraTime;
  if (winner == Team::NONE && overtime < limit) return;
  mMatch.isOvertimed = true;
  FinishMatch(GameState::TIME_IS_OVER, winner);
}

void LocalReferee::HandleMatchTestPanelData(const MatchTestPanelData& data) {
  if (data.finishMatch)
    mMatch.currentTime = mMatch.GetTimeLimit();
  else if (data.santra)
    Santra(Team::RED);
  else if (data.endlessMatch)
    mMatch.currentTime = 0;
}
