/*
 * Lays out effects of four kinds side by side in tiles of one size.
 */
#include "features/rewards/pictures/effect_views.h"
#include "ui/sample.h"

namespace {

const Vec2 TILE{280, 280};

void FillEffectGallery(Node& screen) {
  Node& tiles = *screen.FindBelow("Tiles");
  for (const char* key : {"default", "confetti", "balloons", "stars", "fireworks", "lightning", "bubbles",
                          "phoenix", "galaxy", "crown"}) {
    // Each view scales its effect to the tile's height: 280 / 384 is about 0.73 here, and 280 /
    // 800 = 0.35 for an explosion.
    GoalCelebrationView::Create(tiles, std::string("gc_") + key, TILE);
  }
  for (const char* key : {"dance", "roar", "crown"}) {
    // Goal emojis have no effect view, so their prefabs are created directly, with the full name.
    AddressablePrefabView::Create(tiles, std::string("goal_emoji_") + key + "_uiprefab", false, TILE.x,
                                  TILE.y);
  }
  for (const char* key : {"default", "fire", "rainbow", "stars"}) {
    BallTrailView::Create(tiles, std::string("bt_") + key, TILE);
  }
  for (const char* key : {"default", "fire", "ice", "stars"}) {
    GoalExplosionView::Create(tiles, std::string("ge_") + key, TILE);
  }
}

const Sample GALLERY("EffectGallery", FillEffectGallery);

}  // namespace
