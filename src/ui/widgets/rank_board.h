#pragma once

#include "ui/endless_recycler_view.h"
#include "ui/widgets/default_button.h"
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
  void RefreshMyListItemVisibility();                          // also after the list's rows have changed
  void ShowFailure(const std::string& message, Action retry);  // in place of an empty list, until HideFailure
  void HideFailure() { trFailure->SetActive(false); }

  Child<RecyclerView> recyclerView{this, "List"};
  Child<Node> trMine{this, "Mine"}, trFailure{this, "Failure"};

 private:
  bool IsMineInSight() const;

  Child<TextView> tvFailure{this, "Failure/Message"};
  Child<DefaultButton> btnRetry{this, "Failure/RetryButton"};
  Handle<RankRow> mMyListItemLayout;
};
