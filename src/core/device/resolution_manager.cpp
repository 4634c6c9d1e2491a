#include "core/device/resolution_manager.h"

#include "engine/platform.h"
#include "engine/screen.h"
#include "model/app_types.h"

REGISTER_MANAGER(ResolutionManager);

void ResolutionManager::AssignObjects() {
  BaseManager::AssignObjects();
  currentResolutionType = ResolutionType::HIGH;
  defaultWidth = Screen::GetWidth();
  defaultHeight = Screen::GetHeight();
}

void ResolutionManager::SetResolutionType(const ResolutionType* type) {
  currentResolutionType = type;
  RefreshResolution();
}

void ResolutionManager::RefreshResolution() {
  if (!Platform::IsPhone()) return;
  float coef = currentResolutionType->coef;
  if (coef == 1) return Screen::SetDrawnSize(0, 0);  // what isn't stretched needs no copy
  Screen::SetDrawnSize(int(coef * float(defaultWidth)), int(coef * float(defaultHeight)));
}
