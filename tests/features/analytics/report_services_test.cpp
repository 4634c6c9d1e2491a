#include "core/controller/telling.h"
#include "core/device/preference_helper.h"
#include "features/account/login_manager.h"
#include "features/ads/ad_manager.h"
#include "features/analytics/analytics_sdk_manager.h"
#include "features/analytics/report_service.h"
#include "features/match/game_manager.h"
#include "model/account/requests.h"
#include "model/analytics/records.h"
#include "model/analytics/types.h"
#include "model/match/records.h"
#include "model/rewards/responses.h"
#include "model/rooms/records.h"
#include "model/shop/requests.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "net/transport/udp_host.h"
#include "tests/features/analytics/analytics_test.h"
#include "tests/features/analytics/open_activity.h"
#include "tests/support/log_record.h"
#include "ui/alert_dialog.h"

namespace {

// A service that writes down what it is told: "BUY(value=2.5) ".
struct Notebook : ReportService {
  explicit Notebook(std::string& notes) : notes(notes) {}
  void Start(const Parameters& settings) override { Write("start", settings); }
  void SetUser(const Text& id) override { notes += "user=" + id + " "; }
  void Send(const std::string& event, const Parameters& parameters) override { Write(event, parameters); }
  void Write(const std::string& event, const Parameters& parameters) {
    notes += event + "(";
    const char* comma = "";
    for (const auto& [name, value] : parameters) {
      notes += std::exchange(comma, ",") + name + "=" +
               std::visit([](const auto& v) { return ToParameter(v); }, value);
    }
    notes += ") ";
  }
  std::string& notes;
};

struct ReportServicesTest : AnalyticsTest {
  ReportServicesTest() { SwapServices(); }
  ~ReportServicesTest() override { SwapServices(); }
  void SwapServices() {
    ReportService::sApp.swap(notebooks[0]);
    ReportService::sGameplay.swap(notebooks[1]);
    ReportService::sAdNetwork.swap(notebooks[2]);
    ReportService::sAttribution.swap(notebooks[3]);
    ReportService::sCrashes.swap(notebooks[4]);
  }
  void Forget() { app = gameplay = adNetwork = attribution = crashes = ""; }
  std::string GetAll() const { return app + gameplay + adNetwork + attribution + crashes; }

  std::string app, gameplay, adNetwork, attribution, crashes;
  std::unique_ptr<ReportService> notebooks[5] = {
      std::make_unique<Notebook>(app), std::make_unique<Notebook>(gameplay),
      std::make_unique<Notebook>(adNetwork), std::make_unique<Notebook>(attribution),
      std::make_unique<Notebook>(crashes)};
};

TEST_F(ReportServicesTest, EachIsToldInItsOwnWords) {
  Start();
  EXPECT_EQ(app, "start() user=7 ");
  EXPECT_EQ(crashes, "start() user=7 ");
  EXPECT_EQ(attribution, "") << "it waits for the main screen";
  TakeReports();
  using Sdk = AnalyticsSdkManager;
  using Type = AnalyticsEventType;
  const AdInfo ad{"Adorama", 0.5, "unit", "place"}, freeAd{"Adorama"};
  const std::string name41 = "SOCIAL_NETWORK_BUTTON_CLICK_ABCDEFGHIJKLM";
  const struct {
    std::function<void()> report;
    std::string app, gameplay, adNetwork, own;
  } cases[] = {
      {[] { Sdk::SendCustomEvent(Type::LOGIN, "GUEST"); }, "LOGIN_GUEST() ", "AUTH:LOGIN_GUEST() ",
       "LOGIN_GUEST() ", "LOGIN_GUEST"},
      {[] {
         Sdk::SendCustomEventWithParams(Type::BUY, {{"a", "1"}, {"a", "2"}, {"", "3"}, {"b", ""}}, 2.5F);
       },
       "BUY(value=2.5) ", "PURCHASE:BUY(value=2.5) ", "BUY(value=2.5) ", R"(BUY 2.5 {"a":"2"})"},
      {[] { Sdk::SendCustomEvent(Type::SOCIAL_NETWORK_BUTTON_CLICK, "ABCDEFGHIJKLM"); },
       name41.substr(0, 40) + "() ", "SOCIAL:" + name41 + "() ", name41 + "() ", name41},
      {[=] { Sdk::SendAdImpressionEvent(AdType::MREC, AdTag::NONE, ad); },
       "ad_impression(ad_platform=Adorama,ad_source=Adorama,ad_unit_name=NULL,currency=USD,value=0.5) ", "",
       "ad_impression(currency=USD,value=0.5,price=0.5,content_type=MREC,content_id=Adorama,quantity=1) ",
       ""},
      {[=] { Sdk::SendInGameAdImpressionEvent(freeAd); },
       "ad_impression(ad_platform=Adorama,ad_source=Adorama,ad_unit_name=NULL) ", "",
       "ad_impression(content_type=INGAME,content_id=Adorama,quantity=1) ", ""},
      {[] { Sdk::SendLoginEvent("APPLE"); }, "login(method=APPLE) ", "", "login(method=APPLE) ", ""},
      {[] { Sdk::SendErrorEvent(std::string(9000, 'x')); }, "",
       "error(message=" + std::string(8192, 'x') + ") ", "",
       R"(ERROR {"message":")" + std::string(9000, 'x') + "\"}"},
      {[] { Sdk::SendWarningEvent("slow"); }, "", "warning(message=slow) ", "", ""},
      {[] { Sdk::SendDebugEvent("odd"); }, "", "debug(message=odd) ", "", ""},
  };
  for (const auto& each : cases) {
    Forget();
    each.report();
    EXPECT_EQ(app, each.app);
    EXPECT_EQ(gameplay, each.gameplay);
    EXPECT_EQ(adNetwork, each.adNetwork);
    EXPECT_EQ(TakeReports(), each.own);
  }
  Forget();
  LoginManager::GetInstance()->Logout();
  EXPECT_EQ(app + "/" + crashes + "/" + gameplay + "/" + adNetwork, "user= /user= /user= /user= ");
}

// What a report says of the player who buys is from before the purchase.
TEST_F(ReportServicesTest, ThePlayerIsDescribedAsTheyWereWhenTheyBought) {
  Start();
  user->inventory->gem = 100;
  SendApiRequest(std::make_shared<BuyRequest>());
  user->inventory->gem = 20;
  for (const char* gems : {"currentGem=100,", "currentGem=20,"}) {
    Forget();
    AnalyticsSdkManager::SendLevelUpEvent(4);
    EXPECT_NE(app.find(gems), std::string::npos) << app;
    EXPECT_TRUE(app.ends_with("new_level=4) ")) << app;
    EXPECT_EQ(app.find("selectedGlasses"), std::string::npos) << "there are none: " << app;
    EXPECT_TRUE(gameplay.starts_with("progression_completed(progression=4) ")) << gameplay;
  }
  Pass();  // an open purchase would hold up the next test
}

TEST_F(ReportServicesTest, NothingIsToldBeforeItsTimeNorMadeUpForLater) {
  server.answers["config/getForClient"] = {R"({"success": true, "config": {}})"};
  const struct {
    const char* when;
    Device device;
    bool isAsked;  // for consent
  } cases[] = {{"on a desk", Device::DESKTOP, true}, {"before the question", Device::ANDROID, false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.when);
    PreferenceHelper::SetUserConsent({});
    Restart();
    Platform::SetDevice(each.device);
    SignIn();
    if (each.isAsked) GdprManager::GetInstance()->Check();
    ConfigManager::GetInstance()->SendGetConfigRequest();
    Pass();
    AnalyticsSdkManager::SendErrorEvent("lost");
    EmptyActivity::Open(ActivityType::MAIN);
    Pass(0.1F);
    EXPECT_EQ(GetAll() + TakeReports(), "");
  }
  GdprManager::GetInstance()->Check();
  EXPECT_EQ(TakeReports(), "");
  EXPECT_EQ(app, "start() user=7 ");

  Forget();
  Restart();
  Start(R"("isVexoAnalyticsEnabled": false, "isTiktokAnalyticsEnabled": false)");
  AnalyticsSdkManager::SendCustomEvent(AnalyticsEventType::SESSION);
  EXPECT_EQ(adNetwork + TakeReports(), "") << "switched off";
  EXPECT_NE(app, "");
}

// ---- Errors

TEST_F(ReportServicesTest, AFailureIsReportedOnceAndItsReportDoesNotGrow) {
  const LogRecord log;
  Platform::SetConnection(Connection::LOCAL_NETWORK);
  Start();
  TakeReports();
  std::vector<size_t> sizes;
  for (int i = 0; i < 4; i++) {
    server.answers["user/checkSeason"] = {"", 502};
    SendApiRequest(std::make_shared<CheckSeasonRequest>());
    Pass();
    const std::string report = TakeReports();
    EXPECT_NE(report.find("method:CHECK_SEASON internet: WIFI statusCode: 502"), std::string::npos) << report;
    EXPECT_EQ(report.find("ERROR"), report.rfind("ERROR"));
    sizes.push_back(report.size());
  }
  EXPECT_LT(sizes[3], sizes[0] + 2000) << "a few lines of the log each time";
}

// The reports' own server is away for an hour of play: that is no news, and no reason to ask for anything else.
TEST_F(ReportServicesTest, ReportsThatNobodyTakesAreLost) {
  Start();
  TakeReports();
  TakeAsked();
  server.answers["gameEvent/add"] = {"", 0};
  for (int minute = 0; minute < 60; minute++) {
    AnalyticsSdkManager::SendErrorEvent("x");
    for (int second = 0; second < 60; second++) Loop::Frame(1), server.Work();
  }
  const std::string asked = TakeAsked(), batch = "gameEvent/add ";
  int batchCount = 0;
  for (size_t i = asked.find(batch); i != asked.npos; i = asked.find(batch, i + 1)) batchCount++;
  EXPECT_EQ(batchCount, 60) << asked;
  EXPECT_FALSE(Get<AlertDialog>());
  server.answers.clear();
  AnalyticsSdkManager::SendErrorEvent("y");
  EXPECT_EQ(TakeReports(), R"(ERROR {"message":"y"})");
}

// ---- Attribution

TEST_F(ReportServicesTest, AttributionFollowsTheCountriesAndTellsEachMilestone) {
  const struct {
    const char *filter, *country;
    bool isStarted;
  } cases[] = {{"", "DE", false},  {"all", "DE", true}, {"all,!de", "DE", false}, {"all,!de", "FR", true},
               {"de", "DE", true}, {"de", "FR", false}, {"de,!de", "DE", false},  {"all", nullptr, false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.filter);
    Restart();
    Forget();
    Start(R"("adjustCountries2": ")" + std::string(each.filter) +
          R"(", "adjustMatchFinishedEventTokens": "a,b,c,d")");
    auto country = std::make_shared<Country>();
    country->id = 3;
    country->countryCode = each.country;
    known.countries.Set({country});
    user->countryId = each.country ? 3 : 0;
    known.userMetrics = std::make_shared<UserMetrics>();
    auto match = std::make_shared<Match>();
    auto finish = [&](int count) {
      GameManager::GetInstance()->SetMatch(match);
      known.userMetrics->totalMatch = count - 1;
      Tell(&GameListener::OnGameMatchFinished, GameState::WIN, Team::RED, List<Ref<Score>>());
    };
    finish(1);
    EXPECT_EQ(attribution, "") << "before the main screen";
    EmptyActivity::Open(ActivityType::MAIN);
    Pass(0.1F);
    EXPECT_EQ(attribution.starts_with("start(app_token="), each.isStarted) << attribution;
    attribution = "";
    for (int count : {5, 6, 24, 25, 26, 100}) finish(count);
    AnalyticsSdkManager::SendAdImpressionEvent(AdType::REWARDED, AdTag::BUNDLE,
                                               {"Adorama", 0.5, "unit", "place"});
    EXPECT_EQ(attribution, each.isStarted
                               ? "b() d() ad_revenue(source=ads_mediation,revenue=0.5,currency=USD,"
                                 "network=Adorama,ad_unit=unit,placement=place) "
                               : "");
  }
}

TEST_F(ReportServicesTest, WhoAnswersAboutConsentLateIsAttributedAllTheSame) {
  SignIn();
  known.config = std::make_shared<Config>();
  known.config->adjustCountries2 = "all";
  auto country = std::make_shared<Country>();
  country->id = user->countryId = 3;
  country->countryCode = "DE";
  known.countries.Set({country});
  EmptyActivity::Open(ActivityType::MAIN);
  Pass(0.1F);
  EXPECT_EQ(attribution, "");
  GdprManager::GetInstance()->Check();
  Pass(0.1F);
  EXPECT_TRUE(attribution.starts_with("start(app_token=")) << attribution;
}

TEST_F(ReportServicesTest, AFailedGameServerIsToldWithItsZone) {
  Start();
  const auto gameServer = std::make_shared<GameServer>();
  const std::pair<const char*, std::function<void()>> rooms[] = {
      {"Europe",
       [] {
         auto room = std::make_shared<PublicRoom>();
         room->gameServerZone = "Europe";
         Tell(&PublicRoomListener::OnPublicRoomMeJoined, room);
       }},
      {"Asia",
       [&] {
         known.lobby = std::make_shared<Lobby>();
         known.lobby->gameServerZone = "Asia";
         Tell(&LobbyListener::OnLobbyGameServerIsDedicated, gameServer);
       }},
      {"Africa", [&] {
         known.rankedLobby = std::make_shared<RankedLobby>();
         known.rankedLobby->gameServerZone = "Africa";
         Tell(&PartyListener::OnRankedLobbyGameServerIsDedicated, gameServer);
       }}};
  GameSocketDisconnectInfo info;
  info.socketErrorCode = 1;
  for (const auto& [zone, enter] : rooms) {
    enter();
    known.lobby = nullptr;  // it is forgotten by the time
    known.rankedLobby = nullptr;
    gameplay = "";
    Tell(&GameSocketListener::OnGameSocketConnectFail, info);
    EXPECT_NE(gameplay.find(std::string("zone: ") + zone), std::string::npos) << gameplay;
  }
}

}  // namespace
