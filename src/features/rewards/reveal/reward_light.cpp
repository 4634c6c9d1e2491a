#include "features/rewards/reveal/reward_light.h"

#include "engine/rectangle.h"
#include "model/shop/product_types.h"

REGISTER(RewardLight, BaseController).Needs<Rectangle>();

namespace {

constexpr struct {
  const char* ground;
  uint32_t glow;
} LIGHTS[] = {
    {"reveal_ground_silver", 0xC9D8F5}, {"reveal_ground_green", 0x43D97B}, {"reveal_ground_blue", 0x2E9BFF},
    {"reveal_ground_purple", 0x9B4DFF}, {"reveal_ground_gold", 0xFFC629},  {"reveal_ground_red", 0xFF4D5E},
};

}  // namespace

void RewardLight::AssignObjects() {
  BaseController::AssignObjects();
  SetShade(PURPLE);
}

void RewardLight::SetShade(Shade shade) {
  const auto& [ground, glow] = LIGHTS[shade];
  imgGround->SetSpriteName(ground);
  imgRays->SetColor(Color::Rgb(glow, 0.5f));
  imgGlow->SetColor(Color::Rgb(glow, 0.9f));
}

void RewardLight::SetRarity(RarityType rarity) {
  SetShade(rarity == RarityType::RARE        ? PURPLE
           : rarity == RarityType::EXCLUSIVE ? RED
           : rarity == RarityType::LEGENDARY ? GOLD
                                             : BLUE);
}
