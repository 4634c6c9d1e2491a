#include "features/voice/voice_service_manager.h"

#include "engine/loop.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "tests/support/screen_test.h"

namespace {

using State = VoiceServiceManager::State;

// Notes what it is asked, answers when it is told to, and fails where it is told to.
struct SlowService final : VoiceService {
  ~SlowService() override { sLastSteps = steps; }
  bool IsCoreInitialized() const override { return isCoreThere; }
  void InitializeCore(Done done) override {
    Begin("core", [=, this](const std::string& error) {
      isCoreThere = error.empty();
      done(error);
    });
  }
  bool IsSignedIn() const override { return false; }
  void SignInAnonymously(Done done) override { Begin("sign-in", done); }
  void Initialize(Done done) override { Begin("voice", done); }
  bool IsLoggedIn() const override { return isLoggedIn; }
  void LogIn(const std::string& playerId, const std::string&, Done done) override {
    Begin("login " + playerId, [=, this](const std::string& error) {
      if (error.empty()) SetLoggedIn(true);
      done(error);
    });
  }
  void LogOut(Done done) override {
    Begin("logout", [=, this](const std::string& error) {
      if (error.empty()) SetLoggedIn(false);
      done(error);
    });
  }
  void JoinGroupChannel(const std::string& name, Done done) override { Begin(name, done); }
  void LeaveAllChannels(Done done) override { Begin("leave", done); }
  void SetInputMuted(bool isMuted) override { isInputMuted = isMuted; }
  void SetOutputMuted(bool) override {}

  void SetLoggedIn(bool isIn) {
    isLoggedIn = isIn;
    isIn ? onLoggedIn() : onLoggedOut();
  }
  void Begin(const std::string& step, const Done& done) {
    EXPECT_FALSE(pending) << step << " comes too early";
    steps += steps.empty() ? step : ", " + step;
    pending = [=, this] { done(step == failing ? "no" : ""); };
  }

  bool isCoreThere = false, isLoggedIn = false, isInputMuted = true;
  std::string steps, failing;
  static inline std::string sLastSteps;  // of the one that has gone
  std::function<void()> pending;
};

struct VoiceServiceManagerTest : ScreenTest {
  VoiceServiceManagerTest() {
    known.user = std::make_shared<User>();
    known.user->id = 7;
    Loop::Frame(0.02f);  // in which the managers set out
    auto owned = std::make_unique<SlowService>();
    service = owned.get();
    manager.SetService(std::move(owned));
  }
  // Until nothing is left to do. Returns what the service was asked meanwhile.
  std::string Run() {
    for (int i = 0; i < 40; i++) {
      Loop::Frame(0.02f);
      if (const auto answer = std::exchange(service->pending, nullptr)) answer();
    }
    return std::exchange(service->steps, "");
  }

  VoiceServiceManager& manager = *VoiceServiceManager::GetInstance();
  SlowService* service;
};

TEST_F(VoiceServiceManagerTest, TasksWaitForEachOther) {
  manager.SetMicEnabled(true);
  manager.Join("a");
  manager.Close();
  EXPECT_EQ(Run(), "core, sign-in, voice, login 7, leave, a, leave, logout");
  EXPECT_FALSE(service->isInputMuted);
  manager.Join("a");
  manager.Join("a");
  manager.Join("b");
  EXPECT_EQ(Run(), "login 7, leave, a, leave, b");
}

TEST_F(VoiceServiceManagerTest, WhateverFailsTheNextJoinArrives) {
  const struct {
    const char *failing, *steps, *next;
  } CASES[] = {
      {"core", "core", "core, sign-in, voice, login 7, leave, b"},
      {"sign-in", "core, sign-in", "sign-in, voice, login 7, leave, b"},
      {"voice", "core, sign-in, voice", "sign-in, voice, login 7, leave, b"},
      {"login 7", "core, sign-in, voice, login 7", "login 7, leave, b"},
      {"a", "core, sign-in, voice, login 7, leave, a, leave, logout", "login 7, leave, b"},
      {"leave", "core, sign-in, voice, login 7, leave, leave", "leave, b"},
      {"logout", "core, sign-in, voice, login 7, leave, a, leave, logout", "leave, b"},
  };
  for (const auto& [failing, steps, next] : CASES) {
    SCOPED_TRACE(failing);
    auto owned = std::make_unique<SlowService>();
    service = owned.get();
    manager.SetService(std::move(owned));
    service->failing = failing;
    manager.Join("a");
    manager.Close();
    EXPECT_EQ(Run(), steps);
    service->failing = "";
    manager.Join("b");
    EXPECT_EQ(Run(), next);
    EXPECT_EQ(manager.GetJoinedChannelName(), "b");
  }
}

TEST_F(VoiceServiceManagerTest, AServiceThatHasGoneByItselfIsJoinedAnew) {
  manager.Join("a");
  Run();
  service->SetLoggedIn(false);
  manager.Join("a");
  EXPECT_EQ(Run(), "login 7, leave, a");
}

TEST_F(VoiceServiceManagerTest, WhoQuitsTheGameIsLoggedOut) {
  manager.Join("a");
  Run();
  Loop::Shutdown();
  EXPECT_EQ(SlowService::sLastSteps, "logout");
}

}  // namespace
