#pragma once

#include "match_sim/ball_ownership.h"
#include "match_sim/match_world.h"
#include "model/match/records.h"

struct MatchTestPanelData;

// Whoever keeps the match carries out what the referee decides, before the call returns: the match record and
// the world are then in the new state.
class RefereeListener {
 public:
  virtual ~RefereeListener() = default;
  virtual void ChangeGameState(const GameState* gameState, Team relatedTeam) = 0;
  virtual void Goal(const Ref<Score>& score) = 0;  // which the match has already counted
  virtual void FinishMatch(const GameState* gameState, Team relatedTeam) = 0;
};

// The referee of a match that runs on the device.
// 1. The first kick-off, RED's, comes when the countdown to the match is over.
// 2. A kick-off is over when anybody touches the ball, a set piece when its team kicks it (OnMatchEvent). Who
//    takes too long loses it: a throw-in goes to the other team, a corner becomes a goal kick, all others
//    play on.
// 3. A goal is followed by the kick-off of the team that let it in. It ends the match when it reaches the score
//    limit or falls after the time.
// 4. When the time is over the leader wins. On a tie play goes on, for as long as the options say.
// Countdowns are in seconds of the game and stand still while play is paused. Every change of the game state
// ends the one that runs.
class LocalReferee {
 public:
  LocalReferee(Match& match, MatchWorld& world, RefereeListener& listener)
      : mMatch(match), mWorld(world), mListener(listener) {}

  // `now` is the game's time in seconds.
  void Start(float now);
  void Update(float now);  // every frame

  // Of every event of the world.
  void OnMatchEvent(const MatchEvent& event);

  void Santra(Team team);
  void ContinuePlaying();
  // The team is the one that gets the ball.
  void HandleTouch(Team touchTeam) { StartSetPiece(GameState::TOUCH, touchTeam); }
  void HandleOut(Team outTeam) { StartSetPiece(GameState::OUT, outTeam); }
  void HandleCorner(Team cornerTeam) { StartSetPiece(GameState::CORNER, cornerTeam); }
  // `goalTeam` defends that goal; there may be no assist.
  void HandleGoal(Team goalTeam, const MatchPlayer& scorer, const MatchPlayer* assist);

  void HandleMatchTestPanelData(const MatchTestPanelData& data);

 private:
  enum class Countdown { NONE, FIRST_SANTRA, AUTO_CONTINUE, AFTER_GOAL };

  void StartCountdown(Countdown countdown, int seconds);
  void OnCountdownOver(Countdown countdown);
  void CheckTime();
  void AutoContinue();
  void ChangeGameState(const GameState* state, Team team);
  void FinishMatch(const GameState* state, Team team);
  void StartSetPiece(const GameState* state, Team team);
  void PlaceForSantra(SimPlayer& player);

  Match& mMatch;
  MatchWorld& mWorld;
  RefereeListener& mListener;
  float mNow = 0;
  Countdown mCountdown = Countdown::NONE;
  int mRemainingTime = 0;
  float mNextStepTime = 0;
};
