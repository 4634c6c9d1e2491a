#pragma once

#include "core/controller/base_controller.h"
#include "engine/image.h"

enum class RarityType : int;

// What a present stands in: a dark screen, and the light that comes out of it. Both have the colour of its rarity. The
// template is "RevealBack".
class RewardLight final : public BaseController {
 public:
  void SetRarity(RarityType rarity);
  static Color GetColor(RarityType rarity);

  void AssignObjects() override;

 private:
  Child<Image> imgSky{this, "Ground/Sky"}, imgGroundGlow{this, "Ground/Glow"};
  Child<Image> imgRays{this, "Fx/Rays"}, imgGlow{this, "Fx/Glow"};
};
