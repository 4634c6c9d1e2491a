#include "engine/tween.h"
#include "features/profile/duration_dialogs.h"
#include "features/profile/gm_popup.h"
#include "features/profile/profile_dialog.h"
#include "features/profile/profile_fragment.h"
#include "features/profile/profile_options_popup.h"
#include "features/samples/sample_match.h"
#include "features/samples/sample_people.h"
#include "model/account/user_records.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

constexpr int ME = 1, STRANGER = 6, STREAMER = 3, NEWCOMER = 7;

BaseActivity& GetActivity() { return *BaseController::GetCurrentActivity(); }

void OpenProfile(int userId) {
  BringSamplePeople();
  ProfileFragment::Show(GetActivity(), userId);
}

void OpenBot() {
  BringSamplePeople();
  const Ref<Player> bot = MakeSamplePlayer(4);
  bot->isBot = true;
  bot->trophy = 1260;
  ProfileFragment::Show(GetActivity(), bot);
}

// A menu at the corner of a stranger's profile.
void OpenMenu(const std::function<void(const Ref<User>& user, Node& button, Node& page)>& open) {
  OpenProfile(STRANGER);
  Tween::After(GetActivity(), 0.8f, [open] {
    GetUser()->role = std::make_shared<Role>();
    GetUser()->role->type = RoleType::DEVELOPER;
    const Ref<User> user = MakeSampleUser(STRANGER);
    user->role = std::make_shared<Role>();
    user->role->type = RoleType::USER;
    BaseFragment& page = *BaseController::GetCurrentFragment();
    open(user, page.Find<Node>("OptionsButton"), page.GetNode());
  });
}

const Sample SAMPLES[] = {
    {"ProfileFragment", [] { OpenProfile(ME); }},
    {"ProfileFragmentStranger", [] { OpenProfile(STRANGER); }},
    {"ProfileFragmentStreamer", [] { OpenProfile(STREAMER); }},
    {"ProfileFragmentNewcomer", [] { OpenProfile(NEWCOMER); }},
    {"ProfileFragmentBot", OpenBot},
    {"ProfileDialog",
     [] {
       BringSamplePeople();
       ProfileDialog::Show(STRANGER, nullptr);
     }},
    {"ProfileOptionsPopup",
     [] {
       OpenMenu([](const auto& user, Node& button, Node& page) {
         ProfileOptionsPopup::Show(user, false, button, page);
       });
     }},
    {"GmPopup",
     [] { OpenMenu([](const auto& user, Node& button, Node& page) { GmPopup::Show(user, button, page); }); }},
    {"SetMuteDialog", [] { SetMuteDialog::Show(GetActivity(), STRANGER); }},
    {"SetBanDialog", [] { SetBanDialog::Show(GetActivity(), STRANGER); }},
};

}  // namespace
