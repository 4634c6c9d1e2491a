#pragma once

#include <chrono>
#include <cstdint>
#include <string>

// Two clocks: Unix seconds for all that servers say, and ticks, which only serve to measure differences. A
// tick is 100 ns; they are counted from the first day of year 1, in UTC or on the wall's clock.
class DateUtils {
 public:
  static constexpr int64_t TICKS_PER_SECOND = 10'000'000;
  static constexpr int64_t TICKS_PER_DAY = 86'400 * TICKS_PER_SECOND;

  static int64_t GetEpochTimeSec();  // tests set it by ModelHooks::sNow
  static int64_t GetUtcNowTicks();
  static int64_t GetLocalNowTicks();
  static int64_t GetUtcNowMs() { return GetUtcNowTicks() / 10'000; }
  static int64_t GetUtcNowSec() { return GetUtcNowTicks() / TICKS_PER_SECOND; }
  static int64_t GetLocalNowMs() { return GetLocalNowTicks() / 10'000; }
  static int64_t GetLocalNowSec() { return GetLocalNowTicks() / TICKS_PER_SECOND; }

  static std::string GetUtcNowDateString();  // 12/31/2026 23:59:59
  static std::string GetUtcNowTimeString();  // 23:59:59.999

  static std::chrono::sys_seconds ConvertEpochToDateTime(int64_t epochTime) {
    return std::chrono::sys_seconds(ConvertEpochToTimeSpan(epochTime));
  }
  static std::chrono::seconds ConvertEpochToTimeSpan(int64_t epochTime) {
    return std::chrono::seconds(epochTime);
  }
  static bool IsSameDay(int64_t epoch1, int64_t epoch2);  // in UTC

  // "2d 3h" in the player's language. Minutes are rounded up unless seconds are asked for.
  static std::string GetRemainingTimeStringByDuration(int duration, bool isForceToShowSeconds = false);
  // The same until a Unix time; empty once it has passed.
  static std::string GetRemainingTimeStringByEndDate(int64_t endDate, bool isForceToShowSeconds = false);
  static std::string GetPastTimeString(int64_t createdTime);  // "3 hours ago"
};
