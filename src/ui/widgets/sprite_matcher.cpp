#include "ui/widgets/sprite_matcher.h"

#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/world_sprite.h"

REGISTER(SpriteMatcher, Component).Needs<Rectangle>().Needs<WorldSprite>();

void SpriteMatcher::Created() {
  const SpritePtr& sprite = GetNode().GetComponent<WorldSprite>()->GetSprite();
  if (!sprite) return;
  GetNode().SetScale(GetNode().GetRectangle()->GetSize() * Sprite::PIXELS_PER_UNIT / sprite->GetSize());
}
