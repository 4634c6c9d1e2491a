#pragma once

#include "features/communities/community_lists.h"
#include "ui/base_fragment.h"
#include "ui/widgets/tab_view.h"

struct GetMyCommunitiesResponse;

// My communities, and all others: to look at, to join, or to open one's own.
class SearchCommunityFragment final : public BaseFragment, public TabView::OnTabSelectListener {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnTabSelect(int index) override;

 private:
  void HandleMine(const GetMyCommunitiesResponse& response);

  Child<TabView> tabView{this, "Tab"};
  Child<JoinedCommunityListLayout> joinedListLayout{this, "JoinedList"};
  Child<SearchCommunityListLayout> searchListLayout{this, "SearchList"};
  Child<View> btnCreate{this, "CreateButton"};

  bool mIsFirstGetMyCommunitiesResponseReceive = true;
};
