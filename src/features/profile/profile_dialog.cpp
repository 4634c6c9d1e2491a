#include "features/profile/profile_dialog.h"

#include "features/profile/profile_fragment.h"
#include "model/account/user_records.h"
#include "ui/base_activity.h"

REGISTER(ProfileDialog, BaseDialog);

void ProfileDialog::Show(int userId, const Ref<Player>& botPlayer) {
  auto& dialog = CreateDialog<ProfileDialog>(GetCurrentActivity());
  dialog.SetCancelable(true);
  dialog.mUserId = userId;
  dialog.mBotPlayer = botPlayer;
}

// Before the page within starts. A replay would leave the match.
void ProfileDialog::SetListeners() {
  BaseDialog::SetListeners();
  Find<ProfileFragment>("Profile").SetData(mUserId, mBotPlayer, false);
}
