/*
 * Slides a menu in over a dimmed screen and carries out what its buttons ask for. Show and Hide
 * move the panel and the dimming together, keep mIsVisible and tell listeners by events. A tap on
 * a button or on the dimmed background ends in Hide, and so does the back key while the menu is
 * open. PrepareEntries is not called from within the menu: its owner has to call it for the
 * entries to fit the config and the user.
 */
#include "features/main_screen/main_fragment_right_menu_layout.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/project_settings.h"
#include "core/device/system_utils.h"
#include "core/tools/layout_extension.h"
#include "core/tools/string_extension.h"
#include "features/account/settings_fragment.h"
#include "features/communities/community_fragment.h"
#include "features/communities/search_community_fragment.h"
#include "features/friends/friend_manager.h"
#include "features/friends/friends_fragment.h"
#include "features/notices/system_notifications_dialog.h"
#include "features/profile/profile_fragment.h"
#include "features/shop/free_rewards/social_media_dialog.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER(MainFragmentRightMenuLayout, BaseLayer);

Handle<MainFragmentRightMenuLayout> MainFragmentRightMenuLayout::instance;

namespace {

const float HIDDEN_X = 1400, SHOWN_X = 400;

// The codes must be given in lower case, as only the country's own code is lowered: "TR" matches
// {"tr"}. An empty code matches none of the lists used here.
bool IsAnyOf(const std::string& countryCode, std::initializer_list<const char*> codes) {
  return std::find(codes.begin(), codes.end(), ToLower(countryCode)) != codes.end();
}

}  // namespace

void MainFragmentRightMenuLayout::Hear(Ears& on) {
  BaseLayer::Hear(on);
  on(FriendManager::EVENT_FRIEND_REQUEST_COUNT_CHANGED, &MainFragmentRightMenuLayout::RefreshBadge);
}

void MainFragmentRightMenuLayout::AssignObjects() {
  BaseLayer::AssignObjects();
  instance = this;
}

void MainFragmentRightMenuLayout::SetListeners() {
  BaseLayer::SetListeners();
  for (const auto* button : {&btnProfile, &btnFriends, &btnSettings, &btnJoystickSettings, &btnNotifications,
                             &btnCommunities, &btnDiscord, &btnSocial, &btnGamePlayTest}) {
    (*button)->SetOnClickListener(this);
  }
  // These are plain views and not DefaultButtons, so they need a list of their own. The background
  // is among them so that a tap beside the menu reaches OnClick.
  for (const auto* view : {&btnTurkeyLeague, &btnRussiaLeague, &vDimBg}) (*view)->SetOnClickListener(this);
}

void MainFragmentRightMenuLayout::PrepareUi() {
  BaseLayer::PrepareUi();
  // Starts closed without a tween or an event, in step with mIsVisible, which is false from the
  // beginning.
  SetAnchoredPositionX(this, HIDDEN_X);
  imgDimBg->SetAlpha(0);
  vDimBg->SetVisible(false);
}

void MainFragmentRightMenuLayout::PrepareEntries() {
  btnGamePlayTest->SetVisible(ProjectSettings::GAMEPLAY_TEST_ENABLED);

  const Config& config = GetConfig();
  const User* user = GetUser();
  // Without a user or a country the code stays empty, and both league buttons are hidden whatever
  // the config holds.
  Ref<Country> country = user ? user->GetCountry() : nullptr;
  std::string code = country ? country->countryCode : "";
  RefreshBadge();
  btnDiscord->SetVisible(!config.discordUrl.empty());
  btnTurkeyLeague->SetVisible(!config.turkeyLeagueUrl.empty() && IsAnyOf(code, {"tr"}));
  btnRussiaLeague->SetVisible(!config.russiaLeagueUrl.empty() && IsAnyOf(code, {"ru", "by", "kz"}));
}

void MainFragmentRightMenuLayout::RefreshBadge() {
  bvFriends->SetCount(GetUser() ? GetUser()->unreadFriendRequestCount : 0);
}

void MainFragmentRightMenuLayout::Show() {
  mIsVisible = true;
  // A closing that is still under way has to be stopped first. Its tweens would pull against the
  // new ones, and its completion would hide the background of a menu that is open again.
  Tween::Kill(GetNode());
  Tween::Kill(*imgDimBg);
  Tween::AnchoredX(GetNode(), SHOWN_X, 0.4f).Ease(Ease::OUT_QUINT);
  Tween::Alpha(*imgDimBg, 0.5f, 0.4f);
  vDimBg->SetVisible(true);
  SendEvent(EVENT_SHOW, this);
}

void MainFragmentRightMenuLayout::Hide() {
  // Cleared before the slide begins, so a second back press during it is no longer taken by the
  // menu.
  mIsVisible = false;
  Tween::Kill(GetNode());
  Tween::Kill(*imgDimBg);
  Tween::AnchoredX(GetNode(), HIDDEN_X, 0.3f).Ease(Ease::OUT_SINE);
  SendEvent(EVENT_HIDE);
  // The view and the image are the same node, so it may only be hidden once the fade is over, 0.1
  // seconds after the panel has left.
  Tween::Alpha(*imgDimBg, 0, 0.4f).OnComplete([this] { vDimBg->SetVisible(false); });
}

bool MainFragmentRightMenuLayout::OnBackPress() {
  if (!mIsVisible) return false;
  Hide();
  return true;
}

// With exactly one community there is nothing to choose; with none or several the search opens.
void MainFragmentRightMenuLayout::ShowCommunities() {
  if (known.communities.size() == 1) return CommunityFragment::Start(known.communities[0]);
  StartFragment<SearchCommunityFragment>();
}

void MainFragmentRightMenuLayout::OnClick(View& view) {
  const Config& config = GetConfig();
  if (&*btnProfile == &view) ProfileFragment::Show(*GetActivity(), GetMyPlayerId());
  if (&*btnFriends == &view) StartFragment<FriendsFragment>();
  if (&*btnSettings == &view) StartFragment<SettingsFragment>();
  if (&*btnJoystickSettings == &view) StartActivity(ActivityType::INPUT_SETTINGS);
  if (&*btnCommunities == &view) ShowCommunities();
  if (&*btnNotifications == &view) SystemNotificationsDialog::Show(*GetActivity());
  if (&*btnSocial == &view) SocialMediaDialog::Show(*GetActivity());
  if (&*btnDiscord == &view) SystemUtils::OpenURL(config.discordUrl);
  if (btnTurkeyLeague == &view) SystemUtils::OpenURL(config.turkeyLeagueUrl);
  if (btnRussiaLeague == &view) SystemUtils::OpenURL(config.russiaLeagueUrl);
  if (&*btnGamePlayTest == &view) StartActivity(ActivityType::GAMEPLAY_TEST);
  // Reached after whichever branch was taken. The background matches none of them, so a tap on it
  // does nothing but close the menu.
  Hide();
}
