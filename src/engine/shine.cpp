#include "engine/shine.h"

#include <cmath>

#include "engine/clock.h"
#include "engine/node.h"
#include "engine/rectangle.h"

REGISTER(Shine, Component)
    .Needs<Rectangle>()
    .Set("width", &Shine::width)
    .Set("brightness", &Shine::brightness)
    .Set("duration", &Shine::duration)
    .Set("pause", &Shine::pause)
    .Set("position", &Shine::SetPosition)
    .Set("repeating", &Shine::SetRepeating);

void Shine::PlayOnce() {
  mTime = mPosition = 0;
  mIsPlaying = true;
  mIsRepeating = false;
}

void Shine::Repeat() {
  PlayOnce();
  mIsRepeating = true;
}

void Shine::Stop() {
  mPosition = 0;
  mIsPlaying = false;
}

void Shine::FrameUpdate() {
  if (!mIsPlaying) return;
  mTime += Clock::GetDelta();
  if (mIsRepeating) mTime = std::fmod(mTime, duration + pause);
  mPosition = std::min(mTime / duration, 1.f);
  if (!mIsRepeating && mPosition == 1) mIsPlaying = false;
}

bool Shine::GetBand(Painter::Band& band) const {
  if (mPosition <= 0 || mPosition >= 1 || width <= 0) return false;
  // Leaning like an italic letter, so that it reads as light and not as an edge.
  const Vec2 across{0.94f, -0.34f};
  Rect rect = GetNode().GetRectangle()->GetRect();
  float halfWidth = rect.width * width / 2;
  float reach = (std::abs(across.x) * rect.width + std::abs(across.y) * rect.height) / 2 + halfWidth;
  band = {across, Dot(rect.Center(), across) + Lerp(-reach, reach, mPosition), halfWidth, brightness};
  return true;
}

void Shine::CopyFrom(const Component& other) {
  auto& from = static_cast<const Shine&>(other);
  width = from.width;
  brightness = from.brightness;
  duration = from.duration;
  pause = from.pause;
  mPosition = from.mPosition;
  mTime = from.mTime;
  mIsPlaying = from.mIsPlaying;
  mIsRepeating = from.mIsRepeating;
}
