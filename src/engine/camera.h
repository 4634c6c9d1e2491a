#pragma once

#include "engine/component.h"
#include "engine/math.h"

// Looks at the world from its node's place, which is the screen's middle. What is nearer (a smaller z) hides
// what is farther.
class Camera final : public Component {
 public:
  Camera();
  ~Camera() override;

  float GetSize() const { return mSize; }
  void SetSize(float size) { mSize = size; }  // half the visible height, in units
  float GetAspect() const;                    // visible width by height: the screen's
  void SetBackground(const Color& color) { mBackground = color; }
  const Color& GetBackground() const { return mBackground; }

  Vec2 WorldToScreen(Vec2 point) const { return GetTransform() * point; }  // pixels, from the lower left
  Vec2 ScreenToWorld(Vec2 point) const { return GetTransform().Inverse() * point; }
  Affine GetTransform() const;  // from the world to the screen

  // The newest that is active and enabled; null when there is none.
  static Camera* GetMain();

  void CopyFrom(const Component& other) override;

 private:
  float mSize = 5;
  Color mBackground{0, 0, 0, 1};
};
