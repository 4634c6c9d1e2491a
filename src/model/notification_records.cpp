#include "model/notification_records.h"

#include "model/record_table.h"
#include "model/user_records.h"

RECORD_TABLE(BasePushNotification, UserChatPush, ClubRequestAnswerPush, LobbyInvitationPush,
             PartyInvitationPush, GiftReceivedPush, SystemNotification, News)
