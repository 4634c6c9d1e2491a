#include "features/chat/chat_button.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/chat/chat_layout.h"
#include "features/chat/chat_room.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/chat/records.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "net/json_socket.h"
#include "net/servers.h"

REGISTER(ChatButton, BaseController)
    .Set("page", &ChatButton::SetPage)
    .Set("idle-opacity", &ChatButton::idleOpacity);

void ChatButton::SetPage(const std::string& page) {
  mPageType = page == "main" ? PAGE_TYPE_MAIN : PAGE_TYPE_LOBBY;
  mIsInMatch = page == "match";
}

void ChatButton::CopyFrom(const Component& other) {
  BaseController::CopyFrom(other);
  const auto& from = static_cast<const ChatButton&>(other);
  mPageType = from.mPageType;
  mIsInMatch = from.mIsInMatch;
  idleOpacity = from.idleOpacity;
}

// The end screen of a ranked match outlives its lobby.
int ChatButton::GetPageType() const {
  if (!mIsInMatch) return mPageType;
  if (GetLobby()) return PAGE_TYPE_LOBBY_MATCH;
  return GetPublicRoom() ? PAGE_TYPE_PUBLIC_MATCH : PAGE_TYPE_RANKED_MATCH;
}

void ChatButton::Hear(Ears& on) {
  on([this](const ChatMessageReceivedData& data) {
    for (ChatType room : {ChatType::RANKED_LOBBY, ChatType::PARTY, ChatType::LOBBY, ChatType::PUBLIC,
                          ChatType::COUNTRY, ChatType::CLUB}) {
      if (data.GetDataType() == ChatRoom::Of(room).received) HandleChatMessage(room, data.chatMessage);
    }
  });
  on([this](const CommunityChatMessageReceivedData& data) {
    HandleChatMessage(ChatType::COMMUNITY, data.chatMessage);
  });
  on(ChatLayout::EVENT_OPENED, [this] { Post([this] { RefreshBadge(0); }); });
}

void ChatButton::SetListeners() {
  BaseController::SetListeners();
  vThis->SetOnClickAction({this, &ChatButton::Open});
}

void ChatButton::PrepareUi() {
  BaseController::PrepareUi();
  RefreshBadge(0);
  cgThis->alpha = idleOpacity;
}

void ChatButton::Open() {
  if (TutorialManager::IsUITutorialAvailable()) return;
  if (ChatLayout::instance)
    ChatLayout::IsOpen() ? ChatLayout::Hide() : ChatLayout::Show();
  else if (GetChatSocketConnectionState() == SocketConnectionState::DISCONNECTED)
    ConnectChatSocket(known.authToken);
}

// ---- News

bool ChatButton::IsRoomOfPage(ChatType room) const {
  switch (GetPageType()) {
    case PAGE_TYPE_MAIN:
      return room == ChatType::COUNTRY || room == ChatType::CLUB || room == ChatType::COMMUNITY ||
             room == ChatType::PARTY;
    case PAGE_TYPE_PARTY:
      return room == ChatType::PARTY;
    case PAGE_TYPE_RANKED_MATCH:
      return room == ChatType::RANKED_LOBBY;
    case PAGE_TYPE_PUBLIC_MATCH:
      return room == ChatType::PUBLIC;
    case PAGE_TYPE_LOBBY:
    case PAGE_TYPE_LOBBY_MATCH:
      return room == ChatType::LOBBY;
    default:
      return false;
  }
}

void ChatButton::HandleChatMessage(ChatType room, const Ref<ChatMessage>& chatMessage) {
  if (!chatMessage || !IsRoomOfPage(room) || !chatMessage->IsForMe()) return;
  ShowMessage(chatMessage);
  const bool isMine = chatMessage->player && chatMessage->player->IsMe();
  Post([this, isMine] {
    Refresh();
    if (!ChatLayout::IsOpen() && !isMine) RefreshBadge(badgeView->GetCount() + 1);
  });
}

void ChatButton::HandleNotice(const char* key, const Ref<Player>& player) {
  if (!player) return;
  ShowText(GetString(key, ChatMessage::GetUsernameText(*player)));
  Post({this, &ChatButton::Refresh});
}

void ChatButton::OnLobbyPlayerJoined(const Ref<Player>& player) {
  if (GetPageType() == PAGE_TYPE_LOBBY)
    HandleNotice(StringKey::CHAT_LAYOUT_PLAYER_JOINED_ROOM_MESSAGE, player);
}
void ChatButton::OnLobbyPlayerLeft(const Ref<Player>& player) {
  if (GetPageType() == PAGE_TYPE_LOBBY) HandleNotice(StringKey::CHAT_LAYOUT_PLAYER_LEFT_MESSAGE, player);
}
void ChatButton::OnLobbyPlayerKicked(const Ref<Player>& player) {
  if (GetPageType() == PAGE_TYPE_LOBBY)
    HandleNotice(StringKey::CHAT_LAYOUT_PLAYER_KICKED_FROM_ROOM_MESSAGE, player);
}

bool ChatButton::IsMatchPage() const {
  return GetPageType() == PAGE_TYPE_LOBBY_MATCH || GetPageType() == PAGE_TYPE_RANKED_MATCH;
}
void ChatButton::OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) {
  if (IsMatchPage())
    HandleNotice(StringKey::CHAT_LAYOUT_PLAYER_JOINED_MATCH_MESSAGE, GetPlayerById(matchPlayer->id));
}
// Their room may have forgotten them already. Once the match is over they only leave its server, and may still be on the
// end screen.
void ChatButton::OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool) {
  if (IsMatchPage() && !GetGameState()->IsEndOfMatch())
    HandleNotice(StringKey::CHAT_LAYOUT_PLAYER_LEFT_MATCH_MESSAGE, matchPlayer->player);
}

// ---- It lights up

void ChatButton::Refresh() {
  if (idleOpacity >= 1) return;
  Tween::Kill(*cgThis);
  cgThis->alpha = 1;
  InvokeDelayedAction(3, {this, &ChatButton::StartIdleAnim}, true);
}

void ChatButton::StartIdleAnim() { Tween::Alpha(*cgThis, idleOpacity, 1.5f); }
