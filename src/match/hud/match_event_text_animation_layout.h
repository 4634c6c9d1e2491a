#pragma once

#include "core/base_controller.h"

// A word in large letters over the match: that it is over.
class MatchEventTextAnimationLayout final : public BaseController {
 public:
  static void Show(BaseActivity& activity, const std::string& message);
};
