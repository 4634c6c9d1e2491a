#pragma once

#include <vector>

#include "engine/component.h"
#include "engine/math.h"

// Draws the graphics below its node, in the hierarchy's order, over the world. A canvas without one above it
// covers the screen: it gives its node the screen's size in canvas units and scales it to pixels, so that
// "world" positions below it are screen pixels. A canvas within a canvas is a part of it, unless it sorts by
// itself.
//
// Canvas units: 2560 x 1440 fit the screen's height when it is wider than 1.77 : 1, otherwise its width.
class Canvas final : public Component {
 public:
  static constexpr Vec2 REFERENCE{2560, 1440};

  int GetSortingOrder() const { return mSortingOrder; }
  void SetSortingOrder(int order) { mSortingOrder = order; }
  bool IsOverridingSorting() const { return mIsOverridingSorting; }
  void SetOverridingSorting(bool isOverriding) { mIsOverridingSorting = isOverriding; }

  // The touches' switch beside IsEnabled, which hides what is below without deactivating it.
  bool IsTouchable() const { return mIsTouchable; }
  void SetTouchable(bool isTouchable) { mIsTouchable = isTouchable; }

  bool IsRoot() const;            // no canvas above
  static float GetScaleFactor();  // screen pixels in a canvas unit
  // The canvases that sort by themselves, from back to front.
  static std::vector<Canvas*> GetSorted();
  static const Canvas* Of(const Node& node);     // the nearest, the node's own included
  static const Canvas* Above(const Node& node);  // the same without its own
  // Fits every root canvas to the screen as it is now. The loop calls it before layout.
  static void FitScreens();

  void Created() override;
  void Destroyed() override;
  void CopyFrom(const Component& other) override;

 private:
  void FitScreen();

  int mSortingOrder = 0;
  bool mIsOverridingSorting = false, mIsTouchable = true;
};

// One alpha for a node and all below it, and whether touches reach them.
class GroupFader final : public Component {
 public:
  float alpha = 1;
  bool blocksTouches = true;   // false: fingers go through to what lies behind
  bool isInteractable = true;  // false: touches are caught, but nobody hears of them
  void CopyFrom(const Component& other) override { *this = static_cast<const GroupFader&>(other); }

 private:
  GroupFader& operator=(const GroupFader& o) {
    alpha = o.alpha, blocksTouches = o.blocksTouches, isInteractable = o.isInteractable;
    return *this;
  }
};
