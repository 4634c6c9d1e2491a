#pragma once

#include "core/controller/base_manager.h"

struct ResolutionType;

// How finely a phone draws the game. On a desk the window decides.
class ResolutionManager final : public BaseManager<ResolutionManager> {
 public:
  void SetResolutionType(const ResolutionType* type);
  void RefreshResolution();

  const ResolutionType* currentResolutionType = nullptr;

  void AssignObjects() override;

 private:
  int defaultWidth = 0, defaultHeight = 0;  // pixels
};
