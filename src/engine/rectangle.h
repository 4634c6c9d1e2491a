#pragma once

#include <array>

#include "engine/component.h"
#include "engine/math.h"

// The rectangle of a user-interface node. Its edges hang on two anchors, given as shares (0 to 1) of the
// parent's rectangle: where the anchors meet, `size` is its size; where they differ, it stretches with the
// parent and `size` is added. The pivot (a share of its own size) is the point that its position means and
// that it scales and turns about.
class Rectangle final : public Component {
 public:
  Vec2 GetAnchorMin() const { return mAnchorMin; }
  Vec2 GetAnchorMax() const { return mAnchorMax; }
  void SetAnchors(Vec2 min, Vec2 max) { mAnchorMin = min, mAnchorMax = max; }
  Vec2 GetPivot() const { return mPivot; }
  void SetPivot(Vec2 pivot) {
    mPivot = pivot;
  }  // the rectangle moves: the position now means another point of it

  Vec2 GetAnchoredPosition() const { return mPosition; }  // of the pivot, from the anchors
  void SetAnchoredPosition(Vec2 position) { mPosition = position; }
  Vec2 GetSizeDelta() const { return mSizeDelta; }
  void SetSizeDelta(Vec2 size) { mSizeDelta = size; }

  // The corners' distances from the anchors; upper right counts outwards, so a margin there is negative.
  Vec2 GetOffsetMin() const { return mPosition - mSizeDelta * mPivot; }
  Vec2 GetOffsetMax() const { return mPosition + mSizeDelta * (Vec2{1, 1} - mPivot); }
  void SetOffsets(Vec2 min, Vec2 max);

  Vec2 GetSize() const;
  void SetSize(Vec2 size);                      // whatever the anchors are
  Rect GetRect() const;                         // in its own space, where the pivot is the origin
  std::array<Vec2, 4> GetWorldCorners() const;  // lower left, upper left, upper right, lower right
  bool ContainsWorldPoint(Vec2 point) const;

  // Keeps its place whatever the layout group above it does: badges on a corner.
  bool IsFloating() const { return mIsFloating; }
  void SetFloating(bool isFloating) { mIsFloating = isFloating; }

  void CopyFrom(const Component& other) override;

  // For layouts: "center", "top-left", "stretch", "stretch-top", ... or "minX minY maxX maxY". Setting it
  // moves the pivot to the anchored edge, which is what positions at an edge are counted from.
  void SetAnchor(const std::string& name);
  // Distances from the parent's edges, on the axes on which the anchors stretch.
  void SetMargins(Rect leftBottomRightTop);

 private:
  friend class Node;
  Vec2 GetParentSize() const;
  Vec2 GetOrigin() const;  // where position 0 lies in the parent's space

  Vec2 mAnchorMin{0.5f, 0.5f}, mAnchorMax{0.5f, 0.5f}, mPivot{0.5f, 0.5f};
  Vec2 mPosition, mSizeDelta{100, 100};
  bool mIsFloating = false;
};
