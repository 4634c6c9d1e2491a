#pragma once

#include "engine/canvas.h"
#include "engine/image.h"
#include "ui/widgets/progress_bar.h"

struct League;
struct LeagueType;

// A main league of the ladder, with the way through its three steps.
class LeaguePanel final : public BaseController {
 public:
  // How much of that way is behind somebody who is in `mine`, in percent: a third for each step.
  static int GetProgress(const LeagueType& mainLeague, const League& mine, int trophy);
  // Whether they have come to its second or third step.
  static bool IsReached(const LeagueType& mainLeague, int subLeagueIndex, const League& mine);

  void SetLeague(const LeagueType& mainLeague, const League& mine, int trophy);
  void SetDistance(float panels);  // from the middle of the screen
  void SetProgressVisible(bool isVisible);

 private:
  Child<Image> imgIcon{this, "Icon"};
  Child<TextView> tvName{this, "Name"};
  Child<GroupFader> cgProgress{this, "Progress"};
  Child<ProgressBar> progressBar{this, "Progress/ProgressBar"};
};
