/*
 * Turns screens, answers from the servers and a few direct calls into reports. Screens are looked
 * up by class name in the tables below when they start and go; requests, responses and events are
 * subscribed to in Hear. Most reports leave through the helpers of the base class, while some go
 * straight to AnalyticsSdkManager and failed requests become warnings. Two things are remembered
 * between calls: the number of finished matches when a match screen started, to be compared when
 * it goes, and the time when a download began. A stored preference ends the download reports after
 * the first success.
 */
#include "features/analytics/analytics_ui_event_manager.h"

#include <functional>
#include <map>

#include "core/controller/ears.h"
#include "core/device/addressable_manager.h"
#include "core/device/exception_manager.h"
#include "core/device/preference_helper.h"
#include "core/device/system_utils.h"
#include "core/tools/date_utils.h"
#include "engine/platform.h"
#include "features/account/login_manager.h"
#include "features/match/end/match_end_manager.h"
#include "features/rating/rate_dialog.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/clubs/responses.h"
#include "model/communities/responses.h"
#include "model/friends/requests.h"
#include "model/friends/responses.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/leagues/types.h"
#include "model/passes/trophy_road_records.h"
#include "model/rooms/match_messages.h"
#include "model/start/responses.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(AnalyticsUIEventManager);

namespace {

using Type = AnalyticsEventType;

// ---- Screens, by the names of their classes

// A step begins when its dialog opens and is done when that has gone.
const std::map<std::string, const char*> TUTORIAL_STEPS = {
    {"TutorialControlsDialog", "GAMEPLAY_CONTROLS"},
    {"TutorialKick1Dialog", "GAMEPLAY_KICK_1"},
    {"TutorialKick2Dialog", "GAMEPLAY_KICK_2"},
    {"TutorialCharacterDialog", "GAMEPLAY_CHARACTER"},
    {"TutorialEndOfGamePlayDialog", "GAMEPLAY_END"},
    {"TutorialStartMatch1Dialog", "START_MATCH_1"},
    {"TutorialStartMatch2Dialog", "START_MATCH_2"},
    {"TutorialSlotDialog", "SLOT"},
    {"TutorialPackInfoUnlockDialog", "UNLOCK_PACK"},
    {"TutorialPackInfoOpenDialog", "OPEN_PACK"},
    {"TutorialMainCharactersButtonDialog", "MAIN_CHARACTERS_BUTTON"},
    {"TutorialCharacterFragmentClaimDialog", "CLAIM_NEW_HERO"},
    {"TutorialCharacterFragmentSelectDialog", "SELECT_NEW_HERO"},
    {"TutorialCharacterFragmentHeroListItemDialog", "SELECT_NEW_HERO_FROM_LIST"},
};

// The player's first matches are steps, too, by how many they had finished before.
constexpr const char* MATCH_STEPS[] = {"FIRST_MATCH", "SECOND_MATCH"};

void ReportLeague(const RankedMatchEndData& match) {
  // The dialog alone is not enough: without a new league in the match's data nothing is reported.
  if (const Ref<League> league = match.GetNewLeague())
    AnalyticsSdkManager::SendCustomEventWithParams(Type::LEAGUE_UP,
                                                   {{"leagueName", league->GetLeagueType()->name}});
}

// Goes out twice: as LevelUp, for which an adapter can use its service's own event, and as a
// custom event with the level as its parameter.
void ReportLevel(const RankedMatchEndData& match) {
  AnalyticsSdkManager::SendLevelUpEvent(match.newLevel);
  AnalyticsSdkManager::SendCustomEventWithParams(Type::LEVEL_UP, {{"level", ToParameter(match.newLevel)}});
}

void ReportBadge(const RankedMatchEndData& match) {
  // The badge may be missing, and the next line reads through it.
  if (!match.newTrophyRoadBadge) return;
  const std::string badge = match.newTrophyRoadBadge->GetBadgeType()->analyticsName;
  AnalyticsSdkManager::SendUnlockAchievementEvent(badge);
  AnalyticsSdkManager::SendCustomEventWithParams(Type::TROPHY_ROAD_BADGE_UP, {{"badge", badge}});
}

// Dialogs that show what the last match has brought.
const std::map<std::string, void (*)(const RankedMatchEndData& match)> MATCH_END_DIALOGS = {
    {"LeagueUpDialog", ReportLeague},
    {"LevelUpDialog", ReportLevel},
    {"TrophyRoadBadgeUpDialog", ReportBadge},
};

// Gives -1 while the user or their statistics are not there. That is neither 0 nor 1, so such a
// match is never taken for one of the first two.
int CountMatches() {
  return GetUser() && GetUser()->userStatistic ? GetUser()->userStatistic->totalMatch : -1;
}

// The provider's name is turned into a login type first, so the reports carry the name of the type
// and not the text of the request.
std::string GetLoginName(const std::string& providerName) {
  return std::string(GetName(LoginManager::GetLoginType(providerName)));
}

}  // namespace

void AnalyticsUIEventManager::OnAControllerStart(BaseController& baseController) {
  // The class name is the key to both tables. A dialog that is renamed without its row drops out
  // of the reports, and no error tells of it.
  const std::string& name = baseController.GetClass().GetName();
  if (auto step = TUTORIAL_STEPS.find(name); step != TUTORIAL_STEPS.end())
    SendCustomEvent(Type::TUTORIAL_STEP_STARTED, step->second);
  if (auto dialog = MATCH_END_DIALOGS.find(name); dialog != MATCH_END_DIALOGS.end()) {
    // Without the data of a ranked match there is nothing to report, and the dialog is passed
    // over.
    if (const auto match = MatchEndManager::GetInstance()->GetRankedMatchEndData()) dialog->second(*match);
  }
  if (BaseActivity::TypeOf(baseController) != ActivityType::GAME) return;
  // Taken at the start of every match screen, not just the first, because OnAControllerDestroy
  // compares with it.
  mFirstMatch = CountMatches();
  // The count is the index into MATCH_STEPS: a player with 0 finished matches starts FIRST_MATCH,
  // one with 1 starts SECOND_MATCH, and 2 or -1 would lie outside the array. A third step needs
  // this test and the one in OnAControllerDestroy changed, too.
  if (mFirstMatch == 0 || mFirstMatch == 1)
    SendCustomEvent(Type::TUTORIAL_STEP_STARTED, MATCH_STEPS[mFirstMatch]);
}

void AnalyticsUIEventManager::OnAControllerDestroy(BaseController& baseController) {
  const std::string& name = baseController.GetClass().GetName();
  if (auto step = TUTORIAL_STEPS.find(name); step != TUTORIAL_STEPS.end())
    SendCustomEvent(Type::TUTORIAL_STEP_FINISHED, step->second);
  if (BaseActivity::TypeOf(baseController) != ActivityType::GAME) return;
  // The match counts as finished if the total has grown by exactly one since the screen started: 0
  // then and 1 now finishes FIRST_MATCH, while 0 and still 0 means that the player has left early.
  // For this the user's statistics must be updated before the screen is destroyed.
  const bool isFinished = CountMatches() == mFirstMatch + 1;
  // The range is tested again because of -1: if the statistics arrived during the match with a
  // total of 0, then 0 == -1 + 1 holds, and the index would be -1.
  if (isFinished && (mFirstMatch == 0 || mFirstMatch == 1))
    SendCustomEvent(Type::TUTORIAL_STEP_FINISHED, MATCH_STEPS[mFirstMatch]);
}

// ---- Answers

void AnalyticsUIEventManager::Hear(Ears& on) {
  // The same request can be sent from other places than the splash screen; those do not begin a
  // session.
  on([](const GetInitDataRequest& request, const GetInitDataResponse&) {
    if (request.isRequestSendingFromSplash) Session();
  });
  // Without its token a login has failed.
  auto isLogin = [](const auto& response) { return response.user && !response.token.empty(); };
  on([=](const GuestRegisterResponse& response) {
    if (isLogin(response)) Login("GUEST");
  });
  on([=](const LoginWithSocialRequest& request, const LoginWithSocialResponse& response) {
    if (isLogin(response)) Login(GetLoginName(request.providerName));
  });
  // Else the player has changed over to another account, and signs in there.
  on([=](const ConnectSocialRequest& request, const ConnectSocialResponse& response) {
    if (isLogin(response) && response.user->IsMe()) ConnectSocialAccount(GetLoginName(request.providerName));
  });
  on([](const AddFriendRequest&, const AddFriendResponse&) { SendCustomEvent(Type::ADD_FRIEND); });
  // An answer also comes when the player could not pay, and then there is no club.
  on([](const CreateClubResponse& response) {
    if (!response.isNotEnoughBalance) SendCustomEvent(Type::CLUB_CREATED);
  });
  on([](const JoinClubResponse&) { SendCustomEvent(Type::CLUB_JOINED); });
  on([](const CreateCommunityResponse&) { SendCustomEvent(Type::COMMUNITY_CREATED); });
  on([](const JoinCommunityResponse&) { SendCustomEvent(Type::COMMUNITY_JOINED); });
  on(RateDialog::EVENT_RATED, &AnalyticsUIEventManager::RateVexokick);
  on(&AnalyticsUIEventManager::HandleFailure);
  HearOfDownloads(on);
}

void AnalyticsUIEventManager::Session() {
  SendCustomEvent(Type::SESSION);
  // Besides the plain event, some counts get one of their own: session 7 adds the suffix C_7,
  // session 11 adds nothing, session 25 adds C_25. Without the metrics there is no count to go by.
  if (known.userMetrics)
    SendMilestone(Type::SESSION, known.userMetrics->sessionCount, {25, 50, 100, 250, 500, 1000, 2500, 5000});
}

void AnalyticsUIEventManager::Login(const std::string& loginType) {
  // Guests are left out of the adapters' own login event and appear in the custom ones only.
  if (loginType != "GUEST") AnalyticsSdkManager::SendLoginEvent(loginType);
  SendCustomEventWithParams(Type::LOGIN, {{"loginType", loginType}});
  // The type goes into the name as well, which tells the logins apart even where an adapter does
  // not pass on custom parameters.
  SendCustomEvent(Type::LOGIN, loginType);
}

void AnalyticsUIEventManager::ConnectSocialAccount(const std::string& loginType) {
  // To the adapters this is a login like any other; the custom events below keep it apart from
  // those in Login.
  AnalyticsSdkManager::SendLoginEvent(loginType);
  SendCustomEventWithParams(Type::CONNECT_SOCIAL_ACCOUNT, {{"loginType", loginType}});
  SendCustomEvent(Type::CONNECT_SOCIAL_ACCOUNT, loginType);
}

// The reports' own request has none: it would fail with the next one.
void AnalyticsUIEventManager::HandleFailure(const Failed<ApiRequest>& failed) {
  const ApiResponse& response = failed.response;
  const ApiMethodType method = failed.request.GetApiMethod();
  // Failures without any connection are left out, too, as they tell nothing about the server.
  if (method == ApiMethodType::ADD_VEXO_ANALYTICS_EVENT || Platform::GetConnection() == Connection::NONE)
    return;
  ExceptionManager::SendWarning("API error response received, method:" + std::string(GetName(method)) +
                                " internet: " + SystemUtils::GetInternetConnectionType() +
                                " statusCode: " + ToParameter(response.GetStatusCode()) +
                                " errorType: " + std::string(GetName(response.GetApiErrorType())) +
                                " sdkErrorMessage: " + response.GetSdkErrorMessage() +
                                " url:" + failed.request.GetPath());
}

// ---- The first download of the assets

void AnalyticsUIEventManager::HearOfDownloads(Ears& on) {
  using Assets = AddressableManager;
  const auto key = PreferenceHelper::Key::ANALYTICS_IS_FIRST_ASSETS_DOWNLOAD;
  // Reads the preference at each event instead of once in Hear, so the handlers fall silent in the
  // same run in which the first download finishes. Until something is stored the answer is true.
  auto isFirst = [=] { return PreferenceHelper::GetBool(key, true); };
  on(Assets::EVENT_DOWNLOAD_STARTED, [=, this] {
    if (!isFirst()) return;
    // Set anew at each start, so after a failure the duration covers the last attempt and not the
    // time between.
    mAddressableDownloadStartTime = DateUtils::GetEpochTimeSec();
    SendCustomEvent(Type::ASSETS_DOWNLOAD_STARTED);
  });
  on(Assets::EVENT_DOWNLOAD_FINISHED, [=, this] {
    if (!isFirst()) return;
    // In whole seconds: begun at 1000 and finished at 1042 gives 42, sent both as a parameter and
    // as the event's value.
    const int64_t duration = DateUtils::GetEpochTimeSec() - mAddressableDownloadStartTime;
    SendCustomEventWithParams(Type::ASSETS_DOWNLOAD_FINISHED, {{"duration", ToParameter(duration)}},
                              float(duration));
    // Only a success ends the first download. A failure leaves the preference alone, so the next
    // attempt is reported again from its start.
    PreferenceHelper::SetBool(key, false);
  });
  // This lambda is used only while the function runs and may hold references. The handler inside
  // it lives on, so it copies isFirst and the pointer to the reason, which has to be a literal or
  // something else that lasts.
  auto report = [&](const Event<>& event, const char* reason) {
    on(event, [=] {
      if (isFirst()) SendCustomEventWithParams(Type::ASSETS_DOWNLOAD_FAILED, {{"reason", reason}});
    });
  };
  report(Assets::EVENT_DOWNLOAD_FAILED, "DOWNLOAD");
  report(Assets::EVENT_INIT_FAILED, "INIT");
  report(Assets::EVENT_CATALOG_UPDATE_FAILED, "CATALOG");
}

// ---- The mediator

void AnalyticsUIEventManager::MediatorDisconnect() {
  AnalyticsSdkManager::SendErrorEvent("MediatorSocket disconnected, internet: " +
                                      SystemUtils::GetInternetConnectionType());
}

void AnalyticsUIEventManager::OnMediatorSocketConnectFail(const std::string& error) {
  // Systems commonly cut the connections of an application in the background, so a failure there
  // is no error to report.
  if (!IsApplicationInBackground())
    AnalyticsSdkManager::SendErrorEvent("MediatorSocket connect fail: " + error);
}

// ---- What only the screen knows

void AnalyticsUIEventManager::BundleViewed(int bundleId) {
  SendCustomEventWithParams(Type::BUNDLE_VIEWED, {{"bundleId", ToParameter(bundleId)}});
}
void AnalyticsUIEventManager::GameEventViewed(int eventId) {
  SendCustomEventWithParams(Type::GAME_EVENT_VIEWED, {{"eventId", ToParameter(eventId)}});
}
void AnalyticsUIEventManager::RateVexokick(int stars) {
  // The stars are the event's value, with no parameters: 4 stars are sent as 4.0.
  SendCustomEventWithParams(Type::RATE_VEXOKICK, {}, float(stars));
}
void AnalyticsUIEventManager::SocialNetworkButtonClick(const std::string& socialNetworkName) {
  // The network's name becomes the suffix, so each network has an event of its own.
  SendCustomEvent(Type::SOCIAL_NETWORK_BUTTON_CLICK, socialNetworkName);
}
void AnalyticsUIEventManager::AdBlockerDetected() { SendCustomEvent(Type::AD_BLOCKER_DETECTED); }
