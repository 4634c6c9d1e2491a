#pragma once

#include <functional>

#include "core/controller/base_manager.h"

struct User;

// Holds the signed-in user, tells every screen when it has changed, and introduces the player to the mediator.
class UserManager final : public BaseManager<UserManager> {
 public:
  static inline const int EVENT_USER_DATA_CHANGED = GetNewEventId();

  void SetMyUser(const Ref<User>& newUser);
  // Changes the user at once and tells of it in the next frame. Nothing while nobody is signed in.
  void UpdateUser(const std::function<void(User&)>& action);
  void OnUserUpdated();

  // After some matches a guest is asked to link an account.
  void ShowLoginDialogIfNeeded();

  void SendUpdatePlayerDataForUsername(const std::string& username);
  void SendPlayerSendFriendRequestData(int receiverUserId);
  void SendJoinMediatorRequestData();

  void OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                            bool isSuccess) override;
  void OnMediatorSocketConnect() override;
  void OnMediatorSocketDataReceive(const MediatorSocketDataType* dataType,
                                   const Ref<BaseMediatorSocketData>& baseData) override;
  void OnPushNotificationDataReceived(const PushDataType* dataType,
                                      const Ref<BasePushNotification>& basePush) override;
};
