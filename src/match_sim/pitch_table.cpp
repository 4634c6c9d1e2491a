#include "match_sim/pitch_table.h"

namespace {

// The opening view of a match shows the whole field, which bounds its size: half heights of 35, 40, 45, 50,
// 50 and 55 for 1v1 to 6v6, two thirds of that for free-for-all.
constexpr PitchRow ROWS[] = {
    // prefabName, goals, width, height, apron, goalWidth, penaltyRadius, isOpen
    {"StreetballMapX1", 2, 96, 50, 7, 15, 14},
    {"StreetballMapX2", 2, 112, 58, 7, 16, 16},
    {"StreetballMapX3", 2, 128, 66, 7, 17, 18},
    {"StreetballMapX4", 2, 144, 74, 7, 18, 20},

    {"LeagueMapX3", 2, 128, 66, 7, 18, 0},
    {"LeagueMapX4", 2, 144, 74, 7, 18, 0},
    {"LeagueMapX5", 2, 150, 78, 7, 19, 0},
    {"LeagueMapX6", 2, 162, 84, 7, 20, 0},

    {"RealSoccerMapX4", 2, 140, 72, 10, 18, 0, true},
    {"RealSoccerMapX5", 2, 150, 78, 10, 19, 0, true},
    {"RealSoccerMapX6", 2, 162, 84, 10, 20, 0, true},

    {"HeavyBallMapX1", 2, 92, 48, 7, 15, 14},
    {"HeavyBallMapX2", 2, 106, 56, 7, 16, 16},
    {"HeavyBallMapX3", 2, 120, 62, 7, 17, 18},
    {"HeavyBallMapX4", 2, 134, 70, 7, 18, 20},

    {"FutsalMapX1", 2, 88, 46, 7, 12, 12},
    {"FutsalMapX2", 2, 102, 54, 7, 13, 14},
    {"FutsalMapX3", 2, 116, 60, 7, 14, 15},
    {"FutsalMapX4", 2, 130, 68, 7, 15, 17},

    {"JapanMapX2", 2, 72, 38, 7, 13, 0},
    {"JapanMapX3", 3, 34, 44, 7, 12, 0},
    {"JapanMapX4", 4, 52, 0, 7, 12, 0},
    {"JapanMapX5", 5, 44, 0, 7, 12, 0},
    {"JapanMapX6", 6, 50, 0, 7, 12, 0},
    {"JapanMapX7", 7, 54, 0, 7, 12, 0},
    {"JapanMapX8", 8, 58, 0, 7, 12, 0},
};

}  // namespace

const PitchRow* FindPitchRow(std::string_view prefabName) {
  for (const PitchRow& row : ROWS) {
    if (row.prefabName == prefabName) return &row;
  }
  return nullptr;
}
