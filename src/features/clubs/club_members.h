#pragma once

#include "model/friends/types.h"
#include "ui/groups/group_member_popup.h"
#include "ui/groups/group_member_row.h"

struct Club;
struct ClubMember;
struct ClubRequest;

// The people on a club's page.

// What I can do about a member, as the club's owner or an admin.
class ClubMemberPopup final : public GroupMemberPopup {
 public:
  ClubMemberPopup();

  static void Show(ViewTarget target, Node& parent, const Club& club, int userId);

 private:
  void ShowProfile() override;
  void SetRank(GroupRank rank) override;
  Action GetKickAction() const override;

  int mClubId = 0;
};

// A tap opens the menu, or the profile for whoever may do nothing about them.
class ClubMemberListItemLayout final : public GroupMemberRow {
 public:
  void SetListeners() override;
  void SetData(const Ref<ClubMember>& clubMember);

 private:
  void Refresh();
  void Open();

  Ref<ClubMember> mClubMember;
};

// The row of a player who wants to join. The answer is seen at once, and taken back when it didn't arrive.
class ClubRequestListItemLayout final : public PersonRow {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void SetData(const Ref<ClubRequest>& clubRequest);

 private:
  void Refresh();
  void Answer(AnswerStatus status);

  Child<View> btnAccept{this, "AcceptButton"}, btnReject{this, "RejectButton"};
  Child<Node> tvAccepted{this, "Accepted"}, tvRejected{this, "Rejected"};

  Ref<ClubRequest> mClubRequest;
};
