#pragma once

#include "model/record.h"

struct Country;
enum class AnswerStatus : int;

// What the servers tell a player outside the game's own screens.

// The payloads of push notifications, each kind's keys behind those that all have.
struct BasePushNotification : Record {
  RECORD(BasePushNotification)
  FIELD(int, type)
  FIELD(Text, title)
  FIELD(Text, message)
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
