#include "features/profile/profile_dialog.h"

#include "features/match/end/match_end_dialog.h"
#include "features/profile/profile_fragment.h"
#include "model/account/user_records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER(ProfileDialog, BaseDialog);

void ProfileDialog::Show(int userId, const Ref<Player>& botPlayer) {
  auto& dialog = CreateDialog<ProfileDialog>();
  dialog.SetCancelable(true);
  dialog.mUserId = userId;
  dialog.mBotPlayer = botPlayer;
}

// The main screen comes in behind one that was opened on the end screen. One that was opened in the match gives way to that,
// and a new match isn't to begin below any.
void ProfileDialog::OnAControllerStart(BaseController& baseController) {
  BaseDialog::OnAControllerStart(baseController);
  if (BaseActivity::TypeOf(baseController) == ActivityType::GAME ||
      dynamic_cast<MatchEndDialog*>(&baseController))
    Hide();
}

// Before the page within starts. A replay would leave the match.
void ProfileDialog::SetListeners() {
  BaseDialog::SetListeners();
  Find<ProfileFragment>("Profile").SetData(mUserId, mBotPlayer, false);
}
