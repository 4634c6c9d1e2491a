#include "features/match/pitch/ball_background_controller.h"

#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"

REGISTER(BallBackgroundController, BaseController);

void BallBackgroundController::OnStart() {
  BaseController::OnStart();
  mBallController = FindInParent<BallController>();
  const User* me = GetUser();
  const Ref<InventoryItem> equipped =
      me && me->inventory ? me->inventory->GetEquippedBallInventoryItem() : nullptr;
  const Ref<Item> item = equipped ? equipped->GetItem() : nullptr;
  SpritePtr sprite = item ? GetSpriteFromAtlas(item->key, AtlasType::GAME) : nullptr;
  mSkin->SetSprite(sprite ? sprite : GetSpriteFromAtlas("ball_default", AtlasType::GAME));
}

void BallBackgroundController::OnFixedUpdate() {
  BaseController::OnFixedUpdate();
  const float speed = mBallController->GetSpeed();
  mSkin->Spin(mBallController->GetAngularVelocity() * ANGULAR_VELOCITY_ROTATION_SPEED);
  if (speed > 0.00001f) {
    mSkin->Roll(mBallController->GetVelocity() / speed, speed * MOVEMENT_ROTATION_SPEED);
  }
}

// The farther the ball is from the middle of the field, the farther its shadow falls outwards.
void BallBackgroundController::OnLateUpdate() {
  BaseController::OnLateUpdate();
  trShadow->SetActive(GetAppSettings()->gameEffect);
  const Vec2 half = MapController::instance->GetPitch().ballAreaSize / 2;
  trShadow->SetLocalPosition(mBallController->GetPosition() / half * 0.5f);
}
