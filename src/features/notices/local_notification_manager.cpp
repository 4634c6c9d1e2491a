/*
 * Builds the full list of reminders anew at the start, on each return to the foreground and
 * whenever the pack slots change, and hands it over in one call. The list holds messages that ask
 * the player to come back, and one for each slot that is being opened. Schedule here turns the
 * list into dated lines and stores them in the preferences.
 */
#include "features/notices/local_notification_manager.h"

#include "core/controller/ears.h"
#include "core/device/preference_helper.h"
#include "core/tools/date_utils.h"
#include "core/tools/string_key.h"
#include "features/notices/local_notification_service.h"
#include "features/shop/pack_slots/pack_slot_manager.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "model/value_type.h"

REGISTER_MANAGER(LocalNotificationManager);

void LocalNotificationManager::Hear(Ears& on) {
  for (const auto* event :
       {&PackSlotManager::EVENT_PACK_SLOT_UPDATED, &PackSlotManager::EVENT_PACK_SLOT_COLLECTED})
    on(*event, [] { ScheduleNotifications(); });
  on(PackSlotManager::EVENT_PACK_SLOTS_RECEIVED, [] { ScheduleNotifications(); });
}

void LocalNotificationManager::OnStart() {
  BaseManager::OnStart();
  ScheduleNotifications();
}

void LocalNotificationManager::OnApplicationForeground() {
  BaseManager::OnApplicationForeground();
  ScheduleNotifications();
}

void LocalNotificationManager::ScheduleNotifications() {
  const int DAY = 86'400, WEEK = 7 * DAY;
  std::vector<LocalNotificationService::Notification> notifications;
  auto remind = [&](const std::string& message, int delay) {
    notifications.push_back({"Vexokick", message, delay, "small", "large", ""});
  };
  const std::string comeBack = GetString(StringKey::LOCAL_NOTIFICATION_MANAGER_DAILY_NOTIFICATION_MESSAGE);
  for (int day = 1; day <= 7; day++) remind(comeBack, day * DAY);
  // Starts at 2 because day 7 above is already one week. Together the two loops give 7 + 8 = 15
  // reminders, the last after 63 days.
  for (int week = 2; week <= 9; week++) remind(comeBack, week * WEEK);
  for (const Ref<PackSlot>& slot : known.packSlots) {
    // A slot that isn't opening has no end to wait for. The others are due when their remaining
    // seconds have run out.
    if (slot->IsOpening())
      remind(GetString(StringKey::MAIN_FRAGMENT_SLOT_NOTIFICATION_MESSAGE), slot->GetRemainingTime());
  }
  LocalNotificationService::Schedule(notifications);
}

// ---- What stands in for the system

void LocalNotificationService::Schedule(const std::vector<Notification>& notifications) {
  List<Text> lines;
  for (const Notification& each : notifications) {
    const auto time = DateUtils::ConvertEpochToDateTime(DateUtils::GetEpochTimeSec() + each.delay);
    // Rounds down to the day, so the time of day is dropped from the line.
    const std::chrono::year_month_day day(std::chrono::floor<std::chrono::days>(time));
    char date[16];
    std::snprintf(date, sizeof date, "%d-%02u-%02u", int(day.year()), unsigned(day.month()),
                  unsigned(day.day()));
    // The inner brackets make a std::string first; the char array and a bare literal could not be
    // added to each other.
    lines.push_back(date + (" " + each.title) + ": " + each.message);
  }
  // Replaces the former list under the same key, so reminders from earlier runs don't pile up.
  PreferenceHelper::SetString("LOCAL_NOTIFICATIONS", ToJson(lines));
}
