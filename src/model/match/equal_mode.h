#pragma once

#include "model/values.h"

struct Config;
struct PlayerPower;

// Everybody's strengths in the EQUAL mode, whatever their hero.
Ref<PlayerPower> GetEqualModePower(const Config& config);
