/*
 * Moves and shrinks a node's rectangle while a banner is active and the canvas is no wider than
 * the limit, and puts it back when either ends. Refresh runs once as the objects are assigned and
 * again on each EVENT_BANNER_AD_HIDDEN.
 */
#include "features/ads/banner_room.h"

#include "core/controller/ears.h"
#include "engine/canvas.h"
#include "engine/rectangle.h"
#include "engine/screen.h"
#include "features/ads/ad_manager.h"
#include "features/ads/banner_ad_manager.h"
#include "ui/activity_type.h"

REGISTER(BannerRoom, BaseController)
    .Needs<Rectangle>()
    .Set("move", &BannerRoom::move)
    .Set("shrink", &BannerRoom::shrink)
    .Set("widest", &BannerRoom::widest);

void BannerRoom::AssignObjects() {
  BaseController::AssignObjects();
  Refresh();
}

// While a dialog hides the banner its place stays free, so that nothing jumps.
void BannerRoom::Hear(Ears& on) { on(BannerAdManager::EVENT_BANNER_AD_HIDDEN, &BannerRoom::Refresh); }

void BannerRoom::Refresh() {
  const bool isGivingWay = float(Screen::GetWidth()) / Canvas::GetScaleFactor() <= widest &&
                           AdManager::IsBannerAdActive(IsCurrentActivity(ActivityType::GAME));
  // The offsets are changed from where they stand now, so only a change of state may pass. A
  // second run in the same state would shift the place twice.
  if (std::exchange(mIsGivingWay, isGivingWay) == isGivingWay) return;
  const float way = isGivingWay ? 1 : -1;
  Rectangle& place = *GetNode().GetRectangle();
  const auto [left, bottom, right, top] = shrink;
  place.SetOffsets(place.GetOffsetMin() + (move + Vec2{left, bottom}) * way,
                   place.GetOffsetMax() + (move - Vec2{right, top}) * way);
}
