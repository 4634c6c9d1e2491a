#include "features/match/pad/game_pad_kick_buttons_layout.h"

#include "engine/clock.h"
#include "model/known.h"
#include "model/start/config_records.h"

REGISTER(GamePadKickButtonsLayout, BaseController);

KickState GamePadKickButtonsLayout::GetKickState() {
  ibKick->Poll();
  ibPowerKick->Poll();
  const KickState held = ibPowerKick->IsInputDown() ? KickState::POWER_KICK
                         : ibKick->IsInputDown()    ? KickState::KICK
                                                    : KickState::UP;
  const double now = Clock::GetTime();
  const bool isAccepted =
      held == mPreviousKickState || now - mLastTapTime > double(GetConfig().gamepadButtonCooldown);
  if (held == KickState::UP || !isAccepted) return mPreviousKickState = KickState::UP;
  mLastTapTime = now;
  return mPreviousKickState = held;
}

SprintState GamePadKickButtonsLayout::GetSprintState() {
  ibSprint->Poll();
  if (!ibSprint->IsInputDown()) return SprintState::UP;
  mLastTapTime = Clock::GetTime();
  return SprintState::DOWN;
}
