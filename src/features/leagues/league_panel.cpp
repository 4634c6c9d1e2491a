/*
 * Draws one main league of the ladder: its icon and name, the trophies at which its steps begin,
 * and how far the player has come. SetLeague fills this in from the main league and the player's
 * own, while SetDistance and SetProgressVisible change only the look as the list moves.
 */
#include "features/leagues/league_panel.h"

#include <algorithm>
#include <cmath>

#include "core/tools/number_extension.h"
#include "features/leagues/league_manager.h"
#include "model/leagues/types.h"

REGISTER(LeaguePanel, BaseController);

namespace {

constexpr int STEPS = 3;

// Where each step begins, and after the last one where the next league does.
std::string GetThreshold(const LeagueType& mainLeague, int step) {
  const LeagueType* type =
      step < STEPS ? mainLeague.GetSubLeagueType(step + 1)
                   : LeagueType::GetByMainLeagueIndex(mainLeague.mainLeagueIndex + 1)->GetSubLeagueType(1);
  // No next league means no upper end. A type that the catalogue lacks gives an empty text
  // instead.
  if (!type) return "∞";
  const Ref<League> league = LeagueManager::GetInstance()->GetLeagueByType(type);
  return league ? ToStringFormatted(league->minTrophy) : "";
}

}  // namespace

int LeaguePanel::GetProgress(const LeagueType& mainLeague, const League& mine, int trophy) {
  const int way = mine.GetMainLeagueType()->mainLeagueIndex - mainLeague.mainLeagueIndex;
  if (way != 0) return way > 0 ? 100 : 0;
  constexpr int STEP = 33;
  const int range = mine.maxTrophy - mine.minTrophy;
  // With a range of 1000 to 1300, 1150 trophies in the second step give 150 * 33 / 300 = 16, and
  // 49 with the step before. An empty range gives 34, so that the third step comes to 34 + 66 =
  // 100.
  const int inner = range <= 0 ? STEP + 1 : (trophy - mine.minTrophy) * STEP / range;
  return inner + STEP * (mine.GetSubLeagueIndex() - 1);
}

bool LeaguePanel::IsReached(const LeagueType& mainLeague, int subLeagueIndex, const League& mine) {
  const int way = mine.GetMainLeagueType()->mainLeagueIndex - mainLeague.mainLeagueIndex;
  return way > 0 || (way == 0 && mine.GetSubLeagueIndex() >= subLeagueIndex);
}

void LeaguePanel::SetLeague(const LeagueType& mainLeague, const League& mine, int trophy) {
  imgIcon->SetSpriteName(mainLeague.GetIcon(true));
  tvName->SetText(mainLeague.GetName());
  tvName->SetColor(mainLeague.nameColor);
  progressBar->SetTextVisible(false);
  progressBar->SetPercentage(float(GetProgress(mainLeague, mine, trophy)));
  for (int step = 0; step <= STEPS; step++) {
    const std::string number = std::to_string(step + 1);
    Find<TextView>("Progress/Trophies/Trophy" + number).SetText(GetThreshold(mainLeague, step));
    // There are four thresholds but three steps and two dividers, hence the break here and the
    // skip of step 0 below.
    if (step == STEPS) break;
    Find<Image>("Progress/Step" + number).SetSpriteName(mainLeague.GetSubLeagueType(step + 1)->subLeagueIcon);
    if (step == 0) continue;
    const std::string divider = "Progress/Dividers/Divider" + std::to_string(step);
    const bool isReached = IsReached(mainLeague, step + 1, mine);
    Find<Node>(divider + "/Filled").SetActive(isReached);
    Find<Node>(divider + "/Empty").SetActive(!isReached);
  }
}

void LeaguePanel::SetDistance(float panels) {
  const float share = std::min(1.f, std::abs(panels));
  // Half a panel away the tint is half applied and the name at half its size; from one panel on
  // the name is gone.
  imgIcon->SetColor(Lerp(Color{}, Color{0.5f, 0.5f, 0.6f, 0.8f}, share));
  tvName->GetNode().SetScale(1 - share);
}

void LeaguePanel::SetProgressVisible(bool isVisible) {
  // A fade still running would pull alpha down again after it is set to 1.
  Tween::Kill(*cgProgress);
  if (isVisible)
    cgProgress->alpha = 1;
  else
    Tween::Alpha(*cgProgress, 0, 0.2f);
}
