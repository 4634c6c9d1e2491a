#pragma once

#include "core/controller/base_manager.h"

// The reminders that a phone shows while the game is closed: each day of a week, then each week up to the ninth, and
// when a pack has opened. All are withdrawn and made anew at each start and return, so they count from the player's last
// visit, and whenever a pack changes.
class LocalNotificationManager final : public BaseManager<LocalNotificationManager> {
 public:
  void Hear(Ears& on) override;
  void OnStart() override;
  void OnApplicationForeground() override;

 private:
  static void ScheduleNotifications();
};
