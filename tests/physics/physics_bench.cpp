/*
 * Times a step of PhysicsWorld against a step of a plain Box2D world with the same walls, ball and
 * players. Both sides set every player's velocity by GetPlayerVelocity before they step, and each
 * counts its own ticks. Box2D is measured first because its samples are the reference for the
 * ratio on our line.
 */
#include "physics/physics_world.h"
#include "tests/physics/bare_box2d.h"
#include "tests/support/bench.h"

namespace {

struct Ours {
  PhysicsWorld world;
  bool isCrowded;
  int tick = 0;

  explicit Ours(bool isCrowded) : isCrowded(isCrowded) {
    world.SetCollides(0, 0);
    for (const Wall& wall : GetWalls()) {
      PhysicsShape box = PhysicsShape::Box(wall.size);
      box.bounce = 0.6f;
      world.AddShape(world.AddBody({.position = wall.centre}), box);
    }
    AddDisc({}, 1, 10, 1);
    for (int i = 0; i < BENCH_PLAYERS; i++) AddDisc(GetPlayerStart(i, isCrowded), 2, 1.25f, 0.1f);
  }
  void AddDisc(Vec2 position, float radius, float mass, float bounce) {
    PhysicsShape disc = PhysicsShape::Circle(radius);
    disc.bounce = bounce;
    world.AddShape(world.AddBody({.type = BodyType::DYNAMIC, .position = position, .mass = mass}), disc);
  }
  void Step() {
    // The discs were added after the walls, so they are the last 13 bodies: the ball at 0, player
    // i at i + 1. A body added after them would shift this.
    PhysicsBody* discs = &world.bodies[world.bodies.size() - BENCH_PLAYERS - 1];
    for (int i = 0; i < BENCH_PLAYERS; i++) {
      discs[i + 1].velocity = GetPlayerVelocity(i, tick, discs[i + 1].position, discs[0].position, isCrowded);
    }
    tick++;
    world.Step();
  }
};

void CompareSteps(const std::string& name, bool isCrowded) {
  Ours ours(isCrowded);
  BareBox2D bare(isCrowded);
  const Samples reference = Measure([&] { bare.Step(); }, 3000);
  const Samples samples = Measure([&] { ours.Step(); }, 3000);
  Report(name, samples, Unit::MICROSECONDS, &reference);
  Report(name + "/bare", reference, Unit::MICROSECONDS);
}

}  // namespace

BENCH("physics/step") {
  CompareSteps("physics/step/spread", false);
  CompareSteps("physics/step/crowded", true);
}
