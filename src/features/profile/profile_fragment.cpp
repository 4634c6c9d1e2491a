/*
 * Opens a player's profile as a page or a dialog, fetches what it shows and keeps it up to date.
 * SetData must come before SetListeners and PrepareUi, which already depend on whose profile it
 * is. OnLayoutReady then takes a bot's profile at once or sends three requests, whose answers may
 * come in any order. Several profiles can be open and hear the same answers and events, so the
 * handlers compare the user id and those that need mUser test it first.
 */
#include "features/profile/profile_fragment.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/system_utils.h"
#include "core/tools/string_extension.h"
#include "core/tools/string_key.h"
#include "features/account/change_username_dialog.h"
#include "features/account/user_manager.h"
#include "features/clubs/club_fragment.h"
#include "features/friends/friend_manager.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/replay/match_history_dialog.h"
#include "features/match/replay/match_history_list_item_layout.h"
#include "features/profile/bot_profile.h"
#include "features/profile/gm_popup.h"
#include "features/profile/profile_dialog.h"
#include "features/profile/profile_options_popup.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/friends/requests.h"
#include "model/friends/responses.h"
#include "model/known.h"
#include "model/match/history_records.h"
#include "model/match/requests.h"
#include "model/match/responses.h"
#include "model/match/types.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/toast.h"

REGISTER(ProfileFragment, BaseFragment);

// ---- Opening

static int FindNewestProfile() {
  // The walk goes on to the end, so the last live profile in the list counts as the newest; -1
  // says that there is none.
  int userId = -1;
  BaseController::sAllControllers.ForEach([&](BaseUtilityController& controller) {
    auto* profile = dynamic_cast<ProfileFragment*>(&controller);
    if (profile && !profile->IsDestroyed()) userId = profile->GetUserId();
  });
  return userId;
}

void ProfileFragment::Show(BaseActivity& activity, int userId, const Ref<Player>& botPlayer) {
  // Tapping the same player again would otherwise stack a second copy of the page.
  if (userId == FindNewestProfile()) return;
  if (MatchEndDialog::instance || IsCurrentActivity(ActivityType::GAME))
    return ProfileDialog::Show(userId, botPlayer);
  // ProfileDialog passes its data on from its own SetListeners, with replays off; here they are
  // on.
  activity.StartFragment<ProfileFragment>().SetData(userId, botPlayer, true);
}

void ProfileFragment::Show(BaseActivity& activity, const Ref<Player>& player) {
  // The Player is handed on just for a bot, since a non-null botPlayer is what makes the page skip
  // the server.
  Show(activity, player->id, player->isBot ? player : nullptr);
}

void ProfileFragment::SetData(int userId, const Ref<Player>& botPlayer, bool isMatchReplayEnabled) {
  mUserId = userId;
  mBotPlayer = botPlayer;
  mIsMatchReplayEnabled = isMatchReplayEnabled;
}

// The login test comes first, so the id isn't asked for when nobody is logged in.
bool ProfileFragment::IsMine() const { return IsLoggedIn() && mUserId == GetMyPlayerId(); }

// No dialog opens over a match.
bool ProfileFragment::CanChangeName() const { return IsMine() && !IsCurrentActivity(ActivityType::GAME); }

void ProfileFragment::SetListeners() {
  BaseFragment::SetListeners();
  // Asked again in PrepareUi for the edit icon, so that icon and tap go together.
  if (CanChangeName())
    vUsername->SetOnClickAction([this] { ChangeUsernameDialog::Show(*GetActivity(), false, true); });
  vID->SetOnClickAction([this] {
    CopyToClipboard(tvID->GetText());
    Toast::Show(GetString(StringKey::PROFILE_FRAGMENT_ID_COPIED_MESSAGE));
  });
  vClub->SetOnClickAction({this, &ProfileFragment::OpenClub});
  btnMatchHistory->SetOnClickAction(
      [this] { MatchHistoryDialog::Show(*this, mUserId, mIsMatchReplayEnabled); });
  // The lambda reads mUser at the tap, not now, when it is still null.
  btnOptions->SetOnClickAction(
      [this] { ProfileOptionsPopup::Show(mUser, mBotPlayer != nullptr, btnOptions, GetNode()); });
}

void ProfileFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  // Hidden at the start because nothing is known yet; the last match stays hidden if the answer
  // brings none.
  trContent->SetActive(false);
  trLastMatch->SetActive(false);
  ivUsernameEditIcon->SetActive(CanChangeName());
  btnMatchHistory->SetVisible(!mBotPlayer);
  btnOptions->SetVisible(false);
  clProfile->SetIdleAnimationEnable(true);
}

void ProfileFragment::OnLayoutReady() {
  BaseFragment::OnLayoutReady();
  if (mBotPlayer) {
    // The User is shared with the store in GetBotProfile. None of the requests below is sent for a
    // bot.
    mUser = GetBotProfile(*mBotPlayer);
    return RefreshLayout();
  }
  SendApiRequest(std::make_shared<GetAllStreamingBadgesRequest>());
  auto profile = std::make_shared<GetProfileRequest>();
  profile->userId = mUserId;
  SendApiRequest(profile);
  auto lastMatch = std::make_shared<GetLastMatchRequest>();
  lastMatch->userId = mUserId;
  SendApiRequest(lastMatch);
}

// ---- What comes in, in any order

void ProfileFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(&ProfileFragment::HandleProfile);
  on([this](const Failed<GetProfileRequest>& failed) {
    // A failure after the profile has come is ignored, as there is already something to show.
    if (failed.request.userId == mUserId && !mUser) GiveUp();
  });
  on(&ProfileFragment::HandleLastMatch);
  on([this](const GetAllStreamingBadgesResponse& response) {
    // Kept even when the profile isn't there yet, because drawing them needs mUser.
    mStreamingBadges = response.badges;
    if (mUser) RefreshStreamingBadges();
  });
  on(FriendManager::EVENT_FRIENDSHIP_CHANGED, &ProfileFragment::HandleFriendship);
  on(UserManager::EVENT_USER_DATA_CHANGED, &ProfileFragment::RefreshMine);
  on(ProfileOptionsPopup::EVENT_ADMINISTRATION_BUTTON_CLICKED, [this](int userId) {
    if (mUser && userId == mUserId) GmPopup::Show(mUser, btnOptions, GetNode());
  });
  on(StreamingItemLayout::EVENT_OPEN_STREAMER_BADGE, [this](const Ref<UserStreamerBadge>& badge) {
    // The badge is looked up among this user's own, so a profile that doesn't hold it opens no
    // page.
    if (mUser && std::ranges::count(mUser->userStreamerBadges, badge))
      SystemUtils::OpenURL(badge->GetSocialMediaUrl());
  });
}

void ProfileFragment::HandleProfile(const GetProfileRequest& request, const GetProfileResponse& response) {
  // The answer may belong to another open profile, so the request tells whose it is.
  if (request.userId != mUserId) return;
  mUser = response.user;
  // An answer can succeed and still hold no user; then the page says so and gives up.
  if (mUser) return RefreshLayout();
  Toast::Show(GetString(StringKey::API_ERROR_MESSAGE_UNKNOWN));
  GiveUp();
}

void ProfileFragment::HandleLastMatch(const GetLastMatchRequest& request,
                                      const GetLastMatchResponse& response) {
  if (request.userId != mUserId || !response.match) return;
  trLastMatch->SetActive(true);
  auto& row = *trLastMatch->GetComponent<MatchHistoryListItemLayout>();
  row.SetData(mUserId, response.match, mIsMatchReplayEnabled);
  // Fewer than four on a side have room for longer names.
  for (const Team team : {Team::RED, Team::BLUE}) {
    // Each side is measured by itself: four against three gives cards of 122 and 160.
    const float width = response.match->GetTeamUsers(team).size() > 3 ? 122 : 160;
    for (Node* card : row.Find<Node>(team == Team::RED ? "RedTeam" : "BlueTeam").GetChildren())
      card->GetRectangle()->SetSize({width, 154});
  }
}

void ProfileFragment::HandleFriendship(int userId, UserFriendshipStatus status) {
  // Stored without redrawing; the options popup gets this same mUser when it is opened.
  if (mUser && userId == mUserId) mUser->friendshipStatus = status;
}

void ProfileFragment::RefreshMine() {
  // Runs for any change to my data, so profiles of others and those still loading are left out.
  if (!mUser || !IsMine()) return;
  // The page has its own User from the answer, so the changed fields are copied over before the
  // header is drawn again.
  mUser->username = GetUser()->username;
  mUser->level = GetUser()->level;
  mUser->countryId = GetUser()->countryId;
  RefreshUserInfo();
}

void ProfileFragment::OpenClub() {
  const Ref<Club> club = mUser->GetClub();
  // Inside a ProfileDialog no page can be started, so the club opens as a dialog, too.
  FindInParent<ProfileDialog>() ? ClubDialog::Show(club) : ClubFragment::Start(club);
}
