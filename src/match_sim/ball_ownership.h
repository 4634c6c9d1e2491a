#pragma once

#include <optional>
#include <vector>

#include "model/match/types.h"

struct BallOwner {
  int playerId;
  Team team;
  float endTime = 0;  // when the owner lost the ball
  bool isLeftTheBall = false;
};

// Who has the ball, and who had it before: for goals, assists and set pieces. An owner keeps the ball until
// somebody else kicks it, or for a second after the last touch; then whoever touches it has it. Times are
// seconds of the game, handed in.
class BallOwnership {
 public:
  void OnTouched(int playerId, Team team);
  void OnLeft(int playerId, float now);
  void OnKicked(int playerId, Team team, float now);
  // Ends what time ends; called often.
  void Update(float now);
  void Reset();  // at every kick-off

  // None until somebody has touched the ball.
  const std::optional<BallOwner>& GetCurrentOwner() const { return mCurrent; }
  void SetCurrentOwner(int playerId, Team team) { mCurrent = BallOwner{playerId, team}; }
  bool IsTouching(int playerId) const;

  struct Scorers {
    int scorerId = -1, assistId = -1;  // -1: nobody
  };
  // For a ball in the goal of `goalTeam`. An assist is a team-mate's who lost the ball at most so many
  // seconds ago; own goals have none.
  Scorers GetScorers(Team goalTeam, float now, int maxAssistTime) const;

 private:
  void PassTo(int playerId, Team team);

  std::optional<BallOwner> mCurrent, mPrevious;
  std::vector<BallOwner> mTouching;  // in the order of their touches
  std::vector<float> mLeaveTimes;    // when the current owner will have left the ball; any of them does it
};
