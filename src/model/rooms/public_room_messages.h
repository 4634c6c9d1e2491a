/*
 * Declares the messages for browsing, joining and leaving public rooms, as plain records without
 * methods. The list is asked for in pieces by offset and limit, its rows are PublicRoomListItem,
 * and a successful join brings the full PublicRoom.
 */
#pragma once

#include "model/socket_data.h"

struct Player;
struct PublicRoom;
struct PublicRoomListItem;

// Public rooms, which play one match after another.

struct GetPublicRoomsRequestData : BaseMediatorSocketData {
  RECORD(GetPublicRoomsRequestData)
  FIELD(double, lat)  // the user's
  FIELD(double, lon)
  FIELD(int, offset)  // rows
  FIELD(int, limit)
  FIELD(Text, searchText)
  FIELD(int, zoneId)      // -1 for any
  FIELD(int, gameModeId)  // -1 for any
};

// There is no total of rooms here, only of players, so the reply does not say whether more rows
// follow.
struct GetPublicRoomsResponseData : BaseMediatorSocketData {
  RECORD(GetPublicRoomsResponseData)
  FIELD(List<Ref<PublicRoomListItem>>, publicRooms)
  FIELD(int, playerCount)
};

struct JoinPublicRoomRequestData : BaseMediatorSocketData {
  RECORD(JoinPublicRoomRequestData)
  FIELD(Text, publicRoomId)
};

struct JoinPublicRoomResponseData : BaseMediatorSocketData {
  RECORD(JoinPublicRoomResponseData)
  FIELD(Ref<PublicRoom>, publicRoom)
  FIELD(bool, isSuccess)
  FIELD(Text, message)
  FIELD(double, machineLat)
  FIELD(double, machineLon)
  FIELD(Text, machineZoneName)
};

struct LeaveFromPublicRoomResponseData : BaseMediatorSocketData {
  RECORD(LeaveFromPublicRoomResponseData)
  FIELD(bool, isSuccess)
};

struct PlayerJoinedToPublicRoomData : BaseMediatorSocketData {
  RECORD(PlayerJoinedToPublicRoomData)
  FIELD(Ref<Player>, player)
};

// Names the player by playerId, where PlayerLeftFromLobbyData has userId, and tells of no new
// admin.
struct PlayerLeftFromPublicRoomData : BaseMediatorSocketData {
  RECORD(PlayerLeftFromPublicRoomData)
  FIELD(int, playerId)
};
