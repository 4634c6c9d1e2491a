#include <box2d/box2d.h>

#include <cmath>

#include "physics/physics_world.h"
#include "tests/support/bench.h"

namespace {

constexpr int PLAYERS = 12;
constexpr Vector2 FIELD{130, 68};

// What runs where in every tick: spread over the whole field, or all after the ball.
Vector2 GetPlayerVelocity(int player, int tick, Vector2 position, Vector2 ball, bool isCrowded) {
  if (isCrowded) {
    const Vector2 way = ball - position;
    return way * (14 / (way.GetLength() + 0.01f));
  }
  const float angle = float(player + tick / 60);
  return {14 * std::cos(angle), 14 * std::sin(angle)};
}

Vector2 GetPlayerStart(int player, bool isCrowded) {
  const Vector2 place{float(player % 4) - 1.5f, float(player / 4) - 1};
  return isCrowded ? Vector2{place.x * 5, place.y * 5} : Vector2{place.x * 30, place.y * 24};
}

struct Wall {
  Vector2 centre, size;
};
// The field's edges with a goal at either end, 14 boxes in all.
std::vector<Wall> GetWalls() {
  const float x = FIELD.x / 2, y = FIELD.y / 2;
  std::vector<Wall> walls = {{{0, y + 5}, {FIELD.x + 20, 10}}, {{0, -y - 5}, {FIELD.x + 20, 10}}};
  for (float side : {-1.f, 1.f}) {
    walls.push_back({{side * (x + 5), y / 2 + 4}, {10, y - 8}});
    walls.push_back({{side * (x + 5), -y / 2 - 4}, {10, y - 8}});
    walls.push_back({{side * (x + 10), 0}, {10, 20}});
    for (float end : {-1.f, 1.f}) {
      walls.push_back({{side * x, end * 8}, {1, 1}});
      walls.push_back({{side * (x + 2.5f), end * 10}, {5, 4}});
    }
  }
  return walls;
}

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
    for (int i = 0; i < PLAYERS; i++) AddDisc(GetPlayerStart(i, isCrowded), 2, 1.25f, 0.1f);
  }
  void AddDisc(Vector2 position, float radius, float mass, float bounce) {
    PhysicsShape disc = PhysicsShape::Circle(radius);
    disc.bounce = bounce;
    world.AddShape(world.AddBody({.type = BodyType::DYNAMIC, .position = position, .mass = mass}), disc);
  }
  void Step() {
    PhysicsBody* discs = &world.bodies[world.bodies.size() - PLAYERS - 1];
    for (int i = 0; i < PLAYERS; i++) {
      discs[i + 1].velocity = GetPlayerVelocity(i, tick, discs[i + 1].position, discs[0].position, isCrowded);
    }
    tick++;
    world.Step();
  }
};

// The same field in a world that Box2D keeps from step to step.
struct Bare {
  b2World world{{0, 0}};
  std::vector<b2Body*> discs;
  bool isCrowded;
  int tick = 0;

  explicit Bare(bool isCrowded) : isCrowded(isCrowded) {
    for (const Wall& wall : GetWalls()) {
      b2BodyDef definition;
      definition.position.Set(wall.centre.x / 4, wall.centre.y / 4);
      b2PolygonShape box;
      box.SetAsBox(wall.size.x / 8, wall.size.y / 8);
      world.CreateBody(&definition)->CreateFixture(&box, 0);
    }
    AddDisc({}, 1, 10);
    for (int i = 0; i < PLAYERS; i++) AddDisc(GetPlayerStart(i, isCrowded), 2, 1.25f);
  }
  void AddDisc(Vector2 position, float radius, float mass) {
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.position.Set(position.x / 4, position.y / 4);
    definition.fixedRotation = true;
    discs.push_back(world.CreateBody(&definition));
    b2CircleShape circle;
    circle.m_radius = radius / 4;
    b2FixtureDef fixture;
    fixture.shape = &circle;
    fixture.friction = 0;
    discs.back()->CreateFixture(&fixture);
    const b2MassData data{mass, {0, 0}, 0};
    discs.back()->SetMassData(&data);
  }
  void Step() {
    auto position = [&](int i) {
      return Vector2{discs[i]->GetPosition().x * 4, discs[i]->GetPosition().y * 4};
    };
    for (int i = 1; i <= PLAYERS; i++) {
      const Vector2 velocity = GetPlayerVelocity(i - 1, tick, position(i), position(0), isCrowded);
      discs[i]->SetLinearVelocity({velocity.x / 4, velocity.y / 4});
    }
    tick++;
    world.Step(1 / 60.f, 8, 3);
  }
};

void CompareSteps(const std::string& name, bool isCrowded) {
  Ours ours(isCrowded);
  Bare bare(isCrowded);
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
