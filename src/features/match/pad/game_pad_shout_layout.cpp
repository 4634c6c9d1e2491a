#include "features/match/pad/game_pad_shout_layout.h"

#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/messages.h"
#include "model/match/types.h"
#include "net/servers.h"
#include "ui/widgets/text_view.h"

REGISTER(GamePadShoutLayout, BaseController);

namespace {

const char *const SELECTED_TEXT_COLOR = "02D8FF", *const UNSELECTED_TEXT_COLOR = "FFFFFF";

const ShoutType& GetShout(SmallJoystick::Direction direction) {
  switch (direction) {
    case SmallJoystick::Direction::UP:
      return *ShoutType::UP;
    case SmallJoystick::Direction::DOWN:
      return *ShoutType::DOWN;
    case SmallJoystick::Direction::LEFT:
      return *ShoutType::LEFT;
    case SmallJoystick::Direction::RIGHT:
      return *ShoutType::RIGHT;
    default:
      return *ShoutType::CENTER;
  }
}

TextView& GetText(Node& slot) { return *slot.FindChild("Text")->GetComponent<TextView>(); }

}  // namespace

void GamePadShoutLayout::PrepareUi() {
  GamePadWheelLayout::PrepareUi();
  for (Direction direction : DIRECTIONS)
    GetText(GetSlot(direction)).SetString(GetShout(direction).displayTextKey);
}

void GamePadShoutLayout::Light(Direction direction, bool isLit) {
  GamePadWheelLayout::Light(direction, isLit);
  GetText(GetSlot(direction)).SetColor(isLit ? SELECTED_TEXT_COLOR : UNSELECTED_TEXT_COLOR);
}

bool GamePadShoutLayout::Select(Direction direction) {
  const ShoutType& shout = GetShout(direction);
  if (const Ref<Player> me = GetMyPlayer()) {
    auto data = std::make_shared<ShoutData>();
    data->playerId = me->id;
    data->shoutType = shout.id;
    SendGameSocketData(*data);
    SendEvent(EVENT_SHOUT_DATA_SENT, data);
  }
  SendEvent(EVENT_SHOUT_SELECTED, &shout);
  return true;
}
