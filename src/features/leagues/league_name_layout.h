#pragma once

#include "engine/image.h"
#include "ui/widgets/text_view.h"

struct League;

// The name of a league in its colour, with the sign of the step.
class LeagueNameLayout final : public BaseController {
 public:
  void SetLeague(const League& league);

 private:
  Child<TextView> tvText{this, "Text"};
  Child<Image> imgSubLeagueIcon{this, "SubLeagueIcon"};
};
