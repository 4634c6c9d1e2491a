/*
 * Draws a value and its gain as two fills of one bar, the longer one reaching to their sum. The
 * texts change at once, while the fills take half a second.
 */
#include "features/collection/characters/power_progress_bar.h"

#include <algorithm>

#include "engine/rectangle.h"

REGISTER(PowerProgressBar, BaseController).Needs<Rectangle>();

void PowerProgressBar::SetValues(float progress1, float progress2, float max) {
  mOwn = progress1;
  mGain = progress2;
  mMax = max;
  Post({this, &PowerProgressBar::Refresh});
}

void PowerProgressBar::Refresh() {
  tvProgress1->SetText(ToParameter(mOwn + mGain));
  tvProgress2->SetVisible(mGain != 0);
  tvProgress2->SetText("+" + ToParameter(mGain));

  // Without a maximum there is nothing to divide by, and the bar stays empty.
  auto share = [this](float value) { return mMax > 0 ? std::clamp(value / mMax, 0.f, 1.f) : 0; };
  // With 45, a gain of 6 and a maximum of 60, the fills end at 0.75 and 0.85. They start from the
  // shares drawn last, even in the middle of an earlier growth.
  Vec2 start{mShownOwn, mShownWhole}, end{share(mOwn), share(mOwn + mGain)};
  mGrowth.Kill();
  mGrowth = Tween::Number(*this, 0, 1, 0.5f, [=, this](float way) {
    Vec2 now = Lerp(start, end, way);
    Show(now.x, now.y);
  });
}

void PowerProgressBar::Show(float own, float whole) {
  mShownOwn = own;
  mShownWhole = whole;
  const float RIM = 4, width = rtBg->GetSize().x - 2 * RIM;
  auto grow = [width](Image& fill, float share) {
    Rectangle& rect = *fill.GetNode().GetRectangle();
    fill.GetNode().SetActive(share > 0);
    // Never narrower than it is high, however small the share.
    rect.SetSize({std::max(rect.GetSize().y, width * share), rect.GetSize().y});  // round at both ends
  };
  grow(*imgProgress1, own);
  grow(*imgProgress2, whole);
  // Where there is no room behind the bar, the gain stands in its end.
  Rectangle& label = *tvProgress2->GetRectTransform();
  // With a width of 200, a label of 30 and a share of 0.9, x is 184 and room is 170, so the label
  // moves back to 154.
  float x = RIM + width * whole, room = width - label.GetSize().x;
  label.SetAnchoredPosition({x > room ? x - label.GetSize().x : x, 0});
}
