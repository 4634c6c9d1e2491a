#include "features/notices/deeplink_manager.h"

#include "features/account/login_manager.h"
#include "features/notices/link_service.h"
#include "features/samples/sample_world.h"
#include "tests/support/game_test.h"
#include "tests/support/log_record.h"

namespace {

// A phone and its store in the test's hands.
struct ScriptedLinkService final : LinkService {
  void Start(std::function<void(const std::string&)> link) override { onLink = link; }
  void FetchInstallReferrer(std::function<void(const std::string&, const std::string&)> done) override {
    done(error.empty() ? "utm_source=friend" : "", error);
  }

  std::function<void(const std::string&)> onLink;
  std::string error;
};

struct LinkTest : GameTest {
  LinkTest() {
    LinkService::sInstance.reset(phone = new ScriptedLinkService);
    Platform::SetDevice(Device::ANDROID);
    Begin();
  }
  ~LinkTest() override { LinkService::sInstance = std::move(usual); }

  void Begin() {
    Restart();
    FillWorldWithSamples();
    Pass(0.1f);
  }
  bool IsReferrerSentAtLogin() {
    TakeAsked();
    SendEvent(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED);
    Pass(0.1f);
    return TakeAsked().find("user/setInstallReferrer") != std::string::npos;
  }

  std::unique_ptr<LinkService> usual = std::move(LinkService::sInstance);
  ScriptedLinkService* phone;
};

TEST_F(LinkTest, ALinkIsLoggedWithItsParts) {
  LogRecord log;
  const struct {
    const char *link, *line;
  } rows[] = {
      {"vexokick://open/join/club/?a=1&b=x%20y&c", R"(Segments: ["join","club"])"},
      {"vexokick://open/join/club/?a=1&b=x%20y&c", R"(QueryParams: {"a":"1","b":"x y"})"},
      {"https://vexokick.example?a=/1", R"(Segments: [])"},
      {"no address at all", "this is no address: no address at all"},
      {"://%zz", "this is no address: ://%zz"},
  };
  for (const auto& row : rows) {
    const int before = LogRecord::Count(row.line);
    phone->onLink(row.link);
    Pass(0.1f);
    EXPECT_EQ(LogRecord::Count(row.line), before + 1) << row.link;
  }
}

TEST_F(LinkTest, TheStoresWordIsSentOnceForEachAccount) {
  phone->error = "busy";
  EXPECT_FALSE(IsReferrerSentAtLogin());
  phone->error.clear();
  server.answers["user/setInstallReferrer"] = {R"({"success": false})", 500};
  EXPECT_TRUE(IsReferrerSentAtLogin());
  server.answers.clear();
  EXPECT_TRUE(IsReferrerSentAtLogin()) << "it hadn't arrived";
  EXPECT_FALSE(IsReferrerSentAtLogin());
  Begin();
  EXPECT_FALSE(IsReferrerSentAtLogin());
  LoginManager::GetInstance()->Logout();
  Begin();
  EXPECT_TRUE(IsReferrerSentAtLogin());
}

}  // namespace
