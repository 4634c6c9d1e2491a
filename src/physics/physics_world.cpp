/*
 * Moves bodies one step at a time and reports which shapes touch, along with the touches that
 * began or ended since the step before. Bodies and shapes live in plain lists, and their ids are
 * indexes into these. In each step Solver builds a Box2D world from the lists, runs it, copies
 * positions and velocities back and destroys it. Solid contacts reach AddTouch during that run,
 * triggers are tested afterwards at the new positions, and CompareTouches turns the difference
 * into contacts.
 */
#include "physics/physics_world.h"

#include <box2d/box2d.h>

#include <algorithm>
#include <cstddef>
#include <new>

namespace {

// Box2D wants metres and clamps what moves by more than 2 of them in a step. A power of two converts exactly.
constexpr float METRES = 0.25f;
constexpr float UNITS = 1 / METRES;
// Box2D's limit of 2 metres a step is 8 units here.
constexpr float REACH = 2 * UNITS;

constexpr int VELOCITY_ITERATIONS = 8;
constexpr int POSITION_ITERATIONS = 3;
// Slower contacts don't bounce, so that things come to rest.
constexpr float SLOWEST_BOUNCE = 1;

b2Vec2 ToMetres(Vec2 v) { return {v.x * METRES, v.y * METRES}; }
Vec2 ToUnits(b2Vec2 v) { return {v.x * UNITS, v.y * UNITS}; }

// The point is left out, so two touches of the same pair count as equal.
bool IsBefore(const PhysicsTouch& first, const PhysicsTouch& second) {
  return first.a != second.a ? first.a < second.a : first.b < second.b;
}

}  // namespace

// Carries one step through Box2D. The world is new each time, so no contact, impulse or body
// pointer may be kept for the next step; mMoving and mReaches are filled again.
class PhysicsWorld::Solver : b2ContactFilter, b2ContactListener {
 public:
  void Step(PhysicsWorld& owner) {
    mOwner = &owner;
    // Built in mMemory, so it has to be ended by the explicit destructor call below, which also
    // frees what Box2D allocated for it.
    b2World* world = new (mMemory) b2World({0, 0});
    world->SetAllowSleeping(false);
    // Warm starting reuses the impulses of the step before, which a new world doesn't have.
    world->SetWarmStarting(false);
    world->SetContactFilter(this);
    world->SetContactListener(this);
    // Comes first because both Add methods read mReaches. ReadBack has to run before the world is
    // destroyed, since the bodies go with it.
    FindReaches();
    AddFixedShapes(world);
    AddMovingBodies(world);
    world->Step(TIME_STEP, VELOCITY_ITERATIONS, POSITION_ITERATIONS);
    ReadBack();
    world->~b2World();
  }

 private:
  struct Moving {
    int id;
    b2Body* body;
  };
  struct Bounds {
    Vec2 low, high;

    explicit Bounds(const PhysicsShape& shape, Vec2 position) : low(position), high(position) {
      if (shape.form == PhysicsShape::Form::CIRCLE)
        Grow(shape.radius);
      else {
        // Starting from the position would take in the body's centre, which may lie far from the
        // shape. At least one point is needed.
        low = high = position + shape.points[0];
        for (Vec2 point : shape.points) {
          low = {std::min(low.x, position.x + point.x), std::min(low.y, position.y + point.y)};
          high = {std::max(high.x, position.x + point.x), std::max(high.y, position.y + point.y)};
        }
      }
    }
    void Grow(float by) {
      low += {-by, -by};
      high += {by, by};
    }
    bool Overlaps(const Bounds& other) const {
      return low.x <= other.high.x && other.low.x <= high.x && low.y <= other.high.y && other.low.y <= high.y;
    }
  };
  struct Reach {
    int shape;
    Bounds bounds;
  };

  bool ShouldCollide(b2Fixture* a, b2Fixture* b) override { return mOwner->IsColliding(GetId(a), GetId(b)); }

  void BeginContact(b2Contact* contact) override {
    b2Fixture *a = contact->GetFixtureA(), *b = contact->GetFixtureB();
    // AddTouch and CompareTouches count on the smaller id coming first.
    if (GetId(a) > GetId(b)) std::swap(a, b);
    // Box2D would take the larger bounce of the two; here 0.2 against 0.8 gives 0.2.
    contact->SetRestitution(std::min(a->GetRestitution(), b->GetRestitution()));
    b2WorldManifold manifold;
    contact->GetWorldManifold(&manifold);
    mOwner->AddTouch({GetId(a), GetId(b), ToUnits(manifold.points[0])});
  }

  static int GetId(b2Fixture* fixture) { return int(fixture->GetUserData().pointer); }

  bool IsMoving(const PhysicsShape& shape) const {
    return mOwner->bodies[shape.body].type != BodyType::STATIC;
  }

  // Where each moving shape may get to in this step.
  void FindReaches() {
    mReaches.clear();
    for (size_t id = 0; id < mOwner->shapes.size(); id++) {
      const PhysicsShape& shape = mOwner->shapes[id];
      // Triggers don't enter Box2D; FindTriggerTouches handles them.
      if (!shape.isEnabled || shape.isTrigger || !IsMoving(shape)) continue;
      mReaches.push_back({int(id), Bounds(shape, mOwner->bodies[shape.body].position)});
      // A circle of radius 1 at x = 0 reaches from -9 to 9, so a wall at x = 12 isn't built in
      // this step.
      mReaches.back().bounds.Grow(REACH);
    }
  }

  void AddFixedShapes(b2World* world) {
    const b2BodyDef definition;
    // One static body at the origin carries all fixed shapes, so each fixture gets the position of
    // its own body as an offset.
    b2Body* ground = world->CreateBody(&definition);
    for (size_t id = 0; id < mOwner->shapes.size(); id++) {
      const PhysicsShape& shape = mOwner->shapes[id];
      if (!shape.isEnabled || shape.isTrigger || IsMoving(shape)) continue;
      const Vec2 position = mOwner->bodies[shape.body].position;
      const Bounds bounds(shape, position);
      const bool isInReach = std::any_of(mReaches.begin(), mReaches.end(), [&](const Reach& reach) {
        return reach.bounds.Overlaps(bounds) && mOwner->IsColliding(int(id), reach.shape);
      });
      if (isInReach) AddFixtures(ground, int(id), position);
    }
  }

  void AddMovingBodies(b2World* world) {
    mMoving.clear();
    for (size_t id = 0; id < mOwner->bodies.size(); id++) {
      const PhysicsBody& body = mOwner->bodies[id];
      if (body.type == BodyType::STATIC) continue;
      b2BodyDef definition;
      definition.type = body.type == BodyType::DYNAMIC ? b2_dynamicBody : b2_kinematicBody;
      definition.position = ToMetres(body.position);
      definition.linearVelocity = ToMetres(body.velocity);
      definition.fixedRotation = true;
      // Box2D sweeps dynamic bodies against static ones anyway; a bullet is also swept against
      // other dynamic bodies.
      definition.bullet = body.isBullet;
      mMoving.push_back({int(id), world->CreateBody(&definition)});
      for (const Reach& reach : mReaches) {
        if (mOwner->shapes[reach.shape].body == int(id)) AddFixtures(mMoving.back().body, reach.shape, {});
      }
      // The fixtures have no density, so the mass is set here. Box2D takes 0 or less as 1 kilogram
      // and ignores the call for kinematic bodies.
      const b2MassData mass{body.mass, {0, 0}, 0};
      mMoving.back().body->SetMassData(&mass);
    }
  }

  void AddFixtures(b2Body* body, int id, Vec2 offset) {
    const PhysicsShape& shape = mOwner->shapes[id];
    b2FixtureDef definition;
    definition.userData.pointer = uintptr_t(id);
    definition.friction = 0;
    definition.restitution = shape.bounce;
    definition.restitutionThreshold = SLOWEST_BOUNCE * METRES;
    auto add = [&](const b2Shape& form) {
      definition.shape = &form;
      body->CreateFixture(&definition);
    };
    auto point = [&](size_t i) { return ToMetres(offset + shape.points[i]); };
    switch (shape.form) {
      case PhysicsShape::Form::CIRCLE: {
        b2CircleShape circle;
        circle.m_p = ToMetres(offset);
        circle.m_radius = shape.radius * METRES;
        return add(circle);
      }
      case PhysicsShape::Form::BOX: {
        // b2PolygonShape::Set would search the hull of what is known to be a box, in every step again.
        b2PolygonShape box;
        box.m_count = 4;
        for (size_t i = 0; i < 4; i++) box.m_vertices[i] = point(i);
        for (size_t i = 0; i < 4; i++) {
          const b2Vec2 edge = box.m_vertices[(i + 1) % 4] - box.m_vertices[i];
          // Needs anticlockwise corners to point outwards: the bottom edge (1, 0) gives (0, -1).
          box.m_normals[i] = {edge.y, -edge.x};
          box.m_normals[i].Normalize();
        }
        box.m_centroid = 0.5f * (box.m_vertices[0] + box.m_vertices[2]);
        return add(box);
      }
      case PhysicsShape::Form::CHAIN:
        for (size_t i = 0; i + 1 < shape.points.size(); i++) {
          b2EdgeShape edge;
          edge.SetTwoSided(point(i), point(i + 1));
          add(edge);
        }
    }
  }

  void ReadBack() {
    for (const Moving& moving : mMoving) {
      PhysicsBody& body = mOwner->bodies[moving.id];
      body.position = ToUnits(moving.body->GetPosition());
      body.velocity = ToUnits(moving.body->GetLinearVelocity());
    }
  }

  // Set in every step, since a PhysicsWorld may be moved while its solver stays where it is.
  PhysicsWorld* mOwner = nullptr;
  std::vector<Moving> mMoving;
  std::vector<Reach> mReaches;
  alignas(b2World) std::byte mMemory[sizeof(b2World)];
};

PhysicsWorld::PhysicsWorld() : mSolver(std::make_unique<Solver>()) {}
// Solver is complete only here, so the destructor and the moves have to be defined here too.
PhysicsWorld::~PhysicsWorld() = default;
PhysicsWorld::PhysicsWorld(PhysicsWorld&&) noexcept = default;
PhysicsWorld& PhysicsWorld::operator=(PhysicsWorld&&) noexcept = default;

int PhysicsWorld::AddBody(const PhysicsBody& body) {
  bodies.push_back(body);
  return int(bodies.size()) - 1;
}

int PhysicsWorld::AddShape(int body, PhysicsShape shape) {
  shape.body = body;
  shapes.push_back(std::move(shape));
  return int(shapes.size()) - 1;
}

void PhysicsWorld::SetCollides(int layerA, int layerB) {
  // Written both ways, so that IsColliding may ask in either order: layers 1 and 3 set bit 3 of
  // mask 1 and bit 1 of mask 3.
  mLayerMasks[layerA] |= 1u << layerB;
  mLayerMasks[layerB] |= 1u << layerA;
}

void PhysicsWorld::SetIgnored(int shapeA, int shapeB, bool isIgnored) {
  // (5, 2) and (2, 5) are the same pair. The list stays sorted and without duplicates for the
  // binary search in IsColliding.
  const std::pair<int, int> pair = std::minmax({shapeA, shapeB});
  const auto place = std::lower_bound(mIgnoredPairs.begin(), mIgnoredPairs.end(), pair);
  const bool isThere = place != mIgnoredPairs.end() && *place == pair;
  if (isIgnored && !isThere) mIgnoredPairs.insert(place, pair);
  if (!isIgnored && isThere) mIgnoredPairs.erase(place);
}

bool PhysicsWorld::IsColliding(int shapeA, int shapeB) const {
  return mLayerMasks[shapes[shapeA].layer] >> shapes[shapeB].layer & 1 &&
         !std::binary_search(mIgnoredPairs.begin(), mIgnoredPairs.end(),
                             std::pair<int, int>(std::minmax({shapeA, shapeB})));
}

void PhysicsWorld::Step() {
  // The touches of the last step are put aside before new ones are gathered; CompareTouches needs
  // both lists complete.
  std::swap(touches, mLastTouches);
  touches.clear();
  mSolver->Step(*this);
  FindTriggerTouches();
  CompareTouches();
}

void PhysicsWorld::AddTouch(const PhysicsTouch& touch) {
  // A fast body may meet the same wall twice in a step, and a chain with two of its edges: the first counts.
  const auto place = std::lower_bound(touches.begin(), touches.end(), touch, IsBefore);
  const bool isThere = place != touches.end() && !IsBefore(touch, *place);
  if (!isThere) touches.insert(place, touch);
}

void PhysicsWorld::FindTriggerTouches() {
  for (size_t t = 0; t < shapes.size(); t++) {
    const PhysicsShape& trigger = shapes[t];
    if (!trigger.isTrigger || !trigger.isEnabled) continue;
    for (size_t c = 0; c < shapes.size(); c++) {
      const PhysicsShape& circle = shapes[c];
      if (circle.isTrigger || !circle.isEnabled || bodies[circle.body].type == BodyType::STATIC) continue;
      if (!IsColliding(int(t), int(c))) continue;
      const Vec2 centre = bodies[circle.body].position;
      const Vec2 point = GetNearestPoint(trigger, bodies[trigger.body].position, centre);
      // A box or chain keeps radius 0 and so never gets past this. A centre inside the trigger has
      // distance 0; one exactly a radius away doesn't touch.
      if ((point - centre).Length() >= circle.radius) continue;
      AddTouch({int(std::min(t, c)), int(std::max(t, c)), point});
    }
  }
}

// Walks both sorted lists side by side. With (1, 4), (2, 3) before and (2, 3), (2, 5) now, it
// reports EXIT for (1, 4), nothing for (2, 3) and ENTER for (2, 5).
void PhysicsWorld::CompareTouches() {
  contacts.clear();
  auto add = [&](PhysicsContact::Type type, const PhysicsTouch& touch) {
    // After a return to an earlier moment the last touches may name shapes that are gone.
    const bool isKnown = touch.b < int(shapes.size());
    // b is the larger id, so checking it covers a as well.
    if (isKnown) contacts.push_back({type, touch, shapes[touch.a].isTrigger || shapes[touch.b].isTrigger});
  };
  auto last = mLastTouches.begin();
  for (const PhysicsTouch& touch : touches) {
    while (last != mLastTouches.end() && IsBefore(*last, touch)) add(PhysicsContact::Type::EXIT, *last++);
    const bool isOld = last != mLastTouches.end() && !IsBefore(touch, *last);
    if (isOld)
      last++;
    else
      add(PhysicsContact::Type::ENTER, touch);
  }
  while (last != mLastTouches.end()) add(PhysicsContact::Type::EXIT, *last++);
}

std::optional<RayHit> PhysicsWorld::CastRay(Vec2 start, Vec2 end, uint32_t layers) const {
  std::optional<RayHit> nearest;
  // More than the share of any hit, which is 1 at most, so the first hit is taken. Among equals
  // the lowest id stays.
  float share = 2;
  for (size_t id = 0; id < shapes.size(); id++) {
    const PhysicsShape& shape = shapes[id];
    if (!shape.isEnabled || shape.isTrigger || !(layers >> shape.layer & 1)) continue;
    const std::optional<ShapeHit> hit = ::CastRay(shape, bodies[shape.body].position, start, end);
    if (!hit || hit->share >= share) continue;
    share = hit->share;
    nearest = RayHit{int(id), start + (end - start) * share, hit->normal};
  }
  return nearest;
}
