#pragma once

#include <deque>
#include <vector>

#include "engine/world_graphic.h"

// A line in the world through points of its node's space, from its colour to its end colour.
class Line final : public WorldGraphic {
 public:
  void SetPoints(std::vector<Vec2> points) { mPoints = std::move(points); }
  void SetWidth(float width) { mWidth = width; }
  void SetEndColor(const Color& color) { mEndColor = color; }

  void Draw(Painter& painter) override;
  void CopyFrom(const Component& other) override;

 private:
  std::vector<Vec2> mPoints;
  float mWidth = 0.1f;
  Color mEndColor;
};

// What a moving node leaves behind it: widest and in its colour at the node, then thinner and paler until its
// life is over. Widths are units of the node as it is scaled now.
class Trail final : public WorldGraphic {
 public:
  void SetWidth(float width) { mWidth = width; }
  void SetEndWidth(float width) { mEndWidth = width; }
  void SetEndColor(const Color& color) { mEndColor = color; }
  void SetLife(float seconds) { mLife = seconds; }
  void SetEmitting(bool isEmitting);  // false: what is there fades out
  void Clear() { mPoints.clear(); }

  void Enabled() override { Clear(); }
  void LateUpdate() override;
  void Draw(Painter& painter) override;
  Affine GetSpace() const override { return {}; }
  void CopyFrom(const Component& other) override;

 private:
  struct Point {
    Vec2 position;
    double time;
  };
  std::deque<Point> mPoints;  // in the world, the oldest first
  float mWidth = 1, mEndWidth = 0, mLife = 0.5f;
  Color mEndColor{1, 1, 1, 0};
  bool mIsEmitting = true;
};

// For finding faults: a line that is seen in this frame only.
void DrawDebugLine(Vec2 from, Vec2 to, const Color& color);
void PaintDebugLines(Painter& painter, const Affine& worldToScreen);
