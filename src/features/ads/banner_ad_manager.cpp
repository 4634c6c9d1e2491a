/*
 * Keeps the banner and the rectangle in step with the screen in front. Events, starting and ending
 * controllers and the return of the application lead to Refresh, at once or a little later.
 * GetScreenInFront then picks the controller that the player looks at, or null where ads don't
 * belong, and RefreshForController takes both ads off and puts up what the table has for its
 * class. Nothing is remembered of the last choice, so a refresh may be asked for at any time; the
 * one state kept is the number of open dialogs.
 */
#include "features/ads/banner_ad_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "features/ads/ad_manager.h"
#include "features/chat/chat_layout.h"
#include "features/clubs/club_fragment.h"
#include "features/clubs/search_club_fragment.h"
#include "features/communities/community_fragment.h"
#include "features/communities/search_community_fragment.h"
#include "features/friends/friends_fragment.h"
#include "features/leagues/leaderboard_fragment.h"
#include "features/main_screen/main_fragment_right_menu_layout.h"
#include "features/match/game_activity.h"
#include "features/match/hud/match_event_text_animation_layout.h"
#include "features/party/party_match_starting_layout.h"
#include "features/rooms/browser/rooms_fragment.h"
#include "features/rooms/lobby/lobby_fragment.h"
#include "features/rooms/lobby/lobby_match_starting_layout.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/known.h"
#include "model/match/types.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/base_fragment.h"

REGISTER_MANAGER(BannerAdManager);

namespace {

using Position = AdPosition;

struct Place {
  const ClassInfo& screen;
  Position banner;
  std::optional<Position> mRec;
  AdTag adTag;  // NONE: that of the match's end
};
// A row fits its exact class, so a class derived from one of these needs a row of its own. The
// order is free, as no class stands here twice. A new screen also needs something that calls
// Refresh when it appears.
const Place PLACES[] = {
    {ClassInfo::Of<LeaderboardFragment>(), Position::BOTTOM_LEFT, {}, AdTag::LEADERBOARD},
    {ClassInfo::Of<ClubFragment>(), Position::BOTTOM_LEFT, {}, AdTag::CLUB},
    {ClassInfo::Of<CommunityFragment>(), Position::BOTTOM_LEFT, {}, AdTag::COMMUNITY},
    {ClassInfo::Of<SearchClubFragment>(), Position::BOTTOM_LEFT, {}, AdTag::SEARCH_CLUB},
    {ClassInfo::Of<SearchCommunityFragment>(), Position::BOTTOM_LEFT, {}, AdTag::SEARCH_COMMUNITY},
    {ClassInfo::Of<FriendsFragment>(), Position::BOTTOM_LEFT, {}, AdTag::FRIENDS},
    {ClassInfo::Of<RoomsFragment>(), Position::BOTTOM_LEFT, {}, AdTag::ROOMS},
    {ClassInfo::Of<LobbyFragment>(), Position::TOP_CENTER, {}, AdTag::LOBBY},
    {ClassInfo::Of<PartyMatchStartingLayout>(), Position::BOTTOM_CENTER, Position::CENTERED,
     AdTag::PARTY_MATCH_STARTING},
    {ClassInfo::Of<LobbyMatchStartingLayout>(), Position::BOTTOM_CENTER, Position::CENTERED,
     AdTag::LOBBY_MATCH_STARTING},
    {ClassInfo::Of<MainFragmentRightMenuLayout>(), Position::BOTTOM_CENTER, Position::CENTERED,
     AdTag::RIGHT_MENU},
    {ClassInfo::Of<ChatLayout>(), Position::BOTTOM_LEFT, Position::CENTER_LEFT, AdTag::CHAT},
    {ClassInfo::Of<GameActivity>(), Position::BOTTOM_CENTER, {}, AdTag::IN_GAME},
    {ClassInfo::Of<MatchEventTextAnimationLayout>(), Position::BOTTOM_CENTER, {}, AdTag::NONE},
};

// Asked when the banner is put up, since the table is fixed and the type of room isn't. Rooms that
// are neither public nor ranked count as a lobby.
AdTag GetMatchEndTag() {
  switch (GetRoomType()) {
    case RoomType::PUBLIC:
      return AdTag::PUBLIC_MATCH_END;
    case RoomType::RANKED:
      return AdTag::RANKED_MATCH_END;
    default:
      return AdTag::LOBBY_MATCH_END;
  }
}

}  // namespace

// ---- When it may have changed

void BannerAdManager::Hear(Ears& on) {
  for (const Event<>* event :
       {&ChatLayout::EVENT_OPENED, &ChatLayout::EVENT_CLOSED, &LobbyMatchStartingLayout::EVENT_SHOW,
        &LobbyMatchStartingLayout::EVENT_HIDE, &PartyMatchStartingLayout::EVENT_SHOW,
        &PartyMatchStartingLayout::EVENT_HIDE, &MainFragmentRightMenuLayout::EVENT_HIDE,
        &MatchEventTextAnimationLayout::EVENT_ANIMATION_COMPLETED,
        &MatchEventTextAnimationLayout::EVENT_HIDE})
    on(*event, &BannerAdManager::Refresh);
  on(MainFragmentRightMenuLayout::EVENT_SHOW, &BannerAdManager::Refresh);

  for (const auto* event :
       {&AdManager::EVENT_INTERSTITIAL_STATE_CHANGED, &AdManager::EVENT_REWARDED_STATE_CHANGED})
    on(*event, [this](AdState state, AdTag, const std::optional<AdInfo>&) {
      if (state == AdState::SHOW || state == AdState::SHOWN) Refresh();
      // The delayed refresh looks at the screen as it is by then: if the next full-screen ad is
      // already under way, GetScreenInFront returns null and no banner comes between the two.
      if (state == AdState::HIDE || state == AdState::SHOW_FAIL)
        InvokeDelayedAction(1, {this, &BannerAdManager::Refresh}, true);
    });
}

// A dialog may be closed before it has started; it was never counted then.
void BannerAdManager::OnAControllerStart(BaseController& baseController) {
  if (baseController.GetKind() == ControllerKind::DIALOG) mActiveDialogCount++;
  RefreshSoon();
}
void BannerAdManager::OnAControllerDestroy(BaseController& baseController) {
  // Without the second test a dialog closed before its start would take the count from 0 to -1.
  // The next dialog would bring it back to 0, and the banner would stay up beside it.
  if (baseController.GetKind() == ControllerKind::DIALOG && baseController.IsOnStartCalled())
    mActiveDialogCount--;
  RefreshSoon();
}

void BannerAdManager::OnApplicationBackground() {
  BaseManager::OnApplicationBackground();
  // Null takes the ads off whatever screen is in front; the return to the foreground looks for the
  // screen anew.
  RefreshForController(nullptr);
}
void BannerAdManager::OnApplicationForeground() {
  BaseManager::OnApplicationForeground();
  RefreshSoon();
}

void BannerAdManager::OnGameMatchStarting() {
  // A match may start in a game activity that is already running, where no controller has to start
  // and cause a refresh.
  if (IsCurrentActivity(ActivityType::GAME)) Refresh();
}

// ---- What there is to see

void BannerAdManager::Refresh() { RefreshForController(GetScreenInFront()); }

// The order of the tests is the order in which things cover each other: the first that is open
// wins, and what lies under it isn't looked at.
const BaseController* BannerAdManager::GetScreenInFront() const {
  const BaseActivity* activity = GetCurrentActivity();
  if (!activity || !IsLoggedIn() || !TutorialManager::IsTutorialCompleted() || mActiveDialogCount > 0 ||
      AdManager::GetInstance()->IsAdUnderWay())
    return nullptr;
  const bool isInMatch = activity->GetActivityType() == ActivityType::GAME;
  if (!isInMatch && activity->GetActivityType() != ActivityType::MAIN) return nullptr;
  // The chat comes before the split, as it can be open both in a match and on the main screen.
  if (ChatLayout::IsOpen()) return ChatLayout::instance.Get();
  if (isInMatch) {
    if (MatchEventTextAnimationLayout::IsLayoutAnimationCompleted())
      return MatchEventTextAnimationLayout::instance.Get();
  } else {
    if (MainFragmentRightMenuLayout::IsVisible()) return MainFragmentRightMenuLayout::instance.Get();
    if (LobbyMatchStartingLayout::IsVisible()) return LobbyMatchStartingLayout::instance.Get();
    if (PartyMatchStartingLayout::IsVisible()) return PartyMatchStartingLayout::instance.Get();
  }
  const BaseFragment* page = GetCurrentFragment();
  // Without a visible page the activity itself counts. In a match that finds the row of
  // GameActivity; the main activity has no row, so it stays without ads.
  return page && page->IsVisible() ? page : static_cast<const BaseController*>(activity);
}

void BannerAdManager::RefreshForController(const BaseController* controller) {
  AdManager& ads = *AdManager::GetInstance();
  // Sent on each refresh, also when no banner was up or the same one comes back, so listeners must
  // bear it several times in a row.
  SendEvent(EVENT_BANNER_AD_HIDDEN);
  ads.HideBanner();
  ads.HideMRec();
  if (!controller) return;
  const bool isForGame = BaseActivity::TypeOf(*controller) == ActivityType::GAME;
  const auto* place = std::ranges::find_if(
      PLACES, [&](const Place& each) { return &controller->GetClass() == &each.screen; });
  // A row alone isn't enough: with "onlyUI", GameActivity has one and still gets no banner.
  if (place == std::end(PLACES) || !AdManager::IsBannerAdActive(isForGame)) return;
  const AdTag adTag = place->adTag == AdTag::NONE ? GetMatchEndTag() : place->adTag;
  // Tells that a banner has its place, not that one is to be seen: it may still be loading, and
  // then shows itself later.
  SendEvent(EVENT_BANNER_AD_SHOWED);
  const std::string& name = controller->GetNode().GetName();
  ads.ShowBanner(place->banner, adTag);
  L::E("ShowBanner ", name, " ", GetName(place->banner), " ", GetName(adTag));
  // The rectangle comes only together with a banner and under the same tag, so the two count for
  // the same screen.
  if (!place->mRec) return;
  ads.ShowMRec(*place->mRec, adTag);
  L::E("ShowMRec ", name, " ", GetName(*place->mRec), " ", GetName(adTag));
}
