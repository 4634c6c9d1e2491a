#include "features/events/pages/daily_league_multipliers_layout.h"

#include "core/tools/layout_extension.h"

REGISTER(DailyLeagueMultiplierLayout, BaseLayout);
REGISTER(DailyLeagueMultipliersLayout, BaseLayout);

void DailyLeagueMultiplierLayout::SetMultiplier(int multiplier) {
  textView->SetText("x" + std::to_string(multiplier));
}

void DailyLeagueMultiplierLayout::SetLook(Look look) {
  trUnselected->SetActive(look == Look::PLAIN);
  trSelected->SetActive(look == Look::SELECTED);
  trLose->SetActive(look == Look::LOST);
}

void DailyLeagueMultipliersLayout::Show(Multipliers multipliers, int selected) {
  for (const auto& cell : mCells) cell->Destroy();
  mCells.clear();
  for (const Ref<DailyLeagueEvent::Multiplier>& multiplier : multipliers) {
    using Look = DailyLeagueMultiplierLayout::Look;
    auto& cell = CreatePrefab<DailyLeagueMultiplierLayout>(&GetNode());
    cell.SetMultiplier(multiplier->multiplier);
    cell.SetLook(GetCount() == selected ? Look::SELECTED : Look::PLAIN);
    mCells.emplace_back(cell);
  }
  RebuildLayout(GetNode());
}
