#pragma once

#include "core/controller/base_controller.h"

struct Match;

// Drives a match that is decided on this device.
class LocalMatchController final : public BaseController {
 public:
  void Hear(Ears& on) override;
  void OnStart() override;
  void OnFixedUpdate() override;

 private:
  Ref<Match> mMatch;
};
