#pragma once

#include <functional>

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "model/values.h"

struct BasePushNotification;
struct PushMessage;
struct SetPushTokenRequest;

// Push messages of a phone.
//
//   1. Messaging starts with the first main screen. Without the player's permission there is no token, and no message.
//   2. The servers learn the token when it is new to them: a few seconds after each start, and when it changes.
//   3. What comes while the game runs is told like a message of a socket: on(&ClubManager::HandleAnswer), with the
//      payload's class.
//   4. What the player has tapped waits for whoever takes it, also when it has started the game.
class PushNotificationManager final : public BaseManager<PushNotificationManager>, public LifecycleListener {
 public:
  static constexpr float TOKEN_CHECK_DELAY = 5;  // seconds

  Text GetPushToken() const { return mIsMessagingInitialized ? mPushToken : Text(); }
  bool IsPermissionGranted() const;
  void RequestPermission(const std::function<void(bool isGranted)>& callback);
  bool IsPermissionAsked() const { return mIsPermissionAsked; }  // right now: other questions can wait
  Ref<BasePushNotification> GetWaitingPushNotification();        // once; null when there is none

  void Hear(Ears& on) override;
  void OnAControllerStart(BaseController& baseController) override;

 private:
  void StartMessaging();
  void InitializeIfNeeded();
  void FetchToken();
  void SetToken(const Text& token, float delay);
  void CheckNewPushToken();
  void SendSetPushTokenRequest();
  void HandleMessage(const Ref<PushMessage>& message);
  static void RequestBatteryWhitelist();

  Ref<BasePushNotification> mWaitingPushNotification;
  bool mIsMessagingInitialized = false, mIsPermissionAsked = false;
  Text mPushToken;
};
