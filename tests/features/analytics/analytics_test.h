/*
 * Signs in a player, starts the analytics against the test's server and turns the batches sent
 * there into one readable text. Start comes first, then the test lets things happen, and
 * TakeReports sends what is pending and returns everything gathered since the last call. Time is
 * the test's own: sNow stands still until a test moves it.
 */
#pragma once

#include <nlohmann/json.hpp>

#include "features/account/user_manager.h"
#include "features/analytics/vexo_analytics_manager.h"
#include "features/start/config_manager.h"
#include "features/start/gdpr_manager.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "tests/support/game_test.h"

// A player on a phone who has been asked for consent, number 7, and the game's own analytics in the test's hands.
struct AnalyticsTest : GameTest {
  AnalyticsTest() {
    ProjectSettings::ANALYTICS_API_URL = "http://game/analytics";
    Platform::SetDevice(Device::ANDROID);
    ProjectSettings::AVOID_AD_FOR_TEST = true;  // it would report its own
    ModelHooks::sNow = [] { return sNow; };
  }
  ~AnalyticsTest() override {
    ProjectSettings::AVOID_AD_FOR_TEST = false;
    ModelHooks::sNow = mRealNow;
  }

  void Start(const std::string& config = "") {
    SignIn();
    GdprManager::GetInstance()->Check();
    // The text goes between the braces of the config object, so it is a list of fields without
    // braces of its own.
    server.answers["config/getForClient"] = {R"({"success": true, "config": {)" + config + "}}"};
    ConfigManager::GetInstance()->SendGetConfigRequest();
    Pass();
  }
  static void SignIn() {
    user = std::make_shared<User>();
    user->id = 7;
    user->createDate = 1'600'000'000;
    user->inventory = std::make_shared<Inventory>();
    user->userStatistic = std::make_shared<UserStatistics>();
    UserManager::GetInstance()->SetMyUser(user);
  }

  // Reports leave by themselves meanwhile.
  void Play(int seconds) {
    // In steps of a second, so that each batch is read before another can take its place.
    for (int i = 0; i < seconds; i++) {
      Pass(1);
      ReadBatch();
    }
  }
  // What has been reported since the last time: "LOGIN_GUEST; BUY {...}".
  std::string TakeReports() {
    // The order matters: the pending events leave, the server takes them in, and only then is
    // there a body to read.
    VexoAnalyticsManager::GetInstance()->SendPendingRequests();
    server.Work();
    ReadBatch();
    return std::exchange(mReports, "");
  }

  static inline int64_t sNow = 1'700'000'000;
  static inline Ref<User> user;

 private:
  void ReadBatch() {
    // Taken out as it is read, so no batch is counted twice.
    const std::string batch = std::exchange(server.bodies["gameEvent/add"], "");
    if (batch.empty()) return;
    // Keeps the parameters in the order they were sent in, where plain json would sort them and
    // hide a change.
    const auto body = nlohmann::ordered_json::parse(batch);
    for (const auto& event : body["events"]) {
      mReports += (mReports.empty() ? "" : "; ") + event["eventName"].get<std::string>();
      if (event.contains("eventValue")) mReports += " " + event["eventValue"].get<std::string>();
      if (event.contains("eventParams")) mReports += " " + event["eventParams"].dump();
    }
  }

  std::string mReports;
  // Initialised before the constructor's body runs, so it still gets the clock that the body then
  // replaces.
  decltype(ModelHooks::sNow) mRealNow = ModelHooks::sNow;
};
