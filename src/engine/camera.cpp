/*
 * Lists every camera from its constructor to its destructor, in the order of creation, and works
 * out the transform that both conversions between world and screen share.
 */
#include "engine/camera.h"

#include <vector>

#include "engine/node.h"
#include "engine/screen.h"

REGISTER(Camera, Component).Set("size", &Camera::SetSize).Set("background", &Camera::SetBackground);

namespace {

std::vector<Camera*> sCameras;

}  // namespace

Camera::Camera() { sCameras.push_back(this); }
Camera::~Camera() { std::erase(sCameras, this); }

Camera* Camera::GetMain() {
  for (size_t i = sCameras.size(); i > 0; i--) {
    if (sCameras[i - 1]->IsActiveAndEnabled()) return sCameras[i - 1];
  }
  return nullptr;
}

float Camera::GetAspect() const { return Screen::GetAspect(); }

Affine Camera::GetTransform() const {
  Vec2 pixels{float(Screen::GetWidth()), float(Screen::GetHeight())};
  // The screen's height shows 2 * mSize units: 1080 pixels at size 5 make 108 pixels a unit. The
  // size must not be 0.
  float scale = pixels.y / (2 * mSize);
  Affine toScreen = Affine::Of(pixels / 2, 0, {scale, scale});
  // The scale is fixed at 1, so scaling the node doesn't zoom.
  Affine place = Affine::Of(GetNode().GetPosition().XY(), GetNode().GetWorldRotation(), {1, 1});
  return toScreen * place.Inverse();
}

void Camera::CopyFrom(const Component& other) {
  auto& from = static_cast<const Camera&>(other);
  mSize = from.mSize;
  mBackground = from.mBackground;
}
