#pragma once

#include <vector>

#include "match_sim/pitch_part.h"
#include "match_sim/sim_ball.h"
#include "match_sim/sim_player.h"

// A penalty or defence area: only so many players of its own team may stand in it, those who came first.
// While it is full, it is solid for their team-mates. Other teams come and go as they like.
class FieldArea {
 public:
  FieldArea(const PitchPart& part, Team team, int limit) : mPart(part), mTeam(team), mLimit(limit) {}

  // Notes who has come and gone since the last tick, newcomers in the order of the list.
  void Update(const std::vector<SimPlayer>& players, const SimBall& ball);

  bool IsClosedTo(const SimPlayer& player) const;
  const PitchPart& GetPart() const { return mPart; }

  std::vector<int> insiders;  // ids of the players inside, in the order in which they came
  bool isBallInside = false;  // at the last tick

 private:
  bool IsInside(const SimPlayer& player) const;
  bool IsInside(const SimBall& ball) const;

  PitchPart mPart;
  Team mTeam;
  int mLimit;
};
