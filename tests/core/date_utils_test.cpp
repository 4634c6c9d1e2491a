#include "core/tools/date_utils.h"

#include <gtest/gtest.h>

#include "model/hooks.h"
#include "model/known.h"

namespace {

struct DateUtilsTest : testing::Test {
  DateUtilsTest() {
    ModelHooks::sText = [](std::string_view key, std::span<const std::string> parameters) {
      std::string text(key);
      for (const std::string& parameter : parameters) text += " " + parameter;
      return text;
    };
    ModelHooks::sNow = [] { return int64_t(1'000'000); };
  }
  ~DateUtilsTest() override { ModelHooks::sText = text, ModelHooks::sNow = now; }
  decltype(ModelHooks::sText) text = ModelHooks::sText;
  decltype(ModelHooks::sNow) now = ModelHooks::sNow;
};

TEST_F(DateUtilsTest, RemainingTime) {
  const struct {
    int duration;
    const char *text, *withSeconds;
  } cases[] = {
      {90'061, "TIME_D_H 1 1", "TIME_D_H 1 1"},
      {89'999, "TIME_D 1", "TIME_D 1"},
      {86'400, "TIME_D 1", "TIME_D 1"},
      {3659, "TIME_H 1", "TIME_H 1"},
      {3660, "TIME_H_M 1 1", "TIME_H_M 1 1"},
      {3600, "TIME_H 1", "TIME_H 1"},
      {61, "TIME_M 2", "TIME_M_S 1 1"},
      {60, "TIME_M 1", "TIME_M_S 1 0"},
      {45, "TIME_M 1", "TIME_S 45"},
      {30, "TIME_S 30", "TIME_S 30"},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(DateUtils::GetRemainingTimeStringByDuration(c.duration, false), c.text) << c.duration;
    EXPECT_EQ(DateUtils::GetRemainingTimeStringByDuration(c.duration, true), c.withSeconds) << c.duration;
  }
  EXPECT_EQ(DateUtils::GetRemainingTimeStringByEndDate(999'999), "");
  EXPECT_EQ(DateUtils::GetRemainingTimeStringByEndDate(1'000'000), "TIME_S 0");
}

TEST_F(DateUtilsTest, PastTime) {
  const struct {
    int age;
    const char* text;
  } cases[] = {
      {-5, "TIME_NOW"},
      {59, "TIME_NOW"},
      {119, "TIME_MIN_AGO 1"},
      {120, "TIME_MINS_AGO 2"},
      {3600, "TIME_HOUR_AGO 1"},
      {7200, "TIME_HOURS_AGO 2"},
      {172'799, "TIME_DAY_AGO 1"},
      {172'800, "TIME_DAYS_AGO 2"},
  };
  for (const auto& c : cases) EXPECT_EQ(DateUtils::GetPastTimeString(1'000'000 - c.age), c.text) << c.age;
}

TEST_F(DateUtilsTest, DaysAndClocks) {
  EXPECT_TRUE(DateUtils::IsSameDay(86'400, 172'799));
  EXPECT_FALSE(DateUtils::IsSameDay(86'399, 86'400));
  EXPECT_FALSE(DateUtils::IsSameDay(-1, 0));
  // Year 1 began 62,135,596,800 seconds before 1970.
  int64_t unixTime = DateUtils::GetUtcNowSec() - 62'135'596'800;
  EXPECT_NEAR(double(unixTime), double(now()), 2);
  std::string date = DateUtils::GetUtcNowDateString(), time = DateUtils::GetUtcNowTimeString();
  ASSERT_EQ(date.size(), 19u);
  EXPECT_EQ(date[2], '/');
  EXPECT_EQ(date[13], ':');
  ASSERT_EQ(time.size(), 12u);
  EXPECT_EQ(time[8], '.');
}

}  // namespace
