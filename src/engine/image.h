#pragma once

#include <span>
#include <string>

#include "engine/geometry.h"
#include "engine/graphic.h"
#include "engine/sprite.h"

enum class ImageFill {
  ALL,
  LEFT,
  RIGHT,
  BOTTOM,
  TOP,  // grows from that edge
  CLOCKWISE,
  COUNTER_CLOCKWISE,  // grows around the centre, from the top
};

// Shows a sprite in its rectangle, in its colour; without a sprite, the colour alone.
class Image final : public Graphic {
 public:
  const SpritePtr& GetSprite() const { return mSprite; }
  void SetSprite(SpritePtr sprite) { mSprite = std::move(sprite); }
  void SetSpriteName(const std::string& name) { mSprite = name.empty() ? nullptr : FindSprite(name); }
  void SetType(SpriteType type) { mType = type; }
  void SetFill(ImageFill fill) { mFill = fill; }
  float GetFillAmount() const { return mFillAmount; }
  void SetFillAmount(float amount) { mFillAmount = amount; }  // 0 to 1
  // Shrinks the picture within the rectangle rather than squeezing it.
  void SetPreservingAspect(bool isPreserving) { mIsPreservingAspect = isPreserving; }
  // Touches where the sprite's alpha is below this go through. 0: the whole rectangle is touched.
  void SetHitAlpha(float alpha) { mHitAlpha = alpha; }
  void SetNativeSize();  // the rectangle's: as large as the sprite

  void Draw(Painter& painter) override;
  bool IsHit(Vec2 point) const override;
  void CopyFrom(const Component& other) override;

 private:
  Rect GetPlace() const;

  SpritePtr mSprite;
  SpriteType mType = SpriteType::SIMPLE;
  ImageFill mFill = ImageFill::ALL;
  float mFillAmount = 1, mHitAlpha = 0;
  bool mIsPreservingAspect = false;
};

inline std::span<const char* const> AttributeNames(ImageFill*) {
  static constexpr const char* names[] = {
      "all", "left", "right", "bottom", "top", "clockwise", "counter-clockwise"};
  return names;
}
