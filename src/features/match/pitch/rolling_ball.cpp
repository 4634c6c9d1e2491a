#include "features/match/pitch/rolling_ball.h"

REGISTER(RollingBall, WorldGraphic)
    .Set("sprite", &RollingBall::SetSpriteName)
    .Set("radius", &RollingBall::SetRadius);

void RollingBall::Draw(Painter& painter) {
  if (mSkin) Paint(painter, *mSkin, {}, mRadius, GetColor());
}

void RollingBall::CopyFrom(const Component& other) {
  WorldGraphic::CopyFrom(other);
  auto& from = static_cast<const RollingBall&>(other);
  static_cast<BallSphere&>(*this) = from;
  mSkin = from.mSkin;
  mRadius = from.mRadius;
}
