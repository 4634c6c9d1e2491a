/*
 * Switches between two lists by tab: index 0 shows the joined one, index 1 the search one. The
 * first answer about the player's own communities may move the page to tab 1, and a community
 * created while it listens closes it.
 */
#include "features/communities/search_community_fragment.h"

#include "core/controller/ears.h"
#include "features/communities/create_community_dialog.h"
#include "model/communities/responses.h"
#include "ui/base_activity.h"

REGISTER(SearchCommunityFragment, BaseFragment);

void SearchCommunityFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(&SearchCommunityFragment::HandleMine);
  on([this](const CreateCommunityResponse&) { Finish(); });
}

void SearchCommunityFragment::SetListeners() {
  BaseFragment::SetListeners();
  tabView->SetListener(this);
  btnCreate->SetOnClickAction([this] { CreateCommunityDialog::Show(*GetActivity(), nullptr); });
}

void SearchCommunityFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  tabView->SetSelectedIndex(0);
}

void SearchCommunityFragment::OnTabSelect(int index) {
  joinedListLayout->SetVisibility(index == 0);
  searchListLayout->SetVisibility(index == 1);
}

// A player who is in no community sees at once which ones there are.
void SearchCommunityFragment::HandleMine(const GetMyCommunitiesResponse& response) {
  // The exchange clears the flag whether or not the list is empty. A later empty answer therefore
  // can't pull the player off the tab chosen meanwhile.
  const bool isFirst = std::exchange(mIsFirstGetMyCommunitiesResponseReceive, false);
  if (isFirst && response.communities.empty()) tabView->SetSelectedIndex(1);
}
