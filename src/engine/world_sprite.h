#pragma once

#include <string>

#include "engine/geometry.h"
#include "engine/sprite.h"
#include "engine/world_graphic.h"

// A sprite in the world, its middle at the node's place.
class WorldSprite : public WorldGraphic {
 public:
  const SpritePtr& GetSprite() const { return mSprite; }
  void SetSprite(SpritePtr sprite) { mSprite = std::move(sprite); }
  void SetSpriteName(const std::string& name) { mSprite = name.empty() ? nullptr : FindSprite(name); }
  void SetType(SpriteType type) { mType = type; }
  Vec2 GetSize() const;                                        // in units
  void SetSize(Vec2 size) { mSize = size; }                    // 0: the sprite's own
  void SetFlipped(bool isFlipped) { mIsFlipped = isFlipped; }  // left and right change places

  void Draw(Painter& painter) override;
  void CopyFrom(const Component& other) override;

 private:
  SpritePtr mSprite;
  SpriteType mType = SpriteType::SIMPLE;
  Vec2 mSize;
  bool mIsFlipped = false;
};

// Isn't seen itself: other graphics of the world may show only inside it, or only outside (SetMaskUse). All
// masks count as one.
class WorldMask final : public WorldSprite {};
