#pragma once

#include "features/leagues/league_name_layout.h"
#include "ui/announcement_dialog.h"

class BaseActivity;

// A match has led into the next league. The chat is told.
class LeagueUpDialog final : public AnnouncementDialog {
 public:
  LeagueUpDialog();

  static void Show(BaseActivity& activity, const Ref<League>& league);

  void PrepareUi() override;
  void OnLayoutReady() override;

 private:
  Child<Image> imgLeagueIcon{this, "LeagueIcon"};
  Child<LeagueNameLayout> leagueName{this, "LeagueName"};
  Child<Node> trTitle{this, "Title"};

  Ref<League> mLeague;
};
