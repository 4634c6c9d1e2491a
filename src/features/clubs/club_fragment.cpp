#include "features/clubs/club_fragment.h"

#include <algorithm>

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/clubs/club_badge_fragment.h"
#include "features/clubs/club_mails_dialog.h"
#include "features/clubs/club_manager.h"
#include "features/clubs/create_club_dialog.h"
#include "features/clubs/search_club_fragment.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/clubs/requests.h"
#include "model/clubs/responses.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"
#include "ui/toast.h"
#include "ui/widgets/flag_icon.h"

REGISTER(ClubFragment, BaseFragment);
REGISTER(ClubDialog, BaseDialog);

namespace {

constexpr int TAB_MEMBERS = 0, TAB_REQUESTS = 1;

template <class Request>
void Send(int clubId, Progress progress = Progress::HIDDEN) {
  auto request = std::make_shared<Request>();
  request->clubId = clubId;
  SendApiRequest(request, progress);
}

}  // namespace

void ClubFragment::Start(const Ref<Club>& club, int flags) {
  static_cast<ClubFragment&>(GetCurrentActivity()->StartFragment<ClubFragment>(flags)).SetData(club);
}

void ClubDialog::Show(const Ref<Club>& club) {
  auto& dialog = CreateDialog<ClubDialog>(GetCurrentActivity());
  dialog.SetCancelable(true);
  dialog.Find<ClubFragment>("ClubFragment").SetData(club);
}

void ClubFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(&ClubFragment::HandleClub);
  on([this](const Failed<GetClubRequest>& failed) {  // one that is shown already stays
    if (failed.request.clubId == mClub->id && !trContent->IsActive()) GiveUp();
  });
  on(&ClubFragment::HandleBadge);
  on([this](const GetMyClubResponse&) { TakeMine(); });
  on([this](const UpdateClubResponse&) { TakeMine(); });
  on([this](const JoinClubRequestRequest& request, const BaseResponse&) {
    if (request.clubId != mClub->id) return;
    mClub->isRequestExists = true;
    ShowActions();
  });
  on([this](const Failed<JoinClubRequest>&) { btnJoin->SetEnable(true); });
  on([this](const Failed<JoinClubRequestRequest>&) { btnJoin->SetEnable(true); });
  on(ClubManager::EVENT_ME_JOINED, &ClubFragment::TakeMine);
  on(ClubManager::EVENT_ME_LEFT, &ClubFragment::HandleLeft);
  on(ClubManager::EVENT_CLUB_REMOVED, &ClubFragment::HandleRemoved);
  on(ClubManager::EVENT_UNREAD_CLUB_MAIL_COUNT_CHANGED, &ClubFragment::RefreshMailCount);
}

void ClubFragment::SetListeners() {
  BaseFragment::SetListeners();
  tabView->SetListener(this);
  btnSettings->SetOnClickAction([this] { CreateClubDialog::Show(*GetActivity(), true); });
  btnMails->SetOnClickAction([this] { ClubMailsDialog::Show(*GetActivity()); });
  btnOtherClubs->SetOnClickAction([this] { StartFragment<SearchClubFragment>(); });
  btnLeave->SetOnClickAction([this] { Leave(false); });
  btnJoin->SetOnClickAction({this, &ClubFragment::Join});
  clubBadgeLayout->SetOnClickAction({this, &ClubFragment::OpenBadgeEditor});
}

void ClubFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  trContent->SetActive(false);
  rvMembers->SetAdapter(mMemberAdapter);
  rvRequests->SetAdapter(mRequestAdapter);
  tabView->SetSelectedIndex(TAB_MEMBERS);
}

void ClubFragment::OnLayoutReady() {
  BaseFragment::OnLayoutReady();
  SendGetClubRequest();
}

bool ClubFragment::OnBackPress() { return !FindInParent<ClubDialog>() && BaseFragment::OnBackPress(); }

void ClubFragment::OnTabSelect(int index) {
  rvMembers->GetNode().SetActive(index == TAB_MEMBERS);
  rvRequests->GetNode().SetActive(index == TAB_REQUESTS);
  tvRequestsEmptyListMessage->SetActive(index == TAB_REQUESTS && mRequests.empty());
}

// ---- Which club, and how it is now

void ClubFragment::SendGetClubRequest() { Send<GetClubRequest>(mClub->id); }

void ClubFragment::HandleClub(const GetClubRequest& request, const GetClubResponse& response) {
  if (!response.club || response.club->id != mClub->id) return;
  mClub = response.club;
  Refresh();
  if (&request == mLeaveCheck.get()) LeaveOrAsk();
}

void ClubFragment::TakeMine() {
  if (!mClub->IsMyClub()) return;
  mClub = GetClub();
  Refresh();
}

void ClubFragment::HandleBadge(const ChangeClubBadgeResponse& response) {
  if (!response.club || response.club->id != mClub->id) return;
  mClub->clubBadge = response.club->clubBadge;
  clubBadgeLayout->SetData(mClub->GetClubBadge());
}

void ClubFragment::HandleLeft(const Ref<Club>& club) {
  if (club->id == mClub->id && !mIsOver) SendGetClubRequest();
}

void ClubFragment::HandleRemoved(const Ref<Club>& club) {
  if (club->id != mClub->id) return;
  if (GetCurrentFragment() != this) return GiveUp();
  mIsOver = true;
  StartFragment<SearchClubFragment>(FragmentStackManager::FLAG_BRING_FROM_STACK |
                                    FragmentStackManager::FLAG_FINISH_CURRENT);
}

// ---- What is seen

void ClubFragment::Refresh() {
  trContent->SetActive(true);
  ShowFacts();
  ShowLists();
  ShowActions();
}

void ClubFragment::ShowFacts() {
  const Ref<ClubRank>& rank = mClub->clubRank;
  const Ref<ClubLeaderboard>& place = mClub->clubLeaderboard;
  tvName->SetText(EscapeAllButColors(mClub->name));
  tvDescription->SetText(EscapeAllButColors(mClub->description));
  ShowFlag(*imgFlag, mClub->GetFlagName());
  tvTrophy->SetText(rank ? ToStringFormatted(rank->totalTrophy) : "");
  tvRank->SetText(place ? ToStringFormatted(place->rank) : "");
  tvRequiredTrophy->SetText(ToStringFormatted(mClub->GetRequiredTrophy()));
  tvType->SetText(mClub->GetClubType()->GetDisplayName());
  clubBadgeLayout->SetData(mClub->GetClubBadge());
  imgEditClubBadge->SetActive(mClub->IsMeOwner() && !FindInParent<ClubDialog>());
}

// Only the owner of a club that lets people in has requests, and tabs for them.
void ClubFragment::ShowLists() {
  const float TOP = 270, TOP_BELOW_TABS = 366;
  const bool hasRequests = mClub->IsMeOwner() && mClub->GetClubType() != ClubType::PUBLIC;
  mMembers = mClub->clubMembers;
  mRequests = mClub->clubRequests;
  rvMembers->NotifyDataSetChanged();
  rvRequests->NotifyDataSetChanged();
  const std::string members =
      GetString(StringKey::CLUB_FRAGMENT_TAB_MEMBERS) + " (" + std::to_string(mMembers.size()) + ")";
  tvMembersTab->SetText(members);
  tvMemberCount->SetText(members);
  tvMemberCount->SetVisible(!hasRequests);
  bvRequests->SetCount(int(mRequests.size()));
  tabView->SetVisible(hasRequests);
  SetTop(rvMembers, hasRequests ? TOP_BELOW_TABS : TOP);
  OnTabSelect(hasRequests ? tabView->GetSelectedIndex() : TAB_MEMBERS);
}

void ClubFragment::ShowActions() {
  const bool isMine = mClub->GetMyClubMember() != nullptr;
  const ClubType* type = mClub->GetClubType();
  const bool canAsk = !isMine && type != ClubType::PRIVATE && mClub->isRequestExists;
  const bool isWaiting = canAsk && type != ClubType::PUBLIC && *mClub->isRequestExists;
  btnSettings->SetVisible(mClub->IsMeOwner());
  btnMails->SetVisible(isMine);
  btnLeave->SetVisible(isMine);
  btnOtherClubs->SetVisible(isMine && !FindInParent<ClubDialog>());  // a page would open below it
  btnJoin->SetVisible(canAsk && !isWaiting);
  btnJoin->SetEnable(true);
  tvRequestSentMessage->SetActive(isWaiting);
  RefreshMailCount();
}

void ClubFragment::RefreshMailCount() {
  bvMails->SetCount(IsLoggedIn() ? GetUser()->unreadClubNoticeCount : 0);
}

// ---- What can be done

// The page may be older than the news that I am out, or the last owner; and another owner may go while I am asked.
void ClubFragment::Leave(bool isAgreed) {
  mIsLeaveAgreed = isAgreed;
  mLeaveCheck = std::make_shared<GetClubRequest>();
  mLeaveCheck->clubId = mClub->id;
  SendApiRequest(mLeaveCheck, Progress::SHOWN);
}

void ClubFragment::LeaveOrAsk() {
  if (!mClub->GetMyClubMember()) return;
  const auto owners =
      std::ranges::count_if(mClub->clubMembers, [](const auto& each) { return each->IsOwner(); });
  const bool isEnd = mClub->IsMeOwner() && owners == 1;
  const Action leave = [] { SendApiRequest(std::make_shared<LeaveClubRequest>(), Progress::SHOWN); };
  if (mIsLeaveAgreed && !isEnd) return leave();
  const Action check = [page = Handle(this)] {
    if (page) page->Leave(true);
  };
  AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING),
                    GetString(isEnd ? StringKey::CLUB_FRAGMENT_LEAVE_LAST_OWNER_MESSAGE
                                    : StringKey::CLUB_FRAGMENT_LEAVE_MESSAGE))
      .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_YES), isEnd ? leave : check)
      .SetNegativeButton(GetString(StringKey::GLOBAL_BUTTON_NO));
}

void ClubFragment::Join() {
  const Ref<ClubRank>& rank = mClub->clubRank;
  if (rank && rank->userCount >= GetConfig().clubMaxMember)
    return Toast::Show(GetString(StringKey::CLUB_FRAGMENT_CLUB_IS_FULL_MESSAGE));
  if (GetUser()->rankedTrophy < mClub->GetRequiredTrophy())
    return Toast::Show(GetString(StringKey::CLUB_FRAGMENT_REQUIRED_TROPHY_MESSAGE));
  btnJoin->SetEnable(false);
  if (mClub->GetClubType() == ClubType::PUBLIC) return Send<JoinClubRequest>(mClub->id, Progress::SHOWN);
  Send<JoinClubRequestRequest>(mClub->id);
}

void ClubFragment::OpenBadgeEditor() {
  if (mClub->IsMeOwnerOrAdmin() && !FindInParent<ClubDialog>()) StartFragment<ClubBadgeFragment>();
}
