/*
 * Queues a reveal of the goal celebrations in a reward and creates the animated view of each. Show
 * takes the celebrations out first and queues nothing when there are none. The fill function
 * stores them and picks title and pack.
 */
#include "features/rewards/dialogs/goal_celebration_reward_dialog.h"

#include "core/tools/string_key.h"
#include "features/rewards/pictures/effect_views.h"
#include "features/rewards/reward_row.h"
#include "model/rewards/records.h"

REGISTER(GoalCelebrationRewardDialog, RevealDialog);

void GoalCelebrationRewardDialog::Show(BaseActivity& activity, const Ref<Reward>& reward,
                                       int dialogQueueGroup) {
  const std::vector<GoalCelebrationReward> celebrations = reward->GetGcRewards();
  if (celebrations.empty()) return;
  Queue<GoalCelebrationRewardDialog>(activity, dialogQueueGroup, [=](GoalCelebrationRewardDialog& dialog) {
    dialog.mGoalCelebrationRewards = celebrations;
    dialog.SetTitle(StringKey::GOAL_CELEBRATION_REWARD_DIALOG_TITLE_SINGLE,
                    StringKey::GOAL_CELEBRATION_REWARD_DIALOG_TITLE_MULTI);
    // The lambda holds its own reference to the reward, as the product type is read when it runs.
    // A celebration that came without a pack is revealed from the common one.
    const PackType* pack = reward->GetFirstItemProductType()->packType;
    dialog.SetPack(pack == PackType::NONE ? *PackType::GC_PACK_COMMON : *pack);
  });
}

Node& GoalCelebrationRewardDialog::CreateReward(Node& parent, int index) {
  const GoalCelebration& celebration = mGoalCelebrationRewards[size_t(index)].goalCelebration;
  return GoalCelebrationView::Create(parent, celebration.key, {400, 400}).GetNode();
}

RewardRow& GoalCelebrationRewardDialog::CreateRow(Node& content, int index) {
  const GoalCelebrationReward& reward = mGoalCelebrationRewards[size_t(index)];
  RewardRow& row = RewardRow::Create(content, reward);
  // The same effect as in CreateReward, in a smaller square for the row's preview.
  GoalCelebrationView::Create(row.GetPreview(), reward.goalCelebration.key, {280, 280});
  return row;
}
