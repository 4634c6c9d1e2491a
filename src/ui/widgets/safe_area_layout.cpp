#include "ui/widgets/safe_area_layout.h"

#include <algorithm>

#include "engine/node.h"
#include "engine/platform.h"
#include "engine/rectangle.h"

REGISTER(SafeAreaLayout, Component)
    .Needs<Rectangle>()
    .Set("vertical", &SafeAreaLayout::vertical)
    .Set("horizontal", &SafeAreaLayout::horizontal);

void SafeAreaLayout::Created() { Apply(); }

void SafeAreaLayout::FrameUpdate() {
  Vec2 screenSize{float(Screen::GetWidth()), float(Screen::GetHeight())};
  bool isSame = Screen::GetOrientation() == mLastOrientation && Screen::GetSafeArea() == mSafeArea &&
                screenSize == mScreenSize;
  if (!isSame) Apply();
}

void SafeAreaLayout::Apply() {
  mLastOrientation = Screen::GetOrientation();
  mSafeArea = Screen::GetSafeArea();
  mScreenSize = {float(Screen::GetWidth()), float(Screen::GetHeight())};
  Vec2 min = mSafeArea.Min() / mScreenSize, max = mSafeArea.Max() / mScreenSize;
  min.y =
      std::clamp(min.y - 0.02f, 0.f, 1.f);  // the line at the foot of a screen needs less than it is given
  if (!horizontal) min.x = 0, max.x = 1;
  if (!vertical) min.y = 0, max.y = 1;
  // These phones leave as much free on the side without a notch.
  if (Platform::GetDevice() == Device::IOS) {
    if (mLastOrientation == Orientation::LEFT && max.x < 1) {
      max.x = 0.98f;
    } else if (mLastOrientation == Orientation::RIGHT && min.x > 0) {
      min.x = 0.02f;
    }
  }
  GetNode().GetRectangle()->SetAnchors(min, max);
}
