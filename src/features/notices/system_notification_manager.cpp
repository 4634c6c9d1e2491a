#include "features/notices/system_notification_manager.h"

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/account/user_manager.h"
#include "features/match/end/match_end_manager.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/notices/records.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(SystemNotificationManager);

void SystemNotificationManager::Hear(Ears& on) {
  on(&SystemNotificationManager::ShowUnread);
  on(&SystemNotificationManager::ShowGift);
  on(PushDataType::SERVER_MESSAGE, &SystemNotificationManager::FetchNewest);
}

// What is unread stays so while newcomers are led, and behind the result of a match.
void SystemNotificationManager::OnAControllerStart(BaseController& baseController) {
  const User* user = GetUser();
  const bool isMainScreen = BaseActivity::TypeOf(baseController) == ActivityType::MAIN;
  if (!isMainScreen || !user || user->unreadNotificationCount <= 0) return;
  if (TutorialManager::IsUITutorialAvailable() || MatchEndManager::GetInstance()->GetWaitingRewards()) return;
  FetchNewest();
  UserManager::GetInstance()->UpdateUser([](User& me) { me.unreadNotificationCount = 0; });
}

void SystemNotificationManager::FetchNewest() {
  auto request = std::make_shared<GetSystemNotificationsRequest>();
  request->limit = 1;
  SendApiRequest(request, false, false);
}

void SystemNotificationManager::ShowUnread(const GetSystemNotificationsResponse& response) {
  if (response.notifications.empty() || response.notifications[0]->isRead) return;
  AlertDialog::Show(GetString(StringKey::SYSTEM_NOTIFICATION_MANAGER_ALERT_TITLE),
                    response.notifications[0]->message, false)
      .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_OK));
}

void SystemNotificationManager::ShowGift(const GiftReceivedPush& gift) {
  AlertDialog::Show(GetString(StringKey::SYSTEM_NOTIFICATION_GIFT_ALERT_TITLE),
                    GetString(StringKey::SYSTEM_NOTIFICATION_MANAGER_GIFT_ALERT_MESSAGE, gift.senderUsername,
                              gift.giftGemCount))
      .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_OK));
  UserManager::GetInstance()->UpdateUser([](User&) {});  // the counters show the gems
}
