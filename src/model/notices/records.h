#pragma once

#include "model/enumeration.h"
#include "model/record.h"

struct Country;
struct PushDataType;
enum class AnswerStatus : int;

// What the servers tell a player outside the game's own screens.

// The payloads of push notifications, each kind's keys behind those that all have.
struct BasePushNotification : Record {
  RECORD(BasePushNotification)
  FIELD(int, type)
  FIELD(Text, title)
  FIELD(Text, message)

  const PushDataType* GetPushDataType() const;
};

struct UserChatPush : BasePushNotification {
  RECORD(UserChatPush)
};

struct ClubRequestAnswerPush : BasePushNotification {
  RECORD(ClubRequestAnswerPush)
  FIELD(AnswerStatus, status)
};

struct LobbyInvitationPush : BasePushNotification {
  RECORD(LobbyInvitationPush)
  FIELD(Text, lobbyId)
};

struct PartyInvitationPush : BasePushNotification {
  RECORD(PartyInvitationPush)
  FIELD(Text, partyId)
};

struct GiftReceivedPush : BasePushNotification {
  RECORD(GiftReceivedPush)
  FIELD(Text, senderUsername)
  FIELD(int, giftGemCount)
};

// The kinds, with the record of each.
#define PUSH_DATA_TYPES(V, T)                                        \
  V(T, UNDEFINED, 0, &BasePushNotification::sType)                   \
  V(T, SERVER_MESSAGE, 1, &BasePushNotification::sType)              \
  V(T, USER_CHAT, 2, &UserChatPush::sType)                           \
  V(T, USER_SENT_CLUB_REQUEST, 3, &BasePushNotification::sType)      \
  V(T, USER_CLUB_REQUEST_ANSWERED, 4, &ClubRequestAnswerPush::sType) \
  V(T, CLUB_INVITATION, 5, &BasePushNotification::sType)             \
  V(T, PLAYER_JOINED_CLUB, 6, &BasePushNotification::sType)          \
  V(T, CLUB_MAIL, 7, &BasePushNotification::sType)                   \
  V(T, KICKED_FROM_CLUB, 8, &BasePushNotification::sType)            \
  V(T, FRIEND_REQUEST, 9, &BasePushNotification::sType)              \
  V(T, FRIEND_ANSWERED_REQUEST, 10, &BasePushNotification::sType)    \
  V(T, LOBBY_INVITE, 11, &LobbyInvitationPush::sType)                \
  V(T, PARTY_INVITE, 12, &PartyInvitationPush::sType)                \
  V(T, GEM_GIFT_RECEIVED, 13, &GiftReceivedPush::sType)              \
  V(T, COMMUNITY_MAIL, 14, &BasePushNotification::sType)

struct PushDataType {
  ENUMERATION(PushDataType, PUSH_DATA_TYPES)
  int typeId;
  const RecordType* classType;

  static const PushDataType* ValueOf(int typeId);  // UNDEFINED, with a line in the log, for an unknown kind
};
ENUMERATION_ROWS(PushDataType, PUSH_DATA_TYPES)

// A message from the game's operators.
struct SystemNotification : Record {
  RECORD(SystemNotification)
  FIELD(int, id)
  FIELD(int64_t, createDate)  // Unix seconds
  FIELD(bool, isRead)
  FIELD(Text, title)
  FIELD(Text, message)
};

struct News : Record {
  RECORD(News)
  FIELD(int64_t, createDate)  // Unix seconds
  FIELD(int, id)
  FIELD(Text, title)
  FIELD(Text, link)
  FIELD(Text, description)
  FIELD(bool, isAll)
  FIELD(Ref<Country>, country)
  FIELD(Text, imageAsset)
};
