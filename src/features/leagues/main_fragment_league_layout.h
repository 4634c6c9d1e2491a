#pragma once

#include "engine/image.h"
#include "engine/shine.h"
#include "ui/base_layout.h"

struct League;

// The player's league on the main screen, which leads to the ladder. Without one nothing is there.
class MainFragmentLeagueLayout final : public BaseLayout {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Refresh();
  void ShowLeague(const League& league);
  void ChangeLeague();  // while the trophies of a match arrive

  Child<Image> imgIcon{this, "Icon"}, imgSubLeagueIcon{this, "SubLeagueIcon"};
  Child<Shine> usIcon{this, "Icon"};
};
