#include "engine/raw_image.h"

#include <cmath>

#include "engine/clock.h"
#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/sprite.h"
#include "engine/texture.h"

REGISTER(RawImage, Graphic)
    .Set("sprite", &RawImage::SetSpriteName)
    .Set("part", &RawImage::SetPart)
    .Set("speed", &RawImage::SetSpeed);

void RawImage::SetSpriteName(const std::string& name) {
  SpritePtr sprite = name.empty() ? nullptr : FindSprite(name);
  mTexture = sprite ? sprite->texture : nullptr;
}

void RawImage::FrameUpdate() {
  if (mSpeed == Vec2()) return;
  // Whole repetitions are dropped: far from 0 the steps would grow coarse.
  mPart.x = std::fmod(mPart.x + mSpeed.x * Clock::GetDelta(), 1.f);
  mPart.y = std::fmod(mPart.y + mSpeed.y * Clock::GetDelta(), 1.f);
}

void RawImage::Draw(Painter& painter) {
  if (mTexture && mPart != Rect{0, 0, 1, 1}) mTexture->SetRepeated(true);
  // The part's y counts upwards, as the rectangle's does.
  Rect uv{mPart.x, 1 - mPart.y - mPart.height, mPart.width, mPart.height};
  painter.Quad(mTexture, GetNode().GetRectangle()->GetRect(), uv, GetColor());
}

void RawImage::CopyFrom(const Component& other) {
  Graphic::CopyFrom(other);
  auto& from = static_cast<const RawImage&>(other);
  mTexture = from.mTexture;
  mPart = from.mPart;
  mSpeed = from.mSpeed;
}
