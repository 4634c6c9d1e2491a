#pragma once

#include "model/catalogue.h"
#include "model/record.h"

struct Country;
struct GameMode;
struct MapMode;
struct MapSize;
struct MatchOptions;
struct Player;
enum class Team : int;

// The rooms that players meet in, the rows of their browsers, and invitations to them.

// A region of game servers, with the device's own measurements.
struct Zone : Record {
  RECORD(Zone)
  FIELD(int, id)
  FIELD(Text, name)
  FIELD(double, lat)  // degrees
  FIELD(double, lon)
  FIELD(Text, machineIp)
  FIELD(bool, isSelectedForLobby)
  FIELD(bool, isSelectedForParty)
  FIELD(List<int>, pings, EMPTY)  // ms
  FIELD(int, avgPing, -1)         // ms; -1 until measured
  FIELD(int, distance, -1)        // km; -1 until computed

  bool operator==(const Zone& other) const { return id == other.id; }

  // Takes the measurements that succeeded; a failed one is -1.
  void SetPings(const std::vector<int>& measured);
  int CalculateAvgPing() const;
  int GetDistance();  // from the signed-in user; -1 while that is unknown
};

struct GameServer : Record {
  RECORD(GameServer)
  FIELD(Text, publicIp)
  FIELD(Text, localIp)  // for devices in the server's own network
  FIELD(int, port)
  FIELD(int, version)
  FIELD(double, machineLat)  // degrees
  FIELD(double, machineLon)
  FIELD(Text, machineZoneName)
  FIELD(Text, joinToken)  // proves to the server who I am
};

// What party, lobby and public room have in common: the players who are together there.
struct Room : Record {
  RECORD(Room)
  FIELD(Text, id)
  FIELD(List<Ref<Player>>, players)
  Ref<Player> myPlayer;  // see GetMyPlayer

  using Players = std::vector<Ref<Player>>;

  // The signed-in user's own entry, kept once it is found; null when they are no member.
  Ref<Player> GetMyPlayer();
  Ref<Player> GetPlayerById(int playerId) const;
  Ref<Player> GetAdminPlayer() const;
  // In the order of the list, as in all that follows.
  Players GetTeamPlayers(Team team) const;
  Players GetTeamedPlayers() const;                      // whoever is on a side
  int GetPlayerIndexInTeam(const Player& player) const;  // -1 when not there

  void AddPlayer(const Ref<Player>& player) { players.push_back(player); }
  void RemovePlayerById(int playerId);
  void RemovePlayer(const Player& player);
};

// A custom lobby.
struct Lobby : Room {
  RECORD(Lobby)
  FIELD(Text, matchId)
  FIELD(Text, name)
  FIELD(Text, password)
  FIELD(Ref<MatchOptions>, matchOptions)
  FIELD(Ref<GameServer>, gameServer)  // none until one is dedicated
  FIELD(Ref<Zone>, zone)
  FIELD(Text, gameServerZone)

  Players GetTeamPlayers(Team team) const;  // substitutes last
  const MapSize* GetMapSize() const;
  const MapMode* GetMapMode() const;
  const GameMode* GetGameMode() const;
};

// Players who look for ranked matches together.
struct Party : Room {
  RECORD(Party)
  FIELD(Text, password)
  FIELD(int, minTrophy)

  // Of those who aren't the signed-in user; null beyond the last.
  Ref<Player> GetOtherPlayer(int index) const;

  // The levels of the players who may be invited, by the admin's own.
  int GetMinInvitationLevel() const;
  int GetMaxInvitationLevel() const;
  bool IsLevelOkForInvitation(int level) const;
};

// Everyone in one ranked match, bots included.
struct RankedLobby : Room {
  RECORD(RankedLobby)
  FIELD(Text, matchId)
  FIELD(Ref<MatchOptions>, matchOptions)
  FIELD(Ref<GameServer>, gameServer)  // none until one is dedicated
  FIELD(bool, isPlayingInGameServer)  // else the device plays the match itself
  FIELD(Text, gameServerZone)

  Players GetBotPlayers() const;
  bool IsBotMatch() const;  // nobody but bots is there besides the signed-in user
  bool IsMeFirstPlayer() const;
};

// A room that plays one match after another.
struct PublicRoom : Room {
  RECORD(PublicRoom)
  FIELD(Text, name)
  FIELD(Ref<GameServer>, gameServer)
  FIELD(Ref<MatchOptions>, matchOptions)
  FIELD(Text, gameServerZone)

  const GameMode* GetGameMode() const;
};

// Rows of the browsers.

bool IsRoomFull(std::string_view size);  // as the browsers show it: "8/8"

struct LobbyListItem : Record {
  RECORD(LobbyListItem)
  FIELD(Text, id)
  FIELD(Text, name)
  FIELD(Text, pass)  // not empty when a password is asked for
  FIELD(Text, zone)
  FIELD(double, lat)
  FIELD(double, lon)
  FIELD(Text, size)    // as shown
  FIELD(int, country)  // its id
  FIELD(int, mapSizeId)
  FIELD(int, mapModeId)
  FIELD(int, gameModeId)
  FIELD(bool, isInMatch)
  FIELD(int, distance)

  bool IsPasswordExists() const { return !pass.empty(); }
  Ref<Country> GetCountry() const { return mCountry.Get(country); }
  std::string GetFlagName() const;
  const MapSize* GetMapSize() const;
  const MapMode* GetMapMode() const;
  const GameMode* GetGameMode() const;

 private:
  CatalogueEntry<Country> mCountry;
};

struct PartyListItem : Record {
  RECORD(PartyListItem)
  FIELD(Text, id)
  FIELD(Text, players)  // as shown
  FIELD(Text, pass)     // not empty when a password is asked for
  FIELD(Text, zone)
  FIELD(Text, name)
  FIELD(double, lat)
  FIELD(double, lon)
  FIELD(Text, size)    // as shown
  FIELD(int, country)  // its id
  FIELD(int, avgTrophy)
  FIELD(int, minTrophy)
  FIELD(int, distance)

  bool IsPasswordExists() const { return !pass.empty(); }
  Ref<Country> GetCountry() const { return mCountry.Get(country); }
  std::string GetFlagName() const;

 private:
  CatalogueEntry<Country> mCountry;
};

struct PublicRoomListItem : Record {
  RECORD(PublicRoomListItem)
  FIELD(Text, id)
  FIELD(Text, name)
  FIELD(Text, size)  // "3/10"
  FIELD(int, met)    // when the running match ends, Unix seconds; 0 or less without one
  FIELD(int, gameModeId)
  FIELD(int, mapModeId)

  bool IsMatchPlaying() const { return met > 0; }
  bool IsEmpty() const { return size.starts_with("0/"); }
  bool IsFull() const { return IsRoomFull(size); }
  std::string GetMatchTime() const;  // what is left of it: "01 : 02", hours and minutes
  const GameMode* GetGameMode() const;
  const MapMode* GetMapMode() const;
};

struct LobbyInvitation : Record {
  RECORD(LobbyInvitation)
  FIELD(Text, id)
  FIELD(Text, lobbyId)
  FIELD(int, gameModeId)
  FIELD(int, mapModeId)
  FIELD(Ref<Player>, senderPlayer)

  const GameMode* GetGameMode() const;
  const MapMode* GetMapMode() const;
};

struct PartyInvitation : Record {
  RECORD(PartyInvitation)
  FIELD(Text, id)
  FIELD(Text, partyId)
  FIELD(Ref<Player>, senderPlayer)
};
