#pragma once

#include "features/passes/road_reward_view.h"
#include "model/passes/records.h"
#include "ui/base_list_item_layout.h"
#include "ui/widgets/text_view.h"

// A step of the pass. Either track may have nothing there.
struct PassListItem {
  int index;      // from 0
  bool isFilled;  // reached
  Ref<PassRoadReward> premiumReward, freeReward;
};

// One present of it.
class PassRewardItemLayout final : public BaseController {
 public:
  void SetData(const Ref<PassRoadReward>& reward);

  void Hear(Ears& on) override;
  void SetListeners() override;

 private:
  void RefreshLayout();
  void Tap();

  Child<RoadRewardView> view{this, ""};
  Child<Node> trLock{this, "Lock"}, trFx1{this, "Fx1"};
  Child<Image> imgDivider{this, "Divider"};

  Ref<PassRoadReward> mPassRoadReward;
};

// A column of the pass's road.
class PassListItemLayout final : public BaseListItemLayout {
 public:
  void SetData(const PassListItem& item);

 private:
  Child<PassRewardItemLayout> premiumRewardItemLayout{this, "Premium"}, freeRewardItemLayout{this, "Free"};
  Child<TextView> tvStep{this, "Step/Text"};
  Child<Node> imgStepFilledBg{this, "Step/FilledBg"};
};
