#pragma once

#include "core/controller/base_controller.h"

enum class RarityType : int;

// Fades between its children "Blue", "Purp", "Red" and "Yellow", the colours of the rarities: whole grounds, a podium, an
// effect. It begins with blue.
class RarityTint final : public BaseController {
 public:
  void Show(RarityType rarity, bool isAnimate = true);  // one without a colour leaves it as it is

  void AssignObjects() override;
};
