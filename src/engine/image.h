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

enum class ImageAspect {
  FREE,   // as wide and as high as the rectangle
  FIT,    // keeps its proportions, within the rectangle
  COVER,  // keeps its proportions, and leaves nothing of the rectangle free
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
  void SetAspect(ImageAspect aspect) { mAspect = aspect; }
  // Touches where the sprite's alpha is below this go through. 0: the whole rectangle is touched.
  void SetHitAlpha(float alpha) { mHitAlpha = alpha; }
  // How far the picture reaches beyond the rectangle on every side: room for its shadow.
  void SetOverhang(float overhang) { mOverhang = overhang; }
  void SetNativeSize();  // the rectangle's: as large as the sprite

  void Draw(Painter& painter) override;
  bool IsHit(Vec2 point) const override;
  void CopyFrom(const Component& other) override;

 private:
  Rect GetPlace() const;

  SpritePtr mSprite;
  SpriteType mType = SpriteType::SIMPLE;
  ImageFill mFill = ImageFill::ALL;
  float mFillAmount = 1, mHitAlpha = 0, mOverhang = 0;
  ImageAspect mAspect = ImageAspect::FREE;
};

inline std::span<const char* const> AttributeNames(ImageFill*) {
  static constexpr const char* names[] = {
      "all", "left", "right", "bottom", "top", "clockwise", "counter-clockwise"};
  return names;
}
inline std::span<const char* const> AttributeNames(ImageAspect*) {
  static constexpr const char* names[] = {"free", "fit", "cover"};
  return names;
}
