#include "features/rewards/dialogs/ball_reward_dialog.h"

#include "core/tools/string_key.h"
#include "features/rewards/pictures/ball_view.h"
#include "features/rewards/reward_row.h"
#include "model/rewards/records.h"
#include "ui/widgets/addressable_image_view.h"

REGISTER(BallRewardDialog, RevealDialog);

void BallRewardDialog::Show(BaseActivity& activity, const Ref<Reward>& reward, int dialogQueueGroup) {
  const std::vector<BallReward> balls = reward->GetBallRewards();
  if (balls.empty()) return;
  Queue<BallRewardDialog>(activity, dialogQueueGroup, [=](BallRewardDialog& dialog) {
    dialog.mBallRewards = balls;
    dialog.SetTitle(StringKey::BALL_REWARD_DIALOG_TITLE_SINGLE_BALL,
                    StringKey::BALL_REWARD_DIALOG_TITLE_MULTI_BALLS);
    const PackType* pack = reward->GetFirstItemProductType()->packType;
    dialog.SetPack(pack == PackType::NONE ? *PackType::BALL_PACK_COMMON : *pack);
  });
}

Node& BallRewardDialog::CreateReward(Node& parent, int index) {
  const Ball& ball = mBallRewards[size_t(index)].ball;
  return AddressableImageView::Create(parent, ball.key + "_ui", 350, 350).GetNode();
}

RewardRow& BallRewardDialog::CreateRow(Node& content, int index) {
  const BallReward& reward = mBallRewards[size_t(index)];
  RewardRow& row = RewardRow::Create(content, reward);
  auto& ball = CreatePrefab<BallView>(&row.GetPreview());
  ball.GetRectTransform()->SetSizeDelta({300, 300});
  ball.SetKey(reward.ball.key);
  row.GetPreview().SetActive(false);  // until its moment
  return row;
}
