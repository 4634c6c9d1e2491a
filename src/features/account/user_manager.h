#pragma once

#include <functional>

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

struct AddFriendRequest;
struct AddFriendResponse;
struct BaseResponse;
struct PlayerBanTypeChangedData;
struct SelectCountryResponse;
struct UpdateUsernameRequest;

struct User;

// Holds the signed-in user, tells every screen when it has changed, and introduces the player to the mediator.
class UserManager final : public BaseManager<UserManager>, public MediatorSocketListener {
 public:
  static inline const Event<> EVENT_USER_DATA_CHANGED;

  void SetMyUser(const Ref<User>& newUser);
  // Changes the user at once and tells of it in the next frame. Nothing while nobody is signed in.
  void UpdateUser(const std::function<void(User&)>& action);
  void OnUserUpdated();

  // After some matches a guest is asked to link an account. A desk has none to link.
  void ShowLoginDialogIfNeeded();
  static bool IsLoginDialogDue();

  void SendUpdatePlayerDataForUsername(const std::string& username);
  void SendPlayerSendFriendRequestData(int receiverUserId);
  void SendJoinMediatorRequestData();

  void Hear(Ears& on) override;
  void OnMediatorSocketConnect() override;

 private:
  void HandleUsername(const UpdateUsernameRequest& request, const BaseResponse& response);
  void HandleCountry(const SelectCountryResponse& response);
  void HandleFriend(const AddFriendRequest& request, const AddFriendResponse& response);
  void HandleBan(const PlayerBanTypeChangedData& data);
  void CountNotification();
};
