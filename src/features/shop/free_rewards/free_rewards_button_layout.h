#pragma once

#include "core/controller/base_controller.h"

// A wheel of fortune that spins every few seconds. What a tap does is up to whoever places it.
class FreeRewardsButtonLayout final : public BaseController {
 public:
  void OnStart() override;

 private:
  Child<Node> trSpinWheel{this, "SpinWheel"};
};
