#pragma once

#include "features/events/boards/event_board.h"
#include "features/events/boards/leaderboard_rows.h"
#include "features/events/pages/game_event_base_content_layout.h"
#include "features/events/pages/pick_the_winner_match_list_item_layout.h"
#include "ui/widgets/tab_view.h"

struct GetPickTheWinnerEventDetailsResponse;
struct GetPickTheWinnerEventLeaderboardResponse;

// The ranking of those who guess best, page by page.
class PickTheWinnerBoardLayout final
    : public EventBoard<PickTheWinnerEventLeaderboardListItemLayout, PickTheWinnerEventLeaderboard>,
      public EndlessRecyclerView::OnLoadMoreListener {
 public:
  PickTheWinnerBoardLayout() : EventBoard(160) {}

  void Begin(int eventId);  // does nothing when it has

  void Hear(Ears& on) override;
  void SetListeners() override;
  void OnLoadMore(int page, EndlessRecyclerView& list) override;

 private:
  static constexpr int NONE = 0, PAGING_LIMIT = 20;

  EndlessRecyclerView& GetList() { return static_cast<EndlessRecyclerView&>(*recyclerView); }

  int mEventId = NONE;
};

// The page on which the player guesses who wins the matches of others.
class GameEventPickTheWinnerContentLayout final : public GameEventBaseContentLayout,
                                                  public TabView::OnTabSelectListener {
 public:
  void Hear(Ears& on) override;
  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnTabSelect(int index) override;

 private:
  void SendDetailsRequest() override;
  bool IsAnythingClaimable() const override;
  void HandleDetails(GetPickTheWinnerEventDetailsResponse& response);
  void RefreshRunningMatches();
  static void SendQuietDetailsRequest();
  void Claim(const Ref<PickTheWinnerMatch>& match);
  Ref<PickTheWinnerMatch> FindMatch(int id) const;

  Child<TabView> tabView{this, "Tab"};
  Child<RecyclerView> rvMatches{this, "Content/List"};
  Child<Node> trEmptyState{this, "Content/EmptyState"}, trLeaderboardContent{this, "LeaderboardContent"};
  Child<PickTheWinnerBoardLayout> board{this, "LeaderboardContent/Board"};

  Ref<PickTheWinnerEvent> mPickTheWinnerEvent;
  List<Ref<PickTheWinnerMatch>> mMatches;
  ListAdapter<PickTheWinnerMatchListItemLayout, Ref<PickTheWinnerMatch>> mAdapter{mMatches, 808};
};
