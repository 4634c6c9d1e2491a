#pragma once

#include <string_view>

// One field template. Distances are pitch units; a player is 4 across, the ball 2.
struct PitchRow {
  std::string_view prefabName;
  int goals;            // 2: a rectangle with a goal at either end; more: a polygon with one on each side
  float width, height;  // of the ball area; polygon: twice the way from the centre to a side and, where walls
                        // cut off the corners, to those walls
  float apron;          // how far players get beyond the ball area
  float goalWidth;
  float penaltyRadius;  // of the round penalty areas, 0 on fields that have only boxes
  bool isOpen = false;  // the ball crosses the lines, where a throw-in, goal kick or corner awaits it
};

// Every map type names one of these; null for a name that no row has.
const PitchRow* FindPitchRow(std::string_view prefabName);
