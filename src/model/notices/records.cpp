#include "model/notices/records.h"

#include "model/account/user_records.h"
#include "model/hooks.h"
#include "model/record_table.h"

RECORD_TABLE(BasePushNotification, UserChatPush, ClubRequestAnswerPush, LobbyInvitationPush,
             PartyInvitationPush, GiftReceivedPush, SystemNotification, News)

const PushDataType* BasePushNotification::GetPushDataType() const { return PushDataType::ValueOf(type); }

const PushDataType* PushDataType::ValueOf(int typeId) {
  if (const PushDataType* found = FindBy(&PushDataType::typeId, typeId)) return found;
  ModelHooks::sLogError("PushDataType is missing: " + std::to_string(typeId));
  return UNDEFINED;
}
