#pragma once

#include <string>

#include "core/controller/base_controller.h"
#include "engine/raw_image.h"

// What moves on a screen by itself, from its start to its end. A skeletal animation has its place here too, once a
// screen brings one.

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
