#include "core/device/logger.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/exception_manager.h"
#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "engine/log.h"
#include "engine/loop.h"

namespace {

std::vector<std::string> sReports;

struct LoggerTest : testing::Test {
  LoggerTest() {
    Log::SetPrinted(false);
    L::sIsRecordEnabled = [] { return true; };
    ExceptionManager::sSendErrorEvent = [](const std::string& report) { sReports.push_back(report); };
  }
  ~LoggerTest() override {
    Loop::Shutdown();
    for (int i = 0; i < 200; i++) L::Record("");  // the record is never cleared otherwise
    L::sIsRecordEnabled = [] { return false; };
    ExceptionManager::sSendErrorEvent = [](const std::string&) {};
    ProjectSettings::LOG_ENABLED = false;
    sReports.clear();
    Log::SetPrinted(true);
  }
  static long CountLines() {
    std::string record = L::GetLogRecord();
    return std::count(record.begin(), record.end(), '\n');
  }
};

TEST_F(LoggerTest, TheRecordHoldsTheLast200LinesNewestFirst) {
  for (int i = 0; i < 250; i++) L::E(false, "line ", i, ".");
  std::string record = L::GetLogRecord();
  EXPECT_EQ(CountLines(), 200);
  EXPECT_EQ(record.substr(15, 9), "line 249.") << record.substr(0, 40);
  EXPECT_NE(record.find(" line 50."), std::string::npos);
  EXPECT_EQ(record.find(" line 49."), std::string::npos);
}

TEST_F(LoggerTest, LongTextsBecomeLinesOf10000) {
  L::E(std::string(9985, 'x'));  // with its time just one line
  EXPECT_EQ(CountLines(), 1);
  L::E(std::string(25'000, 'x'));
  EXPECT_EQ(CountLines(), 4);
  std::string record = L::GetLogRecord();
  EXPECT_EQ(std::count(record.begin(), record.end(), 'x'), 9985 + 25'000);
}

TEST_F(LoggerTest, AnAreaThatIsOffIsRecordedButNotPrinted) {
  std::string printed;
  int listener =
      Log::AddListener([&](LogType, const std::string& text) { printed += text.substr(15) + ";"; });
  ProjectSettings::LOG_ENABLED = true;
  L::E("seen");
  L::E(false, "hidden");
  L::sIsRecordEnabled = [] { return false; };
  L::E("seen, too");
  Log::RemoveListener(listener);
  EXPECT_EQ(printed, "seen;seen, too;");
  EXPECT_EQ(CountLines(), 2);
}

TEST_F(LoggerTest, SecretsAreMasked) {
  const struct {
    const char *text, *masked;
  } cases[] = {
      {R"({"id":1,"password":"a\"b","n":2})", R"({"id":1,"password":***,"n":2})"},
      {R"({"AuthToken" : 12345, "key":"k"} rest)", R"({"AuthToken" : ***, "key":***} rest)"},
      {R"({"name":"password","keyboard":"yes"})", R"({"name":"password","keyboard":"yes"})"},
      {R"({"data":"{\"password\":\"abc\",\"n\":1}"})", R"({"data":"{\"password\":***,\"n\":1}"})"},
      {R"({"name":"Friends","pass":"abc","passId":3})", R"({"name":"Friends","pass":***,"passId":3})"},
      {R"({"password":"cut o)", R"({"password":***)"},
  };
  for (const auto& c : cases) EXPECT_EQ(MaskSecrets(c.text), c.masked);
}

TEST_F(LoggerTest, WhatNobodyCaughtIsReportedOnceWithTheLog) {
  ExceptionManager::InitSingleton();
  Loop::Frame(0);
  L::E("before it");
  Log::Write(LogType::ERROR, "only an error");
  Guarded("a test", [] { throw std::runtime_error("no luck"); });
  ASSERT_EQ(sReports.size(), 1u);
  const std::string& report = sReports[0];
  EXPECT_TRUE(report.starts_with("ExceptionManager.SendException:\nno luck")) << report;
  EXPECT_NE(report.find("\n\nApp Version: 1720\n\nLast Logs:\n["), std::string::npos) << report;
  EXPECT_NE(report.find("before it"), std::string::npos);
  Loop::Shutdown();
  Guarded("a test", [] { throw std::runtime_error("too late"); });
  EXPECT_EQ(sReports.size(), 1u);
}

const Event<> EVENT_TROUBLE;
struct Stumbler : BaseController {
  void Hear(Ears& on) override {
    on(EVENT_TROUBLE, [] { throw std::runtime_error("no luck"); });
  }
};
REGISTER(Stumbler, BaseController);

TEST_F(LoggerTest, AListenerThatThrowsIsReportedWithWhatItHeard) {
  ExceptionManager::InitSingleton();
  MainThread::InitSingleton();
  Node::Create("Stumbler").AddComponent<Stumbler>();
  Loop::Frame(0);
  SendEvent(EVENT_TROUBLE);
  ASSERT_EQ(sReports.size(), 1u);
  EXPECT_NE(sReports[0].find("\nException EventManager.SendEvent: Stumbler.Hear: no luck\n"),
            std::string::npos)
      << sReports[0];
}

}  // namespace
