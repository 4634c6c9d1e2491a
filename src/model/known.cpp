/*
 * Holds the one global store of what the device knows, and answers questions about it for the rest
 * of the program. The answers are worked out from the store at each call, so they follow whatever
 * was last written there. Where several rooms exist at once, the order in which they are asked
 * decides, and it isn't the same in every function. Missing data gives a null, a NONE value or
 * defaults; just the functions that need a signed-in player throw.
 */
#include "model/known.h"

#include <cmath>
#include <stdexcept>

#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/hooks.h"
#include "model/leagues/records.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/passes/records.h"
#include "model/rooms/records.h"
#include "model/shop/records.h"
#include "model/start/config_records.h"

Known known;

namespace {

User& GetSignedIn() {
  if (User* user = GetUser()) return *user;
  throw std::logic_error("nobody is signed in");
}

// The defaults are made once for each type and stay out of the store, so a later call sees the
// real record as soon as it has arrived. The reference to a real record lasts no longer than that
// record.
template <class T>
const T& OrDefaults(const Ref<T>& record) {
  static const T DEFAULTS;
  return record ? *record : DEFAULTS;
}

// Unlike OrDefaults this puts the new record into the store, so that changes made to it are found
// again by the next caller.
template <class T>
const Ref<T>& OrNew(Ref<T>& record) {
  if (!record) record = std::make_shared<T>();
  return record;
}

// A ranked lobby hides the party it was formed from. GetRoomType keeps the same order and must
// change with this.
Ref<Room> GetRoom() {
  if (known.rankedLobby) return known.rankedLobby;
  if (known.party) return known.party;
  if (known.lobby) return known.lobby;
  return known.publicRoom;
}

}  // namespace

template <>
const Catalogue<Box>& GetCatalogue() {
  return known.boxes;
}
template <>
const Catalogue<Country>& GetCatalogue() {
  return known.countries;
}
template <>
const Catalogue<Item>& GetCatalogue() {
  return known.items;
}
template <>
const Catalogue<League>& GetCatalogue() {
  return known.leagues;
}
template <>
const Catalogue<Offer>& GetCatalogue() {
  return known.offers;
}
template <>
const Catalogue<Pass>& GetCatalogue() {
  return known.passes;
}

template <>
Ref<Offer> FindInCatalogue(int id) {
  Ref<Offer> offer = known.offers.GetById(id);
  const User* user = GetUser();
  // With a minimum level of 5, a user of level 4 gets null and one of level 5 the offer. While
  // nobody is signed in, the level isn't checked.
  return offer && user && user->level < offer->minPlayerLevel ? nullptr : offer;
}

// ---- The player and the game

void ForgetPlayer() { static_cast<KnownOfPlayer&>(known) = {}; }

int GetMyPlayerId() { return GetSignedIn().id; }
Ref<Inventory> GetInventory() { return GetSignedIn().inventory; }
int64_t GetCurrentServerTime() {
  // Rounded down after adding, so that 1000.7 at boot and 5.6 of uptime give 1006.
  return known.serverTimeAtBoot ? int64_t(std::floor(*known.serverTimeAtBoot + ModelHooks::sUptime()))
                                : ModelHooks::sNow();
}
const Config& GetConfig() { return OrDefaults(known.config); }
const PlayerPowerConfig& GetPlayerPowerConfig() { return OrDefaults(known.playerPowerConfig); }
const Ref<UserSettings>& GetUserSettings() { return OrNew(known.userSettings); }
const Ref<AppSettings>& GetAppSettings() { return GetUserSettings()->appSettings; }
const Ref<UserPrefs>& GetUserPrefs() { return OrNew(known.userPrefs); }

// ---- Rooms

RoomType GetRoomType() {
  if (known.rankedLobby || known.party) return RoomType::RANKED;
  if (known.lobby) return RoomType::LOBBY;
  return known.publicRoom ? RoomType::PUBLIC : RoomType::NONE;
}

Ref<Player> GetMyPlayer() {
  const Ref<Room> room = GetRoom();
  return room ? room->GetMyPlayer() : nullptr;
}

Team GetMyTeam() {
  const Ref<Player> me = GetMyPlayer();
  return me ? me->team : Team::NONE;
}

std::optional<Team> GetMyTeamInChat() {
  // Comes first because a party alone is no match room: its member would otherwise answer with the
  // party's team while the ended match is still shown.
  if (known.endedMatchTeam && !GetMatchRoom()) return known.endedMatchTeam;
  const Ref<Player> me = GetMyPlayer();
  return me ? std::optional(me->team) : std::nullopt;
}

bool IsMeAdmin() {
  const Ref<Player> me = GetMyPlayer();
  return me && me->isAdmin;
}

bool IsMeReferee() {
  const Ref<Player> me = GetMyPlayer();
  return me && me->isReferee;
}

Ref<Room> GetMatchRoom() {
  // A party without its ranked lobby gives null even if there is a lobby or public room as well.
  const bool isInPartyAlone = known.party && !known.rankedLobby;
  return isInPartyAlone ? nullptr : GetRoom();
}

Ref<GameServer> GetGameServer() {
  if (known.rankedLobby) return known.rankedLobby->gameServer;
  if (known.lobby) return known.lobby->gameServer;
  return known.publicRoom ? known.publicRoom->gameServer : nullptr;
}

Room::Players GetPlayers() {
  const Ref<Room> room = GetMatchRoom();
  return room ? Room::Players(room->players) : Room::Players();
}

Room::Players GetTeamPlayers(Team team) {
  // The team is ignored here, and the players are the party's, not the ranked lobby's.
  if (GetRoomType() == RoomType::RANKED)
    return known.party ? Room::Players(known.party->players) : Room::Players();
  if (known.lobby) return known.lobby->GetTeamPlayers(team);
  return known.publicRoom ? known.publicRoom->GetTeamPlayers(team) : Room::Players();
}

Ref<Player> GetPlayerById(int playerId) {
  // Just the first room that exists is asked, and the party not at all. Unlike in GetRoom, the
  // lobby comes before the ranked lobby.
  if (known.lobby) return known.lobby->GetPlayerById(playerId);
  if (known.rankedLobby) return known.rankedLobby->GetPlayerById(playerId);
  return known.publicRoom ? known.publicRoom->GetPlayerById(playerId) : nullptr;
}

// ---- The match

Ref<MatchOptions> GetMatchOptions() { return known.match ? known.match->options : nullptr; }
const GameState* GetGameState() { return known.match ? known.match->GetGameState() : GameState::NONE; }
Team GetGameStateTeam() { return known.match ? known.match->gameStateTeam : Team::NONE; }
GamePlayState GetGamePlayState() { return known.match ? known.match->gamePlayState : GamePlayState::NONE; }

bool IsPlayingInGameServer() {
  if (known.rankedLobby) return known.rankedLobby->isPlayingInGameServer;
  return known.lobby || known.publicRoom;
}

// Not the opposite of IsPlayingInGameServer: without any room both are false.
bool IsPlayingInLocal() { return known.rankedLobby && !known.rankedLobby->isPlayingInGameServer; }
