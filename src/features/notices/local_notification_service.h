#pragma once

#include <string>
#include <vector>

// The system's own notifications, shown at their time. Here they stand as LOCAL_NOTIFICATIONS in the game's file of
// preferences, each with its time.
class LocalNotificationService {
 public:
  struct Notification {
    std::string title, message;
    int delay;  // seconds from now
    std::string smallIcon, largeIcon, data;
  };
  // Whatever was to come is withdrawn.
  static void Schedule(const std::vector<Notification>& notifications);
};
