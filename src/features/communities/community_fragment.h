/*
 * Declares the page of one community, built on mCommunity, the members loaded so far and two
 * separate requests for members. One request fills the list page by page; the other serves only
 * the decision about leaving. SetData has to set mCommunity before the layout is ready, because
 * from then on it is used without a check.
 */
#pragma once

#include "features/communities/community_members.h"
#include "net/latest_request.h"
#include "ui/base_fragment.h"
#include "ui/endless_recycler_view.h"
#include "ui/groups/group_mail_row.h"
#include "ui/widgets/badge_view.h"
#include "ui/widgets/default_button.h"

// Named here only by reference or in a Ref, so declarations are enough; the .cpp includes the full
// records.
struct ChangeCommunitySettingsResponse;
struct Community;
struct CommunityMail;
struct GetCommunityMailsRequest;
struct GetCommunityMailsResponse;
struct GetCommunityMembersRequest;
struct GetCommunityMembersResponse;
struct GetCommunityRequest;
struct GetCommunityResponse;
struct GetMyCommunitiesResponse;
struct JoinCommunityRequest;
struct JoinCommunityResponse;
struct LeaveCommunityRequest;
struct LeaveCommunityResponse;
struct SetUserCommunityMemberTypeRequest;

// An open place: who is there, and what is new. What it offers depends on what I am there. It opens with what is known of the
// community, and shows it when the servers have told all.
class CommunityFragment final : public BaseFragment, public EndlessRecyclerView::OnLoadMoreListener {
 public:
  // Also the number of members that the leave check asks for, so in a larger community it sees
  // only some of them.
  static constexpr int PAGING_LIMIT = 20;

  static void Start(const Ref<Community>& community);

  void SetData(const Ref<Community>& community) { mCommunity = community; }  // before it starts
  const Ref<Community>& GetData() const { return mCommunity; }

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;
  // The page number goes unused: the offset comes from the members already listed.
  void OnLoadMore(int page, EndlessRecyclerView& endlessRecyclerView) override;

 private:
  void LoadCommunity();
  void LoadMembers();
  void HandleCommunity(const GetCommunityRequest& request, const GetCommunityResponse& response);
  void AddMembers(const GetCommunityMembersResponse& response);
  void HandleMails(const GetCommunityMailsRequest& request, const GetCommunityMailsResponse& response);
  void HandleSettings(const ChangeCommunitySettingsResponse& response);
  void HandleRank(const SetUserCommunityMemberTypeRequest& request);
  void HandleJoined(const JoinCommunityRequest& request, const JoinCommunityResponse& response);
  void HandleLeft(const LeaveCommunityRequest& request, const LeaveCommunityResponse& response);
  void HandleMine(const GetMyCommunitiesResponse& response);
  void MakeWayForSearch();
  void RemoveMember(int userId);

  void Refresh();
  void ShowLastMail(const Ref<CommunityMail>& mail);
  void Join();
  // False comes from the button, true from the player's yes to the question.
  void Leave(bool isAgreed);
  void LeaveOrAsk(const List<Ref<CommunityMember>>& members);

  Child<Node> trContent{this, "Content"};
  Child<TextView> tvName{this, "Name"}, tvDesc{this, "Description"}, tvMemberCount{this, "MemberCount"};
  Child<Image> imgFlag{this, "Flag"};
  Child<DefaultButton> btnJoin{this, "JoinButton"}, btnLeave{this, "LeaveButton"},
      btnSettings{this, "SettingsButton"}, btnNotice{this, "NoticesButton"},
      btnInvite{this, "ChatServerButton"}, btnOtherCommunities{this, "OtherCommunitiesButton"};
  Child<BadgeView> bvNotice{this, "NoticesButton/BadgeView"};
  Child<Node> trLastMailTitle{this, "LastMailTitle"};
  Child<View> btnLastMail{this, "LastMail"};
  Child<GroupMailRow> lastMailItem{this, "LastMail/Row"};
  Child<EndlessRecyclerView> recyclerView{this, "MemberList"};

  // Replaced as a whole when the servers send the community, so a copy of this Ref taken earlier
  // may point to an outdated object.
  Ref<Community> mCommunity;
  // Each of them has a user, because AddMembers drops those without.
  std::vector<Ref<CommunityMember>> mCommunityMembers;
  // Built on the vector above, so a change to that vector has to be followed by
  // NotifyDataSetChanged.
  ListAdapter<CommunityMemberListItemLayout, Ref<CommunityMember>> mAdapter{mCommunityMembers, 200};
  LatestRequest mMembersRequest;
  // Null until the first Leave, and a new request on each call.
  Ref<GetCommunityMembersRequest> mLeaveCheck;  // who is there when I want to leave it
  bool mIsLeaveAgreed = false;                  // as long as nobody else loses it by that
};
