#pragma once

#include <string_view>

#include "engine/node.h"

class CircleGraphic;
class Graphic;
class Label;
class Rectangle;

// What these functions change: a node, named by itself or by one of its components. There may be none; then
// nothing happens.
class Target {
 public:
  Target(Node& node) : mNode(&node) {}
  Target(Node* node) : mNode(node) {}
  Target(const Component& component) : Target(&component) {}
  Target(const Component* component)
      : mNode(component ? &component->GetNode() : nullptr), mIsComponent(true) {}
  template <class T>
  Target(const Handle<T>& handle) : Target(handle.Get()) {}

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
void MatchPosition(Target target, Target other, Vec3 offset = {});
void SetPivotSamePosition(Target target, Vec2 pivot);  // it stays where it was on the screen
void SetLocalPosition(Target target, float x, float y);
void SetLocalPositionX(Target target, float x);
void SetLocalPositionY(Target target, float y);
void SetAnchoredPosition(Target target, float x, float y);
void SetAnchoredPositionX(Target target, float x);
void SetAnchoredPositionY(Target target, float y);
void SetPositionX(Target target, float x);
void SetPositionY(Target target, float y);
void SetPositionZ(Target target, float z);
// The place of one in the space of the other.
Vec2 GetLocalPositionByRectTransform(const Rectangle& rectangle, const Rectangle& target);
Rect GetScreenCoordinatesAsRect(const Rectangle& rectangle);

// ---- Sizes
void SetScale(Target target, float factor);
void SetLocalScaleX(Target target, float x);
void SetLocalScaleY(Target target, float y);
// Distances from the anchors, counted inwards.
void SetLeft(Target target, float left);
void SetBottom(Target target, float bottom);
void SetRight(Target target, float right);
void SetTop(Target target, float top);
void SetWidth(Target target, float width);  // the size delta
void SetHeight(Target target, float height);
void SetSize(Target target, float width, float height);
Vec2 GetSize(Target target);
void RebuildLayout(Target target);  // now, and all below it

// ---- What is seen and touched
void SetActive(Target target, bool isActive);
// With a group fader on the node that becomes clear and lets touches through, and the node stays active;
// without one the node is switched. Showing a component wakes its node, showing a node with a fader doesn't.
void SetVisibility(Target target, bool isVisible);
void SetVisibility(Target target, float alpha);  // of its group fader
void SetInteractable(Target target, bool isInteractable);
void SetBlockRaycast(Target target, bool isBlocking);
// Hides what is below without deactivating it, by a canvas that is added when there is none.
void SetCanvasVisibility(Target target, bool isVisible);
template <class T>
void SetComponentEnable(Target target, bool isEnabled) {
  if (target) target->template EnsureComponent<T>().SetEnabled(isEnabled);
}

// ---- Colours
void SetColorHex(Graphic& graphic, std::string_view hex);
void SetColorHex(Label& label, std::string_view hex);  // white for an empty text
void SetAlpha(CircleGraphic& circle, float alpha);  // 0 to 255, and round again; for others Graphic::SetAlpha
