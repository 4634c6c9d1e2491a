#include "features/start/config_manager.h"

#include "core/controller/listeners.h"
#include "core/controller/telling.h"
#include "core/device/local_cached_data_manager.h"
#include "core/tools/texts.h"
#include "features/account/country_manager.h"
#include "features/account/user_manager.h"
#include "features/start/init_config_manager.h"
#include "features/start/remote_config_manager.h"
#include "features/start/remote_config_service.h"
#include "model/account/messages.h"
#include "model/account/requests.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "tests/support/game_test.h"
#include "tests/support/server_voices.h"

namespace {

struct ConfigManagerTest : GameTest {
  static ConfigManager& Configs() { return *ConfigManager::GetInstance(); }
  void ReceiveConfig(const std::string& fields) {
    server.answers["config/getForClient"] = {R"({"success": true, "config": {)" + fields + "}}"};
    Configs().SendGetConfigRequest();
    Pass();
  }
  static std::string GetOutdated() {
    GetInitDataRequest request;
    LocalCachedDataManager::GetInstance()->AskForOutdated(request);
    std::string names;
#define ADD(Name, field) \
  if (request.field) names += #field " ";
    CACHED_CATALOGUES(ADD)
#undef ADD
    return names;
  }
};

TEST_F(ConfigManagerTest, OnlyCataloguesWithANewVersionTravel) {
  UserManager::GetInstance()->SetMyUser(std::make_shared<User>());
  EXPECT_EQ(GetOutdated(),
            "countries leagues trophyRoadBadges iapProducts items offers boxes characters bundles "
            "differentTargetEvents singleTargetEvents dailyEvents dailyLeagueEvents heroEvents "
            "watchAndEarnLevels ");
  server.answers["auth/initData"] = {
      R"({"success": true, "countries": [{"id": 1}, {"id": 2}], "items": [{"id": 3}],
      "characters": {"heroesItemIds": [], "accessoriesItemIds": [], "heroLevels": [], "characterStoreItems": []},
      "leagues": []})"};
  ReceiveConfig(R"("countriesVersion": 7, "itemsVersion": 1, "charactersVersion": 2)");
  EXPECT_EQ(TakeAsked(), "config/getForClient auth/initData ");

  Pass(0.1F);
  Restart();
  EXPECT_EQ(known.countries.GetAll().size(), 2U);
  server.answers["auth/initData"] = {};
  ReceiveConfig(R"("countriesVersion": 8, "itemsVersion": 1, "charactersVersion": 1)");
  std::string outdated = GetOutdated();
  EXPECT_TRUE(outdated.starts_with("countries leagues ")) << outdated;
  for (const char* kept : {"items ", "characters "})
    EXPECT_EQ(outdated.find(kept), std::string::npos) << kept;

  LocalCachedDataManager::GetInstance()->ClearLocalCachedData();
  EXPECT_NE(GetOutdated().find("items "), std::string::npos);
  Restart();
  EXPECT_TRUE(known.countries.GetAll().empty());
}

TEST_F(ConfigManagerTest, AChangeIsFetchedOnceWithinSeconds) {
  SayAsMediator(MediatorSocketDataType::CONFIG_UPDATED);
  SayAsMediator(MediatorSocketDataType::CONFIG_UPDATED);
  Pass(5.1f);
  EXPECT_EQ(TakeAsked(), "config/getForClient ");
}

TEST_F(ConfigManagerTest, TheRemoteAdPacingWinsOverTheServers) {
  EXPECT_EQ(GetConfig().GetAdConfig()->minMatchCount, 25);
  struct AdPacing : RemoteConfigService {
    Text GetString(const std::string& key) override {
      return key == "AdConfig" ? Text(R"({"minMatchCount": 3})") : Text();
    }
  };
  RemoteConfigService::sInstance = std::make_unique<AdPacing>();
  RemoteConfigManager::GetInstance()->FetchRemoteConfig();
  EXPECT_EQ(GetConfig().GetAdConfig()->minMatchCount, 3);
  RemoteConfigService::sInstance = std::make_unique<RemoteConfigService>();
}

// ---- The init configuration

struct InitConfigManagerTest : GameTest {
  void Receive(const std::string& fields) {
    server.answers["config/get"] = {R"({"success": true, "initConfig": {)" + fields + "}}"};
    InitConfigManager::SendGetInitConfigRequest();
    Pass();
  }
  void Fail(int statusCode) {
    server.answers["user/checkSeason"] = {"", statusCode};
    SendApiRequest(std::make_shared<CheckSeasonRequest>());
    Pass();
    TakeAsked();
  }
};

TEST_F(InitConfigManagerTest, ItSaysWhereTheServersAre) {
  for (const char* slash : {"", "/"}) {
    Receive(
        std::string(R"("apiUrl": "http://a)") + slash + R"(", "matchRecordApiUrl": "http://r)" + slash +
        R"(", "mediatorUrl": "http://m", "iosForceToTestEnvVersion": 9999, "androidForceToTestEnvVersion": 1720)");
    EXPECT_EQ(ProjectSettings::API_URL, "http://a/api/v1");
    EXPECT_EQ(ProjectSettings::MATCH_RECORD_API_URL, "http://r/");
    EXPECT_EQ(ProjectSettings::MEDIATOR_SOCKET_URL, "http://m");
    EXPECT_EQ(ProjectSettings::GetAddressableEnvType(), EnvType::TEST);
  }
  Platform::SetDevice(Device::IOS);
  Receive(R"("iosForceToTestEnvVersion": 9999)");
  EXPECT_EQ(ProjectSettings::API_URL, "http://a/api/v1") << "where it is isn't forgotten";
  EXPECT_EQ(ProjectSettings::GetAddressableEnvType(), EnvType::PROD);
}

TEST_F(InitConfigManagerTest, AfterTroubleItIsAskedForOnceMore) {
  for (int status : {502, 0}) {
    Fail(status);
    Fail(status);
    Pass(5.1f);
    EXPECT_EQ(TakeAsked(), "config/get ") << status;
  }
  Fail(502);
  Fail(200);  // the servers answer again, if only nonsense
  server.answers["user/checkSeason"] = {};
  SendApiRequest(std::make_shared<CheckSeasonRequest>());
  Pass(6);
  EXPECT_EQ(TakeAsked(), "user/checkSeason ");
  Fail(500);
  Pass(6);
  EXPECT_EQ(TakeAsked(), "");
}

TEST_F(InitConfigManagerTest, AMediatorThatIsGoneIsAReasonOfItsOwn) {
  ProjectSettings::MEDIATOR_SOCKET_URL = "http://127.0.0.1:1";
  for (int i = 0; i < 2; i++) {
    Fail(502);
    Tell(&MediatorSocketListener::OnMediatorSocketConnectFail, "gone");
    server.answers["user/checkSeason"] = {};
    SendApiRequest(std::make_shared<CheckSeasonRequest>());
    Pass(6);
    EXPECT_EQ(TakeAsked(), "user/checkSeason config/get ");
  }
}

// ---- The remote configuration

struct SlowService : RemoteConfigService {
  void Fetch(std::function<void(std::optional<FetchStatus>)> done) override {
    fetchCount++;
    done(status);
  }
  Text GetString(const std::string& key) override {
    if (key == "ABTestKeys") return "shop,,ads,gone";
    return key == "shop" ? Text("b") : key == "ads" ? Text("a") : Text();
  }
  std::optional<FetchStatus> status = FetchStatus::PENDING;
  int fetchCount = 0;
};

TEST_F(ConfigManagerTest, ASlowRemoteConfigurationIsAskedThreeTimes) {
  auto* service = new SlowService;
  RemoteConfigService::sInstance.reset(service);
  auto& manager = *RemoteConfigManager::GetInstance();
  manager.FetchRemoteConfig();
  Pass(20);
  EXPECT_EQ(service->fetchCount, 3);
  EXPECT_FALSE(manager.GetABTestConfig());
  service->status = RemoteConfigService::FetchStatus::SUCCESS;
  manager.FetchRemoteConfig();
  ASSERT_TRUE(manager.GetABTestConfig());
  EXPECT_EQ(manager.GetABTestConfig()->ToList(), (List<Text>{"ads:a", "shop:b"}));
  RemoteConfigService::sInstance = std::make_unique<RemoteConfigService>();
}

}  // namespace
