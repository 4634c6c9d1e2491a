/*
 * Replaces the ad service with one that only takes notes, and prepares a signed-in player for
 * tests of ads. Requests from the game gather as text in asked, and the test answers them with
 * Say, through the callback that the game has handed to Start. The fake is swapped in before the
 * rest of the setup, so that whatever starts the ads there meets it.
 */
#pragma once

#include <set>

#include "core/device/preference_helper.h"
#include "engine/platform.h"
#include "features/ads/ad_service.h"
#include "features/samples/sample_world.h"
#include "features/start/gdpr_manager.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "tests/features/analytics/open_activity.h"
#include "tests/support/game_test.h"

// An ad service in the test's hands. It writes down what it is asked for.
struct FakeAdService final : AdService {
  void Start(const Settings& startSettings, Action onStarted, Tell startTell) override {
    settings = startSettings;
    tell = std::move(startTell);
    // Reports the start at once, within the call, so settings and tell have to be stored before
    // it.
    onStarted();
  }
  void Load(AdType adType) override { Note("load", adType); }
  bool IsReady(AdType adType) const override { return ready.contains(adType); }
  void Show(AdType adType) override {
    // A shown ad is used up: IsReady is false until the test says LOADED again.
    ready.erase(adType);
    Note("show", adType);
  }
  void Hide(AdType adType) override { Note("hide", adType); }
  void Move(AdType adType, AdPosition position) override { Note(std::string(GetName(position)), adType); }
  void Destroy(AdType) override {}
  void ShowDebugger() override {}

  void Note(const std::string& what, AdType adType) {
    asked += what + " " + std::string(GetDescription(adType)) + ", ";
  }
  // Needs Start to have come first, since tell is empty until then. The ad is made ready before
  // the news goes out, so that a listener who asks IsReady at once gets true.
  void Say(AdType adType, AdNews news) {
    if (news == AdNews::LOADED) ready.insert(adType);
    tell(adType, news, {.networkName = "Net", .revenue = 0.5}, "");
  }
  std::string TakeAsked() { return std::exchange(asked, ""); }

  Settings settings;
  Tell tell;
  std::set<AdType> ready;
  std::string asked;
};

// The game on a phone that sees ads. Its player has finished a hundred matches.
struct AdTest : GameTest {
  AdTest() {
    AdService::sInstance.swap(mService);
    Platform::SetDevice(Device::ANDROID);
    PreferenceHelper::SetBool("LOCAL_PUSH_PERMISSION", true);  // else the phone asks for it
    SignInSamplePlayer();
    known.userMetrics = std::make_shared<UserMetrics>();
    known.userMetrics->totalMatch = 100;
    GetUser()->trophyRoadTrophy = 300;  // no newcomer
    known.config = std::make_shared<Config>();
    known.config->adConfig = R"({"isInterstitialEnabled": true, "reloadDelayAfterLoadFail": 0})";
    GdprManager::GetInstance()->Check();
    EmptyActivity::Open(ActivityType::MAIN);
    Pass(0.1F);
  }
  ~AdTest() override {
    // The loop ends while the fake is still in place, so nothing it does on its way out reaches
    // the service that comes back.
    Loop::Shutdown();
    AdService::sInstance.swap(mService);
  }
  // The cast holds only between the two swaps, while sInstance is the fake.
  static FakeAdService& GetService() { return static_cast<FakeAdService&>(*AdService::sInstance); }

 private:
  // Holds the fake up to the constructor's swap and the displaced service from then on, until the
  // destructor swaps them back.
  std::unique_ptr<AdService> mService = std::make_unique<FakeAdService>();
};
