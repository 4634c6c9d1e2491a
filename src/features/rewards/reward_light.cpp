#include "features/rewards/reward_light.h"

#include <algorithm>

#include "engine/rectangle.h"
#include "model/shop/product_types.h"

REGISTER(RewardLight, BaseController).Needs<Rectangle>();

namespace {

// Gold would turn brown on its way into the night; plum doesn't.
struct Light {
  uint32_t sky, glow;
};
constexpr Light LIGHTS[] = {
    {0x0F3F86, 0x2E9BFF},  // common
    {0x0F5A4E, 0x43D97B},  // uncommon: boxes only
    {0x432088, 0x9B4DFF},  // rare
    {0x7A1B45, 0xFF4D5E},  // exclusive
    {0x6B2148, 0xFFC629},  // legendary
};
const Light& FindLight(RarityType rarity) { return LIGHTS[std::clamp(int(rarity), 1, 5) - 1]; }

}  // namespace

void RewardLight::AssignObjects() {
  BaseController::AssignObjects();
  SetRarity(RarityType::RARE);
}

Color RewardLight::GetColor(RarityType rarity) { return Color::Rgb(FindLight(rarity).glow); }

void RewardLight::SetRarity(RarityType rarity) {
  const auto& [sky, glow] = FindLight(rarity);
  imgSky->SetColor(Color::Rgb(sky));
  imgGroundGlow->SetColor(Color::Rgb(glow, 0.45f));
  imgRays->SetColor(Color::Rgb(glow, 0.5f));
  imgGlow->SetColor(Color::Rgb(glow, 0.9f));
}
