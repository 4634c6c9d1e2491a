/*
 * Draws a sprite or a plain colour in the node's rectangle, whole or in part. GetPlace settles
 * where the picture goes, and both Draw and IsHit start from it, so touches match what is seen. A
 * whole simple picture goes to the painter as one quad; anything else is built as Geometry,
 * trimmed by the fill and drawn as a mesh.
 */
#include "engine/image.h"

#include <algorithm>
#include <cmath>

#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/texture.h"

REGISTER(Image, Graphic)
    .Set("sprite", &Image::SetSpriteName)
    .Set("type", &Image::SetType)
    .Set("fill", &Image::SetFill)
    .Set("amount", &Image::SetFillAmount)
    .Set("aspect", &Image::SetAspect)
    .Set("overhang", &Image::SetOverhang)
    .Set("hit-alpha", &Image::SetHitAlpha);

namespace {

// Keeps `amount` of what lies around the centre, clockwise from the top.
void CutAround(Geometry& geometry, Vec2 center, float amount) {
  float angle = amount * 2 * 3.14159265f;
  // An amount of 0.25 makes the second normal (0, 1): right of the centre and above it, the upper
  // right quarter is left.
  Vec2 afterTop{1, 0}, beforeEnd{-std::cos(angle), std::sin(angle)};  // normals of the two edges
  if (amount <= 0.5f) {
    geometry.Cut(afterTop, Dot(center, afterTop));
    geometry.Cut(beforeEnd, Dot(center, beforeEnd));
    return;
  }
  // More than half isn't convex, and two cuts in a row would keep only what both allow. So the
  // right half is kept whole and the left half is cut at the end angle, then both are joined.
  Geometry right = geometry;
  right.Cut(afterTop, Dot(center, afterTop));
  geometry.Cut(-afterTop, -Dot(center, afterTop));
  geometry.Cut(beforeEnd, Dot(center, beforeEnd));
  for (size_t i = 0; i < right.indices.size(); i += 3) {
    geometry.AddTriangle(right.vertices[right.indices[i]], right.vertices[right.indices[i + 1]],
                         right.vertices[right.indices[i + 2]]);
  }
}

void Cut(Geometry& geometry, ImageFill fill, const Rect& place, float amount) {
  switch (fill) {
    case ImageFill::ALL:
      return;
    case ImageFill::LEFT:
      // Cut keeps the larger side, so an upper limit is given with both signs turned: x <= 40
      // becomes -x >= -40.
      return geometry.Cut({-1, 0}, -(place.x + place.width * amount));
    case ImageFill::RIGHT:
      return geometry.Cut({1, 0}, place.Max().x - place.width * amount);
    case ImageFill::BOTTOM:
      return geometry.Cut({0, -1}, -(place.y + place.height * amount));
    case ImageFill::TOP:
      return geometry.Cut({0, 1}, place.Max().y - place.height * amount);
    case ImageFill::CLOCKWISE:
      return CutAround(geometry, place.Center(), amount);
    case ImageFill::COUNTER_CLOCKWISE: {
      Vec2 center = place.Center();
      // Mirrored, cut clockwise and mirrored back. The texture places stay with their vertices, so
      // the picture itself isn't reversed.
      for (Vertex& vertex : geometry.vertices) vertex.position.x = 2 * center.x - vertex.position.x;
      CutAround(geometry, center, amount);
      for (Vertex& vertex : geometry.vertices) vertex.position.x = 2 * center.x - vertex.position.x;
    }
  }
}

}  // namespace

void Image::SetNativeSize() {
  if (mSprite) GetNode().GetRectangle()->SetSize(mSprite->GetSize());
}

Rect Image::GetPlace() const {
  Rect rect = GetNode().GetRectangle()->GetRect();
  rect = {rect.x - mOverhang, rect.y - mOverhang, rect.width + 2 * mOverhang, rect.height + 2 * mOverhang};
  if (mAspect == ImageAspect::FREE || !mSprite) return rect;
  // A square sprite of 50 in a rectangle of 100 by 50 has the ratios 2 and 1: FIT makes it 50
  // wide, the other choice 100, beyond the rectangle's height.
  auto [smaller, larger] =
      std::minmax({rect.width / mSprite->place.width, rect.height / mSprite->place.height});
  Vec2 size = mSprite->GetSize() * (mAspect == ImageAspect::FIT ? smaller : larger);
  Vec2 corner = rect.Center() - size / 2;
  return {corner.x, corner.y, size.x, size.y};
}

void Image::Draw(Painter& painter) {
  Rect place = GetPlace();
  bool isWhole = mFill == ImageFill::ALL || mFillAmount >= 1;
  if (!isWhole && mFillAmount <= 0) return;
  const std::shared_ptr<Texture>& texture = mSprite ? mSprite->texture : nullptr;
  if (isWhole && (!mSprite || mType == SpriteType::SIMPLE)) {
    return painter.Quad(texture, place, mSprite ? mSprite->GetUv() : Rect{}, GetColor());
  }
  // Shared by all images to reuse its memory, so it must be cleared first and serves one Draw at a
  // time.
  static Geometry geometry;
  geometry.Clear();
  if (mSprite) {
    geometry.AddSprite(*mSprite, mType, place, GetColor());
  } else {
    geometry.AddQuad(place, {}, GetColor());
  }
  if (!isWhole) Cut(geometry, mFill, place, mFillAmount);
  painter.Mesh(texture, geometry.vertices, geometry.indices);
}

bool Image::IsHit(Vec2 point) const {
  // Without a limit or a sprite the whole rectangle counts, even where the aspect leaves it bare.
  if (mHitAlpha <= 0 || !mSprite) return true;
  Rect place = GetPlace();
  if (!place.Contains(point)) return false;
  Vec2 pixel = FindPixel(*mSprite, mType, place, point);
  const Picture& picture = mSprite->texture->GetPicture();
  // A point on the far edge would fall just outside the picture. With a limit of 0.5, an alpha of
  // 128 is a hit and 127 isn't.
  int x = std::clamp(int(pixel.x), 0, picture.width - 1), y = std::clamp(int(pixel.y), 0, picture.height - 1);
  return float(picture.At(x, y)[3]) >= mHitAlpha * 255;
}

void Image::CopyFrom(const Component& other) {
  // Graphic copies its own fields first; a new field of Image has to be added below, or copies
  // will lack it.
  Graphic::CopyFrom(other);
  auto& from = static_cast<const Image&>(other);
  mSprite = from.mSprite;
  mType = from.mType;
  mFill = from.mFill;
  mFillAmount = from.mFillAmount;
  mHitAlpha = from.mHitAlpha;
  mOverhang = from.mOverhang;
  mAspect = from.mAspect;
}
