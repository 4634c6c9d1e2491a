#pragma once

#include <map>
#include <string>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "match_sim/match_world.h"

class BallController;
class PlayerController;

// What is heard, felt and seen around the ball: kicks, hits on posts, nets and walls, and the crowd while a
// side attacks.
class BallFxController final : public BaseController, public GameListener {
 public:
  static constexpr int BALL_SPEED_FAST = 20;  // units a second
  static constexpr int BALL_SPEED_MEDIUM = 10;
  static constexpr int BALL_SPEED_SLOW = 3;
  // Ticks. Two kicks of a player within less are one for eye and ear.
  static constexpr int LEAST_TIME_BETWEEN_KICKS = 11;
  static constexpr float GOAL_POST_SOUND_MINIMUM_INTERVAL = 0.5f;  // seconds, between hits of one kind

  // Team: whose goal it is; float: how strong the hit was.
  static inline const Event<Team, float> EVENT_BALL_HIT_TO_GOAL_POST;
  static inline const Event<Team, float> EVENT_BALL_HIT_TO_GOAL_WALL;
  static inline const Event<int> EVENT_KICK_SOUND_PLAYED;  // the kicker's id
  static Handle<BallFxController> instance;

  void PlayKickFx();
  void PlayPowerKickFx(const MatchPlayer& matchPlayer);
  void HideBallTrailFx();
  void ClearTrails();  // the ball has been put down elsewhere
  Team GetPressuringTeam() const { return mPressuringTeam; }

  void OnMatchEvent(const MatchEvent& event);
  void Hear(Ears& on) override;
  void OnAwake() override;
  void BindViews() override;
  void OnStart() override;
  void OnFixedUpdate() override;
  void OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) override;

 private:
  void OnKick(const PlayerController& player, const MatchEvent& event);
  void OnHit(const MatchEvent& event);
  void OnGoalPostHit(const PitchPart& post, float speed, float impact);
  void PlayGoalPostSound(float speed);
  bool IsDue(double& lastTime) const;  // and notes the time if it is
  void CheckOpponentPressure();
  void StopPressure();
  Node* LoadTrail(const std::string& key);

  Child<Node> psWallHitFx{this, "WallHitFx"};
  Child<Node> psGoalPostFx{this, "GoalPostFx"};
  Child<Node> trFootprint{this, "Footprint"};
  Child<Node> trTrails{this, "Trails"};
  Handle<BallController> mBallController;
  std::map<int, int> mLastKicks;  // ticks, by the player's id
  std::map<std::string, Handle<Node>> mTrails;
  Handle<Node> mActiveBallTrail;
  Team mPressuringTeam = Team::NONE;
  double mLastGoalPostHitTime = -1, mLastGoalWallHitTime = -1, mLastWallHitTime = -1;
  bool mIsEffectsEnabled = true;
};
