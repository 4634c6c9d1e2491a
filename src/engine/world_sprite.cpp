#include "engine/world_sprite.h"

REGISTER(WorldSprite, WorldGraphic)
    .Set("sprite", &WorldSprite::SetSpriteName)
    .Set("type", &WorldSprite::SetType)
    .Set("size", &WorldSprite::SetSize)
    .Set("flipped", &WorldSprite::SetFlipped);
REGISTER(WorldMask, WorldSprite);

Vec2 WorldSprite::GetSize() const {
  return mSize == Vec2() && mSprite ? mSprite->GetSize() / Sprite::PIXELS_PER_UNIT : mSize;
}

void WorldSprite::Draw(Painter& painter) {
  if (!mSprite) return;
  Vec2 size = GetSize();
  Rect place{-size.x / 2, -size.y / 2, size.x, size.y};
  if (mIsFlipped) painter.SetTransform(painter.GetTransform() * Affine::Of({}, 0, {-1, 1}));
  if (mType == SpriteType::SIMPLE) return painter.Quad(mSprite->texture, place, mSprite->GetUv(), GetColor());
  static Geometry geometry;
  geometry.Clear();
  geometry.AddSprite(*mSprite, mType, place, GetColor(), 1 / Sprite::PIXELS_PER_UNIT);
  painter.Mesh(mSprite->texture, geometry.vertices, geometry.indices);
}

void WorldSprite::CopyFrom(const Component& other) {
  WorldGraphic::CopyFrom(other);
  auto& from = static_cast<const WorldSprite&>(other);
  mSprite = from.mSprite;
  mType = from.mType;
  mSize = from.mSize;
  mIsFlipped = from.mIsFlipped;
}
