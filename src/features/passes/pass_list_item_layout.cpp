#include "features/passes/pass_list_item_layout.h"

#include "core/controller/ears.h"
#include "features/passes/pass_dialog.h"
#include "features/passes/pass_manager.h"
#include "model/shop/product_types.h"
#include "model/shop/types.h"
#include "ui/base_activity.h"

REGISTER(PassListItemLayout, BaseListItemLayout);
REGISTER(PassRewardItemLayout, BaseController).Needs<RoadRewardView>();

void PassListItemLayout::SetData(const PassListItem& item) {
  premiumRewardItemLayout->SetData(item.premiumReward);
  freeRewardItemLayout->SetData(item.freeReward);
  tvStep->SetText(std::to_string(item.index + 1));
  imgStepFilledBg->SetActive(item.isFilled);
}

void PassRewardItemLayout::Hear(Ears& on) {
  on(PassManager::EVENT_PASS_REWARD_CLAIMED, [this](const Ref<PassRoadReward>& claimed) {
    if (claimed == mPassRoadReward) RefreshLayout();
  });
}

void PassRewardItemLayout::SetListeners() {
  BaseController::SetListeners();
  view->SetOnTap({this, &PassRewardItemLayout::Tap});
}

void PassRewardItemLayout::SetData(const Ref<PassRoadReward>& reward) {
  mPassRoadReward = reward;
  const bool isThere = reward && (reward->GetItem() || reward->GetOffer());
  GetNode().SetActive(isThere);
  if (isThere) Post({this, &PassRewardItemLayout::RefreshLayout});
}

// Its ground says which track it is of. What moves in its own light stands on a dark one.
void PassRewardItemLayout::RefreshLayout() {
  const PassManager& manager = *PassManager::GetInstance();
  const bool isPremium = mPassRoadReward->passType != PassType::FREE;
  const ProductType* type = mPassRoadReward->GetProductType();
  const bool isEffect = type && (type->IsGc() || type->IsGoalExplosion());
  const bool isDark = isEffect || (type && type->IsGoalEmoji());
  const std::string track = isPremium ? "premium" : "free";
  trFx1->SetActive(isPremium && !isEffect);
  trLock->SetActive(isPremium && !manager.IsPremium());
  imgDivider->SetSprite(GetSpriteFromAtlas("pass_item_divider_" + track, AtlasType::UI));
  view->Show(*mPassRoadReward, manager.IsClaimable(*mPassRoadReward),
             "pass_item_bg_" + track + (isDark ? "_black" : ""));
}

void PassRewardItemLayout::Tap() {
  PassManager& manager = *PassManager::GetInstance();
  if (manager.IsClaimable(*mPassRoadReward)) return manager.ClaimReward(*mPassRoadReward);
  if (mPassRoadReward->passType == PassType::PREMIUM && !manager.IsPremium())
    PassDialog::Show(*GetActivity());
}
