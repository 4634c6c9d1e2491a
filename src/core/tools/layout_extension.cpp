#include "core/tools/layout_extension.h"

#include <cmath>

#include "core/tools/ui_utils.h"
#include "engine/canvas.h"
#include "engine/label.h"
#include "engine/layout.h"
#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/shape_graphic.h"

Rectangle* ViewTarget::GetRectangle() const { return mNode ? mNode->GetRectangle() : nullptr; }

// ---- Places

void MatchPosition(ViewTarget target, ViewTarget other, Vec3 offset) {
  if (target && other) target->SetPosition(other->GetPosition() + offset * target->GetWorldScale().x);
}

void SetPivotSamePosition(ViewTarget target, Vec2 pivot) {
  Rectangle* rectangle = target.GetRectangle();
  if (!rectangle) return;
  Vec2 moved = target->GetLocalTransform() * (rectangle->GetSize() * (pivot - rectangle->GetPivot()));
  float z = target->GetLocalPosition().z;
  rectangle->SetPivot(pivot);
  target->SetLocalPosition({moved, z});
}

void SetLocalPosition(ViewTarget target, float x, float y) {
  if (target) target->SetLocalPosition({x, y});
}
void SetLocalPositionX(ViewTarget target, float x) {
  if (target) target->SetLocalPosition({x, target->GetLocalPosition().y});
}
void SetLocalPositionY(ViewTarget target, float y) {
  if (target) target->SetLocalPosition({target->GetLocalPosition().x, y});
}

void SetAnchoredPosition(ViewTarget target, float x, float y) {
  if (Rectangle* rectangle = target.GetRectangle()) rectangle->SetAnchoredPosition({x, y});
}
void SetAnchoredPositionX(ViewTarget target, float x) {
  if (Rectangle* rectangle = target.GetRectangle()) {
    rectangle->SetAnchoredPosition({x, rectangle->GetAnchoredPosition().y});
  }
}
void SetAnchoredPositionY(ViewTarget target, float y) {
  if (Rectangle* rectangle = target.GetRectangle()) {
    rectangle->SetAnchoredPosition({rectangle->GetAnchoredPosition().x, y});
  }
}

void SetPositionX(ViewTarget target, float x) {
  if (!target) return;
  Vec3 position = target->GetPosition();
  target->SetPosition({x, position.y, position.z});
}
void SetPositionY(ViewTarget target, float y) {
  if (!target) return;
  Vec3 position = target->GetPosition();
  target->SetPosition({position.x, y, position.z});
}
void SetPositionZ(ViewTarget target, float z) {
  if (target) target->SetPosition({target->GetPosition().XY(), z});
}

Vec2 GetLocalPositionByRectTransform(const Rectangle& rectangle, const Rectangle& target) {
  return target.GetNode().GetTransform().Inverse() * rectangle.GetNode().GetPosition().XY();
}

Rect GetScreenCoordinatesAsRect(const Rectangle& rectangle) {
  Vec2 corner = rectangle.GetWorldCorners()[0];
  return {corner.x, corner.y, UIUtils::GetWidth(rectangle), UIUtils::GetHeight(rectangle)};
}

// ---- Sizes

void SetScale(ViewTarget target, float factor) {
  if (target) target->SetScale(factor);
}
void SetLocalScaleX(ViewTarget target, float x) {
  if (target) target->SetScale({x, target->GetScale().y});
}
void SetLocalScaleY(ViewTarget target, float y) {
  if (target) target->SetScale({target->GetScale().x, y});
}

void SetLeft(ViewTarget target, float left) {
  if (Rectangle* r = target.GetRectangle()) r->SetOffsets({left, r->GetOffsetMin().y}, r->GetOffsetMax());
}
void SetBottom(ViewTarget target, float bottom) {
  if (Rectangle* r = target.GetRectangle()) r->SetOffsets({r->GetOffsetMin().x, bottom}, r->GetOffsetMax());
}
void SetRight(ViewTarget target, float right) {
  if (Rectangle* r = target.GetRectangle()) r->SetOffsets(r->GetOffsetMin(), {-right, r->GetOffsetMax().y});
}
void SetTop(ViewTarget target, float top) {
  if (Rectangle* r = target.GetRectangle()) r->SetOffsets(r->GetOffsetMin(), {r->GetOffsetMax().x, -top});
}

void SetWidth(ViewTarget target, float width) { SetSize(target, width, GetSize(target).y); }
void SetHeight(ViewTarget target, float height) { SetSize(target, GetSize(target).x, height); }
void SetSize(ViewTarget target, float width, float height) {
  if (Rectangle* rectangle = target.GetRectangle()) rectangle->SetSizeDelta({width, height});
}
Vec2 GetSize(ViewTarget target) {
  Rectangle* rectangle = target.GetRectangle();
  return rectangle ? rectangle->GetSizeDelta() : Vec2{};
}

void RebuildLayout(ViewTarget target) {
  if (target.GetRectangle()) Layout::Rebuild(*target);
}

// ---- What is seen and touched

void SetActive(ViewTarget target, bool isActive) {
  if (target) target->SetActive(isActive);
}

void SetVisibility(ViewTarget target, bool isVisible) {
  auto* fader = target ? target->GetComponent<GroupFader>() : nullptr;
  if (!fader) return SetActive(target, isVisible);
  if (isVisible && target.IsComponent()) target->SetActive(true);
  fader->alpha = isVisible ? 1 : 0;
  fader->blocksTouches = isVisible;
}

void SetVisibility(ViewTarget target, float alpha) {
  if (auto* fader = target ? target->GetComponent<GroupFader>() : nullptr) fader->alpha = alpha;
}
void SetInteractable(ViewTarget target, bool isInteractable) {
  if (auto* fader = target ? target->GetComponent<GroupFader>() : nullptr)
    fader->isInteractable = isInteractable;
}
void SetBlockRaycast(ViewTarget target, bool isBlocking) {
  if (auto* fader = target ? target->GetComponent<GroupFader>() : nullptr) fader->blocksTouches = isBlocking;
}

void SetCanvasVisibility(ViewTarget target, bool isVisible) {
  if (!target) return;
  auto& canvas = target->EnsureComponent<Canvas>();
  canvas.SetEnabled(isVisible);
  canvas.SetTouchable(isVisible);
}

// ---- Colours

void SetColorHex(Graphic& graphic, std::string_view hex) { graphic.SetColor(UIUtils::HexToColor(hex)); }
void SetColorHex(Label& label, std::string_view hex) {
  label.SetColor(UIUtils::HexToColor(hex.empty() ? "FFFFFF" : hex));
}

// The other channels are kept in 8 bits too.
void SetAlpha(CircleGraphic& circle, float alpha) {
  auto round = [](float channel) { return std::round(channel * 255) / 255; };
  Color color = circle.GetColor();
  float rest = float(int64_t(alpha) & 255);
  circle.SetColor({round(color.r), round(color.g), round(color.b), rest / 255});
}
