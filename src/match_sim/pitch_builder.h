#pragma once

#include "match_sim/pitch.h"
#include "match_sim/pitch_table.h"
#include "physics/rotate.h"

// Lays out a field from its row of the table:
// 1. the outline: sides around the origin, clockwise from the left, some of them with a goal;
// 2. along each side the walls that hold the ball, with a gap for the goal, and further out those that hold
// the
//    players, so that these can step behind a ball at the wall;
// 3. the goals: posts, nets, and the trigger behind the line that the ball has to reach;
// 4. on fields of two teams the areas and marks whose rules the match plays by, and the painted lines.
class PitchBuilder {
 public:
  PitchBuilder(const MapType* map, const PitchRow& row);
  Pitch Build();

 private:
  // One side of the outline. A local point is measured from its middle: x outwards, y along it.
  struct Side {
    float distance;  // from the origin
    double degrees;  // where its outside faces
    int goal;        // the number of its goal, or 0
    float halfLength = 0;
    Vec2 ToField(Vec2 local) const { return Rotate({distance + local.x, local.y}, degrees); }
  };

  std::vector<Side> GetOutline(float growth) const;
  PitchPart& Add(std::string path, PitchPart::Type type, Vec2 position);
  PitchPart& AddBox(std::string path, const Side& side, Vec2 low, Vec2 high);
  void AddLine(std::string path, std::vector<Vec2> points);

  void AddWalls();
  void AddGoal(const Side& side);
  void AddLineTriggers();
  void AddMidfield();
  void AddAreas(Team team);
  void AddFieldLines();

  const PitchRow& mRow;
  Pitch mPitch;
};
