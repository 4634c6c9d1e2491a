#include "model/room_records.h"

#include "model/match_records.h"
#include "model/record_table.h"
#include "model/user_records.h"

RECORD_TABLE(Zone, GameServer, Lobby, Party, RankedLobby, PublicRoom, LobbyListItem, PartyListItem,
             PublicRoomListItem, LobbyInvitation, PartyInvitation)
