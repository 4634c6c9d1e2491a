#pragma once

#include "core/controller/base_template_controller.h"
#include "core/controller/child.h"

// Turns its "Icon" while something is waited for.
class CircularProgressBar final : public BaseTemplateController {
 public:
  void OnUpdate() override;

 private:
  Child<Node> rtIcon{this, "Icon"};
  int mAnimFrameCounter = 0;
};
