#pragma once

#include <string>
#include <vector>

#include "common/vec2.h"
#include "model/match/types.h"
#include "physics/physics_shape.h"

struct PitchPart {
  enum class Type {
    PLACE,   // a node without anything
    LINE,    // painted on the grass
    CIRCLE,  // the others collide
    BOX,
    CHAIN
  };

  std::string path;
  Type type = Type::PLACE;
  Vec2 position;             // on the field
  float degrees = 0;         // anticlockwise
  Vec2 size;                 // of a BOX, and of the PLACE of a background
  float radius = 0;          // of a CIRCLE
  std::vector<Vec2> points;  // of a LINE or CHAIN, from the position
  GameObjectLayer layer = GameObjectLayer::DEFAULT;
  const char* tag = "";  // one of GameObjectTag
  float bounce = 0;
  bool isTrigger = false;
  bool isEnabled = true;  // at first; the rules of the match switch some parts

  bool IsSolid() const { return type == Type::CIRCLE || type == Type::BOX || type == Type::CHAIN; }
  PhysicsShape GetShape() const;
};
