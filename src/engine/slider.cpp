#include "engine/slider.h"

#include <algorithm>
#include <cmath>

#include "engine/node.h"
#include "engine/rectangle.h"

REGISTER(Slider, LayoutRule)
    .Set("min", &Slider::SetMin)
    .Set("max", &Slider::SetMax)
    .Set("value", &Slider::SetValue)
    .Set("interactable", &Slider::SetInteractable);

void Slider::SetValue(float value) {
  value = std::max(mMin, std::min(value, mMax));
  if (value == mValue || std::isnan(value)) return;
  mValue = value;
  if (mListener) mListener(value);
}

void Slider::SetMin(float min) {
  mMin = min;
  SetValue(mValue);
}

void Slider::SetMax(float max) {
  mMax = max;
  SetValue(mValue);
}

// ---- Fingers

void Slider::MoveTo(float x) {
  Track track = GetTrack();
  if (mIsInteractable && track.length > 0) SetValue(Lerp(mMin, mMax, (x - track.start) / track.length));
}

void Slider::OnPointerClick(const PointerEvent& event) {
  MoveTo((GetNode().GetTransform().Inverse() * event.position).x);
}

bool Slider::WantsDrag(const PointerEvent& event) const {
  Vec2 way = event.position - event.pressPosition;
  return mIsInteractable && std::abs(way.x) >= std::abs(way.y);
}

// Taken by its handle, the value doesn't jump to the finger.
void Slider::OnDragBegin(const PointerEvent& event) {
  Node* handle = GetNode().FindChild("Handle");
  mGrip = 0;
  if (!handle || !handle->GetRectangle()->ContainsWorldPoint(event.pressPosition)) return;
  mGrip = handle->GetLocalPosition().x - (GetNode().GetTransform().Inverse() * event.pressPosition).x;
}

void Slider::OnDrag(const PointerEvent& event) {
  MoveTo((GetNode().GetTransform().Inverse() * event.position).x + mGrip);
}

// ---- What is seen

// Between the left edge of the fill and as much on the other side.
Slider::Track Slider::GetTrack() const {
  Rect rect = GetNode().GetRectangle()->GetRect();
  const Node* fill = GetNode().FindChild("Fill");
  float margin = fill ? fill->GetRectangle()->GetOffsetMin().x : 0;
  return {rect.x + margin, rect.width - 2 * margin};
}

void Slider::PlaceChildren(Axis axis, bool isForced) {
  if (axis != HEIGHT) return;
  Track track = GetTrack();
  float share = GetShare();
  if (Node* node = GetNode().FindChild("Fill")) {
    Rectangle& fill = *node->GetRectangle();
    float least = std::min(fill.GetSize().y, track.length);  // so that both its ends stay round
    float width = std::max(track.length * share, least);
    fill.SetAnchors({0, fill.GetAnchorMin().y}, {0, fill.GetAnchorMax().y});
    fill.SetOffsets(fill.GetOffsetMin(), {fill.GetOffsetMin().x + width, fill.GetOffsetMax().y});
    node->SetScale(share > 0 ? 1 : 0);
  }
  if (Node* handle = GetNode().FindChild("Handle")) {
    Vec3 position = handle->GetLocalPosition();
    handle->SetLocalPosition({track.start + track.length * share, position.y, position.z});
  }
}

void Slider::CopyFrom(const Component& other) {
  auto& from = static_cast<const Slider&>(other);
  mMin = from.mMin;
  mMax = from.mMax;
  mValue = from.mValue;
  mIsInteractable = from.mIsInteractable;
}
