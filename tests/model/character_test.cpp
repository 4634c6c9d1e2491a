#include "model/collection/character.h"

#include <gtest/gtest.h>

#include "model/collection/hero_records.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/start/config_records.h"

namespace {

Character MakeCharacter(int strength, int agility, int flair) {
  Character character;
  character.heroLevel = std::make_shared<HeroLevel>();
  character.heroLevel->strength = strength;
  character.heroLevel->agility = agility;
  character.heroLevel->flair = flair;
  return character;
}

TEST(CharacterTest, StatsBecomeTheStrengthsOfAMatch) {
  const struct {
    int strength, agility, flair;
    float kick, powerKick, speed, sprintSpeed, sprintDuration, mass, size;
  } cases[] = {
      {10, 10, 10, 250, 500, 10, 20, 15, 1.25, 0.9},
      {100, 100, 100, 284.711, 534.711, 11.3884, 22.0826, 17.0826, 1.42355, 0.983306},
      {120, 80, 100, 288.384, 538.384, 11.0187, 21.528, 16.528, 1.45059, 0.996284},
      {300, 200, 100, 292.363, 542.363, 12.123, 23.1846, 18.1846, 1.79341, 1.16084},
      {1000, 1000, 1000, 450, 700, 18, 32, 27, 2.25, 1.38},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.strength);
    Ref<PlayerPower> power = MakeCharacter(c.strength, c.agility, c.flair).GetPlayerPower();
    auto expectNear = [](float value, float expected) { EXPECT_NEAR(value, expected, expected * 5e-6); };
    expectNear(power->kickStrength, c.kick);
    expectNear(power->powerKickStrength, c.powerKick);
    expectNear(power->playerSpeed, c.speed);
    expectNear(power->sprintSpeed, c.sprintSpeed);
    expectNear(power->sprintDuration, c.sprintDuration);
    expectNear(power->mass, c.mass);
    expectNear(power->playerSize, c.size);
  }
}

TEST(CharacterTest, AStatPastTheEndOfItsCurveStaysThere) {
  known.playerPowerConfig = std::make_shared<PlayerPowerConfig>();
  known.playerPowerConfig->speedCurve = 1.5;
  EXPECT_FLOAT_EQ(MakeCharacter(1200, 1200, 1200).GetPlayerPower()->playerSpeed, 18);
  known.playerPowerConfig = nullptr;
}

TEST(CharacterTest, AccessoriesAddTheirStats) {
  Character character = MakeCharacter(10, 10, 10);
  EXPECT_TRUE(character.GetCollarLeft().IsNull());
  character.collar = FromJson<Accessory>(R"({"key":"spikes","strength":1,"agility":2,"flair":3})");
  character.glasses = FromJson<Accessory>(R"({"strength":10,"flair":20})");
  EXPECT_EQ(character.GetStrength(), 21);
  EXPECT_EQ(character.GetAgility(), 12);
  EXPECT_EQ(character.GetFlair(), 33);
  EXPECT_FLOAT_EQ(character.GetPower(), 22);
  EXPECT_EQ(character.GetCollarLeft(), "spikes_l");
  EXPECT_EQ(character.GetCollarRight(), "spikes_r");
  character.heroLevel = nullptr;
  EXPECT_EQ(character.GetLevel(), 1);
  EXPECT_EQ(character.GetStrength(), 11);
}

}  // namespace
