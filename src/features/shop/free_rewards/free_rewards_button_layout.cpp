#include "features/shop/free_rewards/free_rewards_button_layout.h"

REGISTER(FreeRewardsButtonLayout, BaseController);

void FreeRewardsButtonLayout::OnStart() {
  BaseController::OnStart();
  CreateSequence()
      .Insert(2, Tween::Rotation(*trSpinWheel, 1080, 5).Ease(Ease::OUT_QUINT))
      .Insert(2, Tween::Scale(GetNode(), 1.03f, 0.5f).Ease(Ease::OUT_QUART))
      .Insert(5, Tween::Scale(GetNode(), 1, 0.5f).Ease(Ease::IN_QUART))
      .Loops(Tween::ENDLESS);
}
