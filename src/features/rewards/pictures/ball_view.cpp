/*
 * Rolls a ball on the canvas and gives it the skin for a key or the player's own.
 */
#include "features/rewards/pictures/ball_view.h"

#include "engine/clock.h"
#include "engine/rectangle.h"
#include "model/collection/item_records.h"
#include "model/known.h"

REGISTER(BallGraphic, Graphic);
REGISTER(BallView, View);

namespace {

constexpr float PICTURE_WIDTH = 2.29f;  // of a ball with its outline, in radii

}  // namespace

// Scaled by the frame's time, so the speed doesn't depend on the frame rate: 60 degrees a second
// is 1 degree in a sixtieth.
void BallGraphic::FrameUpdate() { Roll({1, 0.35f}, mSpeed * Clock::GetDelta()); }

void BallGraphic::Draw(Painter& painter) {
  // The outline must fit too: a rectangle 229 wide gives a radius of 100.
  const Rect place = GetNode().GetRectangle()->GetRect();
  if (mSkin) Paint(painter, *mSkin, place.Center(), place.width / PICTURE_WIDTH, GetColor());
}

void BallGraphic::CopyFrom(const Component& other) {
  Graphic::CopyFrom(other);
  auto& from = static_cast<const BallGraphic&>(other);
  // Graphic::CopyFrom doesn't cover the second base class, so the sphere's state is assigned
  // separately.
  static_cast<BallSphere&>(*this) = from;
  mSkin = from.mSkin;
  mSpeed = from.mSpeed;
}

void BallView::SetKey(const std::string& key) {
  GetSpriteFromAtlasAsync(key, AtlasType::GAME, true, [this](const SpritePtr& skin) {
    if (skin) ball->SetSprite(skin);
  });
}

void BallView::SetMine() {
  const Ref<InventoryItem> equipped = GetInventory()->GetEquippedBallInventoryItem();
  const Ref<Item> item = equipped ? equipped->GetItem() : nullptr;
  SetKey(item ? item->key : "ball_default");
}
