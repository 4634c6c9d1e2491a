#include "model/collection/character.h"

#include <algorithm>
#include <cmath>

#include "model/collection/hero_records.h"
#include "model/manager_hooks.h"
#include "model/match/records.h"
#include "model/start/config_records.h"

int Character::GetLevel() const { return heroLevel ? heroLevel->level : 1; }

Text Character::GetCollarLeft() const { return collar ? Text(collar->key + "_l") : Text(); }
Text Character::GetCollarRight() const { return collar ? Text(collar->key + "_r") : Text(); }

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
float Character::GetPower() const { return (GetStrength() + GetAgility() + GetFlair()) / 3.0F; }

// Game servers and replays are given these values, so the precision of each step is fixed: the place of a
// stat in its range is single, what follows is double.
Ref<PlayerPower> Character::GetPlayerPower() const {
  const PlayerPowerConfig& config = ManagerHooks::sPlayerPowerConfig();
  auto ease = [&](int stat, float curve) {
    float place = (stat - config.minPower) / (config.maxPower - config.minPower);
    if (!(place > 0)) return 0.0;  // also where both ends are the same
    float left = 1 - std::min(place, 1.0f);
    return 1 - std::pow(double(left), double(curve));
  };
  auto compute = [&](float min, float max, float curve, float str, float agi, float fla) {
    double share =
        ease(GetStrength(), curve) * str + ease(GetAgility(), curve) * agi + ease(GetFlair(), curve) * fla;
    return float(share * (max - min) + min);
  };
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
