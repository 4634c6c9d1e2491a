#pragma once

#include <string>

#include "core/controller/base_controller.h"
#include "engine/raw_image.h"
#include "engine/skeletal_animation.h"

// What moves on a screen by itself, from its start to its end.

class Graphic;

// A streak of light that sweeps across its parent, a button, again and again.
class ButtonLightLayout final : public BaseController {
 public:
  float repeatDelay = 1, duration = 1;  // seconds
  void OnStart() override;
  void StartAnimation();
};

// Turns slowly: rays behind something precious.
class GlowAnimationLayout final : public BaseController {
 public:
  void OnStart() override;
};

// Lets its picture, which repeats itself, drift.
class GridLayout final : public BaseController {
 public:
  void PrepareUi() override;
  void StartAnimation();

 private:
  Child<RawImage> riGrid{this, ""};
};

// Blinks: a light over what is to be noticed.
class FlashBg final : public Component {
 public:
  bool isAutoStart = true;
  void StartFlash();
  void StopFlash();
  void Started() override;

 private:
  Graphic& GetImage() const;
};

// The letters of the logo, which swing one after the other, every two seconds.
class SplashLogoLayout final : public BaseController {
 public:
  void OnStart() override;
  void StartLettersAnimation();

 private:
  Tween mTween;
};

// Plays its timeline "animation". As an effect of the game it pops in, is over after one round (or 2.5 seconds, when it
// loops), pops out and is gone.
class SkeletalAnimationLayout final : public BaseController {
 public:
  bool isForGame = true, isLoop = true;
  float maxScale = 1;
  void OnStart() override;
  void PlayAnimation();

 private:
  void PopOut();

  Child<SkeletalAnimation> mAnimation{this, ""};
};
