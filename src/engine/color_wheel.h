#pragma once

#include <functional>

#include "engine/hsv.h"
#include "engine/pointer.h"

class Slider;

// Lets the player pick a colour. Its children: "Wheel", a round picture with the hues around a white middle
// (sprites/color_wheel), in it "Handle", which stands on the colour; and "Brightness", a Slider from 0 to 1.
class ColorWheel final : public Component, public PressHandler, public DragHandler {
 public:
  Color GetColor() const { return mHsv.ToColor(); }
  void SetColor(const Color& color);  // tells the listener of a change, as picking does
  void SetOnChanged(std::function<void(const Color&)> listener) { mListener = std::move(listener); }

  void Created() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override { PickAt(event.position); }
  bool WantsDrag(const PointerEvent& event) const override { return IsOnWheel(event.pressPosition); }

 private:
  Vec2 FindPlace(Vec2 screenPosition) const;  // on the wheel, whose radius is 1
  bool IsOnWheel(Vec2 screenPosition) const { return FindPlace(screenPosition).Length() <= 1; }
  void PickAt(Vec2 screenPosition);
  void Pick(const Hsv& hsv);
  void Show();

  Handle<Node> mWheel;
  Handle<Slider> mBrightness;
  Hsv mHsv;
  std::function<void(const Color&)> mListener;
};
