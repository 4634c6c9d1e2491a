/*
 * Follows the owner of the ball through touches, departures and kicks, and derives scorer and
 * assist from the last two owners. A departure only notes a time; the ownership ends when Update
 * finds it due. The endTime has to be set before PassTo, which copies the owner to mPrevious,
 * where GetScorers reads it.
 */
#include "match_sim/ball_ownership.h"

#include <algorithm>

namespace {

constexpr float SECONDS_TO_LEAVE = 1;

auto Is(int playerId) {
  return [playerId](const BallOwner& owner) { return owner.playerId == playerId; };
}

}  // namespace

void BallOwnership::PassTo(int playerId, Team team) {
  mPrevious = mCurrent;
  mCurrent = BallOwner{playerId, team};
}

void BallOwnership::OnTouched(int playerId, Team team) {
  // Who touches the ball while another still owns it only waits in this list, until Update passes
  // the ball to the first in it.
  mTouching.push_back({playerId, team});
  if (!mCurrent) {
    mCurrent = BallOwner{playerId, team};
  } else if (mCurrent->playerId == playerId) {
    if (mCurrent->isLeftTheBall)
      mCurrent->isLeftTheBall = false;
    else
      mLeaveTimes.clear();
  } else if (mCurrent->isLeftTheBall) {
    PassTo(playerId, team);
  }
}

void BallOwnership::OnLeft(int playerId, float now) {
  const auto touch = std::find_if(mTouching.begin(), mTouching.end(), Is(playerId));
  if (touch != mTouching.end()) mTouching.erase(touch);
  if (mCurrent && mCurrent->playerId == playerId) mLeaveTimes.push_back(now + SECONDS_TO_LEAVE);
}

void BallOwnership::OnKicked(int playerId, Team team, float now) {
  if (!mCurrent) {
    mCurrent = BallOwner{playerId, team};
  } else if (mCurrent->playerId == playerId) {
    mCurrent->isLeftTheBall = false;  // a keeper's touch doesn't take a shot from its shooter
    mLeaveTimes.clear();
  } else {
    mCurrent->endTime = now;
    PassTo(playerId, team);
  }
  // A kicker who isn't touching the ball has no touch whose end could start the second, so it
  // starts here.
  if (!IsTouching(playerId)) mLeaveTimes.push_back(now + SECONDS_TO_LEAVE);
}

void BallOwnership::Update(float now) {
  const auto isDue = [&](float time) { return time <= now; };
  // An owner who left at 10.0 loses the ball at the first update from 11.0 on.
  for (auto due = std::erase_if(mLeaveTimes, isDue); due > 0 && mCurrent; due--) {
    mCurrent->isLeftTheBall = true;
    mCurrent->endTime = now;
    if (!mTouching.empty()) PassTo(mTouching.front().playerId, mTouching.front().team);
  }
}

void BallOwnership::Reset() { *this = {}; }

bool BallOwnership::IsTouching(int playerId) const {
  return std::any_of(mTouching.begin(), mTouching.end(), Is(playerId));
}

BallOwnership::Scorers BallOwnership::GetScorers(Team goalTeam, float now, int maxAssistTime) const {
  if (!mCurrent) return {};
  // With a limit of 10 and a ball lost at 50, a goal at 58 has an assist and one at 61 has none.
  const bool isAssisted = mPrevious && mPrevious->playerId != mCurrent->playerId &&
                          mPrevious->team != goalTeam && mPrevious->team == mCurrent->team &&
                          now - mPrevious->endTime <= float(maxAssistTime);
  return {mCurrent->playerId, isAssisted ? mPrevious->playerId : -1};
}
