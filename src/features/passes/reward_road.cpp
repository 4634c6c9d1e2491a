#include "features/passes/reward_road.h"

#include "engine/rectangle.h"

REGISTER(RewardRoad, RecyclerView).Set("column", &RewardRoad::columnWidth);

void RewardRoad::SetBar(Node& bar, float column, bool isEnd) {
  Rectangle& rectangle = *bar.GetRectangle();
  const float before = -rectangle.GetAnchoredPosition().x;
  rectangle.SetSizeDelta({before + GetX(column) + (isEnd ? before : 0), rectangle.GetSizeDelta().y});
}

void RewardRoad::SetMarker(Node& marker, float column) {
  Rectangle& rectangle = *marker.GetRectangle();
  rectangle.SetAnchoredPosition({GetX(column), rectangle.GetAnchoredPosition().y});
}

void RewardRoad::CopyFrom(const Component& other) {
  RecyclerView::CopyFrom(other);
  columnWidth = static_cast<const RewardRoad&>(other).columnWidth;
}
