/*
 * Slides two slots in turn through a window, on a repeating action of the owner. Remember has to
 * come before Start, which needs the slots and the waiting position. Slide moves both slots, and
 * Arrive then advances mIndex and refills the one that left.
 */
#include "ui/widgets/carousel_motion.h"

#include "core/tools/layout_extension.h"
#include "engine/rectangle.h"

void CarouselMotion::Remember(Node& slot1, Node& slot2) {
  mSlots[0] = slot1;
  mSlots[1] = slot2;
  mStartX = slot2.GetRectangle()->GetAnchoredPosition().x;
}

void CarouselMotion::Start(int count, std::function<void(Node&, int)> show) {
  mShow = std::move(show);
  mCount = count;
  mIndex = 0;
  for (const Handle<Node>& slot : mSlots) Tween::Kill(*slot);
  SetAnchoredPositionX(mSlots[0], 0);
  SetAnchoredPositionX(mSlots[1], mStartX);
  // Otherwise a second Start would keep the old timer, even for a single thing that mustn't slide.
  mOwner.CancelRepeatingAction({this, &CarouselMotion::Slide});
  if (count > 0) mShow(GetSlot(0), 0);
  if (count < 2) return;
  mShow(GetSlot(1), 1);
  mOwner.InvokeRepeatingAction(2, {this, &CarouselMotion::Slide});
}

void CarouselMotion::Slide() {
  Node &leaving = GetSlot(mIndex), &coming = GetSlot(mIndex + 1);
  Tween::Kill(leaving);
  Tween::Kill(coming);
  SetAnchoredPositionX(coming, mStartX);
  Tween::AnchoredX(leaving, -mStartX, 0.5f).Ease(Ease::IN_OUT_CUBIC);
  Tween::AnchoredX(coming, 0, 0.5f)
      .Ease(Ease::IN_OUT_CUBIC)
      .BoundTo(mOwner)
      .OnComplete({this, &CarouselMotion::Arrive});
}

void CarouselMotion::Arrive() {
  Node& left = GetSlot(mIndex);
  mIndex++;
  // With three things, the first arrival makes mIndex 1, and the slot that left gets (1 + 1) % 3 =
  // 2. Slide puts it back on the right before it comes in.
  mShow(left, (mIndex + 1) % mCount);
}
