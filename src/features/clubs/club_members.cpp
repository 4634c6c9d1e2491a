/*
 * Fills the rows for a club's members and for those who ask to join, and runs the menu for
 * managing a member. Rows store their record in SetData and draw it in a posted Refresh, which
 * reads whatever record is held by then. The menu only sends requests; ClubManager hears the
 * answers and fetches the club again. An answer to someone who wants to join is written into the
 * shared record first, then sent, and undone on failure.
 */
#include "features/clubs/club_members.h"

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/clubs/club_fragment.h"
#include "features/clubs/club_manager.h"
#include "features/profile/profile_fragment.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/clubs/requests.h"
#include "model/clubs/responses.h"
#include "net/servers.h"
#include "ui/base_activity.h"

REGISTER(ClubMemberPopup, GroupMemberPopup);
REGISTER(ClubMemberListItemLayout, GroupMemberRow);
REGISTER(ClubRequestListItemLayout, PersonRow);

namespace {

// A null member, such as a viewer who isn't in the club, gets the lowest rank. The owner is looked
// for before the admins.
GroupRank GetRank(const Ref<ClubMember>& member) {
  if (!member) return GroupRank::MEMBER;
  if (member->IsOwner()) return GroupRank::OWNER;
  return member->IsAdmin() ? GroupRank::ADMIN : GroupRank::MEMBER;
}

const ClubMemberType* GetType(GroupRank rank) {
  if (rank == GroupRank::OWNER) return ClubMemberType::OWNER;
  return rank == GroupRank::ADMIN ? ClubMemberType::ADMIN : ClubMemberType::MEMBER;
}

}  // namespace

// ---- The menu

ClubMemberPopup::ClubMemberPopup()
    : GroupMemberPopup(StringKey::CLUB_MEMBER_POPUP_KICK, StringKey::CLUB_MEMBER_POPUP_KICK_ALERT_MESSAGE) {}

// The userId must belong to a member of this club whose user is filled in, as both are read
// unchecked; Open sees to that before it calls.
void ClubMemberPopup::Show(ViewTarget target, Node& parent, const Club& club, int userId) {
  const Ref<ClubMember> member = club.GetClubMember(userId);
  Create<ClubMemberPopup>(target, parent,
                          {userId, member->user->username, GetRank(member), GetRank(club.GetMyClubMember())})
      .mClubId = club.id;
}

void ClubMemberPopup::ShowProfile() { ProfileFragment::Show(*GetActivity(), mMember.id); }

void ClubMemberPopup::SetRank(GroupRank rank) {
  auto request = std::make_shared<SetUserClubMemberTypeRequest>();
  request->clubId = mClubId;
  request->userId = mMember.id;
  request->SetMemberType(GetType(rank));
  SendApiRequest(request);
}

Action ClubMemberPopup::GetKickAction() const {
  // Captures the id and not the popup, so the action can still run when the popup is gone.
  return [userId = mMember.id] {
    auto request = std::make_shared<KickPlayerFromClubRequest>();
    request->userId = userId;
    SendApiRequest(request, Progress::SHOWN);
  };
}

// ---- A member

void ClubMemberListItemLayout::SetListeners() {
  GroupMemberRow::SetListeners();
  vThis->SetOnClickAction({this, &ClubMemberListItemLayout::Open});
}

void ClubMemberListItemLayout::SetData(const Ref<ClubMember>& clubMember) {
  mClubMember = clubMember;
  Post({this, &ClubMemberListItemLayout::Refresh});
}

void ClubMemberListItemLayout::Refresh() {
  if (mClubMember->user) ShowMember(*mClubMember->user, GetRank(mClubMember));
}

void ClubMemberListItemLayout::Open() {
  if (!mClubMember->user) return;
  const int userId = mClubMember->user->id;
  // The row has to sit inside a ClubFragment, whose club need not be the player's own. In
  // another's club there is no member for me, and the tap leads to the profile.
  auto* page = FindInParent<ClubFragment>();
  const Ref<ClubMember> me = page->GetData()->GetMyClubMember();
  if (me && MayManage(GetRank(me), GetRank(mClubMember)))
    return ClubMemberPopup::Show(tvUsername, page->GetNode(), *page->GetData(), userId);
  ProfileFragment::Show(*GetActivity(), userId);
}

// ---- A request

void ClubRequestListItemLayout::Hear(Ears& on) {
  PersonRow::Hear(on);
  on([this](const Failed<AnswerClubRequestRequest>& failed) {
    // Rows hear the failure of other rows' answers too, so the id decides whose it is. Back at
    // NONE, the two buttons return.
    if (!mClubRequest || failed.request.requestId != mClubRequest->id) return;
    mClubRequest->answerStatus = AnswerStatus::NONE;
    Refresh();
  });
}

void ClubRequestListItemLayout::SetListeners() {
  PersonRow::SetListeners();
  vThis->SetOnClickAction([this] {
    if (mClubRequest->senderUser) ProfileFragment::Show(*GetActivity(), mClubRequest->senderUser->id);
  });
  btnAccept->SetOnClickAction([this] { Answer(AnswerStatus::ACCEPT); });
  btnReject->SetOnClickAction([this] { Answer(AnswerStatus::REJECT); });
}

void ClubRequestListItemLayout::SetData(const Ref<ClubRequest>& clubRequest) {
  mClubRequest = clubRequest;
  Post({this, &ClubRequestListItemLayout::Refresh});
}

void ClubRequestListItemLayout::Refresh() {
  // One status drives all four parts: NONE shows the buttons, an answer shows its label instead.
  // This comes before the check for a sender, so a row without one still shows its state.
  const AnswerStatus status = mClubRequest->answerStatus;
  btnAccept->SetVisible(status == AnswerStatus::NONE);
  btnReject->SetVisible(status == AnswerStatus::NONE);
  tvAccepted->SetActive(status == AnswerStatus::ACCEPT);
  tvRejected->SetActive(status == AnswerStatus::REJECT);
  const Ref<User>& sender = mClubRequest->senderUser;
  if (!sender) return;
  ShowUser(*sender);
  ShowNote("Lvl. " + std::to_string(sender->level), "#8FC1FF");
}

void ClubRequestListItemLayout::Answer(AnswerStatus status) {
  // Set before Refresh, which reads it. As it is kept in the record, a row filled again from the
  // same record shows the answer, too.
  mClubRequest->answerStatus = status;
  Refresh();
  ClubManager::GetInstance()->SendAnswer(*mClubRequest, status);
}
