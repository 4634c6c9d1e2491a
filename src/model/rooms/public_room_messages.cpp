/*
 * Lists the public room messages in RECORD_TABLE, with the headers of the records they refer to
 * included first.
 */
#include "model/rooms/public_room_messages.h"

#include "model/account/user_records.h"
#include "model/record_table.h"
#include "model/rooms/records.h"

RECORD_TABLE(GetPublicRoomsRequestData, GetPublicRoomsResponseData, JoinPublicRoomRequestData,
             JoinPublicRoomResponseData, LeaveFromPublicRoomResponseData, PlayerJoinedToPublicRoomData,
             PlayerLeftFromPublicRoomData)
