/*
 * Makes chat lines out of chat messages: it finds the last line of a country's room that can be
 * shown, and words what a member of a club did. The club notices carry the same data, so
 * GetChatNoticeData tells them apart by their record type, which it looks up in a small table. The
 * message records are also named to RECORD_TABLE here.
 */
#include "model/chat/messages.h"

#include "common/markup_text.h"
#include "model/account/user_records.h"
#include "model/chat/records.h"
#include "model/friends/types.h"
#include "model/hooks.h"
#include "model/record_table.h"

RECORD_TABLE(JoinChatSocketData, UpdatePlayerChatData, JoinLobbyChatRoomData, JoinClubChatRoomData,
             JoinPartyChatRoomData, JoinClubData, JoinRankedLobbyChatRoomData, JoinCommunityChatRoomData,
             JoinPublicChatRoomData, JoinCountryChatData, JoinGlobalChatRoomRequestData,
             JoinGlobalChatRoomResponseData, LeaveFromClubChatRoomData, LeaveFromPartyChatRoomData,
             LeaveClubData, LeaveCommunityChatRoomData, KickPlayerLobbyChatRoomData,
             KickPlayerClubChatRoomData, KickPlayerPartyChatRoomData, SendLobbyChatMessageData,
             SendGlobalChatMessageData, SendClubChatMessageData, SendPartyChatMessageData,
             SendRankedLobbyChatMessage, SendPublicChatMessageData, SendCountryChatMessageData,
             SendCommunityMessageData, ChatMessageReceivedData, CommunityChatMessageReceivedData,
             ClubNoticeData, PlayerJoinedClubChatRoomData, PlayerLeftClubChatRoomData,
             PlayerKickedFromClubChatRoomData, PlayerJoinedClubData, PlayerLeftClubData,
             ChangeTypingStatusData, TypingStatusChangedData, ChangeUserMuteTypeData, UserMuteTypeChangedData,
             ReportChatMessageData)

Ref<ChatMessage> JoinCountryChatData::GetLastChatMessage() const {
  // Goes from the back, so the first line that fits is the last in the list. A line without a
  // player is passed over like a muted one.
  for (auto message = messages.rbegin(); message != messages.rend(); ++message) {
    if ((*message)->player && !(*message)->player->isMuted) return *message;
  }
  return nullptr;
}

Ref<ChatMessage> ClubNoticeData::GetChatNoticeData(bool isColoredUsername) const {
  // One row for each notice type. A new one needs a row here as well as its struct, or its line
  // gets no text.
  static constexpr struct {
    const RecordType* notice;
    const char* textKey;
    ChatItemType type;
  } NOTICES[] = {
      {&PlayerJoinedClubChatRoomData::sType, "CHAT_LAYOUT_PLAYER_IS_ONLINE_MESSAGE",
       ChatItemType::PLAYER_JOIN},
      {&PlayerLeftClubChatRoomData::sType, "CHAT_LAYOUT_PLAYER_IS_OFFLINE_MESSAGE",
       ChatItemType::PLAYER_LEFT},
      {&PlayerKickedFromClubChatRoomData::sType, "CHAT_LAYOUT_PLAYER_KICKED_FROM_CLUB_MESSAGE",
       ChatItemType::PLAYER_KICKED},
      {&PlayerJoinedClubData::sType, "CHAT_LAYOUT_PLAYER_JOINED_CLUB_MESSAGE", ChatItemType::PLAYER_JOIN},
      {&PlayerLeftClubData::sType, "CHAT_LAYOUT_PLAYER_LEFT_CLUB_MESSAGE", ChatItemType::PLAYER_LEFT},
  };
  // The name is escaped before it is coloured; the other way round, the colour's own markup would
  // be escaped too. A null name becomes the word null and stays uncoloured, even when colour is
  // asked for.
  std::string name = username.IsNull() ? "null" : EscapeMarkup(username);
  if (isColoredUsername && !username.IsNull()) name = Colorize(name, ChatMessage::DEFAULT_USERNAME_COLOR);

  auto line = std::make_shared<ChatMessage>();
  for (const auto& [notice, textKey, type] : NOTICES) {
    // Compares addresses, as each record type is described by one object. The match is exact: a
    // plain ClubNoticeData finds no row, and its line stays as ChatMessage makes it, not null.
    if (notice != &Type()) continue;
    // The arguments are passed as a pointer and a count, here the one name.
    line->text = GetText(textKey, {&name, 1});
    line->type = type;
  }
  return line;
}
