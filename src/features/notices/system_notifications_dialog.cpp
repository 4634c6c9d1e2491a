/*
 * Lists the game's messages in a dialog, one row for each. Its start sends a request with a limit,
 * and the answer passes through HandleNotifications to ShowNotifications, which builds the rows
 * anew. The samples call ShowNotifications directly.
 */
#include "features/notices/system_notifications_dialog.h"

#include "core/controller/ears.h"
#include "core/tools/date_utils.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/notices/records.h"
#include "net/servers.h"
#include "ui/base_activity.h"

REGISTER(SystemNotificationItem, BaseController);
REGISTER(SystemNotificationsDialog, BaseDialog);

const Color SystemNotificationItem::UNREAD_MESSAGE_BG_COLOR = Color::Rgb(0x0360D6);
const Color SystemNotificationItem::READ_MESSAGE_BG_COLOR = Color::Rgb(0x0C3262);

SystemNotificationItem& SystemNotificationItem::Create(Node* parent,
                                                       const Ref<SystemNotification>& notification) {
  auto& item = CreatePrefab<SystemNotificationItem>(parent);
  // The Ref is captured by value, so the record lives until the posted action has filled the row.
  item.Post([&item, notification] {
    item.tvUsername->SetText(notification->title);
    item.tvMessage->SetText(notification->message);
    item.tvTime->SetText(DateUtils::GetPastTimeString(notification->createDate));
    item.imgBg->SetColor(notification->isRead ? READ_MESSAGE_BG_COLOR : UNREAD_MESSAGE_BG_COLOR);
  });
  return item;
}

void SystemNotificationsDialog::Show(BaseActivity& activity) {
  CreateDialog<SystemNotificationsDialog>(&activity).SetCancelable(true);
}

void SystemNotificationsDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(mRequest, &SystemNotificationsDialog::HandleNotifications);
}

void SystemNotificationsDialog::OnStart() {
  BaseDialog::OnStart();
  // Hidden until an answer is there; otherwise the dialog would claim that there are no messages
  // while it still waits.
  trNoResult->SetActive(false);
  mRequest = std::make_shared<GetSystemNotificationsRequest>();
  mRequest->limit = NOTIFICATION_ITEMS_LIMIT;
  SendApiRequest(mRequest);
}

// SystemNotificationManager asks for the newest one by the same request, so the answer may be its own.
void SystemNotificationsDialog::HandleNotifications(const GetSystemNotificationsResponse& response) {
  ShowNotifications(response.notifications);
}

void SystemNotificationsDialog::ShowNotifications(const List<Ref<SystemNotification>>& notifications) {
  // Old rows go first, because more than one answer may come and the rows would pile up.
  for (Node* row : trContent->GetChildren()) row->Destroy();
  for (const Ref<SystemNotification>& notification : notifications) {
    SystemNotificationItem::Create(trContent.Get(), notification);
  }
  // Set both ways, so a filled list after an empty one hides the text again.
  trNoResult->SetActive(notifications.empty());
}
