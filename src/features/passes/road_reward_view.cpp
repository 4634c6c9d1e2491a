#include "features/passes/road_reward_view.h"

#include "engine/canvas.h"
#include "engine/rectangle.h"
#include "features/rewards/pictures/reward_item_layout.h"
#include "model/passes/records.h"

REGISTER(RoadRewardView, View);

void RoadRewardView::PrepareUi() {
  View::PrepareUi();
  SetClickScaleAnimationEnabled(false);
  btnClaim->StartFlashAnimation();
}

void RoadRewardView::SetOnTap(const Action& action) {
  SetOnClickAction(action);
  btnClaim->SetOnClickAction(action);
}

void RoadRewardView::Show(const RoadReward& reward, bool isClaimable, const std::string& ground) {
  imgBg->GetNode().SetActive(!ground.empty());
  trRays->SetActive(!ground.empty());
  if (!ground.empty()) imgBg->SetSprite(GetSpriteFromAtlas(ground, AtlasType::UI));
  trClaimed->SetActive(reward.isCollected);
  btnClaim->SetVisible(isClaimable);
  trLight->SetActive(isClaimable);

  // The button needs room.
  auto& rewardItemLayout = Find<RewardItemLayout>("RewardItemLayout");
  Node& tile = rewardItemLayout.GetNode();
  tile.SetScale(isClaimable ? 0.82f : 1.15f);
  tile.GetRectangle()->SetAnchoredPosition({0, isClaimable ? 72.f : 6.f});
  rewardItemLayout.SetData(reward.GetOffer(), reward.GetItem(), reward.GetProductType(), reward.count);

  mClaimAnimation.Kill();
  GetNode().SetScale(1);
  if (isClaimable)
    mClaimAnimation =
        Tween::Scale(GetNode(), 1.025f, 0.5f).Ease(Ease::LINEAR).Loops(Tween::ENDLESS, Tween::YOYO);
}
