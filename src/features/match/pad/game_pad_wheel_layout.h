#pragma once

#include "core/controller/base_controller.h"
#include "features/match/pad/small_joystick.h"

// A wheel of the game pad with a choice in its middle and one on each side. It opens under the finger, the choice
// below the stick is lit, and letting go takes it. Then the wheel rests.
class GamePadWheelLayout : public BaseController, public SmallJoystick::Listener {
 public:
  using Direction = SmallJoystick::Direction;

  SmallJoystick& GetSmallJoystick() const { return *smallJoystick; }

  void SetListeners() override;
  void PrepareUi() override;
  void OnTouchDown() override;
  void OnTap(bool isCanceled) override;
  void OnDragging(Direction direction) override;
  void OnDragEnd(bool isCanceled) override;

 protected:
  static constexpr Direction DIRECTIONS[] = {Direction::NONE, Direction::UP, Direction::DOWN, Direction::LEFT,
                                             Direction::RIGHT};

  Node& GetSlot(Direction direction) const;
  virtual bool Select(Direction direction) = 0;  // false when there is nothing to choose
  virtual void Light(Direction direction, bool isLit);

 private:
  void Highlight(Direction direction);
  void Close(bool isCanceled);

  Child<SmallJoystick> smallJoystick{this, "SmallJoystick"};
  Child<Node> trPanel{this, "Panel"};
  Direction mSelected = Direction::NONE;
};
