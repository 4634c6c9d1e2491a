/*
 * Shows a count, hides itself at zero and repeats a pulse while there is something to count.
 */
#include "ui/widgets/badge_view.h"

REGISTER(BadgeView, View);

void BadgeView::AssignObjects() {
  View::AssignObjects();
  mInitialScale = GetNode().GetScale();
}

void BadgeView::PrepareUi() {
  View::PrepareUi();
  SetCount(mCount);
  StartPulse();
}

void BadgeView::StartPulse() { InvokeRepeatingAction(5, {this, &BadgeView::PlayPulseAnimation}, true); }

void BadgeView::SetCount(int count) {
  // Compared before mCount is overwritten: 0 to 3 restarts the pulse, 3 to 4 leaves its rhythm
  // alone.
  bool isNews = mCount <= 0 && count > 0;
  mCount = count;
  SetVisible(count > 0);
  textView->SetText(ToParameter(count));
  if (isNews && IsOnStartCalled()) StartPulse();
}

void BadgeView::PlayPulseAnimation() {
  if (mCount <= 0) return;
  Tween::Kill(GetNode());
  // A killed punch may leave the node half grown, so the next starts from the initial scale.
  GetNode().SetScale(mInitialScale);
  Tween::PunchScale(GetNode(), mInitialScale * 0.25f, 0.25f).Loops(2);
}
