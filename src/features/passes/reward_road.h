#pragma once

#include "features/passes/road_place.h"
#include "ui/recycler_view.h"

// A road of presents: a horizontal list with a column a step. What lies behind the columns, like bars and markers,
// stands in its "Content" and moves with them:
//
//   <RewardRoad name="Rewards" column="505" axis="horizontal">
//     <Node name="Content"><Image name="Bar" style="road-bar"/></Node>
//   </RewardRoad>
class RewardRoad final : public RecyclerView {
 public:
  float columnWidth = 500;

  // A bar comes from far outside, and goes on there when the last step is reached.
  void SetBar(Node& bar, float column, bool isEnd);
  void SetMarker(Node& marker, float column);

  void CopyFrom(const Component& other) override;

 private:
  float GetX(float column) const { return paddingStart + (column + 0.5f) * columnWidth; }
};
