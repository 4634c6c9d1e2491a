/*
 * Keeps the page of one community in step with the servers. When the layout is ready, the
 * community and the first members are asked for side by side; the handlers then change mCommunity
 * or the member list, and Refresh draws the page from mCommunity. Answers that may concern another
 * community are compared by id first. Joining is a single request, but leaving first fetches
 * members, to see whether an owner would remain, and asks the player.
 */
#include "features/communities/community_fragment.h"

#include <algorithm>

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "core/device/system_utils.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/account/user_manager.h"
#include "features/communities/community_mails_dialog.h"
#include "features/communities/create_community_dialog.h"
#include "features/communities/search_community_fragment.h"
#include "model/account/user_records.h"
#include "model/communities/records.h"
#include "model/communities/requests.h"
#include "model/communities/responses.h"
#include "model/known.h"
#include "model/notices/records.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"
#include "ui/widgets/flag_icon.h"

REGISTER(CommunityFragment, BaseFragment);

void CommunityFragment::Start(const Ref<Community>& community) {
  GetCurrentActivity()->StartFragment<CommunityFragment>().SetData(community);
}

void CommunityFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(&CommunityFragment::HandleCommunity);
  on([this](const Failed<GetCommunityRequest>& failed) {  // one that is shown already stays
    if (failed.request.communityId == mCommunity->id && !trContent->IsActive()) GiveUp();
  });
  // The leave check below gets the same kind of response, but is bound to its own request, so that
  // its members aren't added to the list.
  on(mMembersRequest, &CommunityFragment::AddMembers);
  on(mLeaveCheck,
     [this](const GetCommunityMembersResponse& response) { LeaveOrAsk(response.communityMembers); });
  on(mLeaveCheck, [this](const Failed<GetCommunityMembersRequest>&) { LoadCommunity(); });
  on(mMembersRequest, [this](const Failed<GetCommunityMembersRequest>&) { recyclerView->OnError(); });
  on(&CommunityFragment::HandleMails);
  on(&CommunityFragment::HandleSettings);
  on([this](const SetUserCommunityMemberTypeRequest& request, const BaseResponse&) { HandleRank(request); });
  on(&CommunityFragment::HandleJoined);
  // Join has disabled the button. After a success Refresh enables it again.
  on([this](const Failed<JoinCommunityRequest>&) { btnJoin->SetEnable(true); });
  on(&CommunityFragment::HandleLeft);
  on(&CommunityFragment::HandleMine);
  on([this](const KickPlayerFromCommunityRequest& request, const BaseResponse&) {
    if (request.communityId == mCommunity->id) RemoveMember(request.userId);
  });
  // A refusal may mean that the player has lost their rank, or is out: the page looks again.
  on([this](const Failed<SendCommunityMailRequest>&) { LoadCommunity(); });
  on([this](const Failed<ChangeCommunitySettingsRequest>&) { LoadCommunity(); });
  on([this](const Failed<SetUserCommunityMemberTypeRequest>&) { LoadCommunity(); });
  on([this](const Failed<KickPlayerFromCommunityRequest>&) { LoadCommunity(); });
  on(PushDataType::COMMUNITY_MAIL, [this] {
    mCommunity->unreadNoticeCount++;
    Refresh();
  });
}

void CommunityFragment::SetListeners() {
  BaseFragment::SetListeners();
  recyclerView->SetListener(this);
  btnJoin->SetOnClickAction({this, &CommunityFragment::Join});
  btnLeave->SetOnClickAction([this] { Leave(false); });
  // The actions read mCommunity at the click and not now, because HandleCommunity puts another
  // object in its place.
  btnSettings->SetOnClickAction([this] { CreateCommunityDialog::Show(*GetActivity(), mCommunity); });
  btnOtherCommunities->SetOnClickAction([this] { StartFragment<SearchCommunityFragment>(); });
  btnInvite->SetOnClickAction([this] { SystemUtils::OpenURL(mCommunity->discordUrl); });
  // The cast gives both entries the same type, without which the list in braces wouldn't compile.
  for (View* view : {static_cast<View*>(btnNotice.Get()), btnLastMail.Get()})
    view->SetOnClickAction([this] { CommunityMailsDialog::Show(*GetActivity(), mCommunity); });
}

void CommunityFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  // Refresh makes it visible. Until then the failure handler in Hear takes the hidden content as
  // the sign that there is nothing to stay for.
  trContent->SetActive(false);
  recyclerView->SetAdapter(mAdapter);
  ShowLastMail(nullptr);
}

void CommunityFragment::OnLayoutReady() {
  BaseFragment::OnLayoutReady();
  LoadCommunity();
  LoadMembers();
}

void CommunityFragment::LoadCommunity() {
  auto request = std::make_shared<Quiet<GetCommunityRequest>>();
  request->communityId = mCommunity->id;
  SendApiRequest(request);
}

// ---- Who is there

void CommunityFragment::LoadMembers() {
  recyclerView->ClearItems();
  OnLoadMore(0, *recyclerView);
}

// From behind those who are listed: some may have been kicked out of the pages before.
void CommunityFragment::OnLoadMore(int, EndlessRecyclerView&) {
  auto request = std::make_shared<GetCommunityMembersRequest>();
  request->communityId = mCommunity->id;
  // If 40 are listed and 2 of them are kicked, the list of the servers moves up by 2 and the next
  // page starts at 38. Counted by pages it would start at 40 and pass over two members.
  request->offset = int(mCommunityMembers.size());
  request->limit = PAGING_LIMIT;
  mMembersRequest.Send(request);
}

// Members without a user are left out, since RemoveMember and HandleRank read the user's id
// without a check.
void CommunityFragment::AddMembers(const GetCommunityMembersResponse& response) {
  std::ranges::copy_if(response.communityMembers, std::back_inserter(mCommunityMembers),
                       [](const auto& member) { return member->user != nullptr; });
  recyclerView->NotifyDataSetChanged();
}

// The count drops even if the member isn't listed, as they may be on a page that isn't loaded yet.
// The callers have to make sure that it is about this community.
void CommunityFragment::RemoveMember(int userId) {
  const auto count =
      std::erase_if(mCommunityMembers, [=](const auto& member) { return member->user->id == userId; });
  mCommunity->userCount--;
  if (count > 0) recyclerView->NotifyDataSetChanged();
  Refresh();
}

// Works from the request, which holds the user and the new rank, once the servers have agreed.
void CommunityFragment::HandleRank(const SetUserCommunityMemberTypeRequest& request) {
  if (request.communityId != mCommunity->id) return;
  for (const Ref<CommunityMember>& member : mCommunityMembers) {
    if (member->user->id == request.userId) member->type = request.memberType;
  }
  // My own rank is kept in the community as well, and the buttons in Refresh depend on it.
  if (request.userId == GetMyPlayerId()) mCommunity->memberType = request.memberType;
  recyclerView->NotifyDataSetChanged();
  Refresh();
}

// ---- What comes of it

void CommunityFragment::HandleCommunity(const GetCommunityRequest& request,
                                        const GetCommunityResponse& response) {
  if (request.communityId != mCommunity->id || !response.community) return;
  // The exchange returns the old object, whose rank is read before it is let go. The members are
  // loaded again only if my rank has changed, so that a plain reload keeps the pages already
  // listed.
  const int rank = std::exchange(mCommunity, response.community)->memberType;
  if (rank != mCommunity->memberType) LoadMembers();
  ShowLastMail(response.lastNotice);
  Refresh();
}

// To list them is to read them.
void CommunityFragment::HandleMails(const GetCommunityMailsRequest& request,
                                    const GetCommunityMailsResponse& response) {
  if (request.communityId != mCommunity->id) return;
  const int count = std::exchange(mCommunity->unreadNoticeCount, 0);
  // The player's total falls by what was unread here: 3 here and 5 in total leave 2. If the total
  // is behind, say 2, it stops at 0 instead of -1.
  UserManager::GetInstance()->UpdateUser(
      [=](User& me) { me.unreadCommunityNoticeCount = std::max(0, me.unreadCommunityNoticeCount - count); });
  if (!response.communityNotices.empty()) ShowLastMail(response.communityNotices[0]);
  Refresh();
}

void CommunityFragment::HandleSettings(const ChangeCommunitySettingsResponse& response) {
  const Ref<Community>& changed = response.community;
  if (!changed || changed->id != mCommunity->id) return;
  // Copied one by one instead of taking the whole object, so that my rank, the member count and
  // the unread count stay as the page knows them.
  mCommunity->name = changed->name;
  mCommunity->description = changed->description;
  mCommunity->discordUrl = changed->discordUrl;
  mCommunity->countryId = changed->countryId;
  Refresh();
}

void CommunityFragment::HandleJoined(const JoinCommunityRequest& request,
                                     const JoinCommunityResponse& response) {
  if (request.communityId != mCommunity->id) return;
  mCommunity->memberType = CommunityMemberType::MEMBER->id;
  // Others may have come since the page was opened.
  mCommunity->userCount = response.community ? response.community->userCount : mCommunity->userCount + 1;
  LoadMembers();
  Refresh();
}

void CommunityFragment::HandleLeft(const LeaveCommunityRequest& request,
                                   const LeaveCommunityResponse& response) {
  if (request.communityId != mCommunity->id) return;
  if (response.isCommunityDeleted) return MakeWayForSearch();
  // Has to come before RemoveMember, whose Refresh chooses between the join and leave buttons by
  // this rank.
  mCommunity->memberType = CommunityMemberType::NONE->id;
  RemoveMember(GetMyPlayerId());
}

// It may have ended without a word.
void CommunityFragment::HandleMine(const GetMyCommunitiesResponse& response) {
  const bool isMine = std::ranges::any_of(response.communities,
                                          [this](const auto& mine) { return mine->id == mCommunity->id; });
  if (mCommunity->IsMeMember() && !isMine) MakeWayForSearch();
}

void CommunityFragment::MakeWayForSearch() {
  // With another page in front, this one just goes, and no search is opened over what the player
  // is looking at.
  if (GetCurrentFragment() != this) return GiveUp();
  StartFragment<SearchCommunityFragment>(FragmentStackManager::FLAG_FINISH_CURRENT |
                                         FragmentStackManager::FLAG_BRING_FROM_STACK);
}

// ---- What is seen

void CommunityFragment::Refresh() {
  trContent->SetActive(true);
  tvName->SetText(EscapeAllButColors(mCommunity->name));
  tvDesc->SetText(EscapeAllButColors(mCommunity->description));
  tvMemberCount->SetText(GetString(StringKey::COMMUNITY_FRAGMENT_MEMBERS_TITLE) + " (" +
                         ToStringFormatted(mCommunity->userCount) + ")");
  ShowFlag(*imgFlag, mCommunity->GetFlagName());
  // Undoes what Join did, whichever answer led here.
  btnJoin->SetEnable(true);
  btnJoin->SetVisible(!mCommunity->IsMeMember());
  btnLeave->SetVisible(mCommunity->IsMeMember());
  btnSettings->SetVisible(mCommunity->IsMeOwner());
  btnInvite->SetVisible(!mCommunity->discordUrl.empty());
  bvNotice->SetCount(mCommunity->unreadNoticeCount);
}

void CommunityFragment::ShowLastMail(const Ref<CommunityMail>& mail) {
  trLastMailTitle->SetActive(mail != nullptr);
  btnLastMail->SetVisible(mail != nullptr);
  if (mail) lastMailItem->SetData(*mail);
}

// ---- What can be done

void CommunityFragment::Join() {
  // Keeps a second tap from sending another request while the first is under way.
  btnJoin->SetEnable(false);
  auto request = std::make_shared<JoinCommunityRequest>();
  request->communityId = mCommunity->id;
  SendApiRequest(request, Progress::SHOWN);
}

// Another owner may have gone since the page was opened, or go while I am asked.
void CommunityFragment::Leave(bool isAgreed) {
  mIsLeaveAgreed = isAgreed;
  mLeaveCheck = std::make_shared<GetCommunityMembersRequest>();
  mLeaveCheck->communityId = mCommunity->id;
  mLeaveCheck->limit = PAGING_LIMIT;
  SendApiRequest(mLeaveCheck, Progress::SHOWN);
}

// Of a large one not all owners may be among them, nor I.
void CommunityFragment::LeaveOrAsk(const List<Ref<CommunityMember>>& members) {
  bool isMeOwner = mCommunity->IsMeOwner(), isAnotherOwner = false;
  for (const Ref<CommunityMember>& member : members) {
    const bool isOwner = member->type == CommunityMemberType::OWNER->id;
    if (member->user && member->user->IsMe())
      isMeOwner = isOwner;
    else
      isAnotherOwner |= isOwner;
  }
  // With me as owner and two plain members this is true; with a second owner in the list, or with
  // me as a plain member, it is false.
  const bool isEnd = isMeOwner && !isAnotherOwner;
  // Holds only the id, so it still works if the page has gone while the dialog was open.
  const Action leave = [id = mCommunity->id] {
    auto request = std::make_shared<LeaveCommunityRequest>();
    request->communityId = id;
    SendApiRequest(request, Progress::SHOWN);
  };
  // An agreement given while there was another owner doesn't cover the end: if that owner has left
  // since, the question for the last owner follows.
  if (mIsLeaveAgreed && !isEnd) return leave();
  // The page may be gone when the player answers, so it is held by a handle that is tested before
  // use.
  const Action check = [page = Handle(this)] {
    if (page) page->Leave(true);
  };
  // A yes to the question for the last owner leaves at once, without another check. A yes to the
  // ordinary one checks again.
  AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING),
                    GetString(isEnd ? StringKey::COMMUNITY_FRAGMENT_LEAVE_LAST_OWNER_MESSAGE
                                    : StringKey::COMMUNITY_FRAGMENT_LEAVE_MESSAGE))
      .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_YES), isEnd ? leave : check)
      .SetNegativeButton(GetString(StringKey::GLOBAL_BUTTON_NO));
}
