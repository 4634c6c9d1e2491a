#include "engine/color_wheel.h"

#include <algorithm>
#include <cmath>

#include "engine/graphic.h"
#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/slider.h"

REGISTER(ColorWheel, Component).Needs<Rectangle>();

namespace {

const float TURN = 2 * 3.14159265f;

}  // namespace

void ColorWheel::Created() {
  mWheel = GetNode().FindChild("Wheel");
  Node* brightness = GetNode().FindChild("Brightness");
  mBrightness = brightness ? brightness->GetComponent<Slider>() : nullptr;
  if (mBrightness) {
    mBrightness->SetValue(mHsv.value);
    mBrightness->SetOnValueChanged([this](float value) { Pick({mHsv.hue, mHsv.saturation, value}); });
  }
  Show();
}

void ColorWheel::SetColor(const Color& color) {
  Hsv hsv = Hsv::Of(color);
  if (hsv.saturation == 0) hsv.hue = mHsv.hue;  // greys have none: it stays for when the colour comes back
  Pick(hsv);
}

Vec2 ColorWheel::FindPlace(Vec2 screenPosition) const {
  Rect rect = mWheel->GetRectangle()->GetRect();
  return (mWheel->GetTransform().Inverse() * screenPosition - rect.Center()) / (rect.width / 2);
}

void ColorWheel::OnPointerDown(const PointerEvent& event) {
  if (IsOnWheel(event.position)) PickAt(event.position);
}

void ColorWheel::PickAt(Vec2 screenPosition) {
  Vec2 place = FindPlace(screenPosition);
  float hue = std::atan2(place.y, place.x) / TURN;
  float value = mHsv.value > 0 ? mHsv.value : 1;  // or every place of the wheel would stay black
  Pick({hue - std::floor(hue), std::min(place.Length(), 1.f), value});
}

void ColorWheel::Pick(const Hsv& hsv) {
  Color before = GetColor();
  mHsv = hsv;
  if (mBrightness) mBrightness->SetValue(hsv.value);
  Show();
  if (mListener && GetColor() != before) mListener(GetColor());
}

void ColorWheel::Show() {
  if (!mWheel) return;
  float light = mHsv.value;
  if (auto* picture = mWheel->GetComponent<Graphic>()) picture->SetColor({light, light, light, 1});
  if (Node* handle = mWheel->FindChild("Handle")) {
    float radius = mWheel->GetRectangle()->GetSize().x / 2 * mHsv.saturation, angle = mHsv.hue * TURN;
    handle->GetRectangle()->SetAnchoredPosition({radius * std::cos(angle), radius * std::sin(angle)});
  }
}
