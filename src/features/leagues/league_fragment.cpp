/*
 * Runs the screen of the league ladder. BindViews collects a panel and a ground for each main
 * league in the order of LEAGUE_NODES, so that one index stands for the same league in both lists.
 * PrepareUi fills the panels and sends the list to the player's league; when the list moves,
 * OnTransitionEffects adjusts grounds and panels to the new position.
 */
#include "features/leagues/league_fragment.h"

#include <algorithm>

#include "features/leagues/league_nodes.h"
#include "features/leagues/league_rewards_dialog.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/leagues/types.h"
#include "ui/base_activity.h"

REGISTER(LeagueFragment, BaseFragment);

void LeagueFragment::BindViews() {
  BaseFragment::BindViews();
  for (const char* league : LEAGUE_NODES) {
    mPanels.emplace_back(&Find<LeaguePanel>(std::string("List/Viewport/Content/") + league));
    mGrounds.emplace_back(&Find<GroupFader>(std::string("Bg/") + league));
  }
}

void LeagueFragment::SetListeners() {
  BaseFragment::SetListeners();
  btnRewards->SetOnClickAction([] { LeagueRewardsDialog::Show(*GetCurrentActivity()); });
  list->OnMoved([this](float position) { OnTransitionEffects(position); });
}

void LeagueFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  if (!GetUser()) return;
  const Ref<League> league = GetUser()->GetLeague();
  const League mine = league ? *league : League();
  const auto types = LeagueType::GetAllMainLeagueTypes();
  // Relies on GetAllMainLeagueTypes having the order of LEAGUE_NODES and no fewer entries.
  for (size_t i = 0; i < mPanels.size(); i++) mPanels[i]->SetLeague(*types[i], mine, GetUser()->rankedTrophy);
  InvokeDelayedAction(0, [this, index = mine.GetMainLeagueType()->mainLeagueIndex] {
    // A negative index, of a league outside the ladder, leaves the list where it is.
    if (index >= 0) list->GoTo(index, false);
  });
}

// The ground of each league covers the one before as its panel comes to the middle. What is covered isn't drawn.
void LeagueFragment::OnTransitionEffects(float position) {
  for (size_t i = 0; i < mGrounds.size(); i++) {
    // At position 1.25 the grounds get 2.25, 1.25, 0.25, -0.75 and -1.75: the first is covered and
    // off, the second opaque, the third a quarter in, the others off.
    const float arrived = position - float(i) + 1;
    mGrounds[i]->alpha = i == 0 ? 1 : std::clamp(arrived, 0.f, 1.f);
    mGrounds[i]->GetNode().SetActive(mGrounds[i]->alpha > 0 && (arrived < 2 || i + 1 == mGrounds.size()));
    mPanels[i]->SetDistance(position - float(i));
    mPanels[i]->SetProgressVisible(true);
  }
  InvokeDelayedAction(0.5f, {this, &LeagueFragment::HideProgressBars}, true);
}

void LeagueFragment::HideProgressBars() {
  for (size_t i = 0; i < mPanels.size(); i++) mPanels[i]->SetProgressVisible(int(i) == list->GetCentered());
}
