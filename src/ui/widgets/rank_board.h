#pragma once

#include "ui/endless_recycler_view.h"
#include "ui/widgets/rank_row.h"

// A list of RankRows. The player's own lies at its lower edge as long as the real one is out of sight. The style
// "rank-board" brings the parts; a list that comes whole has a RecyclerView.
//
//   recyclerView->SetAdapter(mAdapter);
//   ShowMine(GameEventLeaderboardListItemLayout::Create(*trMine, leaderboard, true));
class RankBoard : public BaseController {
 public:
  void SetListeners() override;

 protected:
  void ShowMine(RankRow& row);  // made below trMine, in place of the one before
  void RemoveMine();
  void RefreshMyListItemVisibility();  // also after the list's rows have changed

  Child<RecyclerView> recyclerView{this, "List"};
  Child<Node> trMine{this, "Mine"};

 private:
  bool IsMineInSight() const;

  Handle<RankRow> mMyListItemLayout;
};
