#include "features/rewards/dialogs/box_reward_dialog.h"

#include <algorithm>

#include "features/rewards/pictures/reward_item_layout.h"
#include "features/rewards/reward_row.h"
#include "model/collection/item_types.h"
#include "model/rewards/records.h"
#include "model/shop/records.h"
#include "ui/fx.h"

REGISTER(BoxRewardDialog, RevealDialog);

namespace {

// A tile that swells when its moment comes.
class BoxRow final : public RewardRow {
 public:
  void PlayIncreaseAnim() override {
    Fx::Punch(GetNode(), 0.2f);
    FinishSoon();
  }
};
REGISTER(BoxRow, RewardRow);

}  // namespace

void BoxRewardDialog::Show(BaseActivity& activity, const Ref<Reward>& reward, int dialogQueueGroup) {
  std::vector<Ref<Reward>> known;
  std::ranges::copy_if(reward->boxRewards, std::back_inserter(known),
                       [](const Ref<Reward>& content) { return content->GetProductType(); });
  if (known.empty()) return;
  Queue<BoxRewardDialog>(activity, dialogQueueGroup, [=](BoxRewardDialog& dialog) {
    dialog.SetBox(*BoxType::GetById(reward->GetBox()->type));
    dialog.mRewards = known;
  });
}

Node& BoxRewardDialog::CreateReward(Node& parent, int index) {
  return RewardItemLayout::Create(parent, *mRewards[size_t(index)]).GetNode();
}

RewardRow& BoxRewardDialog::CreateRow(Node& content, int index) {
  auto& row = CreatePrefab<BoxRow>(&content);
  RewardItemLayout::Create(row.GetPreview(), *mRewards[size_t(index)]);
  return row;
}
