#include "engine/platform.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <vector>

#include "engine/log.h"

namespace {

struct PlatformTest : testing::Test {
  PlatformTest() { Log::SetPrinted(false); }
  ~PlatformTest() override {
    Log::SetPrinted(true);
    Platform::Reset();
  }
};

TEST_F(PlatformTest, OpensOnlyWebAndMailAddresses) {
  std::vector<std::string> opened;
  Platform::SetUrlOpener([&](const std::string& url) {
    opened.push_back(url);
    return true;
  });
  const std::vector<std::string> good = {"https://example.com/a?b=c&d", "HTTP://example.com",
                                         "mailto:help@example.com"};
  for (const std::string& url : good) EXPECT_TRUE(Platform::OpenUrl(url));
  for (const char* url : {"", "http://", "file:///etc/passwd", "javascript:alert(1)", "--help",
                          " https://example.com", "https://example.com\n--help", "example.com"}) {
    EXPECT_FALSE(Platform::OpenUrl(url)) << url;
  }
  EXPECT_EQ(opened, good);
}

TEST_F(PlatformTest, TellsTheSystemsLanguageAndTime) {
  setenv("LANG", "tr_TR.UTF-8", 1);
  EXPECT_EQ(Platform::GetLanguage(), "tr");
  setenv("LANG", "C", 1);
  EXPECT_EQ(Platform::GetLanguage(), "en");
  setenv("TZ", "EST5EDT", 1);
  tzset();
  EXPECT_EQ(Platform::GetLocalTime(1704067200), 1704067200 - 5 * 3600);  // winter
  EXPECT_EQ(Platform::GetLocalTime(1719792000), 1719792000 - 4 * 3600);  // summer
  unsetenv("TZ");
  tzset();
}

TEST_F(PlatformTest, CountsHaptics) {
  Platform::Play(Haptic::HEAVY);
  Platform::Play(Haptic::HEAVY);
  EXPECT_EQ(Platform::GetPlayedCount(Haptic::HEAVY), 2);
  EXPECT_EQ(Platform::GetPlayedCount(Haptic::LIGHT), 0);
}

}  // namespace
