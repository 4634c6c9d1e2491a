#pragma once

#include "engine/canvas.h"
#include "engine/image.h"
#include "ui/base_layout.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/text_view.h"

struct GetDailyLeaderboardsResponse;

// One of the stadium's screens: in turn the goal king of the day, the best players and, when there are any, the best clubs.
// Between them it shows the season's sign.
class MainFragmentDailyLeaderboardLayout final : public BaseController {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnUpdate() override;

 private:
  void Refresh();
  void ShowGoalKing(const GetDailyLeaderboardsResponse& best);
  void ShowBest(const char* panel, int place, const std::string* name, std::optional<int> trophy);
  void ShowNextPanel();

  Child<View> vBackground{this, "Bg"};
  Child<Image> imgSign{this, "Sign"};
  Child<GroupFader> cgGoalKing{this, "GoalKing"}, cgTopPlayers{this, "TopPlayers"},
      cgTopClubs{this, "TopClubs"};
  Child<Node> trGoalKing{this, "GoalKing/Content"};
  Child<TextView> tvGoalKingUsername{this, "GoalKing/Content/Username"};
  Child<TextView> tvGoalKingGoalCount{this, "GoalKing/Content/GoalCount"};
  Child<CharacterLayout> clGoalKing{this, "GoalKing/Content/CharacterLayout"};

  Handle<GroupFader> mActivePanel;  // null at first
  int mPanelIndex = -1;
};
