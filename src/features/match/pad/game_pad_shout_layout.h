#pragma once

#include "features/match/pad/game_pad_wheel_layout.h"

struct ShoutData;
struct ShoutType;

// The wheel with five words, which everybody has.
class GamePadShoutLayout final : public GamePadWheelLayout {
 public:
  static inline const Event<const ShoutType*> EVENT_SHOUT_SELECTED;
  static inline const Event<Ref<ShoutData>> EVENT_SHOUT_DATA_SENT;

  void PrepareUi() override;

 protected:
  bool Select(Direction direction) override;
  void Light(Direction direction, bool isLit) override;
};
