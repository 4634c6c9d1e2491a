#pragma once

#include "engine/component.h"
#include "engine/painter.h"

// A band of light that sweeps from left to right over the graphics of its node, in their shape.
class Shine final : public Component {
 public:
  float width = 0.25f;      // of the band, as a share of the rectangle's width
  float brightness = 0.6f;  // of its middle
  float duration = 0.8f;    // of a sweep, in seconds
  float pause = 2;          // between sweeps that repeat

  void PlayOnce();  // from the start, also while it plays
  void Repeat();    // from the start, again and again
  void SetRepeating(bool isRepeating) { isRepeating ? Repeat() : Stop(); }
  void Stop();
  bool IsPlaying() const { return mIsPlaying; }

  // 0: about to enter the rectangle; 1: just left it. For those who move the light themselves.
  float GetPosition() const { return mPosition; }
  void SetPosition(float position) { mPosition = position; }

  // False when there is nothing to see.
  bool GetBand(Painter::Band& band) const;

  void FrameUpdate() override;
  void CopyFrom(const Component& other) override;

 private:
  float mPosition = 0, mTime = 0;
  bool mIsPlaying = false, mIsRepeating = false;
};
