/*
 * Turns a drag or release on the dial into an angle, and moves the handle and the text to match.
 */
#include "ui/widgets/angle_view.h"

#include <cmath>

#include "engine/rectangle.h"

REGISTER(AngleView, View);

namespace {

const float DEGREE = 3.14159265f / 180;
const float RIM = 11;  // from the dial's edge to the middle of its ring

}  // namespace

// With x first, the angle grows clockwise from the top: pointing right is a quarter turn, pointing
// left minus a quarter.
int AngleView::PrepareAngle(Vec2 direction) { return int(std::atan2(direction.x, direction.y) / DEGREE); }

void AngleView::PrepareUi() {
  View::PrepareUi();
  SetAngle(mAngle);
}

void AngleView::Follow(Vec2 screenPosition) {
  Vec2 middle = GetRectTransform()->GetRect().Center();
  SetAngle(PrepareAngle(GetNode().GetTransform().Inverse() * screenPosition - middle));
}

void AngleView::SetAngle(int angle) {
  // Wraps negatives and full turns, then rounds down to a step: -87 becomes 273, then 270.
  angle = (angle % 360 + 360) % 360;
  angle -= angle % ANGLE_THRESHOLD;
  float radius = GetRectTransform()->GetSize().x / 2 - RIM, turned = float(angle) * DEGREE;
  rtHandle->SetAnchoredPosition({radius * std::sin(turned), radius * std::cos(turned)});
  tvAngle->SetText(ToParameter(angle));
  // Moves within one step redraw the dial but don't reach the listener.
  if (std::exchange(mAngle, angle) != angle && mListener) mListener->OnAngleChange(angle);
}
