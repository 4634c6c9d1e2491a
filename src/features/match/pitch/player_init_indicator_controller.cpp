#include "features/match/pitch/player_init_indicator_controller.h"

#include "model/account/user_records.h"

REGISTER(PlayerInitIndicatorController, BaseController);

void PlayerInitIndicatorController::SetPlayer(const Ref<Player>& player) {
  mPlayer = player;
  if (player && player->IsMe()) {
    Post({this, &PlayerInitIndicatorController::StartAnimation}, false);
  } else {
    GetNode().SetActive(false);
  }
}

void PlayerInitIndicatorController::OnGameMatchStarting() {
  if (mPlayer && mPlayer->IsMe()) StartAnimation();
}

void PlayerInitIndicatorController::StartAnimation() {
  GetNode().SetActive(true);
  Tween::Kill(*srArrow);
  srArrow->SetLocalPosition({});
  Tween::LocalPosition(*srArrow, {0, -1}, 0.4f)
      .Ease(Ease::IN_QUART)
      .Loops(10, Tween::YOYO)
      .OnComplete([this] { GetNode().SetActive(false); });
}
