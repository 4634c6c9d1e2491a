#pragma once

#include "ui/groups/group_member_popup.h"
#include "ui/groups/group_member_row.h"

struct Community;
struct CommunityMember;

// What I can do about a member, as the community's owner or an admin.
class CommunityMemberPopup final : public GroupMemberPopup {
 public:
  CommunityMemberPopup();

  static void Show(ViewTarget target, Node& parent, const Community& community,
                   const CommunityMember& member);

 private:
  void ShowProfile() override;
  void SetRank(GroupRank rank) override;
  Action GetKickAction() const override;

  int mCommunityId = 0;
};

// The row of a member. A tap opens the menu, or the profile where there is nothing that I may do about them.
class CommunityMemberListItemLayout final : public GroupMemberRow {
 public:
  void SetListeners() override;
  void SetData(const Ref<CommunityMember>& communityMember);

 private:
  void Refresh();
  void Open();

  Ref<CommunityMember> mCommunityMember;
};
