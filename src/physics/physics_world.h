#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "common/vec2.h"
#include "physics/physics_shape.h"

enum class BodyType {
  STATIC,     // never moves by itself
  KINEMATIC,  // moves by its velocity, and nothing stops it
  DYNAMIC     // is pushed by what it meets
};

struct PhysicsBody {
  BodyType type = BodyType::STATIC;
  Vec2 position;
  Vec2 velocity;          // units a second; a step moves nothing by more than 8 units, which is 480 a second
  float spin = 0;         // degrees a second, anticlockwise; contacts have no friction, so no step changes it
  float mass = 1;         // above 0
  bool isBullet = false;  // never jumps over other moving bodies, however fast
};

// Two shapes that touch, with the first point at which they met. `a` < `b`.
struct PhysicsTouch {
  int a, b;
  Vec2 point;
};

struct PhysicsContact {
  enum class Type { ENTER, EXIT };
  Type type;
  PhysicsTouch touch;  // of an EXIT: the last one
  bool isTrigger;      // one of the two is a trigger
};

struct RayHit {
  int shape;
  Vec2 point;
  Vec2 normal;  // length 1, on the side that the ray comes from
};

// Bodies in the plane without gravity, stepped by hand. Distances are units of the caller's choice; bodies
// from 0.4 to 40 of them across behave well.
//
// Bodies and shapes are plain records in two arrays, and their ids are their places there. Everything in them
// may be changed at any time between two steps, and what is read is always what is true. `bodies` and
// `touches` are all that steps change: copy both and put them back to return to an earlier moment.
//
// A step is a pure function of these arrays, to the last bit, on every machine. A physics engine's world is
// not: it remembers contacts, their order and their forces. So Step():
// 1. builds a new Box2D world in the same memory: fixed shapes first, then moving bodies, each in order of
// their ids.
//    Fixed shapes that no moving body can reach in this step stay out;
// 2. lets it run for 1/60 s, noting which shapes touch;
// 3. reads the positions and velocities back and drops that world;
// 4. looks which triggers the circles of moving bodies overlap now;
// 5. compares the touching pairs with the last step's, which gives `contacts`.
class PhysicsWorld {
 public:
  static constexpr float TIME_STEP = 1 / 60.f;

  PhysicsWorld();
  ~PhysicsWorld();
  PhysicsWorld(PhysicsWorld&&) noexcept;
  PhysicsWorld& operator=(PhysicsWorld&&) noexcept;

  std::vector<PhysicsBody> bodies;
  std::vector<PhysicsShape> shapes;
  std::vector<PhysicsTouch> touches;     // after the last step, by a, then b
  std::vector<PhysicsContact> contacts;  // what the last step began and ended, in the same order

  int AddBody(const PhysicsBody& body);
  int AddShape(int body, PhysicsShape shape);

  // Layers meet only when told so.
  void SetCollides(int layerA, int layerB);
  // Lets two shapes pass through each other whatever their layers say.
  void SetIgnored(int shapeA, int shapeB, bool isIgnored);

  void Step();

  // The first shape on one of the layers (a bit for each) between two points. Triggers, disabled shapes and
  // those that hold the start are not seen.
  std::optional<RayHit> CastRay(Vec2 start, Vec2 end, uint32_t layers) const;

 private:
  class Solver;

  bool IsColliding(int shapeA, int shapeB) const;
  void AddTouch(const PhysicsTouch& touch);
  void FindTriggerTouches();
  void CompareTouches();

  std::array<uint32_t, 32> mLayerMasks{};
  std::vector<std::pair<int, int>> mIgnoredPairs;  // sorted, the smaller id first
  std::vector<PhysicsTouch> mLastTouches;
  std::unique_ptr<Solver> mSolver;
};
