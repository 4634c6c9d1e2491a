#include "features/notices/local_notification_manager.h"

#include "core/device/preference_helper.h"
#include "core/tools/date_utils.h"
#include "features/notices/local_notification_service.h"
#include "model/value_type.h"

REGISTER_MANAGER(LocalNotificationManager);

void LocalNotificationManager::OnStart() {
  BaseManager::OnStart();
  ScheduleNotifications();
}

void LocalNotificationManager::OnApplicationForeground() {
  BaseManager::OnApplicationForeground();
  ScheduleNotifications();
}

// Still to come: one for each pack slot, when it has opened.
void LocalNotificationManager::ScheduleNotifications() {
  const int DAY = 86'400, WEEK = 7 * DAY;
  const std::string message = GetString(StringKey::LOCAL_NOTIFICATION_MANAGER_DAILY_NOTIFICATION_MESSAGE);
  std::vector<LocalNotificationService::Notification> notifications;
  auto remind = [&](int delay) {
    notifications.push_back({"Vexokick", message, delay, "small", "large", ""});
  };
  for (int day = 1; day <= 7; day++) remind(day * DAY);
  for (int week = 2; week <= 9; week++) remind(week * WEEK);
  LocalNotificationService::Schedule(notifications);
}

// ---- What stands in for the system

void LocalNotificationService::Schedule(const std::vector<Notification>& notifications) {
  List<Text> lines;
  for (const Notification& each : notifications) {
    const auto time = DateUtils::ConvertEpochToDateTime(DateUtils::GetEpochTimeSec() + each.delay);
    const std::chrono::year_month_day day(std::chrono::floor<std::chrono::days>(time));
    char date[16];
    std::snprintf(date, sizeof date, "%d-%02u-%02u", int(day.year()), unsigned(day.month()),
                  unsigned(day.day()));
    lines.push_back(date + (" " + each.title) + ": " + each.message);
  }
  PreferenceHelper::SetString("LOCAL_NOTIFICATIONS", ToJson(lines));
}
