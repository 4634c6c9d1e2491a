/*
 * Adds up what the hero level, the glasses and the collar give a character, and turns the sums
 * into the values that it plays a match with. Each of the three parts may be missing and then adds
 * nothing. Sum serves all three stats, and GetPlayerPower sends them through the curves and
 * weights of PlayerPowerConfig, which has its own set for each value.
 */
#include "model/character.h"

#include <cmath>

#include "model/config_records.h"
#include "model/hero_records.h"
#include "model/manager_hooks.h"
#include "model/match_records.h"

// Without a hero level the character counts as level 1, though Sum adds nothing for it.
int Character::GetLevel() const { return heroLevel ? heroLevel->level : 1; }

Text Character::GetCollarLeft() const { return collar ? Text(collar->key + "_l") : Text(); }
Text Character::GetCollarRight() const { return collar ? Text(collar->key + "_r") : Text(); }

// The stat is chosen by pointers to members. There are two because such a pointer belongs to one
// class; glasses and collar share the second. A level with 10, glasses with 3 and no collar make
// 13.
template <int HeroLevel::*OfLevel, int Accessory::*OfAccessory>
static int Sum(const Character& character) {
  int sum = character.heroLevel ? (*character.heroLevel).*OfLevel : 0;
  if (character.glasses) sum += (*character.glasses).*OfAccessory;
  if (character.collar) sum += (*character.collar).*OfAccessory;
  return sum;
}

int Character::GetStrength() const { return Sum<&HeroLevel::strength, &Accessory::strength>(*this); }
int Character::GetAgility() const { return Sum<&HeroLevel::agility, &Accessory::agility>(*this); }
int Character::GetFlair() const { return Sum<&HeroLevel::flair, &Accessory::flair>(*this); }
// The divisor is a float to keep the fraction: 10, 11 and 11 give 10.67, not 10.
float Character::GetPower() const { return (GetStrength() + GetAgility() + GetFlair()) / 3.0F; }

// Game servers and replays are given these values, so the precision of each step is fixed: the place of a
// stat in its range is single, what follows is double.
Ref<PlayerPower> Character::GetPlayerPower() const {
  const PlayerPowerConfig& config = ManagerHooks::sPlayerPowerConfig();
  auto ease = [&](int stat, float curve) {
    // Runs from 1 at minPower down to 0 at maxPower and below 0 beyond it. In a range of 0 to 100
    // a stat of 75 leaves 0.25, which a curve of 2 eases to 1 - 0.0625 = 0.9375.
    float left = 1 - (stat - config.minPower) / (config.maxPower - config.minPower);
    double eased = 1 - std::pow(double(left), double(curve));
    // Past maxPower the base is negative, and a power with a fractional exponent is then NaN,
    // which would spoil the whole sum. With a whole exponent it is finite and isn't capped: -0.5
    // with a curve of 1 gives 1.5.
    return std::isfinite(eased) ? eased : 1;  // past the top of a curve that ends there
  };
  auto compute = [&](float min, float max, float curve, float str, float agi, float fla) {
    // Eased stats of 0.8, 0.5 and 0.5 with weights of 0.5, 0.3 and 0.2 make a share of 0.65;
    // between 2 and 4 that is 3.3.
    double share =
        ease(GetStrength(), curve) * str + ease(GetAgility(), curve) * agi + ease(GetFlair(), curve) * fla;
    // Only max - min is still single here. Regrouping the terms could change the last bits of the
    // result.
    return float(share * (max - min) + min);
  };
// Pastes the name to six endings: COMPUTE(kick) reads kickMin, kickMax, kickCurve, kickStr,
// kickAgi and kickFla, so a new value needs all six in the config.
#define COMPUTE(name)                                                                                 \
  compute(config.name##Min, config.name##Max, config.name##Curve, config.name##Str, config.name##Agi, \
          config.name##Fla)

  auto power = std::make_shared<PlayerPower>();
  power->kickStrength = COMPUTE(kick);
  power->powerKickStrength = COMPUTE(powerKick);
  power->mass = COMPUTE(mass);
  power->playerSpeed = COMPUTE(speed);
  power->sprintSpeed = COMPUTE(sprintSpeed);
  power->sprintDuration = COMPUTE(sprintDuration);
  power->playerSize = COMPUTE(size);
  return power;
}
