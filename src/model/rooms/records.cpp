/*
 * Gives the room records their behaviour: who is in a room and on which team, who may be invited
 * to a party, and what the rows of the browsers show. Questions about members are answered from
 * the players list on each call, except that GetMyPlayer() keeps what it found. Lobbies and public
 * rooms reach their game mode through matchOptions, while rows and invitations look it up by their
 * own ids. A Zone keeps its average ping and distance, with -1 for unknown.
 */
#include "model/rooms/records.h"

#include <algorithm>
#include <cstdio>
#include <numeric>

#include "common/find_or_null.h"
#include "model/account/location.h"
#include "model/account/user_records.h"
#include "model/hooks.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/player_lists.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/record_table.h"
#include "model/start/config_records.h"

RECORD_TABLE(Zone, GameServer, Room, Lobby, Party, RankedLobby, PublicRoom, LobbyListItem, PartyListItem,
             PublicRoomListItem, LobbyInvitation, PartyInvitation)

void Zone::SetPings(const std::vector<int>& measured) {
  // Earlier measurements are dropped, not added to. If all the new ones failed, avgPing goes back
  // to -1.
  pings.clear();
  for (int ping : measured) {
    // A failed ping must stay out of the average: 40, -1 and 61 give 50, but would give 33 with
    // the -1 counted.
    if (ping != -1) pings.push_back(ping);
  }
  avgPing = CalculateAvgPing();
}

int Zone::CalculateAvgPing() const {
  return pings.empty() ? -1 : int(std::accumulate(pings.begin(), pings.end(), 0L) / long(pings.size()));
}

int Zone::GetDistance() {
  const User* me = GetUser();
  // Computed once, when the user's location is first known, and kept from then on. Until then each
  // call tries again.
  if (distance == -1 && me && me->userLocation)
    distance = CalculateDistanceBetweenTwoLocations(me->userLocation->lat, me->userLocation->lon, lat, lon);
  return distance;
}

// ---- Rooms

namespace {

// Keeps the order of players. The result shares the player records with the room, but removing
// from it leaves the room as it was.
Room::Players Filter(const Room::Players& players, bool (*isWanted)(const Player&)) {
  Room::Players found;
  std::ranges::copy_if(players, std::back_inserter(found),
                       [=](const auto& player) { return isWanted(*player); });
  return found;
}

}  // namespace

Ref<Player> Room::GetMyPlayer() {
  // Only a hit is kept: a miss is looked up again on the next call, and a later change to players
  // does not replace a myPlayer already found.
  if (!myPlayer) myPlayer = FindSignedIn(players);
  return myPlayer;
}

Ref<Player> Room::GetPlayerById(int playerId) const { return FindOrNull(players, playerId, &Player::id); }

Ref<Player> Room::GetAdminPlayer() const { return FindOrNull(players, true, &Player::isAdmin); }

Room::Players Room::GetTeamPlayers(Team team) const { return FilterByTeam(players, team); }
Room::Players Room::GetTeamedPlayers() const { return FilterPlaying(players); }

// The position among the player's own team, not in players. The match is by id, so another record
// of the same player will do; -1 when the id is not there.
int Room::GetPlayerIndexInTeam(const Player& player) const {
  const Players team = GetTeamPlayers(player.team);
  auto found = std::ranges::find(team, player.id, &Player::id);
  return found == team.end() ? -1 : int(found - team.begin());
}

void Room::RemovePlayerById(int playerId) {
  auto found = std::ranges::find(players, playerId, &Player::id);
  // An unknown id changes nothing, and at most one entry goes.
  if (found != players.end()) players.erase(found);
}
void Room::RemovePlayer(const Player& player) { RemovePlayerById(player.id); }

Room::Players Lobby::GetTeamPlayers(Team team) const {
  return PutSubstitutesLast(FilterByTeam(players, team));
}
// These three need matchOptions to be set; they do not check it.
const MapSize* Lobby::GetMapSize() const { return matchOptions->GetMapSize(); }
const MapMode* Lobby::GetMapMode() const { return matchOptions->GetMapMode(); }
const GameMode* Lobby::GetGameMode() const { return matchOptions->GetGameMode(); }

Ref<Player> Party::GetOtherPlayer(int index) const {
  // The index counts the others only, from 0, and must not be negative: with A, me and B in the
  // party, 1 gives B and 2 gives null.
  const Players others = Filter(players, [](const Player& player) { return !player.IsMe(); });
  return index < int(others.size()) ? others[size_t(index)] : nullptr;
}

// A party without an admin lets in whom a beginner could invite.
int Party::GetMinInvitationLevel() const {
  const Ref<Player> admin = GetAdminPlayer();
  // Levels start at 1, so the lower end stops there. With a difference of 5, an admin at level 3
  // gives 1 rather than -2, and GetMaxInvitationLevel() gives 8.
  return std::max(1, (admin ? admin->level : 1) - GetConfig().partyInvitationMaxLevelDiff);
}
int Party::GetMaxInvitationLevel() const {
  const Ref<Player> admin = GetAdminPlayer();
  return (admin ? admin->level : 1) + GetConfig().partyInvitationMaxLevelDiff;
}
// Both ends are included: an admin at level 10 and a difference of 5 let in 5 to 15.
bool Party::IsLevelOkForInvitation(int level) const {
  return level >= GetMinInvitationLevel() && level <= GetMaxInvitationLevel();
}

Room::Players RankedLobby::GetBotPlayers() const {
  return Filter(players, [](const Player& player) { return player.isBot; });
}
bool RankedLobby::IsBotMatch() const {
  // True when no human besides the signed-in user is left, which also holds for an empty list.
  return Filter(players, [](const Player& player) { return !player.isBot && !player.IsMe(); }).empty();
}
bool RankedLobby::IsMeFirstPlayer() const { return !players.empty() && players[0]->IsMe(); }

const GameMode* PublicRoom::GetGameMode() const { return matchOptions->GetGameMode(); }

// ---- Rows and invitations

std::string LobbyListItem::GetFlagName() const { return GetCountry() ? GetCountry()->flagName : ""; }
const MapSize* LobbyListItem::GetMapSize() const { return MapSize::GetById(mapSizeId); }
const MapMode* LobbyListItem::GetMapMode() const { return MapMode::GetById(mapModeId); }
const GameMode* LobbyListItem::GetGameMode() const { return GameMode::GetById(gameModeId); }

// The name is empty when GetCountry() gives null.
std::string PartyListItem::GetFlagName() const { return GetCountry() ? GetCountry()->flagName : ""; }

// Compares the two sides of the slash as text: "10/10" is full, "3/10" is not. A size without a
// slash never counts as full.
bool IsRoomFull(std::string_view size) {
  const size_t slash = size.find('/');
  return slash != size.npos && size.substr(0, slash) == size.substr(slash + 1);
}

std::string PublicRoomListItem::GetMatchTime() const {
  const int64_t seconds = met - ModelHooks::sNow();
  // Also covers a match past its end and a room without one, where met is 0 or less and the
  // difference is negative. From here on at least one minute is shown.
  if (seconds < 60) return GetText("ROOMS_FRAGMENT_AUTO_MATCH_EXTRA_TIME");
  char text[32];
  // Hours and minutes, with the seconds dropped: 3725 seconds give "01 : 02".
  std::snprintf(text, sizeof text, "%02d : %02d", int(seconds / 3600), int(seconds / 60 % 60));
  return text;
}
const GameMode* PublicRoomListItem::GetGameMode() const { return GameMode::GetById(gameModeId); }
const MapMode* PublicRoomListItem::GetMapMode() const { return MapMode::GetById(mapModeId); }

const GameMode* LobbyInvitation::GetGameMode() const { return GameMode::GetById(gameModeId); }
const MapMode* LobbyInvitation::GetMapMode() const { return MapMode::GetById(mapModeId); }
