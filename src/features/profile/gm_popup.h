#pragma once

#include "core/tools/layout_extension.h"
#include "ui/widgets/menu_popup.h"

struct User;
enum class RoleType : int;

// What those who keep order can do about a player. It shows what was so when the profile opened.
class GmPopup final : public MenuPopup {
 public:
  static void Show(const Ref<User>& user, ViewTarget target, Node& parent);

  void SetListeners() override;
  void ShowChoices() override;

 private:
  void OfferRole(View& button, RoleType roleType);

  Child<View> btnSetAsAdmin{this, "SetAsAdminButton"}, btnRemoveAdmin{this, "RemoveAdminButton"},
      btnSetAsModerator{this, "SetAsModeratorButton"}, btnRemoveModerator{this, "RemoveModeratorButton"};
  Child<View> btnMute{this, "MuteButton"}, btnUnmute{this, "UnmuteButton"}, btnBan{this, "BanButton"},
      btnRemoveBan{this, "RemoveBanButton"};

  Ref<User> mUser;
};
