/*
 * Declares the dialog that lists the game's messages, and the row that shows one of them. The
 * dialog asks for its list when it starts and creates a row for each SystemNotification.
 */
#pragma once

#include "engine/image.h"
#include "ui/base_dialog.h"
#include "ui/widgets/text_view.h"

class BaseActivity;
struct GetSystemNotificationsRequest;
struct GetSystemNotificationsResponse;
struct SystemNotification;

// A message from the game's makers; unread ones are brighter.
class SystemNotificationItem final : public BaseController {
 public:
  static const Color UNREAD_MESSAGE_BG_COLOR, READ_MESSAGE_BG_COLOR;

  static SystemNotificationItem& Create(Node* parent, const Ref<SystemNotification>& notification);

 private:
  Child<TextView> tvUsername{this, "UsernameText"}, tvMessage{this, "MessageText"};
  Child<TextView> tvTime{this, "NotificationTimeText"};
  Child<Image> imgBg{this, "Bg"};
};

// The last of them, the newest first.
class SystemNotificationsDialog final : public BaseDialog {
 public:
  // Sent as the request's limit; ShowNotifications itself doesn't cut a longer list.
  static constexpr int NOTIFICATION_ITEMS_LIMIT = 20;

  static void Show(BaseActivity& activity);

  void Hear(Ears& on) override;
  void OnStart() override;
  // Public because the samples fill the dialog through it, without a request.
  void ShowNotifications(const List<Ref<SystemNotification>>& notifications);

 private:
  void HandleNotifications(const GetSystemNotificationsResponse& response);

  Child<Node> trContent{this, "Content"};
  Child<Node> trNoResult{this, "NoResult"};
  Ref<GetSystemNotificationsRequest> mRequest;
};
