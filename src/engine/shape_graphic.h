#pragma once

#include "engine/graphic.h"

// A box with round corners, for graphics that draw some.
struct Shape {
  Rect place;
  float radius = 0;
  Color fill{1, 1, 1, 0};
  float outline = 0;  // its width, within the edge
  Color outlineColor{};
  float blur = 0;  // how far the edge fades, half of it outwards
};
void DrawShape(Painter& painter, const Shape& shape);

// Boxes and circles without a picture, smooth at any size. Lengths are in canvas units.
class ShapeGraphic : public Graphic {
 public:
  void SetOutline(float width) { mOutline = width; }  // within the shape's edge
  void SetOutlineColor(const Color& color) { mOutlineColor = color; }
  void SetFilled(bool isFilled) { mIsFilled = isFilled; }  // false: the outline alone
  // How far the edge fades, half of it outwards: glows and shadows.
  float GetBlur() const { return mBlur; }
  void SetBlur(float blur) { mBlur = blur; }

  void Draw(Painter& painter) override;
  bool IsHit(Vec2 point) const override;
  void CopyFrom(const Component& other) override;

 protected:
  // A box with round corners: every shape is one.
  struct Form {
    Rect place;
    float radius;
  };
  virtual Form GetForm() const = 0;

 private:
  float mOutline = 0, mBlur = 0;
  Color mOutlineColor;
  bool mIsFilled = true;
};

// Fills its rectangle.
class BoxGraphic final : public ShapeGraphic {
 public:
  void SetRadius(float radius) { mRadius = radius; }  // of the corners
  void CopyFrom(const Component& other) override;

 protected:
  Form GetForm() const override;

 private:
  float mRadius = 0;
};

// As wide as its rectangle's shorter side.
class CircleGraphic final : public ShapeGraphic {
 protected:
  Form GetForm() const override;
};
