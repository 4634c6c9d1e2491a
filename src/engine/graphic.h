#pragma once

#include "engine/component.h"
#include "engine/math.h"
#include "engine/painter.h"

// What is drawn in the rectangle of its node and may be touched: images, shapes, texts.
class Graphic : public Component {
 public:
  const Color& GetColor() const { return mColor; }
  void SetColor(const Color& color) { mColor = color; }
  void SetAlpha(float alpha) { mColor.a = alpha; }
  Effect& GetEffect() { return mEffect; }
  void SetGrey(float grey) { mEffect.grey = grey; }
  void SetFlash(float flash) { mEffect.flash = flash; }
  void SetKey(const Color& key) { mEffect.key = key; }  // what magenta in the picture becomes
  void SetAdditive(bool isAdditive) { mEffect.isAdditive = isAdditive; }

  // Whether a finger on it is meant for it (or a node above it) and not for what lies behind.
  bool IsTouchable() const { return mIsTouchable; }
  void SetTouchable(bool isTouchable) { mIsTouchable = isTouchable; }

  // In the rectangle's own space. The painter has the transform, the faders' alpha and the effect already.
  virtual void Draw(Painter& painter) = 0;
  // Whether a point of the rectangle's own space belongs to it; asked only for points inside the rectangle.
  virtual bool IsHit(Vec2 point) const { return true; }

  void CopyFrom(const Component& other) override;

 private:
  Color mColor;
  Effect mEffect;
  bool mIsTouchable = true;
};
