#include "core/tools/date_utils.h"

#include <cstdio>

#include "core/tools/string_key.h"
#include "core/tools/texts.h"
#include "engine/platform.h"
#include "model/hooks.h"

namespace {

const int64_t TICKS_BEFORE_1970 = 719'162 * DateUtils::TICKS_PER_DAY;
const int MINUTE = 60, HOUR = 3600, DAY = 86'400;

using Ticks = std::chrono::duration<int64_t, std::ratio<1, DateUtils::TICKS_PER_SECOND>>;

std::chrono::sys_time<Ticks> Now() { return std::chrono::floor<Ticks>(std::chrono::system_clock::now()); }

}  // namespace

int64_t DateUtils::GetEpochTimeSec() { return ModelHooks::sNow(); }

int64_t DateUtils::GetUtcNowTicks() { return Now().time_since_epoch().count() + TICKS_BEFORE_1970; }

int64_t DateUtils::GetLocalNowTicks() {
  int64_t ticks = GetUtcNowTicks(), now = (ticks - TICKS_BEFORE_1970) / TICKS_PER_SECOND;
  return ticks + (Platform::GetLocalTime(now) - now) * TICKS_PER_SECOND;
}

std::string DateUtils::GetUtcNowDateString() {
  using namespace std::chrono;
  auto now = floor<seconds>(Now());
  year_month_day date{floor<days>(now)};
  char text[40];
  std::snprintf(text, sizeof text, "%02u/%02u/%04d ", unsigned(date.month()), unsigned(date.day()),
                int(date.year()));
  return text + GetUtcNowTimeString().substr(0, 8);
}

std::string DateUtils::GetUtcNowTimeString() {
  int ms = int(GetUtcNowMs() % (DAY * 1000));
  char text[40];
  std::snprintf(text, sizeof text, "%02d:%02d:%02d.%03d", ms / 3'600'000, ms / 60'000 % 60, ms / 1000 % 60,
                ms % 1000);
  return text;
}

bool DateUtils::IsSameDay(int64_t epoch1, int64_t epoch2) {
  using std::chrono::days, std::chrono::floor;
  return floor<days>(ConvertEpochToDateTime(epoch1)) == floor<days>(ConvertEpochToDateTime(epoch2));
}

std::string DateUtils::GetRemainingTimeStringByDuration(int duration, bool isForceToShowSeconds) {
  int days = duration / DAY, hours = duration % DAY / HOUR;
  int minutes = duration % HOUR / MINUTE, seconds = duration % MINUTE;
  if (days > 0)
    return hours ? GetString(StringKey::TIME_D_H, days, hours) : GetString(StringKey::TIME_D, days);
  if (hours > 0) {
    return duration % HOUR < MINUTE ? GetString(StringKey::TIME_H, hours)
                                    : GetString(StringKey::TIME_H_M, hours, minutes);
  }
  if (isForceToShowSeconds) {
    return minutes > 0 ? GetString(StringKey::TIME_M_S, minutes, seconds)
                       : GetString(StringKey::TIME_S, seconds);
  }
  if (minutes > 0) return GetString(StringKey::TIME_M, seconds > 0 ? minutes + 1 : minutes);
  return seconds > 30 ? GetString(StringKey::TIME_M, 1) : GetString(StringKey::TIME_S, seconds);
}

std::string DateUtils::GetRemainingTimeStringByEndDate(int64_t endDate, bool isForceToShowSeconds) {
  int remaining = int(endDate - GetEpochTimeSec());
  return remaining < 0 ? "" : GetRemainingTimeStringByDuration(remaining, isForceToShowSeconds);
}

std::string DateUtils::GetPastTimeString(int64_t createdTime) {
  int age = int(GetEpochTimeSec() - createdTime);
  if (age < MINUTE) return GetString(StringKey::TIME_NOW);
  auto ago = [age](int unit, const char* one, const char* several) {
    return GetString(age < 2 * unit ? one : several, age / unit);
  };
  if (age < HOUR) return ago(MINUTE, StringKey::TIME_MIN_AGO, StringKey::TIME_MINS_AGO);
  if (age < DAY) return ago(HOUR, StringKey::TIME_HOUR_AGO, StringKey::TIME_HOURS_AGO);
  return ago(DAY, StringKey::TIME_DAY_AGO, StringKey::TIME_DAYS_AGO);
}
