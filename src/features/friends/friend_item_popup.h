#pragma once

#include "core/tools/layout_extension.h"
#include "ui/widgets/menu_popup.h"

// What can be done about a friend.
class FriendItemPopup final : public MenuPopup {
 public:
  static void Show(ViewTarget target, Node& parent, int userId);

  void SetListeners() override;

 private:
  Child<View> btnProfile{this, "ProfileButton"}, btnRemove{this, "RemoveButton"};

  int mUserId = 0;
};
