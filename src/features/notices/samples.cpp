/*
 * Fills the notifications dialog with invented messages, so that it can be looked at without a
 * server. The rows go straight to ShowNotifications, the newest first as the dialog expects them.
 */
#include "core/tools/date_utils.h"
#include "features/notices/system_notifications_dialog.h"
#include "model/notices/records.h"
#include "ui/sample.h"

namespace {

void FillNotifications(Node& screen) {
  const struct {
    const char* title;
    const char* message;
    int age;  // minutes
  } rows[] = {{"Welcome to season 4", "New league, new pass, new ball. Have fun!", 25},
              {"City Cup", "Sign up until Friday at eight.", 180},
              {"Update 1.2", "Rooms open faster, and the axolotl has learned to smile.", 2 * 1440},
              {"Thank you!", "You've scored a million goals today.", 4 * 1440},
              {"Maintenance", "The ground staff will be on the pitch on Monday morning.", 6 * 1440}};
  List<Ref<SystemNotification>> notifications;
  for (const auto& row : rows) {
    auto notification = std::make_shared<SystemNotification>();
    notification->title = row.title;
    notification->message = row.message;
    notification->createDate = DateUtils::GetEpochTimeSec() - row.age * 60;
    // Ages are minutes: 25 and 180 stay unread, while 2880 and more count as read, so both
    // background colours can be seen. The line above turns them into seconds, 180 into 10800
    // before now.
    notification->isRead = row.age > 1000;
    notifications.push_back(notification);
  }
  screen.GetComponent<SystemNotificationsDialog>()->ShowNotifications(notifications);
}

const Sample SAMPLES[] = {{"SystemNotificationsDialog", FillNotifications}};

}  // namespace
