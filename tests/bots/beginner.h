#pragma once

#include "common/vector_utils.h"
#include "match_sim/match_world.h"

// Stands in for somebody who plays for the first time: runs at the ball, around it where it is on the way to the own
// goal, and shoots when it faces the other one.
class Beginner : public PlayerMind {
 public:
  Beginner(MatchWorld& world, int playerId) : mWorld(world), mPlayerId(playerId) {}

  void OnSimulateTick() override {
    SimPlayer& me = *mWorld.FindPlayer(mPlayerId);
    const PitchGoal& goal = mWorld.GetPitch().goals[me.team == Team::RED ? 1 : 0];
    const Vec2 ball = mWorld.ball.position, shot = ball - me.position;
    const bool isBehindMe = shot.x * me.GetSide() < 0;
    const Vec2 around{-6 * me.GetSide(), shot.y > 0 ? -4.f : 4.f};
    const Vec2 way = isBehindMe ? shot + around : shot;
    const bool isFacingGoal = !isBehindMe && VectorUtils::IsTwoLinesIntersect(ball, ball + shot * 100,
                                                                              goal.topPost, goal.bottomPost);
    SimInput input{.id = me.input ? me.input->id + 1 : 1,
                   .joystick = JoystickState::GetByXYValues(way.x, way.y)};
    if (isFacingGoal && me.isKickEnable && mWorld.IsBallInKickArea(me)) input.kick = KickState::KICK;
    me.input = input;
  }

 private:
  MatchWorld& mWorld;
  int mPlayerId;
};
