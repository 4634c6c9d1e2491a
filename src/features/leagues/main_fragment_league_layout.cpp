#include "features/leagues/main_fragment_league_layout.h"

#include "core/controller/ears.h"
#include "features/account/user_manager.h"
#include "features/leagues/league_fragment.h"
#include "features/main_screen/main_fragment_attractors_layout.h"
#include "features/match/end/match_end_manager.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/leagues/types.h"
#include "model/rooms/match_messages.h"
#include "ui/fx.h"

REGISTER(MainFragmentLeagueLayout, BaseLayout);

void MainFragmentLeagueLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  on(UserManager::EVENT_USER_DATA_CHANGED, &MainFragmentLeagueLayout::Refresh);
  on(MainFragmentAttractorsLayout::EVENT_TROPHY_ANIMATION_STARTED, &MainFragmentLeagueLayout::ChangeLeague);
}

void MainFragmentLeagueLayout::SetListeners() {
  BaseLayout::SetListeners();
  SetOnClickAction([this] { StartFragment<LeagueFragment>(); });
}

void MainFragmentLeagueLayout::PrepareUi() {
  BaseLayout::PrepareUi();
  Refresh();
}

// The first league shows the tile, and the loss of the last one hides it.
void MainFragmentLeagueLayout::Refresh() {
  const Ref<League> league = GetUser() ? GetUser()->GetLeague() : nullptr;
  SetVisible(IsLeague(league));
  if (IsLeague(league)) ShowLeague(*league);
}

void MainFragmentLeagueLayout::ShowLeague(const League& league) {
  imgIcon->SetSpriteName(league.GetIconName(false));
  imgSubLeagueIcon->SetSpriteName(league.GetLeagueType()->subLeagueIcon);
}

void MainFragmentLeagueLayout::ChangeLeague() {
  const Ref<RankedMatchEndData> match = MatchEndManager::GetInstance()->GetWaitingRewards();
  if (!match || match->newLeagueId == match->oldLeagueId || !GetNode().IsActive()) return;
  InvokeDelayedAction(0.5f, [this, league = match->GetNewLeague()] {
    Fx::PopOut(imgSubLeagueIcon->GetNode());
    Fx::PopOut(imgIcon->GetNode()).OnComplete([this, league] {
      if (league) ShowLeague(*league);
      Fx::PopIn(imgIcon->GetNode());
      Fx::PopIn(imgSubLeagueIcon->GetNode());
      usIcon->PlayOnce();
    });
  });
}
