#pragma once

#include "engine/scroll_view.h"
#include "ui/base_dialog.h"

class BaseActivity;
struct League;

// What the end of the season brings in each league, scrolled to the player's own.
class LeagueRewardsDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity);

  void PrepareUi() override;

 private:
  void ShowRewards(const League& league);

  Child<ScrollView> list{this, "List"};
};
