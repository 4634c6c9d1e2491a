#pragma once

#include "core/base_template_controller.h"
#include "core/child.h"

// Turns its "Icon" while something is waited for.
class CircularProgressBar final : public BaseTemplateController {
 public:
  void OnUpdate() override;

 private:
  Child<Node> rtIcon{this, "Icon"};
  int mAnimFrameCounter = 0;
};
