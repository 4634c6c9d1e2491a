#pragma once

#include "engine/math.h"
#include "model/match/types.h"

// A colour for each of the teams that a match may have, RED first; white for all others.
class TeamColors {
 public:
  constexpr TeamColors(const uint32_t (&colors)[8]) {
    for (int i = 0; i < 8; i++) mColors[i] = colors[i];
  }
  constexpr Color Of(Team team) const {
    const int index = int(team) - 1;
    return Color::Rgb(index >= 0 && index < 8 ? mColors[index] : 0xFFFFFF);
  }

 private:
  uint32_t mColors[8] = {};
};
