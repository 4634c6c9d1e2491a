/*
 * Shows messages from the game's makers, and gifts, as alerts that keep clear of a match.
 * FetchNewest asks for a single message and ShowUnread hears the answer, while ShowGift hears a
 * gift directly. Both pass their alert to ShowOrKeep, which keeps it while a match is on.
 * ShowWaiting brings out what was kept.
 */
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
  // Over a match it is only counted, by UserManager.
  on(PushDataType::SERVER_MESSAGE, [this] {
    if (!IsCurrentActivity(ActivityType::GAME)) FetchNewest();
  });
  on(MatchEndManager::EVENT_REWARDS_FINISHED, &SystemNotificationManager::ShowWaiting);
}

void SystemNotificationManager::OnAControllerStart(BaseController& baseController) {
  const ActivityType* type = BaseActivity::TypeOf(baseController);
  if (type == ActivityType::SPLASH) mKeptAlerts.clear();  // perhaps for another player
  if (type == ActivityType::MAIN) ShowWaiting();
}

void SystemNotificationManager::ShowWaiting() {
  // Each caller may come too early: the main screen can start while rewards wait, and rewards can
  // finish when another screen is open. Nothing is lost then, the alerts stay for the next call.
  if (!IsCurrentActivity(ActivityType::MAIN) || MatchEndManager::GetInstance()->GetWaitingRewards()) return;
  // The list is emptied before the first alert runs, so one that is added meanwhile doesn't
  // disturb the loop.
  for (const Action& alert : std::exchange(mKeptAlerts, {})) alert();
  // What is unread stays so while newcomers are led.
  const User* user = GetUser();
  if (!user || user->unreadNotificationCount <= 0 || TutorialManager::IsUITutorialAvailable()) return;
  FetchNewest();
  // Cleared without waiting for the answer, so the next main screen doesn't fetch the same message
  // again.
  UserManager::GetInstance()->UpdateUser([](User& me) { me.unreadNotificationCount = 0; });
}

void SystemNotificationManager::FetchNewest() {
  auto request = std::make_shared<Quiet<GetSystemNotificationsRequest>>();
  request->limit = 1;
  SendApiRequest(request);
}

void SystemNotificationManager::ShowUnread(const GetSystemNotificationsResponse& response) {
  if (response.notifications.empty() || response.notifications[0]->isRead) return;
  // Captures the text and not the response, since a kept alert runs long after this call.
  ShowOrKeep([message = response.notifications[0]->message] {
    AlertDialog::Show(GetString(StringKey::SYSTEM_NOTIFICATION_MANAGER_ALERT_TITLE), message, false)
        .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_OK));
  });
}

void SystemNotificationManager::ShowGift(const GiftReceivedPush& gift) {
  ShowOrKeep([sender = gift.senderUsername, gems = gift.giftGemCount] {
    AlertDialog::Show(GetString(StringKey::SYSTEM_NOTIFICATION_GIFT_ALERT_TITLE),
                      GetString(StringKey::SYSTEM_NOTIFICATION_MANAGER_GIFT_ALERT_MESSAGE, sender, gems))
        .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_OK));
  });
  UserManager::GetInstance()->UpdateUser([](User&) {});  // the counters show the gems
}

void SystemNotificationManager::ShowOrKeep(Action alert) {
  IsCurrentActivity(ActivityType::GAME) ? mKeptAlerts.push_back(std::move(alert)) : alert();
}
