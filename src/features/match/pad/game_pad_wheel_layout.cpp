#include "features/match/pad/game_pad_wheel_layout.h"

#include "engine/node.h"

void GamePadWheelLayout::SetListeners() {
  BaseController::SetListeners();
  smallJoystick->SetListener(this);
}

void GamePadWheelLayout::PrepareUi() {
  BaseController::PrepareUi();
  trPanel->SetActive(false);
}

Node& GamePadWheelLayout::GetSlot(Direction direction) const {
  switch (direction) {
    case Direction::UP:
      return Find<Node>("Panel/Up");
    case Direction::DOWN:
      return Find<Node>("Panel/Down");
    case Direction::LEFT:
      return Find<Node>("Panel/Left");
    case Direction::RIGHT:
      return Find<Node>("Panel/Right");
    default:
      return Find<Node>("Panel/Center");
  }
}

void GamePadWheelLayout::Light(Direction direction, bool isLit) {
  if (Node* ring = GetSlot(direction).FindChild("Selected")) ring->SetActive(isLit);
}

void GamePadWheelLayout::Highlight(Direction direction) {
  for (Direction each : DIRECTIONS) Light(each, each == direction);
}

// It opens with its middle lit. What lies under the finger is lit with the first move.
void GamePadWheelLayout::OnTouchDown() {
  trPanel->SetActive(true);
  Highlight(Direction::NONE);
}

void GamePadWheelLayout::OnDragging(Direction direction) {
  mSelected = direction;
  Highlight(direction);
}

void GamePadWheelLayout::OnDragEnd(bool isCanceled) { Close(isCanceled); }

void GamePadWheelLayout::OnTap(bool isCanceled) {
  mSelected = Direction::NONE;
  Close(isCanceled);
}

void GamePadWheelLayout::Close(bool isCanceled) {
  trPanel->SetActive(false);
  if (!isCanceled && Select(mSelected)) smallJoystick->Lock();
}
