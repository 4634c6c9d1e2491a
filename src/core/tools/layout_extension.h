#pragma once

#include <string_view>

#include "engine/node.h"

class CircleGraphic;
class Graphic;
class Label;
class Rectangle;

// What these functions change: a node, named by itself or by one of its components. There may be none; then
// nothing happens.
class ViewTarget {
 public:
  ViewTarget(Node& node) : mNode(&node) {}
  ViewTarget(Node* node) : mNode(node) {}
  ViewTarget(const Component& component) : ViewTarget(&component) {}
  ViewTarget(const Component* component)
      : mNode(component ? &component->GetNode() : nullptr), mIsComponent(true) {}
  template <class T>
  ViewTarget(const Handle<T>& handle) : ViewTarget(handle.Get()) {}

  Node* operator->() const { return mNode; }
  Node& operator*() const { return *mNode; }
  explicit operator bool() const { return mNode; }
  bool IsComponent() const { return mIsComponent; }
  Rectangle* GetRectangle() const;

 private:
  Node* mNode;
  bool mIsComponent = false;
};

// ---- Places
// To another node's place, with an offset in units of the node's own scale.
void MatchPosition(ViewTarget target, ViewTarget other, Vec3 offset = {});
void SetPivotSamePosition(ViewTarget target, Vec2 pivot);  // it stays where it was on the screen
void SetLocalPosition(ViewTarget target, float x, float y);
void SetLocalPositionX(ViewTarget target, float x);
void SetLocalPositionY(ViewTarget target, float y);
void SetAnchoredPosition(ViewTarget target, float x, float y);
void SetAnchoredPositionX(ViewTarget target, float x);
void SetAnchoredPositionY(ViewTarget target, float y);
void SetPositionX(ViewTarget target, float x);
void SetPositionY(ViewTarget target, float y);
void SetPositionZ(ViewTarget target, float z);
// The place of one in the space of the other.
Vec2 GetLocalPositionByRectTransform(const Rectangle& rectangle, const Rectangle& target);
Rect GetScreenCoordinatesAsRect(const Rectangle& rectangle);

// ---- Sizes
void SetScale(ViewTarget target, float factor);
void SetLocalScaleX(ViewTarget target, float x);
void SetLocalScaleY(ViewTarget target, float y);
// Distances from the anchors, counted inwards.
void SetLeft(ViewTarget target, float left);
void SetBottom(ViewTarget target, float bottom);
void SetRight(ViewTarget target, float right);
void SetTop(ViewTarget target, float top);
void SetWidth(ViewTarget target, float width);  // the size delta
void SetHeight(ViewTarget target, float height);
void SetSize(ViewTarget target, float width, float height);
Vec2 GetSize(ViewTarget target);
void RebuildLayout(ViewTarget target);  // now, and all below it

// ---- What is seen and touched
void SetActive(ViewTarget target, bool isActive);
// With a group fader on the node that becomes clear and lets touches through, and the node stays active;
// without one the node is switched. Showing a component wakes its node, showing a node with a fader doesn't.
void SetVisibility(ViewTarget target, bool isVisible);
void SetVisibility(ViewTarget target, float alpha);  // of its group fader
void SetInteractable(ViewTarget target, bool isInteractable);
void SetBlockRaycast(ViewTarget target, bool isBlocking);
// Hides what is below without deactivating it, by a canvas that is added when there is none.
void SetCanvasVisibility(ViewTarget target, bool isVisible);
template <class T>
void SetComponentEnable(ViewTarget target, bool isEnabled) {
  if (target) target->template EnsureComponent<T>().SetEnabled(isEnabled);
}

// ---- Colours
void SetColorHex(Graphic& graphic, std::string_view hex);
void SetColorHex(Label& label, std::string_view hex);  // white for an empty text
void SetAlpha(CircleGraphic& circle, float alpha);  // 0 to 255, and round again; for others Graphic::SetAlpha
