#pragma once

#include "features/events/pages/daily_league_multipliers_layout.h"

// For a moment over the main screen: how much the next win counts in the daily league.
class MainFragmentDailyLeagueMultiplierLayout final : public BaseLayout {
 public:
  void Show(int currentMultiplierIndex);

  void Hear(Ears& on) override;
  void OnAwake() override;

 private:
  Child<DailyLeagueMultipliersLayout> multipliers{this, "Multipliers"};
  Child<Node> trIndicator{this, "Indicator"};
};
