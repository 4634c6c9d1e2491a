#pragma once

#include "core/controller/event.h"
#include "engine/image.h"
#include "ui/base_fragment.h"
#include "ui/widgets/tab_view.h"
#include "ui/widgets/text_view.h"

class CharacterLayout;
class ClubLeaderboardListLayout;
class GoalLeaderboardListLayout;
class UserLeaderboardListLayout;
struct Club;
struct GetClubLeaderboardResponse;
struct GetGoalLeaderboardResponse;
struct GetUserLeaderboardResponse;
struct User;

// The boards of the world and of the player's country, with their best beside them. The lists ask for what they show
// (leaderboard_list_layout.h); their first pages fill the podiums.
class LeaderboardFragment final : public BaseFragment, public TabView::OnTabSelectListener {
 public:
  static inline const Event<bool> EVENT_LOCAL_SELECTION_CHANGED;  // whether it is the country now

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnTabSelect(int index) override;

 private:
  void SelectLocal(bool isLocal);
  void RefreshHeaderSwitch();
  void ClearPodiums();
  void ShowBestPlayers(const GetUserLeaderboardResponse& response);
  void ShowBestClubs(const GetClubLeaderboardResponse& response);
  void ShowGoalKing(const GetGoalLeaderboardResponse& response);
  static void ShowUser(View& place, const Ref<User>& user);
  static void ShowClub(View& place, const Ref<Club>& club);

  Child<TabView> tabView{this, "Tab"};
  Child<TextView> tvWorld{this, "Header/Switch/World"}, tvLocal{this, "Header/Switch/Local"};
  Child<Node> trWorldUnselectedLayer{this, "Header/Switch/WorldUnselectedLayer"};
  Child<Node> trLocalUnselectedLayer{this, "Header/Switch/LocalUnselectedLayer"};
  Child<Node> trBottomArrow{this, "Header/BottomArrow"};
  Child<Image> imgLocalFlag{this, "Header/Switch/Local/Flag"};
  Child<Node> trTopPlayers{this, "TopPlayers"}, trTopClubs{this, "TopClubs"}, trGoalKing{this, "GoalKing"};
  Child<View> vGoalKing{this, "GoalKing/Content"};

  bool mIsLocalSelected = false;
};
