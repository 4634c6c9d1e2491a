#include "features/start/gdpr_manager.h"

#include "core/device/preference_helper.h"
#include "features/start/att_request_message_dialog.h"
#include "features/start/consent_service.h"
#include "tests/support/game_test.h"

namespace {

struct ScriptedConsent : ConsentService {
  void UpdateInfo(Done done) override { done(infoError); }
  void LoadAndShowFormIfRequired(Done done) override {
    formCount++;
    done(formError);
  }
  std::string infoError, formError;
  int formCount = 0;
};

struct GdprManagerTest : GameTest {
  GdprManagerTest() {
    ConsentService::sInstance = std::unique_ptr<ScriptedConsent>(service = new ScriptedConsent);
  }
  ~GdprManagerTest() override { ConsentService::sInstance = std::make_unique<ConsentService>(); }
  bool Check() {
    bool isContinued = false;
    GdprManager::GetInstance()->Check([&] { isContinued = true; });
    return isContinued;
  }
  ScriptedConsent* service;
};

TEST_F(GdprManagerTest, ThePlayersAnswerIsRememberedAFailureIsNot) {
  const struct {
    const char *infoError, *formError;
    Text stored;
  } cases[] = {{"", "", "1"}, {"", "closed", "0"}, {"no network", "", {}}};
  for (const auto& each : cases) {
    PreferenceHelper::SetUserConsent({});
    Restart();
    service->infoError = each.infoError;
    service->formError = each.formError;
    service->formCount = 0;
    EXPECT_TRUE(Check());
    EXPECT_EQ(PreferenceHelper::GetUserConsent(), each.stored);
    EXPECT_EQ(GdprManager::GetInstance()->IsGdprAccepted(), each.stored == "1");
    EXPECT_TRUE(Check());
    EXPECT_EQ(service->formCount, *each.infoError ? 0 : 1) << "nobody is asked twice in one run";
    Restart();
    EXPECT_EQ(GdprManager::GetInstance()->IsChecked(), !each.stored.IsNull());
  }
}

struct Refusing : TrackingService {
  void RequestAuthorization(std::function<void(Answer)> done) override { done(Answer::DENIED); }
};

TEST_F(GdprManagerTest, WhoMayNotBeTrackedIsNotAskedForMore) {
  TrackingService::sInstance = std::make_unique<Refusing>();
  ATTRequestMessageDialog::Show(nullptr);
  Pass(0.5f);
  PressBack();
  Pass(0.1f);
  EXPECT_FALSE(Get<ATTRequestMessageDialog>());
  EXPECT_EQ(PreferenceHelper::GetUserConsent(), "0");
  EXPECT_EQ(service->formCount, 0);
  TrackingService::sInstance = std::make_unique<TrackingService>();
}

}  // namespace
