#pragma once

#include <functional>

#include "core/controller/base_controller.h"

// Shows any number of things one after the other, in a circle, with two slots that slide through a window:
//   1. The first slot stands in the window, the second where the layout has it: outside, to the right.
//   2. Every two seconds one slides out to the left while the other slides in.
//   3. The one that left gets the thing after the next, and waits on the right.
class CarouselMotion {
 public:
  explicit CarouselMotion(BaseController& owner) : mOwner(owner) {}

  void Remember(Node& slot1, Node& slot2);  // as the layout places them
  // `show` fills a slot with one of the `count` things.
  void Start(int count, std::function<void(Node& slot, int index)> show);

 private:
  void Slide();
  void Arrive();
  Node& GetSlot(int index) const { return *mSlots[index % 2]; }

  BaseController& mOwner;
  Handle<Node> mSlots[2];
  float mStartX = 0;
  int mIndex = 0, mCount = 0;  // the index goes on and on
  std::function<void(Node&, int)> mShow;
};
