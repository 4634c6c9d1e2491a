#include "model/messages/public_room_messages.h"

#include "model/record_table.h"
#include "model/room_records.h"
#include "model/user_records.h"

RECORD_TABLE(GetPublicRoomsRequestData, GetPublicRoomsResponseData, JoinPublicRoomRequestData,
             JoinPublicRoomResponseData, LeaveFromPublicRoomResponseData, PlayerJoinedToPublicRoomData,
             PlayerLeftFromPublicRoomData)
