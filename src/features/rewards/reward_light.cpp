#include "features/rewards/reward_light.h"

#include "engine/rectangle.h"
#include "model/shop/product_types.h"

REGISTER(RewardLight, BaseController).Needs<Rectangle>();

namespace {

// Gold goes to the night through red, or it would turn brown.
constexpr struct {
  uint32_t sky, horizon, glow;
} LIGHTS[] = {
    {0x2C4672, 0x7F93B8, 0xC9D8F5}, {0x0F5A4E, 0x43D97B, 0x43D97B}, {0x0F3F86, 0x2E9BFF, 0x2E9BFF},
    {0x432088, 0x9B4DFF, 0x9B4DFF}, {0x7A1B45, 0xE0483A, 0xFFC629}, {0x7A1B45, 0xFF4D5E, 0xFF4D5E},
};

}  // namespace

void RewardLight::AssignObjects() {
  BaseController::AssignObjects();
  SetShade(PURPLE);
}

void RewardLight::SetShade(Shade shade) {
  const auto& [sky, horizon, glow] = LIGHTS[shade];
  imgSky->SetColor(Color::Rgb(sky));
  imgGroundGlow->SetColor(Color::Rgb(horizon, 0.45f));
  imgRays->SetColor(Color::Rgb(glow, 0.5f));
  imgGlow->SetColor(Color::Rgb(glow, 0.9f));
}

void RewardLight::SetRarity(RarityType rarity) {
  SetShade(rarity == RarityType::RARE        ? PURPLE
           : rarity == RarityType::EXCLUSIVE ? RED
           : rarity == RarityType::LEGENDARY ? GOLD
                                             : BLUE);
}
