/*
 * Declares the messages exchanged with the chat server, one struct for each kind, all built on
 * BaseChatSocketData. Often the type alone says what is meant: many have the same fields or none,
 * so choosing the struct is choosing the room or the action. Joins go out with an id and come back
 * with lines, and the club notices share a base that turns them into a chat line. Each struct is
 * also named to RECORD_TABLE in messages.cpp.
 */
#pragma once

#include <optional>

#include "model/socket_data.h"

// Declared ahead only, as the fields here hold it through Ref. Code that reads its members
// includes its own header, as messages.cpp does.
struct ChatMessage;
struct UserStreamerBadge;
// An enum declared ahead with its underlying type is complete, so fields can hold it by value. The
// definition has to name int too.
enum class PlayerChatStatus : int;

// Has the user's data as a whole, where UpdatePlayerChatData has changes. The numbers are plain
// ints, so a 0 can't say that one is unknown.
struct JoinChatSocketData : BaseChatSocketData {
  RECORD(JoinChatSocketData)
  FIELD(Text, username)
  FIELD(int, countryId)
  FIELD(bool, isMuted)
  FIELD(int, leagueId)
  FIELD(int, level)
  FIELD(List<Ref<UserStreamerBadge>>, userStreamerBadges)
};

// Of the user's public data, only what has changed, apart from the bool.
struct UpdatePlayerChatData : BaseChatSocketData {
  // The optional numbers keep "not changed" apart from 0. isPremium has no such third state and
  // has to be filled in every time, even when only the level is new.
  RECORD(UpdatePlayerChatData)
  FIELD(Text, username)
  FIELD(bool, isPremium)
  FIELD(std::optional<int>, subscriptionType)
  FIELD(std::optional<int>, leagueId)
  FIELD(std::optional<int>, level)
  FIELD(List<int>, badges)
};

// Joining a room. The server sends the message back with the last lines that were said there.

struct JoinLobbyChatRoomData : BaseChatSocketData {
  // Lobbies, parties, ranked lobbies and public rooms have text ids; clubs, communities and
  // countries have numbers.
  RECORD(JoinLobbyChatRoomData)
  FIELD(Text, lobbyId)
  FIELD(List<Ref<ChatMessage>>, messages)
};

// For the club's room only. JoinClubData has the same fields but is about membership, so the two
// can't be swapped.
struct JoinClubChatRoomData : BaseChatSocketData {
  RECORD(JoinClubChatRoomData)
  FIELD(int, clubId)
  FIELD(List<Ref<ChatMessage>>, messages)
};

struct JoinPartyChatRoomData : BaseChatSocketData {
  RECORD(JoinPartyChatRoomData)
  FIELD(Text, partyId)
  FIELD(List<Ref<ChatMessage>>, messages)
};

// The user has become a member of the club.
struct JoinClubData : BaseChatSocketData {
  RECORD(JoinClubData)
  FIELD(int, clubId)
  FIELD(List<Ref<ChatMessage>>, messages)
};

struct JoinRankedLobbyChatRoomData : BaseChatSocketData {
  RECORD(JoinRankedLobbyChatRoomData)
  FIELD(Text, rankedLobbyId)
  FIELD(List<Ref<ChatMessage>>, messages)
};

struct JoinCommunityChatRoomData : BaseChatSocketData {
  RECORD(JoinCommunityChatRoomData)
  FIELD(int, communityId)
  FIELD(List<Ref<ChatMessage>>, messages)
};

struct JoinPublicChatRoomData : BaseChatSocketData {
  RECORD(JoinPublicChatRoomData)
  FIELD(Text, publicRoomId)
  FIELD(List<Ref<ChatMessage>>, messages)
};

struct JoinCountryChatData : BaseChatSocketData {
  RECORD(JoinCountryChatData)
  FIELD(int, countryId)
  FIELD(List<Ref<ChatMessage>>, messages)

  // The last one by a player who isn't muted; null when there is none.
  Ref<ChatMessage> GetLastChatMessage() const;
};

// The global room has two messages for it.

struct JoinGlobalChatRoomRequestData : BaseChatSocketData {
  // There is one global room, so there is no id to send.
  RECORD(JoinGlobalChatRoomRequestData)
};

// The other rooms use one struct for both ways; here the lines come back in a type of their own.
struct JoinGlobalChatRoomResponseData : BaseChatSocketData {
  RECORD(JoinGlobalChatRoomResponseData)
  FIELD(List<Ref<ChatMessage>>, messages)
};

// Leaving.

struct LeaveFromClubChatRoomData : BaseChatSocketData {
  // Unlike the join, it doesn't name the club.
  RECORD(LeaveFromClubChatRoomData)
};

struct LeaveFromPartyChatRoomData : BaseChatSocketData {
  RECORD(LeaveFromPartyChatRoomData)
};

// The counterpart of JoinClubData, as LeaveFromClubChatRoomData is of JoinClubChatRoomData.
// Neither has fields, so only the type tells leaving the club from leaving its room.
struct LeaveClubData : BaseChatSocketData {
  RECORD(LeaveClubData)
};

// Messages about a community's room all carry its id: joining, leaving, sending and receiving.
struct LeaveCommunityChatRoomData : BaseChatSocketData {
  RECORD(LeaveCommunityChatRoomData)
  FIELD(int, communityId)
};

// Names the player but not the lobby. The three kick messages differ only in their type.
struct KickPlayerLobbyChatRoomData : BaseChatSocketData {
  RECORD(KickPlayerLobbyChatRoomData)
  FIELD(int, userId)
};

struct KickPlayerClubChatRoomData : BaseChatSocketData {
  RECORD(KickPlayerClubChatRoomData)
  FIELD(int, userId)
};

struct KickPlayerPartyChatRoomData : BaseChatSocketData {
  RECORD(KickPlayerPartyChatRoomData)
  FIELD(int, userId)
};

// Saying something, room by room.

struct SendLobbyChatMessageData : BaseChatSocketData {
  // The room isn't a field in these messages, so a text put into the wrong struct is a text for
  // the wrong room.
  RECORD(SendLobbyChatMessageData)
  FIELD(Text, text)
};

struct SendGlobalChatMessageData : BaseChatSocketData {
  RECORD(SendGlobalChatMessageData)
  FIELD(Text, text)
};

struct SendClubChatMessageData : BaseChatSocketData {
  RECORD(SendClubChatMessageData)
  FIELD(Text, text)
};

struct SendPartyChatMessageData : BaseChatSocketData {
  RECORD(SendPartyChatMessageData)
  FIELD(Text, text)
};

struct SendRankedLobbyChatMessage : BaseChatSocketData {
  RECORD(SendRankedLobbyChatMessage)
  FIELD(Text, text)
};

struct SendPublicChatMessageData : BaseChatSocketData {
  RECORD(SendPublicChatMessageData)
  FIELD(Text, text)
};

struct SendCountryChatMessageData : BaseChatSocketData {
  RECORD(SendCountryChatMessageData)
  FIELD(Text, text)
};

// The one message of this group that names its room, by communityId.
struct SendCommunityMessageData : BaseChatSocketData {
  RECORD(SendCommunityMessageData)
  FIELD(int, communityId)
  FIELD(Text, text)
};

// The type says which room the line was said in.
struct ChatMessageReceivedData : BaseChatSocketData {
  RECORD(ChatMessageReceivedData)
  FIELD(Ref<ChatMessage>, chatMessage)
};

// A type of its own, because ChatMessageReceivedData has no place for the community's id.
struct CommunityChatMessageReceivedData : BaseChatSocketData {
  RECORD(CommunityChatMessageReceivedData)
  FIELD(int, communityId)
  FIELD(Ref<ChatMessage>, chatMessage)
};

// What members of the club do.

struct ClubNoticeData : BaseChatSocketData {
  // The notices derived from this add no fields. Each still has a RECORD of its own, since
  // GetChatNoticeData looks for its sType.
  RECORD(ClubNoticeData)
  FIELD(Text, username)

  // The notice as a line of the chat.
  Ref<ChatMessage> GetChatNoticeData(bool isColoredUsername) const;
};
// Worded as the player being online. A new member is PlayerJoinedClubData, which gets the same
// ChatItemType but another text.
struct PlayerJoinedClubChatRoomData : ClubNoticeData {
  RECORD(PlayerJoinedClubChatRoomData)
};
// Worded as the player being offline; they are still a member, unlike in PlayerLeftClubData.
struct PlayerLeftClubChatRoomData : ClubNoticeData {
  RECORD(PlayerLeftClubChatRoomData)
};
struct PlayerKickedFromClubChatRoomData : ClubNoticeData {
  RECORD(PlayerKickedFromClubChatRoomData)
};
struct PlayerJoinedClubData : ClubNoticeData {
  RECORD(PlayerJoinedClubData)
};
struct PlayerLeftClubData : ClubNoticeData {
  RECORD(PlayerLeftClubData)
};

// Typing, muting and reporting.

struct ChangeTypingStatusData : BaseChatSocketData {
  // Has no player id; TypingStatusChangedData, which tells of another player's status, adds it.
  RECORD(ChangeTypingStatusData)
  FIELD(PlayerChatStatus, status)
};

struct TypingStatusChangedData : BaseChatSocketData {
  RECORD(TypingStatusChangedData)
  FIELD(PlayerChatStatus, status)
  FIELD(int, playerId)
};

// Serves both muting and unmuting; isMuted says which.
struct ChangeUserMuteTypeData : BaseChatSocketData {
  RECORD(ChangeUserMuteTypeData)
  FIELD(int, userId)
  FIELD(int, operationUserId)  // who mutes
  FIELD(bool, isMuted)
};

// Gives the one who did it by name, where ChangeUserMuteTypeData gives an id.
struct UserMuteTypeChangedData : BaseChatSocketData {
  RECORD(UserMuteTypeChangedData)
  FIELD(int, userId)
  FIELD(Text, operationUsername)
  FIELD(bool, isMuted)
};

// Names both the line, by a text id, and the player it is held against, by a number.
struct ReportChatMessageData : BaseChatSocketData {
  RECORD(ReportChatMessageData)
  FIELD(Text, chatMessageId)
  FIELD(int, reportedPlayerId)
};
