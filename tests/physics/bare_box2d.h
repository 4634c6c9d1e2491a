#pragma once

#include <box2d/box2d.h>

#include <cmath>
#include <vector>

#include "common/vec2.h"

// Twelve players and a ball in a world of Box2D's own: what our steps and ticks are measured against.

inline constexpr int BENCH_PLAYERS = 12;
inline constexpr Vec2 BENCH_FIELD{130, 68};

// What runs where in every tick: spread over the whole field, or all after the ball.
inline Vec2 GetPlayerVelocity(int player, int tick, Vec2 position, Vec2 ball, bool isCrowded) {
  if (isCrowded) {
    const Vec2 way = ball - position;
    return way * (14 / (way.Length() + 0.01f));
  }
  const float angle = float(player + tick / 60);
  return {14 * std::cos(angle), 14 * std::sin(angle)};
}

inline Vec2 GetPlayerStart(int player, bool isCrowded) {
  const Vec2 place{float(player % 4) - 1.5f, float(player / 4) - 1};
  return isCrowded ? Vec2{place.x * 5, place.y * 5} : Vec2{place.x * 30, place.y * 24};
}

struct Wall {
  Vec2 centre, size;
};
// The field's edges with a goal at either end, 14 boxes in all.
inline std::vector<Wall> GetWalls() {
  const float x = BENCH_FIELD.x / 2, y = BENCH_FIELD.y / 2;
  std::vector<Wall> walls = {{{0, y + 5}, {BENCH_FIELD.x + 20, 10}}, {{0, -y - 5}, {BENCH_FIELD.x + 20, 10}}};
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

// The same field in a world that Box2D keeps from step to step.
struct BareBox2D {
  b2World world{{0, 0}};
  std::vector<b2Body*> discs;
  bool isCrowded;
  int tick = 0;

  explicit BareBox2D(bool isCrowded) : isCrowded(isCrowded) {
    for (const Wall& wall : GetWalls()) {
      b2BodyDef definition;
      definition.position.Set(wall.centre.x / 4, wall.centre.y / 4);
      b2PolygonShape box;
      box.SetAsBox(wall.size.x / 8, wall.size.y / 8);
      world.CreateBody(&definition)->CreateFixture(&box, 0);
    }
    AddDisc({}, 1, 10);
    for (int i = 0; i < BENCH_PLAYERS; i++) AddDisc(GetPlayerStart(i, isCrowded), 2, 1.25f);
  }
  void AddDisc(Vec2 position, float radius, float mass) {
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
    auto position = [&](int i) { return Vec2{discs[i]->GetPosition().x * 4, discs[i]->GetPosition().y * 4}; };
    for (int i = 1; i <= BENCH_PLAYERS; i++) {
      const Vec2 velocity = GetPlayerVelocity(i - 1, tick, position(i), position(0), isCrowded);
      discs[i]->SetLinearVelocity({velocity.x / 4, velocity.y / 4});
    }
    tick++;
    world.Step(1 / 60.f, 8, 3);
  }
};
