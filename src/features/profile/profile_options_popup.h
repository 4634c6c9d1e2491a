#pragma once

#include "core/tools/layout_extension.h"
#include "ui/widgets/menu_popup.h"

struct User;

// What I can do about whose profile I see. Bots, too, may be asked to be friends; they never answer.
class ProfileOptionsPopup final : public MenuPopup {
 public:
  static inline const Event<int> EVENT_ADMINISTRATION_BUTTON_CLICKED;  // about which user

  static void Show(const Ref<User>& user, bool isBot, ViewTarget target, Node& parent);

  void SetListeners() override;
  void ShowChoices() override;

 private:
  void AddFriend();
  void InviteToClub();

  Child<View> btnAddFriend{this, "AddFriendButton"}, btnRemoveFriend{this, "RemoveFriendButton"},
      btnInviteToClub{this, "InviteToClubButton"}, btnAdministration{this, "AdministrationButton"};
  Child<Node> tvFriendRequestSent{this, "FriendRequestSent"};

  Ref<User> mUser;
  bool mIsBot = false;
};
