/*
 * Tracks which players of one team are in an area and whether the ball is, and tells whom the area
 * is closed to. IsClosedTo answers from the list that the last Update left, so Update has to run
 * first in a tick.
 */
#include "match_sim/field_area.h"

#include <algorithm>
#include <cmath>

void FieldArea::Update(const std::vector<SimPlayer>& players, const SimBall& ball) {
  isBallInside = IsInside(ball);
  auto isInside = [&](int id) {
    const auto player =
        std::find_if(players.begin(), players.end(), [&](const SimPlayer& p) { return p.id == id; });
    return player != players.end() && IsInside(*player);
  };
  // The others keep their order, so a place that becomes free goes to the next who came. An id
  // that is no longer among the players counts as gone.
  std::erase_if(insiders, [&](int id) { return !isInside(id); });
  for (const SimPlayer& player : players) {
    const bool isKnown = std::find(insiders.begin(), insiders.end(), player.id) != insiders.end();
    if (!isKnown && IsInside(player)) insiders.push_back(player.id);
  }
}

bool FieldArea::IsClosedTo(const SimPlayer& player) const {
  // The size check also keeps begin() + mLimit within the list. With a limit of 1 and the insiders
  // 7 and 9, the area is open to 7 and closed to 9 and all other team-mates.
  if (player.team != mTeam || int(insiders.size()) < mLimit) return false;
  const auto end = insiders.begin() + mLimit;
  return std::find(insiders.begin(), end, player.id) == end;
}

// A player is in a box with any part of the body, in a circle with its centre.
bool FieldArea::IsInside(const SimPlayer& player) const {
  if (player.team != mTeam) return false;
  const Vec2 away = player.position - mPart.position;
  if (mPart.type == PitchPart::Type::CIRCLE) return away.Length() < mPart.radius;
  const float radius = player.GetRadius();
  // In a box 10 wide, a player of radius 1 is inside at 5.5 from the middle, since 4.5 is less
  // than 5.
  return mPart.size.x / 2 > std::abs(away.x) - radius && mPart.size.y / 2 > std::abs(away.y) - radius;
}

// A box has to hold the whole ball, a circle its centre.
bool FieldArea::IsInside(const SimBall& ball) const {
  const Vec2 away = ball.position - mPart.position;
  if (mPart.type == PitchPart::Type::CIRCLE) return away.Length() < mPart.radius;
  return std::abs(away.x) + ball.radius < mPart.size.x / 2 &&
         std::abs(away.y) + ball.radius < mPart.size.y / 2;
}
