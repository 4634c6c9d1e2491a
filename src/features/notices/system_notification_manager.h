#pragma once

#include <vector>

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

struct GetSystemNotificationsResponse;
struct GiftReceivedPush;

// Messages from the game's makers. The newest pops up while it is unread: when the main screen opens, and when one
// arrives. The servers count it as read from then on. What arrives over a match waits for the main screen, and there for
// what the match has brought.
class SystemNotificationManager final : public BaseManager<SystemNotificationManager>,
                                        public LifecycleListener {
 public:
  // Shows an alert that nobody has asked for: at once, or over a match later.
  void ShowOrKeep(Action alert);

  void Hear(Ears& on) override;
  void OnAControllerStart(BaseController& baseController) override;

 private:
  void ShowWaiting();
  void FetchNewest();
  void ShowUnread(const GetSystemNotificationsResponse& response);
  void ShowGift(const GiftReceivedPush& gift);

  std::vector<Action> mKeptAlerts;
};
