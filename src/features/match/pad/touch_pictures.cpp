#include "features/match/pad/touch_pictures.h"

#include "engine/image.h"
#include "engine/node.h"

void LetTouchesThroughClearParts(Node& control) {
  control.Walk([](Node& part) {
    if (auto* image = part.GetComponent<Image>()) image->SetHitAlpha(0.1f);
  });
}
