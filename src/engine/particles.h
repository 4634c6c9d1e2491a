#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/graphic.h"
#include "engine/sprite.h"

// Ranges have a least (x) and a greatest (y) value. Lengths are units of the node, angles degrees
// counter-clockwise.
struct ParticleSettings {
  // What they look like
  SpritePtr sprite;            // none: squares
  Vec2 life{1, 1};             // seconds
  Vec2 size{20, 20};           // of the longer side
  float endSize = 1;           // at the end of its life, as a share of the size at birth
  Color endColor{1, 1, 1, 0};  // multiplies into the colour, more and more
  Vec2 angle, spin;            // at birth; degrees a second

  // How they fly
  float direction = 90, spread = 360;  // the middle of all ways, and the angle that they share
  Vec2 speed{100, 100};
  float drag = 0;  // 1: a third of the speed is left after a second
  Vec2 gravity;
  Vec2 area;                 // the box around the node in which they are born
  bool staysBehind = false;  // a moving node leaves them where they are

  // When they are born
  float rate = 10;           // a second
  int burst = 0;             // at the start of each round
  float duration = 0;        // of a round, in seconds; 0: it never ends
  bool isRepeating = false;  // one round follows the other
  bool playsAtStart = true;  // whenever its node is activated
  float simulationSpeed = 1;
};

// Many small pictures that are born at a node, fly and fade: on a canvas, or in the world below a
// WorldCanvas.
//
// How a particle moves:
//   1. At its birth it gets a place, a velocity, a life, a size and an angle, by chance within the
//      settings' ranges. All chance comes from the seed.
//   2. From then on its way is a function of its age: no frame rate changes it, and a picture of a given
//      time is always the same.
//   3. With a target, that way bends towards it, so that a particle ends its life exactly there.
class Particles final : public Graphic, public ParticleSettings {
 public:
  Particles();

  // These hold for all particles below its node too.
  void Play();     // a new round; those in the air fly on
  void Stop();     // no new ones; those in the air fly on
  void Clear();    // none in the air
  void Restart();  // Clear and Play
  bool IsPlaying() const { return mIsPlaying; }
  int GetCount() const { return int(mLiving.size()); }

  void SetSpriteName(const std::string& name) { sprite = name.empty() ? nullptr : FindSprite(name); }
  void SetSeed(uint32_t seed) { mRandom = seed | 1; }

  // Where they all end; null: anywhere. Those who ask hear of each start of a round and of each particle that
  // arrives.
  struct Flight {
    Handle<Node> target;
    std::function<void()> started, arrived;
  };
  void SetFlight(Flight flight) { mFlight = std::move(flight); }

  void Enabled() override;
  void FrameUpdate() override;
  void Draw(Painter& painter) override;
  void CopyFrom(const Component& other) override;

 private:
  struct Particle {
    double birth;
    float life, size, angle, spin;
    Vec2 position, velocity;
    Affine space;  // from where it flies to the world: only for those that stay behind
  };

  template <class F>
  void ForAll(F&& action);
  void StartRound();
  void Emit(double birth, float share);
  float Random(Vec2 range);
  Vec2 FindPlace(const Particle& particle, float age) const;

  std::vector<Particle> mLiving;
  double mTime = 0, mRoundEnd = 0;  // on its own clock
  float mDue = 0;                   // particles to be born, with a part of the next
  uint32_t mRandom;
  bool mIsPlaying = false;
  Vec2 mLastPlace;  // the node's, in the frame before
  Flight mFlight;
};
