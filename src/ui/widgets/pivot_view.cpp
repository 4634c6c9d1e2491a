#include "ui/widgets/pivot_view.h"

#include <algorithm>
#include <cmath>

REGISTER(PivotView, View);

void PivotView::PrepareUi() {
  View::PrepareUi();
  Place({0, 0}, false);
}

void PivotView::SetPivot(float x, float y, bool isTriggerListener) {
  Post([=, this] { Place({x, y}, isTriggerListener); });
}

// A finger beyond the pad's circle keeps the handle on its rim.
void PivotView::Follow(Vec2 screenPosition) {
  Rect rect = GetRectTransform()->GetRect();
  Vec2 point = GetNode().GetTransform().Inverse() * screenPosition - rect.Center();
  float radius = rect.width / 2, length = point.Length();
  if (length > radius) point = point * (radius / length);
  Place(point / (rect.Size() / 2), true);
}

void PivotView::Place(Vec2 pivot, bool isTriggerListener) {
  pivot = {std::clamp(pivot.x, -1.f, 1.f), std::clamp(pivot.y, -1.f, 1.f)};
  rtHandle->SetAnchoredPosition(pivot * (GetRectTransform()->GetSize() / 2));
  auto part = [](float share) { return ToParameter(int(std::nearbyint(50 * share))); };
  tvAngle->SetText("(" + part(pivot.x) + "," + part(pivot.y) + ")");
  if (isTriggerListener && mListener) mListener->OnPivotChanged(pivot);
}
