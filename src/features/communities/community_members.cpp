#include "features/communities/community_members.h"

#include "core/tools/string_key.h"
#include "features/communities/community_fragment.h"
#include "features/profile/profile_fragment.h"
#include "model/account/user_records.h"
#include "model/communities/records.h"
#include "model/communities/requests.h"
#include "net/servers.h"
#include "ui/base_activity.h"

REGISTER(CommunityMemberPopup, GroupMemberPopup);
REGISTER(CommunityMemberListItemLayout, GroupMemberRow);

namespace {

GroupRank ToRank(int type) {
  if (type == CommunityMemberType::OWNER->id) return GroupRank::OWNER;
  return type == CommunityMemberType::ADMIN->id ? GroupRank::ADMIN : GroupRank::MEMBER;
}

const CommunityMemberType* ToType(GroupRank rank) {
  if (rank == GroupRank::OWNER) return CommunityMemberType::OWNER;
  return rank == GroupRank::ADMIN ? CommunityMemberType::ADMIN : CommunityMemberType::MEMBER;
}

}  // namespace

// ---- The menu

CommunityMemberPopup::CommunityMemberPopup()
    : GroupMemberPopup(StringKey::COMMUNITY_MEMBER_POPUP_KICK,
                       StringKey::COMMUNITY_MEMBER_POPUP_KICK_ALERT_MESSAGE) {}

void CommunityMemberPopup::Show(ViewTarget target, Node& parent, const Community& community,
                                const CommunityMember& member) {
  const User& user = *member.user;
  Create<CommunityMemberPopup>(target, parent,
                               {user.id, user.username, ToRank(member.type), ToRank(community.memberType)})
      .mCommunityId = community.id;
}

void CommunityMemberPopup::ShowProfile() { ProfileFragment::Show(*GetActivity(), mMember.id); }

void CommunityMemberPopup::SetRank(GroupRank rank) {
  auto request = std::make_shared<SetUserCommunityMemberTypeRequest>();
  request->communityId = mCommunityId;
  request->userId = mMember.id;
  request->SetMemberType(ToType(rank));
  SendApiRequest(request);
}

Action CommunityMemberPopup::GetKickAction() const {
  return [communityId = mCommunityId, userId = mMember.id] {
    auto request = std::make_shared<KickPlayerFromCommunityRequest>();
    request->communityId = communityId;
    request->userId = userId;
    SendApiRequest(request, Progress::SHOWN);
  };
}

// ---- A member

void CommunityMemberListItemLayout::SetListeners() {
  GroupMemberRow::SetListeners();
  vThis->SetOnClickAction({this, &CommunityMemberListItemLayout::Open});
}

void CommunityMemberListItemLayout::SetData(const Ref<CommunityMember>& communityMember) {
  mCommunityMember = communityMember;
  Post({this, &CommunityMemberListItemLayout::Refresh});
}

void CommunityMemberListItemLayout::Refresh() {
  ShowMember(*mCommunityMember->user, ToRank(mCommunityMember->type));
}

void CommunityMemberListItemLayout::Open() {
  auto& page = *FindInParent<CommunityFragment>();
  const Community& community = *page.GetData();
  if (community.IsMeMember() && MayManage(ToRank(community.memberType), ToRank(mCommunityMember->type)))
    return CommunityMemberPopup::Show(GetPortrait(), page.GetNode(), community, *mCommunityMember);
  ProfileFragment::Show(*GetActivity(), mCommunityMember->user->id);
}
