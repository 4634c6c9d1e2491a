#pragma once

#include "core/controller/base_controller.h"
#include "features/match/pitch/ball_fx_controller.h"
#include "features/match/pitch/pitch_pointer.h"
#include "match_sim/match_world.h"

// The ball of the match. Its body and rules are those of the match's world (SimBall).
class BallController final : public BaseController {
 public:
  static inline const Event<> EVENT_CREATED;
  static inline const Event<int> EVENT_BALL_KICKED;  // the kicker's id
  static Handle<BallController> instance;

  static BallController& Create(Node* parent);

  Vec2 GetPosition() const { return GetSim().position; }
  Vec2 GetVelocity() const { return GetSim().velocity; }
  float GetSpeed() const { return GetVelocity().Length(); }
  float GetAngularVelocity() const { return GetSim().spin; }  // degrees a second
  float GetRadius() const { return GetSim().radius; }
  BallFxController& GetBallEffectController() const { return *mBallFxController; }

  void SetPosition(Vec2 position, bool isResetVelocity);
  void SetVelocity(Vec2 velocity) { GetSim().velocity = velocity; }
  void SetAngularVelocity(float degreesPerSecond) { GetSim().spin = degreesPerSecond; }
  void Reset();                                                // to the centre, at rest
  void SetShownOffset(Vec2 offset) { mShownOffset = offset; }  // from the body to what is seen

  // Whether the ball is in the outer quarter of the field before that team's goal.
  bool IsInsidePressureArea(Team team) const;

  void OnMatchEvent(const MatchEvent& event);

  void OnAwake() override;
  void PrepareUi() override;
  void OnUpdate() override;

 private:
  static SimBall& GetSim();

  Child<BallFxController> mBallFxController{this, ""};
  PitchPointer mPointer;
  Vec2 mShownOffset;
};
