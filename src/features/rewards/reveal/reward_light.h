#pragma once

#include "core/controller/base_controller.h"
#include "engine/image.h"

enum class RarityType : int;

// What a present stands in: a dark screen, and the light that comes out of it, in the colour of its rarity. The template
// is "RevealBack".
class RewardLight final : public BaseController {
 public:
  enum Shade { SILVER, GREEN, BLUE, PURPLE, GOLD, RED };  // the first five in the order of the boxes

  void SetShade(Shade shade);
  void SetRarity(RarityType rarity);
  Color GetColor() const { return imgRays->GetColor().WithAlpha(1); }

  void AssignObjects() override;

 private:
  Child<Image> imgGround{this, "Ground"}, imgRays{this, "Fx/Rays"}, imgGlow{this, "Fx/Glow"};
};
