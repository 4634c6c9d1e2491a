#pragma once

#include "engine/component.h"
#include "engine/math.h"
#include "engine/screen.h"

// Keeps its rectangle out of the notch and the round corners: on the sides, above and below, or on all.
class SafeAreaLayout final : public Component {
 public:
  bool vertical = false, horizontal = true;

  void Created() override;
  void FrameUpdate() override;

 private:
  void Apply();

  Orientation mLastOrientation = Orientation::UNKNOWN;
  Rect mSafeArea;
  Vec2 mScreenSize;
};
