#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

struct GetSystemNotificationsResponse;
struct GiftReceivedPush;

// Messages from the game's makers. The newest pops up while it is unread: when the main screen opens, and when one
// arrives. The servers count it as read from then on.
class SystemNotificationManager final : public BaseManager<SystemNotificationManager>,
                                        public LifecycleListener {
 public:
  void Hear(Ears& on) override;
  void OnAControllerStart(BaseController& baseController) override;

 private:
  void FetchNewest();
  void ShowUnread(const GetSystemNotificationsResponse& response);
  void ShowGift(const GiftReceivedPush& gift);
};
