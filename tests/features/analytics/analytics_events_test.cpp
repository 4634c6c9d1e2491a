/*
 * Runs a long table of things that happen to a player and compares what the analytics send after
 * each with one expected text. The helpers at the top return functions that the table keeps and
 * the loop at the end runs one by one: a granted request, a sent event, a finished match, an
 * opened screen. All cases share one player, one clock and what the analytics remember, so the
 * table is a story in a fixed order: a case moved or left out can change what later ones report.
 */
#include "core/controller/telling.h"
#include "core/device/addressable_manager.h"
#include "features/ads/ad_manager.h"
#include "features/analytics/analytics_ui_event_manager.h"
#include "features/leagues/league_up_dialog.h"
#include "features/leagues/level_up_dialog.h"
#include "features/match/end/match_end_manager.h"
#include "features/match/game_manager.h"
#include "features/match/hud/fps_layout.h"
#include "features/match/hud/ping_layout.h"
#include "features/passes/trophy_road_badge_up_dialog.h"
#include "features/rooms/invitations/room_invitation_manager.h"
#include "features/samples/sample_match.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/analytics/records.h"
#include "model/clubs/requests.h"
#include "model/clubs/responses.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/communities/requests.h"
#include "model/communities/responses.h"
#include "model/friends/requests.h"
#include "model/friends/responses.h"
#include "model/leagues/records.h"
#include "model/leagues/requests.h"
#include "model/leagues/types.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/passes/trophy_road_records.h"
#include "model/rewards/responses.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "model/shop/product_types.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "model/start/responses.h"
#include "tests/features/analytics/analytics_test.h"
#include "tests/features/analytics/open_activity.h"
#include "tests/support/server_voices.h"

namespace {

struct AnalyticsEventsTest : AnalyticsTest {
  struct Case {
    const char* what;
    std::function<void()> happens;
    // In the form of TakeReports: the name, then the value if there is one, then the parameters,
    // as in ASSETS_DOWNLOAD_FINISHED 12 {"duration":"12"}. Several reports are joined by "; ", and
    // an empty text means that nothing may be reported.
    const char* reports;
  };

  // The backend grants a request, with these fields set before.
  template <class Request>
  static std::function<void()> Granted(std::function<void(Request&, typename Request::Response&)> fill = {}) {
    // Request and response are made when the case runs, not when the table is built, so fill sees
    // the player as the earlier cases have left them.
    return [=] {
      auto request = std::make_shared<Request>();
      auto response = std::make_shared<typename Request::Response>();
      // Without fill both keep their defaults, and some cases rely on that: a BuyRequest whose
      // response doesn't say isPurchased must report nothing.
      if (fill) fill(*request, *response);
      SayAsBackend(response, request);
    };
  }
  // The count is the one before this session, so 6 makes the 7th and reports SESSION_C_7, and 2499
  // makes the 2500th. The 11th, from 10, has no report of its own besides SESSION. The same data
  // fetched later, not from the splash, is no session at all.
  static std::function<void()> Begun(int sessionCount, bool isFromSplash) {
    return Granted<GetInitDataRequest>([=](auto& request, auto& response) {
      request.isRequestSendingFromSplash = isFromSplash;
      response.userMetrics = std::make_shared<UserMetrics>();
      response.userMetrics->sessionCount = sessionCount;
    });
  }
  // The types come from the event alone, because type_identity_t keeps the arguments out of the
  // deduction. That is what lets a case pass {} for an AdInfo or a bare list of pings. The event
  // is held by reference and has to outlive the table, while the values are copied.
  template <class... Carried>
  static std::function<void()> Told(const Event<Carried...>& event,
                                    std::type_identity_t<Carried>... carried) {
    return [&event, carried...] { SendEvent(event, carried...); };
  }
  // A match against a bot in a room of that kind, which I have joined as this team.
  static std::function<void()> Finished(RoomType room, Team mine, Team winner, int totalMatch) {
    return [=] {
      // A ranked lobby left by an earlier case would otherwise still be there during a match in an
      // ordinary lobby.
      known.rankedLobby = nullptr;
      // The match made below is the same for both kinds of room. Only this branch, by the ranked
      // lobby and by who is told of the joining, lets the report tell RANKED from LOBBY.
      if (room == RoomType::LOBBY) {
        Tell(&LobbyListener::OnLobbyMeJoined, std::make_shared<Lobby>());
      } else {
        known.rankedLobby = MakeSampleRankedLobby(*MapType::STREETBALL_CLASSIC_2V2);
        // The sample lobby knows nothing of the signed-in player, so its first place is given to
        // them.
        known.rankedLobby->players[0]->id = user->id;
        Tell(&PartyListener::OnPartyMeJoined, std::make_shared<Party>());
      }
      auto match = std::make_shared<Match>();
      // The source of CLASSIC, STREETBALL and 2v2 in the reports, for matches in a lobby too.
      match->options = MakeSampleRankedLobby(*MapType::STREETBALL_CLASSIC_2V2)->matchOptions;
      match->matchPlayers.push_back(std::make_shared<MatchPlayer>());
      match->matchPlayers[0]->id = user->id;
      // Compared with the winner, this gives the result: RED and RED is a win, RED and BLUE a
      // loss. With NONE the player only looks on, and MATCH_FINISHED is left out while the count
      // is still reported.
      match->matchPlayers[0]->team = mine;
      GameManager::GetInstance()->SetMatch(match);
      // The match that ends below is counted on top of this: 2 becomes the 3rd and reports
      // MATCH_FINISHED_C_3, while 10 becomes the 11th and has no such report. known.userMetrics
      // must not be null by now.
      known.userMetrics->totalMatch = totalMatch - 1;
      // The state is WIN even in the match that is lost, so the result can't be taken from it,
      // only from the winner and the player's team.
      Tell(&GameListener::OnGameMatchFinished, GameState::WIN, winner, List<Ref<Score>>());
    };
  }
  // Of a player who has finished so many matches.
  static std::function<void()> Opened(const ActivityType* type, int matchCount) {
    return [=] {
      // Set before the screen opens, because the count decides what the screen means. GAME at 0
      // starts the first match, MAIN at 0 is a match broken off and stays silent, MAIN at 1
      // finishes it. From GAME at 2 on there are no more tutorial steps.
      user->userStatistic->totalMatch = matchCount;
      EmptyActivity::Open(type);
    };
  }
  // Moves only the clock that the analytics read, without playing a frame. Called between a start
  // and an end it gives the reported span, such as 12 seconds for the download or 37 for the
  // search.
  static void Later(int seconds) { sNow += seconds; }
};

TEST_F(AnalyticsEventsTest, WhatHappensIsReportedOnce) {
  Start();
  StartSampleSeason();
  // Throws away what the setup itself has reported, so that the first case starts from nothing.
  TakeReports();
  // The revenue is expected back as the text 0.0005, neither rounded nor padded with zeros. The
  // last two fields appear in none of the reports.
  const AdInfo ad{"Adorama", 0.0005, "unit", "place"};
  // The backend answers, but refuses for lack of money. Such an answer must not count as a club
  // created or a hero claimed.
  const auto withoutBalance = [](auto&, auto& response) { response.isNotEnoughBalance = true; };
  // League and badge are given by id here, while the reports are expected to carry their names,
  // AMATEUR_2 and PRO_2.
  auto end = std::make_shared<RankedMatchEndData>();
  end->newLevel = 5;
  end->newLeagueId = LeagueType::AMATEUR_2->id;
  end->newTrophyRoadBadge = std::make_shared<TrophyRoadBadge>();
  end->newTrophyRoadBadge->id = TrophyBadgeType::PRO_2->id;

  // Some reports come a case later than their cause: the ad seen in a match is silent at first and
  // leads the report of the return to the main screen. Averages need six values: the pings 40 to
  // 44 add up to 251, a mean of 41.8 reported as 41, and five pings report nothing. A steady 72
  // frames is reported as 60.
  const Case cases[] = {
      // ---- The player comes
      {"a guest", Granted<GuestRegisterRequest>([](auto&, auto& response) {
         response.user = user;
         response.token = "a token";
       }),
       R"(LOGIN {"loginType":"GUEST"}; LOGIN_GUEST)"},
      {"an account", Granted<LoginWithSocialRequest>([](auto& request, auto& response) {
         // Given in small letters and expected in capitals, both in loginType and at the end of
         // the second event's name.
         request.providerName = "apple";
         response.user = user;
         response.token = "a token";
       }),
       R"(LOGIN {"loginType":"APPLE"}; LOGIN_APPLE)"},
      {"a linked account", Granted<ConnectSocialRequest>([](auto& request, auto& response) {
         request.providerName = "google";
         response.user = user;
         response.token = "a token";
       }),
       R"(CONNECT_SOCIAL_ACCOUNT {"loginType":"GOOGLE"}; CONNECT_SOCIAL_ACCOUNT_GOOGLE)"},
      {"the 7th session", Begun(6, true), "SESSION; SESSION_C_7"},
      {"the 11th session", Begun(10, true), "SESSION"},
      {"the 2500th session", Begun(2499, true), "SESSION; SESSION_C_2500"},
      {"other data meanwhile", Begun(5, false), ""},

      // ---- The first download of the assets
      {"its start", Told(AddressableManager::EVENT_DOWNLOAD_STARTED), "ASSETS_DOWNLOAD_STARTED"},
      {"no catalogue", Told(AddressableManager::EVENT_CATALOG_UPDATE_FAILED),
       R"(ASSETS_DOWNLOAD_FAILED {"reason":"CATALOG"})"},
      {"its next start", Told(AddressableManager::EVENT_DOWNLOAD_STARTED), "ASSETS_DOWNLOAD_STARTED"},
      {"its end", [] { Later(12), SendEvent(AddressableManager::EVENT_DOWNLOAD_FINISHED); },
       R"(ASSETS_DOWNLOAD_FINISHED 12 {"duration":"12"})"},
      {"the second download", Told(AddressableManager::EVENT_DOWNLOAD_STARTED), ""},

      // ---- Screens
      {"a first match", Opened(ActivityType::GAME, 0), "TUTORIAL_STEP_STARTED_FIRST_MATCH"},
      {"it breaks off", Opened(ActivityType::MAIN, 0), ""},
      {"once more", Opened(ActivityType::GAME, 0), "TUTORIAL_STEP_STARTED_FIRST_MATCH"},
      {"it is finished", Opened(ActivityType::MAIN, 1), "TUTORIAL_STEP_FINISHED_FIRST_MATCH"},
      {"the second", Opened(ActivityType::GAME, 1), "TUTORIAL_STEP_STARTED_SECOND_MATCH"},
      {"an ad in a match", Told(AdManager::EVENT_BANNER_IMPRESSION, AdTag::IN_GAME, ad), ""},
      {"it is finished", Opened(ActivityType::MAIN, 2),
       R"(AD_IMPRESSION {"adTag":"IN_GAME","adType":"BANNER","currency":"USD",)"
       R"("network":"Adorama","revenue":"0.0005"}; TUTORIAL_STEP_FINISHED_SECOND_MATCH)"},
      {"the third", Opened(ActivityType::GAME, 2), ""},
      {"it is finished", Opened(ActivityType::MAIN, 3), ""},
      {"what a match has brought",
       [=, this] {
         // Looked up when the case runs, because the cases before it have opened one activity
         // after another.
         BaseActivity& activity = *BaseController::GetCurrentActivity();
         MatchEndManager::GetInstance()->OnGameRankedMatchEnd(end, nullptr);
         LeagueUpDialog::Show(activity, end->GetNewLeague());
         LevelUpDialog::Show(activity, end);
         TrophyRoadBadgeUpDialog::Show(activity, end->newTrophyRoadBadge);
         // Gives the dialogs time to follow each other. Batches that leave during these seconds
         // are collected by Play, so they still reach the comparison.
         Play(12);
       },
       R"(LEAGUE_UP {"leagueName":"AMATEUR_2"}; LEVEL_UP {"level":"5"}; TROPHY_ROAD_BADGE_UP {"badge":"PRO_2"})"},
      {"a bundle is seen", [] { AnalyticsUIEventManager::BundleViewed(3); },
       R"(BUNDLE_VIEWED {"bundleId":"3"})"},
      {"an event is seen", [] { AnalyticsUIEventManager::GameEventViewed(4); },
       R"(GAME_EVENT_VIEWED {"eventId":"4"})"},
      {"stars", [] { AnalyticsUIEventManager::RateVexokick(4); }, "RATE_VEXOKICK 4"},
      {"a channel is tapped", [] { AnalyticsUIEventManager::SocialNetworkButtonClick("YOUTUBE"); },
       "SOCIAL_NETWORK_BUTTON_CLICK_YOUTUBE"},
      {"no ads come", [] { AnalyticsUIEventManager::AdBlockerDetected(); }, "AD_BLOCKER_DETECTED"},

      // ---- People
      {"a friend", Granted<AddFriendRequest>(), "ADD_FRIEND"},
      {"a club", Granted<CreateClubRequest>(), "CLUB_CREATED"},
      {"a club that is too dear", Granted<CreateClubRequest>(withoutBalance), ""},
      {"another's club", Granted<JoinClubRequest>(), "CLUB_JOINED"},
      {"a community", Granted<CreateCommunityRequest>(), "COMMUNITY_CREATED"},
      {"another's community", Granted<JoinCommunityRequest>(), "COMMUNITY_JOINED"},
      {"an invitation", Told(RoomInvitationManager::EVENT_PARTY_INVITATION_SENT_TO_USER),
       "PARTY_INVITATION_SENT"},
      {"another", Told(RoomInvitationManager::EVENT_LOBBY_INVITATION_SENT_TO_USER), "LOBBY_INVITATION_SENT"},

      {"a lobby",
       [] {
         auto lobby = std::make_shared<Lobby>();
         // The report takes its gameMode, CLASSIC, from these options.
         lobby->matchOptions = MakeSampleRankedLobby(*MapType::STREETBALL_CLASSIC_2V2)->matchOptions;
         Tell(&LobbyListener::OnLobbyCreated, lobby);
       },
       R"(LOBBY_CREATED {"gameMode":"CLASSIC"})"},

      // ---- Searches and matches
      {"a search", [] { Tell(&PartyListener::OnPartyMatchMakingStarted); }, "MATCH_MAKING_STARTED"},
      {"is called off", [] { Later(37), Tell(&PartyListener::OnPartyMatchMakingCanceled); },
       R"(MATCH_MAKING_CANCELED {"waitTime":"37"})"},
      {"finds a match against bots",
       [] { Tell(&PartyListener::OnPartyMatchFound, std::make_shared<RankedLobby>()); },
       "MATCH_MAKING_MATCH_FOUND"},
      {"breaks off", [] { Tell(&PartyListener::OnRankedLobbyMatchMakingIsBroken); }, "MATCH_MAKING_BROKEN"},
      {"a match fails", [] { Tell(&PartyListener::OnRankedLobbyMatchFailed); }, "RANKED_MATCH_FAILED"},
      {"the 3rd match is won", Finished(RoomType::RANKED, Team::RED, Team::RED, 3),
       R"(MATCH_FINISHED_C_3; MATCH_FINISHED {"gameMode":"CLASSIC","isBotMatch":"True","mapMode":"STREETBALL",)"
       R"("mapSize":"2v2","matchResult":"win","roomType":"RANKED"})"},
      {"the 11th is lost in a lobby", Finished(RoomType::LOBBY, Team::RED, Team::BLUE, 11),
       R"(MATCH_FINISHED {"gameMode":"CLASSIC","isBotMatch":"False","mapMode":"STREETBALL",)"
       R"("mapSize":"2v2","matchResult":"lose","roomType":"LOBBY"})"},
      {"I look on at the 25th", Finished(RoomType::LOBBY, Team::NONE, Team::NONE, 25), "MATCH_FINISHED_C_25"},
      {"its pings", Told(PingLayout::EVENT_PING_HISTORY_IS_READY, {40, 41, 41, 42, 43, 44}),
       "MATCH_AVG_PING 41"},
      {"too few pings", Told(PingLayout::EVENT_PING_HISTORY_IS_READY, {40, 41, 41, 42, 43}), ""},
      {"a fast display", Told(FpsLayout::EVENT_FPS_HISTORY_IS_READY, {72, 72, 72, 72, 72, 72}),
       "MATCH_AVG_FPS 60"},

      // ---- What the player owns
      {"a purchase", Granted<BuyRequest>([](auto& request, auto& response) {
         request.productType = ProductType::GEM_PACK_1;
         response.isPurchased = true;
       }),
       R"(BUY {"product":"GEM_PACK_1"})"},
      {"a purchase without the money", Granted<BuyRequest>(), ""},
      // What these do to the inventory is tested with it.
      {"a slot is opened",
       [] {
         // The player is shared, and nothing here gives the inventory back, so the cases after
         // this one run without it too.
         user->inventory = nullptr;
         // Made and called on the spot, since the inventory has to go first within the same case.
         Granted<CollectSlotRequest>([](auto& request, auto& response) {
           request.productType = ProductType::EMOJI;
           response.isCollected = true;
         })();
       },
       R"(SLOT_FREE_OPEN {"reward":"EMOJI"})"},
      {"a slot is opened for gems", Granted<CollectSlotRequest>([](auto& request, auto& response) {
         // A price turns the report from SLOT_FREE_OPEN into SLOT_PAID_OPEN. No product type is
         // set, and so the reward is reported as NULL.
         request.price = 3;
         response.isCollected = true;
       }),
       R"(SLOT_PAID_OPEN {"reward":"NULL"})"},
      {"a slot stays closed", Granted<CollectSlotRequest>(), ""},
      {"a slot begins to open", Granted<UnlockSlotRequest>(), R"(SLOT_UNLOCK {"reward":"NULL"})"},
      {"and sooner", Granted<SpeedUpSlotRequest>(), R"(SLOT_SPEED_UP {"reward":"NULL"})"},
      {"a pack for an ad", Granted<CardPackWatchAndEarnRequest>(), "CARD_PACK_WATCH_AND_EARN"},
      {"a present of the pass",
       Granted<ClaimPassRewardRequest>([](auto& request, auto&) { request.productType = ProductType::BALL; }),
       R"(PASS_REWARD_COLLECTED {"reward":"BALL"})"},
      {"one of the trophy road", Granted<CollectTrophyRewardRequest>([](auto& request, auto&) {
         request.productType = ProductType::GEM;
       }),
       R"(TROPHY_ROAD_REWARD_COLLECTED {"reward":"GEM"})"},
      {"an upgraded hero",
       Granted<UpgradeHeroRequest>([](auto& request, auto&) { request.heroName = "Axi"; }),
       R"(HERO_UPGRADED {"hero":"Axi"})"},
      {"a claimed accessory",
       Granted<ClaimAccessoryRequest>([](auto& request, auto&) { request.accessoryName = "Round"; }),
       R"(ACCESSORY_CLAIMED {"accessory":"Round"})"},
      {"a claimed hero", Granted<ClaimHeroRequest>([](auto& request, auto&) { request.heroName = "Axi"; }),
       R"(HERO_CLAIMED {"hero":"Axi"})"},
      {"a hero that is too dear", Granted<ClaimHeroRequest>(withoutBalance), ""},

      // ---- Ads
      {"one on a menu", Told(AdManager::EVENT_INTERSTITIAL_IMPRESSION, AdTag::JOIN_LOBBY, ad),
       R"(AD_IMPRESSION {"adTag":"JOIN_LOBBY","adType":"INTERSTITIAL","currency":"USD","network":"Adorama","revenue":"0.0005"})"},
      {"one that loads", Told(AdManager::EVENT_REWARDED_STATE_CHANGED, AdState::READY, AdTag::NONE, {}),
       R"(AD_LOADED {"adTag":"NULL","adType":"REWARDED","network":"-"})"},
      {"one that doesn't",
       Told(AdManager::EVENT_REWARDED_STATE_CHANGED, AdState::LOAD_FAIL, AdTag::BUNDLE, {}),
       R"(AD_LOAD_FAIL {"adTag":"BUNDLE","adType":"REWARDED"})"},
      {"one that is asked for",
       Told(AdManager::EVENT_REWARDED_STATE_CHANGED, AdState::LOAD, AdTag::BUNDLE, {}), ""},
      {"one that is watched",
       Told(AdManager::EVENT_INTERSTITIAL_STATE_CHANGED, AdState::SHOWN, AdTag::JOIN_LOBBY, ad),
       R"(AD_SHOWN {"adTag":"JOIN_LOBBY","adType":"INTERSTITIAL","network":"Adorama"})"},
      {"one that stays dark",
       Told(AdManager::EVENT_REWARDED_STATE_CHANGED, AdState::SHOW_FAIL, AdTag::BUNDLE, ad),
       R"(AD_SHOW_FAIL {"adTag":"BUNDLE","adType":"REWARDED","network":"Adorama"})"},
  };
  for (const Case& each : cases) {
    // Names the case in a failure, as all of them fail at the same line.
    SCOPED_TRACE(each.what);
    each.happens();
    // Work put off to the next frame is done before the reports are fetched, else it would show up
    // in the following case.
    Loop::Frame(TestFinger::FRAME);
    // The whole text has to match, so a second report of the same thing fails just as a missing
    // one does. Taking the reports also empties them for the next case.
    EXPECT_EQ(TakeReports(), each.reports);
  }
}

}  // namespace
