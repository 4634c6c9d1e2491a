/*
 * Fills the lists of communities, both those that come whole and those that are searched page by
 * page. In the first kind Load empties the list and sends what the subclass makes in MakeRequest,
 * and the answer goes to ShowCommunities, which replaces the content. In the second, Ask decides
 * between a search and suggestions, and AddCommunities appends each answer. Both kinds take
 * answers through their own mRequest, and a tap on a row opens the page of its community.
 */
#include "features/communities/community_lists.h"

#include <algorithm>

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_extension.h"
#include "features/communities/community_fragment.h"
#include "features/communities/community_manager.h"
#include "features/communities/create_community_dialog.h"
#include "model/communities/records.h"
#include "model/communities/requests.h"
#include "model/communities/responses.h"
#include "ui/widgets/flag_icon.h"

REGISTER(CommunityListItemLayout, BaseListItemLayout).Needs<View>();
REGISTER(CommunityListLayout, BaseLayout);
REGISTER(JoinedCommunityListLayout, CommunityListLayout);
REGISTER(MyCommunitiesListLayout, CommunityListLayout);
REGISTER(SuggestedCommunitiesListLayout, CommunityListLayout);
REGISTER(SearchCommunityListLayout, SearchListLayout);
REGISTER(SearchCommunitiesListLayout, SearchCommunityListLayout);

// Moves the first match to the front while the others keep their order: A, B, X, C becomes X, A,
// B, C if X has the name. Capitals don't matter, and without a match nothing changes.
static void PutOfficialFirst(List<Ref<Community>>& communities) {
  auto official = std::ranges::find_if(
      communities, [](const auto& one) { return ToLower(one->name) == "vexokick official community"; });
  if (official != communities.end()) std::rotate(communities.begin(), official, official + 1);
}

// ---- A community

void CommunityListItemLayout::SetListeners() {
  BaseListItemLayout::SetListeners();
  // Reads mCommunity at the tap, so a row that has been given other data opens the community it
  // was given last.
  vThis->SetOnClickAction([this] { CommunityFragment::Start(mCommunity); });
}

void CommunityListItemLayout::SetData(const Ref<Community>& community) {
  mCommunity = community;
  // Refresh runs later and reads mCommunity then, so after two calls in a row the second community
  // is shown.
  Post({this, &CommunityListItemLayout::Refresh});
}

void CommunityListItemLayout::Refresh() {
  tvName->SetText(EscapeAllButColors(mCommunity->name));
  tvDescription->SetText(EscapeAllButColors(mCommunity->description));
  tvMember->SetText(ToStringFormatted(mCommunity->userCount));
  ShowFlag(*imgFlag, mCommunity->GetFlagName());
}

// ---- Lists that come whole

void CommunityListLayout::SetVisibility(bool isVisible) {
  SetCanvasVisibility(*this, isVisible);
  if (!isVisible) return;
  // The first time the list is shown it loads in any case; after that only if it hasn't been
  // loaded yet. The exchange clears the flag in the same step, and being hidden doesn't touch it.
  if (std::exchange(mIsFirstVisible, false) || !IsLoadedOnce()) Post({this, &CommunityListLayout::Load});
}

void CommunityListLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  // Which of the two responses arrives depends on the request that the subclass makes.
  on(mRequest, [this](const GetMyCommunitiesResponse& response) { ShowCommunities(response.communities); });
  on(mRequest,
     [this](const GetSuggestedCommunitiesResponse& response) { ShowCommunities(response.communities); });
}

void CommunityListLayout::PrepareUi() {
  BaseLayout::PrepareUi();
  recyclerView->SetAdapter(mAdapter);
}

void CommunityListLayout::Load() {
  recyclerView->ClearItems();
  // Whether the list is empty is known only with the answer, so the notice stays hidden until
  // ShowCommunities decides.
  trEmpty->SetActive(false);
  mRequest.Send(MakeRequest());
}

void CommunityListLayout::ShowCommunities(const List<Ref<Community>>& communities) {
  mCommunities = communities;
  recyclerView->NotifyDataSetChanged();
  trEmpty->SetActive(mCommunities.empty());
}

// A page that was opened from here joins and leaves.
void JoinedCommunityListLayout::Hear(Ears& on) {
  CommunityListLayout::Hear(on);
  on([this](const JoinCommunityResponse&) { Load(); });
  on(CommunityManager::EVENT_LEFT_FROM_COMMUNITY, [this] { Load(); });
}

Ref<ApiRequest> JoinedCommunityListLayout::MakeRequest() const {
  return std::make_shared<GetMyCommunitiesRequest>();
}

// Loads on each resume, without the conditions of SetVisibility.
void MyCommunitiesListLayout::OnResume() {
  CommunityListLayout::OnResume();
  Load();
}

Ref<ApiRequest> MyCommunitiesListLayout::MakeRequest() const {
  auto request = std::make_shared<GetMyCommunitiesRequest>();
  // The cast gives the address of the whole object, whichever of its bases the pointer is of.
  request->SetSenders({dynamic_cast<const void*>(this)});
  return request;
}

Ref<ApiRequest> SuggestedCommunitiesListLayout::MakeRequest() const {
  auto request = std::make_shared<GetSuggestedCommunitiesRequest>();
  request->SetSenders({dynamic_cast<const void*>(this)});
  return request;
}

void SuggestedCommunitiesListLayout::ShowCommunities(const List<Ref<Community>>& communities) {
  // Sorted in a copy, since the list of the response is const.
  List<Ref<Community>> sorted = communities;
  PutOfficialFirst(sorted);
  CommunityListLayout::ShowCommunities(sorted);
}

// ---- Lists with a search

void SearchCommunityListLayout::Hear(Ears& on) {
  SearchListLayout::Hear(on);
  on(mRequest, [this](const SearchCommunityResponse& response) { AddCommunities(response.communities); });
  on(mRequest,
     [this](const GetSuggestedCommunitiesResponse& response) { AddCommunities(response.communities); });
  on(mRequest, [this](const Failed<SearchCommunityRequest>&) { NotifyFailure(); });
  on(mRequest, [this](const Failed<GetSuggestedCommunitiesRequest>&) { NotifyFailure(); });
}

void SearchCommunityListLayout::PrepareUi() {
  SearchListLayout::PrepareUi();
  ifSearch->SetCharacterLimit(CreateCommunityDialog::MAX_NAME_LENGTH);
  recyclerView->SetAdapter(mAdapter);
}

void SearchCommunityListLayout::Ask(const std::string& searchText, int offset, int limit) {
  // Without a text there is nothing to search for, so suggestions are asked for, without offset or
  // limit.
  if (searchText.empty()) return mRequest.Send(std::make_shared<GetSuggestedCommunitiesRequest>());
  Search(searchText, offset, limit, {});
}

void SearchCommunityListLayout::Search(const std::string& searchText, int offset, int limit,
                                       const List<const void*>& senders) {
  auto request = std::make_shared<SearchCommunityRequest>();
  request->searchText = searchText;
  request->offset = offset;
  request->limit = limit;
  request->SetSenders(senders);
  mRequest.Send(request);
}

void SearchCommunityListLayout::AddCommunities(const List<Ref<Community>>& communities) {
  // Appended, not replaced: each answer is one more page.
  mCommunities.insert(mCommunities.end(), communities.begin(), communities.end());
  NotifyPage();
}

void SearchCommunitiesListLayout::OnResume() {
  SearchCommunityListLayout::OnResume();
  // As long as mIsFirstVisible is set, a resume loads nothing here.
  if (!mIsFirstVisible) Load();
}

// Searches with an empty text too, where the base would ask for suggestions, and passes its own
// address as the sender.
void SearchCommunitiesListLayout::Ask(const std::string& searchText, int offset, int limit) {
  Search(searchText, offset, limit, {dynamic_cast<const void*>(this)});
}

void SearchCommunitiesListLayout::AddCommunities(const List<Ref<Community>>& communities) {
  SearchCommunityListLayout::AddCommunities(communities);
  // Goes through the whole list and not just the new page: a match at index 25 moves to 0, and the
  // 25 before it move down by one. The base has notified before this change of order, so the view
  // has to be told again.
  PutOfficialFirst(mCommunities);
  recyclerView->NotifyDataSetChanged();
}
