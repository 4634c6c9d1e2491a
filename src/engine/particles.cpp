#include "engine/particles.h"

#include <algorithm>
#include <cmath>

#include "common/random.h"
#include "engine/clock.h"
#include "engine/geometry.h"
#include "engine/log.h"
#include "engine/node.h"

REGISTER(Particles, Graphic)
    .Set("sprite", &Particles::SetSpriteName)
    .Set("life", &Particles::life)
    .Set("size", &Particles::size)
    .Set("end-size", &Particles::endSize)
    .Set("end-color", &Particles::endColor)
    .Set("angle", &Particles::angle)
    .Set("spin", &Particles::spin)
    .Set("direction", &Particles::direction)
    .Set("spread", &Particles::spread)
    .Set("speed", &Particles::speed)
    .Set("drag", &Particles::drag)
    .Set("gravity", &Particles::gravity)
    .Set("area", &Particles::area)
    .Set("stays-behind", &Particles::staysBehind)
    .Set("rate", &Particles::rate)
    .Set("burst", &Particles::burst)
    .Set("duration", &Particles::duration)
    .Set("repeating", &Particles::isRepeating)
    .Set("plays", &Particles::playsAtStart)
    .Set("simulation-speed", &Particles::simulationSpeed);

namespace {

const size_t MOST_PARTICLES = 2000;  // of one source
const float RADIANS = 3.14159265f / 180;

}  // namespace

Particles::Particles() {
  SetSeed(::Random::ForLooks().Next());  // sources side by side don't look alike
  SetTouchable(false);
}

float Particles::Random(Vec2 range) {
  mRandom ^= mRandom << 13;
  mRandom ^= mRandom >> 17;
  mRandom ^= mRandom << 5;
  return Lerp(range.x, range.y, float(mRandom >> 8) / float(1 << 24));
}

// ---- Control

template <class F>
void Particles::ForAll(F&& action) {
  GetNode().Walk([&](Node& node) {
    if (auto* particles = node.GetComponent<Particles>()) action(*particles);
  });
}

void Particles::Play() {
  ForAll([](Particles& particles) { particles.StartRound(); });
}
void Particles::Stop() {
  ForAll([](Particles& particles) { particles.mIsPlaying = false; });
}
void Particles::Clear() {
  ForAll([](Particles& particles) { particles.mLiving.clear(); });
}
void Particles::Restart() {
  Clear();
  Play();
}

void Particles::Enabled() {
  if (!playsAtStart) return;
  mLiving.clear();
  StartRound();
}

void Particles::StartRound() {
  mIsPlaying = true;
  mRoundEnd = mTime + std::max(duration, 0.01f);
  mDue = 0;
  mLastPlace = GetNode().GetPosition().XY();
  for (int i = 0; i < burst; i++) Emit(mTime, 1);
  if (mFlight.started) Guarded("the start of particles", mFlight.started);
}

// ---- Life

// `share`: how much of the frame had passed at the birth.
void Particles::Emit(double birth, float share) {
  if (mLiving.size() >= MOST_PARTICLES) return;
  Particle particle{.birth = birth, .life = std::max(Random(life), 0.01f), .size = Random(size)};
  particle.angle = Random(angle);
  particle.spin = Random(spin);
  particle.position = {Random({-area.x / 2, area.x / 2}), Random({-area.y / 2, area.y / 2})};
  float way = (direction + Random({-spread / 2, spread / 2})) * RADIANS;
  particle.velocity = Vec2{std::cos(way), std::sin(way)} * Random(speed);
  if (staysBehind) {
    particle.space = GetNode().GetTransform();
    Vec2 place = Lerp(mLastPlace, {particle.space.tx, particle.space.ty}, share);
    particle.space.tx = place.x;
    particle.space.ty = place.y;
  }
  mLiving.push_back(particle);
}

void Particles::FrameUpdate() {
  float left = Clock::GetDelta() * simulationSpeed, whole = left;
  while (left > 0) {
    bool endsRound = mIsPlaying && duration > 0 && mTime + left >= mRoundEnd;
    float step = endsRound ? float(std::max(mRoundEnd - mTime, 0.0)) : left;
    mTime += step;
    left -= step;
    if (mIsPlaying) mDue += step * rate;
    for (; mDue >= 1; mDue--) {
      float age = (mDue - 1) / rate;
      Emit(mTime - age, 1 - (left + age) / whole);
    }
    if (endsRound && isRepeating) {
      StartRound();
    } else if (endsRound) {
      mIsPlaying = false;
    }
  }
  mLastPlace = GetNode().GetPosition().XY();

  size_t gone = std::erase_if(mLiving, [this](const Particle& p) { return mTime - p.birth >= p.life; });
  if (!mFlight.arrived) return;
  std::function<void()> arrived = mFlight.arrived;  // it may set another flight
  for (; gone > 0; gone--) Guarded("the arrival of a particle", arrived);
}

Vec2 Particles::FindPlace(const Particle& particle, float age) const {
  if (drag <= 0) return particle.position + particle.velocity * age + gravity * (age * age / 2);
  Vec2 fall = gravity / drag;  // the velocity that it tends to
  return particle.position + fall * age + (particle.velocity - fall) * ((1 - std::exp(-drag * age)) / drag);
}

void Particles::Draw(Painter& painter) {
  static Geometry geometry;
  geometry.Clear();
  Affine toNode = GetNode().GetTransform().Inverse();
  Rect uv = sprite ? sprite->GetUv() : Rect();
  Vec2 shape = sprite ? sprite->GetSize() / std::max(sprite->place.width, sprite->place.height) : Vec2{1, 1};
  Node* target = mFlight.target.Get();
  for (const Particle& particle : mLiving) {
    float age = float(mTime - particle.birth), share = std::min(age / particle.life, 1.f);
    Vec2 place = FindPlace(particle, age);
    Affine space = staysBehind ? toNode * particle.space : Affine();
    if (target) {
      Vec2 end = space.Inverse() * (toNode * target->GetPosition().XY());
      place = Lerp(place, end, share * share);
    }
    Color color = GetColor() * Lerp({1, 1, 1, 1}, endColor, share);
    Vec2 half = shape * (particle.size * Lerp(1, endSize, share) / 2);
    size_t first = geometry.vertices.size();
    geometry.AddQuad({-half.x, -half.y, half.x * 2, half.y * 2}, uv, color);
    Affine turned = space * Affine::Of(place, particle.angle + particle.spin * age, {1, 1});
    for (size_t i = first; i < geometry.vertices.size(); i++) {
      geometry.vertices[i].position = turned * geometry.vertices[i].position;
    }
  }
  painter.Mesh(sprite ? sprite->texture : nullptr, geometry.vertices, geometry.indices);
}

void Particles::CopyFrom(const Component& other) {
  Graphic::CopyFrom(other);
  auto& from = static_cast<const Particles&>(other);
  static_cast<ParticleSettings&>(*this) = from;
  mFlight = from.mFlight;
}
