#include "match_sim/pitch.h"

#include <cassert>

#include "match_sim/pitch_builder.h"

Pitch Pitch::Create(const MapType* map) {
  const PitchRow* row = FindPitchRow(map->prefabName);
  assert(row);  // a test goes through all map types
  return PitchBuilder(map, *row).Build();
}

const PitchPart* Pitch::Find(std::string_view path) const {
  for (const PitchPart& part : parts) {
    if (part.path == path) return &part;
  }
  return nullptr;
}

Vec2 Pitch::GetKickOffPlace(Team team, int teamSize, int index) const {
  // The usual places would put everybody on top of each other where all are a side of their own.
  if (map->mapMode->isFFA && size_t(team) >= 1 && size_t(team) <= goals.size()) {
    return goals[size_t(team) - 1].position * 0.6f;
  }
  // Sixteenths of the width from the halfway line, eighths of the height from the middle.
  struct Place {
    int column, row;
  };
  static constexpr Place PAIR[] = {{3, 0}, {5, 0}};
  static constexpr Place TEAM[] = {{3, 0}, {5, 2}, {5, -2}, {5, 0}, {7, 2}, {7, -2}, {7, 0}};
  Place place{};
  if (teamSize == 2) {
    if (index >= 0 && index < 2) place = PAIR[index];
  } else if (teamSize == 5 && index == 4) {
    place = {7, 0};
  } else if (index >= 0 && index < 7) {
    place = TEAM[index];
  }
  const float x = float(place.column) * ballAreaSize.x / 16, y = float(place.row) * ballAreaSize.y / 8;
  return {team == Team::RED ? -x : x, y};
}
