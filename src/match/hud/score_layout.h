#pragma once

#include "core/base_controller.h"

// The banner that flies in after a goal.
class ScoreLayout final : public BaseController {
 public:
  static Handle<ScoreLayout> instance;

  bool IsScoreAnimationActive() const { return mIsScoreAnimationActive; }

 private:
  bool mIsScoreAnimationActive = false;
};
