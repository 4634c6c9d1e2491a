#include "model/match/equal_mode.h"

#include "model/match/records.h"
#include "model/start/config_records.h"

Ref<PlayerPower> GetEqualModePower(const Config& config) {
  auto power = std::make_shared<PlayerPower>();
  power->kickStrength = float(config.equalModeKickStrength);
  power->powerKickStrength = float(config.equalModePowerKickStrength);
  power->mass = config.equalModePlayerMass;
  power->playerSpeed = config.equalModePlayerSpeed;
  power->playerSize = config.equalModePlayerSize;
  return power;
}
