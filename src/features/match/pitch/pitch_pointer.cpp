/*
 * Turns the pointer into a place on the pitch and lets a body be dragged by it.
 */
#include "features/match/pitch/pitch_pointer.h"

#include "core/device/project_settings.h"
#include "engine/camera.h"
#include "engine/hit_test.h"
#include "engine/pointer.h"

std::optional<Vec2> PitchPointer::GetPlace(const Camera* camera) {
  if (!camera || !Pointer::IsDown() || HitTest::GetFirst(Pointer::GetPosition())) return {};
  return camera->ScreenToWorld(Pointer::GetPosition());
}

std::optional<Vec2> PitchPointer::Drag(const Camera* camera, Vec2 body, float radius) {
  if (!ProjectSettings::GAMEPLAY_TEST_ENABLED) return {};
  if (!Pointer::IsDown()) mIsDragging = false;
  const std::optional<Vec2> place = GetPlace(camera);
  // Decided at the press alone: later the pointer may leave the radius, and over an interface
  // element the drag pauses without ending.
  if (Pointer::WentDown()) mIsDragging = place && (*place - body).Length() <= radius;
  return mIsDragging ? place : std::nullopt;
}
