#pragma once

#include "engine/loop.h"
#include "engine/pointer.h"

// A finger on the screen of a test. Each thing it does takes a frame, or as many as said.
class TestFinger {
 public:
  static constexpr float FRAME = 1 / 60.f;

  explicit TestFinger(int number = 0) : mNumber(number) {}

  void Press(Vec2 position) { Feed(TouchPhase::BEGAN, position), Loop::Frame(FRAME); }
  void MoveTo(Vec2 end, int frames = 1) {
    Vec2 start = mPosition;
    for (int i = 1; i <= frames; i++) {
      Feed(TouchPhase::MOVED, Lerp(start, end, float(i) / float(frames)));
      Loop::Frame(FRAME);
    }
  }
  void Release() { Feed(TouchPhase::ENDED, mPosition), Loop::Frame(FRAME); }
  void Tap(Vec2 position) { Press(position), Release(); }
  void Drag(Vec2 start, Vec2 end, int frames) { Press(start), MoveTo(end, frames), Release(); }

  // Without a frame, for several fingers at once.
  void Feed(TouchPhase phase, Vec2 position) { Pointer::Feed(phase, mPosition = position, mNumber); }

 private:
  int mNumber;
  Vec2 mPosition;
};
