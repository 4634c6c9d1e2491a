/*
 * Lists the room records in RECORD_TABLE and works out a Zone's average ping and its distance from
 * the user, each kept in a field where -1 means not known.
 */
#include "model/room_records.h"

#include <numeric>

#include "model/hooks.h"
#include "model/location.h"
#include "model/match_records.h"
#include "model/record_table.h"
#include "model/user_records.h"

RECORD_TABLE(Zone, GameServer, Lobby, Party, RankedLobby, PublicRoom, LobbyListItem, PartyListItem,
             PublicRoomListItem, LobbyInvitation, PartyInvitation)

void Zone::SetPings(const std::vector<int>& measured) {
  pings.clear();
  for (int ping : measured) {
    if (ping != -1) pings.push_back(ping);
  }
  avgPing = CalculateAvgPing();
}

int Zone::CalculateAvgPing() const {
  // The empty check prevents a division by zero. The division drops the fraction: 40 and 61 give
  // 50.
  return pings.empty() ? -1 : int(std::accumulate(pings.begin(), pings.end(), 0L) / long(pings.size()));
}

int Zone::GetDistance() {
  const User* me = ModelHooks::sSignedInUser();
  // Computed once, then kept: a later move of the user does not change it.
  if (distance == -1 && me && me->userLocation)
    distance = CalculateDistanceBetweenTwoLocations(me->userLocation->lat, me->userLocation->lon, lat, lon);
  return distance;
}
