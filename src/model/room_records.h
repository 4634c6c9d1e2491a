#pragma once

#include "model/record.h"

struct MatchOptions;
struct Player;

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
};

// A custom lobby.
struct Lobby : Record {
  RECORD(Lobby)
  FIELD(Text, id)
  FIELD(Text, matchId)
  FIELD(Text, name)
  FIELD(Text, password)
  FIELD(Ref<MatchOptions>, matchOptions)
  FIELD(List<Ref<Player>>, players)
  FIELD(Ref<GameServer>, gameServer)  // none until one is dedicated
  FIELD(Ref<Zone>, zone)
  FIELD(Text, gameServerZone)
  Ref<Player> myPlayer;  // the signed-in user's entry in `players`
};

// Players who look for ranked matches together.
struct Party : Record {
  RECORD(Party)
  FIELD(Text, id)
  FIELD(List<Ref<Player>>, players)
  FIELD(Text, password)
  FIELD(int, minTrophy)
  Ref<Player> myPlayer;  // the signed-in user's entry in `players`
};

// Everyone in one ranked match, bots included.
struct RankedLobby : Record {
  RECORD(RankedLobby)
  FIELD(Text, id)
  FIELD(Text, matchId)
  FIELD(List<Ref<Player>>, players)
  FIELD(Ref<MatchOptions>, matchOptions)
  FIELD(Ref<GameServer>, gameServer)  // none until one is dedicated
  FIELD(bool, isPlayingInGameServer)  // else the device plays the match itself
  FIELD(Text, gameServerZone)
  Ref<Player> myPlayer;  // the signed-in user's entry in `players`
};

// A room that plays one match after another.
struct PublicRoom : Record {
  RECORD(PublicRoom)
  FIELD(Text, id)
  FIELD(Text, name)
  FIELD(List<Ref<Player>>, players)
  FIELD(Ref<GameServer>, gameServer)
  FIELD(Ref<MatchOptions>, matchOptions)
  FIELD(Text, gameServerZone)
  Ref<Player> myPlayer;  // the signed-in user's entry in `players`
};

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
};

struct PublicRoomListItem : Record {
  RECORD(PublicRoomListItem)
  FIELD(Text, id)
  FIELD(Text, name)
  FIELD(Text, size)  // "3/10"
  FIELD(int, met)    // when the running match ends, Unix seconds; 0 or less without one
  FIELD(int, gameModeId)
  FIELD(int, mapModeId)
};

struct LobbyInvitation : Record {
  RECORD(LobbyInvitation)
  FIELD(Text, id)
  FIELD(Text, lobbyId)
  FIELD(int, gameModeId)
  FIELD(int, mapModeId)
  FIELD(Ref<Player>, senderPlayer)
};

struct PartyInvitation : Record {
  RECORD(PartyInvitation)
  FIELD(Text, id)
  FIELD(Text, partyId)
  FIELD(Ref<Player>, senderPlayer)
};
