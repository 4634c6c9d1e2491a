/*
 * Turns a collidable part of the field into its physics shape; a PLACE or LINE would come out as a
 * chain.
 */
#include "match_sim/pitch_part.h"

PhysicsShape PitchPart::GetShape() const {
  PhysicsShape shape = type == Type::CIRCLE ? PhysicsShape::Circle(radius)
                       : type == Type::BOX  ? PhysicsShape::Box(size, degrees)
                                            : PhysicsShape::Chain(points);
  shape.layer = int(layer);
  shape.bounce = bounce;
  shape.isTrigger = isTrigger;
  shape.isEnabled = isEnabled;
  return shape;
}
