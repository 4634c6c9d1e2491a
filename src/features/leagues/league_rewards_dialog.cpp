/*
 * Lists the season rewards of the leagues, a section for each main league and a row for each of
 * its steps. PrepareUi passes the catalogue's leagues to ShowRewards one by one, then scrolls to
 * the player's section.
 */
#include "features/leagues/league_rewards_dialog.h"

#include <algorithm>

#include "core/tools/number_extension.h"
#include "engine/image.h"
#include "features/leagues/league_nodes.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/leagues/types.h"
#include "ui/base_activity.h"
#include "ui/widgets/text_view.h"

REGISTER(LeagueRewardsDialog, BaseDialog);

void LeagueRewardsDialog::Show(BaseActivity& activity) {
  CreateDialog<LeagueRewardsDialog>(&activity).SetCancelable(true, true);
}

void LeagueRewardsDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  for (const Ref<League>& league : known.leagues.GetAll()) {
    if (league->GetLeagueType() != LeagueType::NO_LEAGUE) ShowRewards(*league);
  }
  const Ref<League> mine = GetUser()->GetLeague();
  // A player without a league, or with one outside the ladder, gets the first section.
  const int index = mine ? std::max(0, mine->GetMainLeagueType()->mainLeagueIndex) : 0;
  const float count = float(LeagueType::GetAllMainLeagueTypes().size());
  list->SetNormalizedPosition(1);
  // With five main leagues, index 2 ends at 1 - 2 / 5 = 0.6.
  Tween::Scroll(*list, 1 - float(index) / count, 0.6f).Ease(Ease::OUT_QUART);
}

void LeagueRewardsDialog::ShowRewards(const League& league) {
  const LeagueType& main = *league.GetMainLeagueType();
  // mainLeagueIndex must lie within LEAGUE_NODES. The steps of one main league share the section
  // and write the same icon and name again.
  Node& section = Find<Node>(LEAGUE_NODES[main.mainLeagueIndex]);
  ViewUtils::Find<Image>(section, "Icon")->SetSpriteName(main.GetIcon(false));
  ViewUtils::Find<TextView>(section, "Name")->SetText(main.GetName());
  ViewUtils::Find<TextView>(section, "Name")->SetColor(main.nameColor);
  Node& step = *section.FindBelow("SubLeagues/Step" + std::to_string(league.GetSubLeagueIndex()));
  ViewUtils::Find<Image>(step, "SubLeagueIcon")->SetSpriteName(league.GetLeagueType()->subLeagueIcon);
  const std::pair<const char*, int> rewards[] = {{"Rewards/Coin", league.GetCoinRewardCount()},
                                                 {"Rewards/Gem", league.GetGemRewardCount()},
                                                 {"Rewards/CardPack", league.GetCardPackRewardCount()}};
  for (const auto& [name, count] : rewards) {
    Node& item = *step.FindBelow(name);
    // A reward of zero is hidden and not shown as 0.
    item.SetActive(count > 0);
    ViewUtils::Find<TextView>(item, "Text")->SetText(ToStringFormatted(count));
  }
}
