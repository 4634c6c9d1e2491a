#pragma once

#include "model/friends/types.h"
#include "model/record.h"

struct User;
enum class PriceType : int;

struct FriendRequest : Record {
  RECORD(FriendRequest)
  FIELD(int, id)
  FIELD(Ref<User>, senderUser)
  FIELD(AnswerStatus, answerStatus, AnswerStatus::NONE)
};

struct GiftHistory : Record {
  RECORD(GiftHistory)
  FIELD(Ref<User>, senderUser)
  FIELD(Ref<User>, receiverUser)
  FIELD(PriceType, priceType)
  FIELD(int, amount)
};
