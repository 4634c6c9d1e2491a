#include "engine/rectangle.h"

#include <map>

#include "engine/node.h"

REGISTER(Rectangle, Component)
    .Set("anchor", &Rectangle::SetAnchor)
    .Set("pivot", &Rectangle::SetPivot)
    .Set("size", &Rectangle::SetSizeDelta)
    .Set("margins", &Rectangle::SetMargins)
    .Set("floating", &Rectangle::SetFloating);

Vec2 Rectangle::GetParentSize() const {
  const Node* parent = GetNode().GetParent();
  return parent && parent->GetRectangle() ? parent->GetRectangle()->GetSize() : Vec2{};
}

Vec2 Rectangle::GetOrigin() const {
  const Node* parent = GetNode().GetParent();
  if (!parent || !parent->GetRectangle()) return {};
  Vec2 anchor = mAnchorMin + (mAnchorMax - mAnchorMin) * mPivot;
  return (anchor - parent->GetRectangle()->mPivot) * parent->GetRectangle()->GetSize();
}

void Rectangle::SetOffsets(Vec2 min, Vec2 max) {
  mSizeDelta = max - min;
  mPosition = min + mSizeDelta * mPivot;
}

Vec2 Rectangle::GetSize() const {
  if (mAnchorMin == mAnchorMax) return mSizeDelta;
  return mSizeDelta + GetParentSize() * (mAnchorMax - mAnchorMin);
}

void Rectangle::SetSize(Vec2 size) { mSizeDelta = size - GetParentSize() * (mAnchorMax - mAnchorMin); }

Rect Rectangle::GetRect() const {
  Vec2 size = GetSize();
  return {-mPivot.x * size.x, -mPivot.y * size.y, size.x, size.y};
}

std::array<Vec2, 4> Rectangle::GetWorldCorners() const {
  Rect rect = GetRect();
  Affine world = GetNode().GetTransform();
  return {world * rect.Min(), world * Vec2{rect.x, rect.Max().y}, world * rect.Max(),
          world * Vec2{rect.Max().x, rect.y}};
}

bool Rectangle::ContainsWorldPoint(Vec2 point) const {
  Affine world = GetNode().GetTransform();
  if (world.xx * world.yy == world.xy * world.yx) return false;  // scaled to nothing
  return GetRect().Contains(world.Inverse() * point);
}

void Rectangle::CopyFrom(const Component& other) {
  auto& from = static_cast<const Rectangle&>(other);
  mAnchorMin = from.mAnchorMin;
  mAnchorMax = from.mAnchorMax;
  mPivot = from.mPivot;
  mPosition = from.mPosition;
  mSizeDelta = from.mSizeDelta;
  mIsFloating = from.mIsFloating;
}

void Rectangle::SetAnchor(const std::string& name) {
  static const std::map<std::string, Rect> named = {
      // min x, min y, max x, max y
      {"center", {.5f, .5f, .5f, .5f}},     {"left", {0, .5f, 0, .5f}},
      {"right", {1, .5f, 1, .5f}},          {"top", {.5f, 1, .5f, 1}},
      {"bottom", {.5f, 0, .5f, 0}},         {"top-left", {0, 1, 0, 1}},
      {"top-right", {1, 1, 1, 1}},          {"bottom-left", {0, 0, 0, 0}},
      {"bottom-right", {1, 0, 1, 0}},       {"stretch", {0, 0, 1, 1}},
      {"stretch-top", {0, 1, 1, 1}},        {"stretch-bottom", {0, 0, 1, 0}},
      {"stretch-middle", {0, .5f, 1, .5f}}, {"stretch-left", {0, 0, 0, 1}},
      {"stretch-right", {1, 0, 1, 1}},      {"stretch-center", {.5f, 0, .5f, 1}},
  };
  Rect anchors;
  auto found = named.find(name);
  if (found != named.end()) {
    anchors = found->second;
  } else {
    ReadAttribute(name, anchors);
  }
  mAnchorMin = {anchors.x, anchors.y};
  mAnchorMax = {anchors.width, anchors.height};
  mPivot = (mAnchorMin + mAnchorMax) / 2;
  if (mAnchorMin.x != mAnchorMax.x) mSizeDelta.x = 0;
  if (mAnchorMin.y != mAnchorMax.y) mSizeDelta.y = 0;
}

void Rectangle::SetMargins(Rect margins) {
  if (mAnchorMin.x != mAnchorMax.x) {
    mSizeDelta.x = -margins.x - margins.width;
    mPosition.x = margins.x + mSizeDelta.x * mPivot.x;
  }
  if (mAnchorMin.y != mAnchorMax.y) {
    mSizeDelta.y = -margins.y - margins.height;
    mPosition.y = margins.y + mSizeDelta.y * mPivot.y;
  }
}
