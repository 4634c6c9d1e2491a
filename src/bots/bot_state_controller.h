#pragma once

#include "bots/bot_state.h"
#include "match_sim/match_world.h"

// The eyes of one bot: rebuilds its BotState in every tick, from what the world holds at that moment, and
// answers questions about who is near. Every team but RED counts as blue: it defends the right goal.
class BotStateController {
 public:
  BotStateController(MatchWorld& world, int playerId) : mWorld(world), mPlayerId(playerId) {}

  // First the ball, then the players.
  void OnSimulateTick();
  const BotState& GetBotState() const { return mBotState; }

  MatchWorld& GetWorld() const { return mWorld; }
  const SimBall& GetBall() const { return mWorld.ball; }
  SimPlayer& GetPlayer() const { return *mWorld.FindPlayer(mPlayerId); }
  const PitchGoal& GetMyGoal() const { return GetGoal(GetPlayer().team == Team::RED); }
  const PitchGoal& GetOpponentGoal() const { return GetGoal(GetPlayer().team != Team::RED); }

  // The first to have joined when several are equally near; null when nobody is there.
  const SimPlayer* GetClosestPlayerToPosition(Vec2 position, bool isIncludeMe, Team team = Team::NONE) const;
  const SimPlayer* GetClosestTeammateToMe() const;
  const SimPlayer* GetClosestOpponentPlayerToMe() const;
  const SimPlayer* GetClosestOpponentPlayerToBall() const;
  // The nearest one ahead, or beside me in the opponents' half, whom the ball can be turned to.
  const SimPlayer* GetClosestTeammateAvailableForPass() const;

 private:
  const PitchGoal& GetGoal(bool isRed) const { return mWorld.GetPitch().goals[isRed ? 0 : 1]; }
  uint32_t GetOpponentMask() const;

  void PerceiveBall();
  bool IsBallTowardsTo(const PitchGoal& goal, const SimPlayer& kicker, Vec2 mouthTop, Vec2 mouthBottom) const;
  bool IsBallTowardsToOpponentGoal(const SimPlayer& kicker) const;
  bool IsWayFree(Vec2 end) const;  // of opponents, from the ball

  void PerceivePlayers();
  void RankMe();

  MatchWorld& mWorld;
  int mPlayerId;
  BotState mBotState;
};
