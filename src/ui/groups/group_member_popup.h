#pragma once

#include "ui/groups/group_member_row.h"
#include "ui/widgets/menu_popup.h"

// What I can do about a member of a group, in a bubble at their name. The template "GroupMemberMenu" brings its parts.
class GroupMemberPopup : public MenuPopup {
 public:
  void SetListeners() override;
  void ShowChoices() override;

 protected:
  struct Member {
    int id;
    Text username;
    GroupRank rank, myRank;  // and mine in the same group
  };

  GroupMemberPopup(const char* kickKey, const char* kickMessageKey)
      : mKickKey(kickKey), mKickMessageKey(kickMessageKey) {}

  template <class T>
  static T& Create(ViewTarget target, Node& parent, const Member& member) {
    T& popup = CreatePrefab<T>(&parent);
    popup.mTarget = target.operator->();
    popup.mMember = member;
    return popup;
  }

  virtual void ShowProfile() = 0;
  virtual void SetRank(GroupRank rank) = 0;
  virtual Action GetKickAction() const = 0;  // it runs when the popup is gone

  Member mMember{};

 private:
  void AskToKick();

  Child<View> btnProfile{this, "ProfileButton"}, btnSetAsOwner{this, "SetAsOwnerButton"},
      btnRemoveOwner{this, "RemoveOwnerButton"}, btnSetAsAdmin{this, "SetAsAdminButton"},
      btnRemoveAdmin{this, "RemoveAdminButton"}, btnKick{this, "KickButton"};
  const char* const mKickKey;
  const char* const mKickMessageKey;
};
