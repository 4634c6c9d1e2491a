#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "common/vec2.h"
#include "match_sim/pitch_part.h"
#include "model/match/map_types.h"
#include "model/match/types.h"

// Goal N, which team N defends unless the match says otherwise.
struct PitchGoal {
  Vec2 position;  // the middle of the goal line
  Vec2 topPost, bottomPost;

  // What a shot aims at beside the middle, clear of the posts.
  Vec2 GetTopPostOffsetPosition() const { return topPost - Vec2{0, 2}; }
  Vec2 GetBottomPostOffsetPosition() const { return bottomPost + Vec2{0, 2}; }
};

// A field as plain data, centred on the origin: RED defends Goal1 at negative x, BLUE Goal2 at positive x. On
// free-for-all fields of three teams and more the goals follow each other clockwise from the left.
//
// `parts` is everything that the field's template holds, under its path there: what collides, what is painted
// and what is only a place. The match world makes physics from it, the map controller a node tree.
struct Pitch {
  static constexpr float WALL_BOUNCE = 0.5f;

  static Pitch Create(const MapType* map);

  const MapType* map = nullptr;
  Vec2 ballAreaSize;    // what the lines enclose
  Vec2 playerAreaSize;  // how far players get
  // The corners of both, clockwise.
  std::vector<Vec2> ballAreaOutline, playerAreaOutline;
  std::vector<PitchGoal> goals;
  std::vector<PitchPart> parts;
  // Painted and solid penalty areas are circles, or else boxes.
  bool isPenaltyAreaRound = false;
  // The ball crosses the lines, where a throw-in, goal kick or corner awaits it. On other fields it plays off walls.
  bool isOpen = false;

  // By its path from the template's root, "Goals/Goal1/TopPost"; none when the field has no such part.
  const PitchPart* Find(std::string_view path) const;

  // Where a player stands at a kick-off: the side's fielded players, and the player's index among them.
  Vec2 GetKickOffPlace(Team team, int teamSize, int index) const;
};
