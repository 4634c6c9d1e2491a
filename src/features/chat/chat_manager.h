#pragma once

#include <map>

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

struct ChangeUserMuteTypeRequest;
struct ChatMessage;
struct UserMuteTypeChangedData;
enum class ChatType : int;

// The player's side of the chat server, whose connection begins and ends all talk:
//   1. When it is there, the server hears who the player is, and the panel (ChatLayout) is made, which joins the rooms.
//   2. With its loss the panel goes. After 30 seconds there is one attempt to connect again; the next one is the player's,
//      by a tap on the chat's line.
// What has been said in a room arrives with the leave to come in, and waits here for the room's list.
class ChatManager final : public BaseManager<ChatManager>,
                          public LifecycleListener,
                          public ChatSocketListener {
 public:
  static inline const Event<ChatType, int> EVENT_LAST_MESSAGES_RECEIVED;  // of a room, see TakeLastMessages
  static constexpr int RECONNECT_DELAY = 30;                              // seconds

  using Messages = List<Ref<ChatMessage>>;  // the oldest first

  // Once: null when nothing has come since. Of the communities each has its own.
  Messages TakeLastMessages(ChatType type, int id);

  void SendUpdatePlayerChatDataForUsername(const std::string& username);

  void Hear(Ears& on) override;
  void OnAControllerStart(BaseController& baseController) override;
  void OnChatSocketConnect() override;
  void OnChatSocketDisconnect() override;

 private:
  void SendJoinChatSocketData();
  void CreateChatLayoutIfNeeded();
  void ReconnectChatSocketAfterDisconnect();
  void HandleUserMuteTypeChangedData(const UserMuteTypeChangedData& data);

  std::map<std::pair<ChatType, int>, Messages> mLastMessages;
};
