#include "features/rewards/box_manager.h"

#include "core/controller/ears.h"

REGISTER_MANAGER(BoxManager);

void BoxManager::Hear(Ears& on) {
  on([this](const GetInitDataResponse& response) { mBoxes.Take(response); });
}

Ref<Box> BoxManager::GetBoxById(int id) const { return known.boxes.GetById(id); }
