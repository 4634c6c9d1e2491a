#include "features/chat/chat_manager.h"

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/account/user_manager.h"
#include "features/chat/chat_layout.h"
#include "features/notices/system_notification_manager.h"
#include "features/start/data_manager.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/friends/requests.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "net/json_socket.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(ChatManager);

void ChatManager::Hear(Ears& on) {
  auto keep = [this](ChatType type, int id, const Messages& messages) {
    mLastMessages[{type, id}] = messages.IsNull() ? Messages(EMPTY) : messages;
    SendEvent(EVENT_LAST_MESSAGES_RECEIVED, type, id);
  };
  on([=](const JoinRankedLobbyChatRoomData& data) { keep(ChatType::RANKED_LOBBY, 0, data.messages); });
  on([=](const JoinPartyChatRoomData& data) { keep(ChatType::PARTY, 0, data.messages); });
  on([=](const JoinLobbyChatRoomData& data) { keep(ChatType::LOBBY, 0, data.messages); });
  on([=](const JoinPublicChatRoomData& data) { keep(ChatType::PUBLIC, 0, data.messages); });
  on([=](const JoinGlobalChatRoomResponseData& data) { keep(ChatType::GLOBAL, 0, data.messages); });
  on([=](const JoinCountryChatData& data) { keep(ChatType::COUNTRY, 0, data.messages); });
  on([=](const JoinClubChatRoomData& data) { keep(ChatType::CLUB, 0, data.messages); });
  on([=](const JoinClubData& data) { keep(ChatType::CLUB, 0, data.messages); });
  on([=](const JoinCommunityChatRoomData& data) {
    keep(ChatType::COMMUNITY, data.communityId, data.messages);
  });

  on(&ChatManager::HandleUserMuteTypeChangedData);
  on([](const ChangeUserMuteTypeRequest& request, const BaseResponse&) {
    ChangeUserMuteTypeData data;
    data.userId = request.targetUserId;
    data.operationUserId = GetMyPlayerId();
    data.isMuted = request.isMuted;
    SendChatSocketData(data);
  });
  on([this](const UpdateUsernameRequest& request, const BaseResponse&) {
    SendUpdatePlayerChatDataForUsername(request.username);
  });
}

ChatManager::Messages ChatManager::TakeLastMessages(ChatType type, int id) {
  auto last = mLastMessages.extract({type, id});
  return last.empty() ? Messages() : std::move(last.mapped());
}

void ChatManager::SendUpdatePlayerChatDataForUsername(const std::string& username) {
  UpdatePlayerChatData data;
  data.username = username;
  SendChatSocketData(data);
}

// ---- The connection

void ChatManager::OnChatSocketConnect() {
  CancelDelayedAction({this, &ChatManager::ReconnectChatSocketAfterDisconnect});
  SendJoinChatSocketData();
  CreateChatLayoutIfNeeded();
}

void ChatManager::SendJoinChatSocketData() {
  const User* user = GetUser();
  if (!user) return DisconnectChatSocket();
  JoinChatSocketData data;
  data.username = user->username;
  data.countryId = user->countryId;
  data.isMuted = user->isMuted;
  data.leagueId = user->leagueId;
  data.level = user->level;
  data.userStreamerBadges = user->userStreamerBadges;
  SendChatSocketData(data);
}

void ChatManager::OnChatSocketDisconnect() {
  mLastMessages.clear();
  if (ChatLayout::instance) {
    ChatLayout::instance->KeepDrafts();
    ChatLayout::instance->Destroy();
  }
  if (GetUser())
    InvokeDelayedAction(RECONNECT_DELAY, {this, &ChatManager::ReconnectChatSocketAfterDisconnect}, true);
}

void ChatManager::ReconnectChatSocketAfterDisconnect() {
  if (GetUser() && GetChatSocketConnectionState() == SocketConnectionState::DISCONNECTED)
    ConnectChatSocket(known.authToken);
}

// ---- The panel

void ChatManager::OnAControllerStart(BaseController& baseController) {
  if (BaseActivity::TypeOf(baseController) != ActivityType::SPLASH) return CreateChatLayoutIfNeeded();
  ChatLayout::ForgetDrafts();
  if (ChatLayout::instance) ChatLayout::instance->Destroy();
}

void ChatManager::CreateChatLayoutIfNeeded() {
  const bool isWanted = GetUser() && GetCurrentActivity() && !IsCurrentActivity(ActivityType::SPLASH);
  if (isWanted && GetChatSocketConnectionState() == SocketConnectionState::CONNECTED) ChatLayout::Create();
}

// ---- Muting

void ChatManager::HandleUserMuteTypeChangedData(const UserMuteTypeChangedData& data) {
  if (!GetUser() || data.userId != GetUser()->id) return;
  UserManager::GetInstance()->UpdateUser([&](User& user) { user.isMuted = data.isMuted; });
  if (!data.isMuted) return;
  SystemNotificationManager::GetInstance()->ShowOrKeep([by = EscapeMarkup(data.operationUsername)] {
    AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING),
                      GetString(StringKey::CHAT_LAYOUT_MUTED_ALERT_MESSAGE, by));
  });
}
