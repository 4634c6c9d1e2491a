#include "features/events/main_fragment_daily_league_multiplier_layout.h"

#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "features/events/game_event_manager.h"
#include "model/known.h"
#include "ui/fx.h"

REGISTER(MainFragmentDailyLeagueMultiplierLayout, BaseLayout);

void MainFragmentDailyLeagueMultiplierLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  on(GameEventManager::EVENT_SHOW_DAILY_LEAGUE_MULTIPLIER, &MainFragmentDailyLeagueMultiplierLayout::Show);
}

void MainFragmentDailyLeagueMultiplierLayout::OnAwake() {
  BaseLayout::OnAwake();
  SetVisible(false);
}

// From the last step to this one.
void MainFragmentDailyLeagueMultiplierLayout::Show(int currentMultiplierIndex) {
  using Look = DailyLeagueMultiplierLayout::Look;
  const GameEventManager& manager = *GameEventManager::GetInstance();
  const Ref<GameEvent> league = manager.GetDailyLeague();
  const auto event = league ? known.dailyLeagueEvents.GetById(league->eventId) : nullptr;
  if (!event || currentMultiplierIndex < 1 || currentMultiplierIndex >= int(event->multipliers.size()))
    return;

  SetVisible(true);
  Tween::Kill(GetNode());
  GetNode().SetScale(1);
  multipliers->Show({&event->multipliers[size_t(currentMultiplierIndex) - 1], 2}, 0);
  auto getX = [this](int index) { return multipliers->Get(index).GetNode().GetPosition().x; };
  SetPositionX(*trIndicator, getX(0));
  const Vec2 end{getX(1), trIndicator->GetPosition().y};
  Fx::PopIn(GetNode());
  CreateSequence()
      .Insert(0.5f, Tween::Position(*trIndicator, end, 0.2f).Ease(Ease::LINEAR))
      .Insert(0.6f, Tween::After(*this, 0,
                                 [this] {
                                   multipliers->Get(0).SetLook(Look::PLAIN);
                                   multipliers->Get(1).SetLook(Look::SELECTED);
                                 }))
      .Insert(1.5f, Fx::PopOut(GetNode()));
}
