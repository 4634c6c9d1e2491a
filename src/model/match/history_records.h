#pragma once

#include "model/match/records.h"
#include "model/record.h"

struct Character;
struct Item;
struct MatchRecordSnapshot;
struct ScoresData;
enum class RoomType : int;

// Matches of the past: the rows of a player's history, and the record that a replay plays back.

struct MatchHistoryUser : Record {
  RECORD(MatchHistoryUser)
  FIELD(int, userId)
  FIELD(Text, username)
  FIELD(bool, isBot)
  FIELD(int, result)  // 0 won, 1 lost, else drawn
  FIELD(Text, items)  // what the player had equipped, a JSON list of Item
  FIELD(Team, teamType)

  List<Ref<Item>> GetItems() const;
  Ref<Character> GetCharacter() const;
};

struct MatchHistoryItem : Record {
  RECORD(MatchHistoryItem)
  FIELD(int, id)
  FIELD(int64_t, createDate)  // Unix seconds
  FIELD(RoomType, type)
  FIELD(int, mapType)  // a MapType
  FIELD(List<Ref<Score>>, scores)
  FIELD(IntByTeam, teamPoints)
  FIELD(IntByTeam, teamRanks)
  FIELD(int, redTeamScore)  // of old matches, which have no scores
  FIELD(int, blueTeamScore)
  FIELD(bool, isReplayExist)
  FIELD(List<Ref<MatchHistoryUser>>, matchUsers)

  using Users = std::vector<Ref<MatchHistoryUser>>;
  using Players = std::vector<Ref<Player>>;

  const MapType* GetMapType() const;
  int GetResult(int userId) const;  // -1 for who wasn't there, like the ranks
  int GetPlayerRank(int userId) const;
  int GetRank(Team team) const;
  int GetScore(Team team) const;
  Users GetTeamUsers(Team team) const;
  Users GetTeamedUsers() const;
  // As the versus screen takes them.
  Players GetTeamPlayers(Team team) const;
  Players GetTeamedPlayers() const;
};

struct MatchRecordData : Record {
  RECORD(MatchRecordData)
  FIELD(int, version)
  FIELD(Ref<MatchOptions>, matchOptions)
  FIELD(List<Ref<Score>>, scores)
  FIELD(IntByTeam, teamPoints)
  FIELD(IntByTeam, teamRanks)
  FIELD(Text, playersJson)      // a JSON list of Player
  FIELD(Text, snapshotsBase64)  // a MatchRecordSnapshotList as bytes, gzipped

  // The players who took part; read from the record once.
  const List<Ref<Player>>& GetPlayers() const;
  List<Ref<Player>> GetTeamPlayers(Team team) const;
  List<Ref<Player>> GetFFATeamPlayers() const;
  Ref<Player> GetPlayerById(int playerId) const;
  // As they stood on the pitch.
  const std::vector<Ref<MatchPlayer>>& GetMatchPlayers() const;
  Ref<MatchPlayer> GetMatchPlayerById(int playerId) const;

  Ref<ScoresData> GetScoresData() const;
  IntByTeam GetScores(const MatchRecordSnapshot& snapshot) const;  // at that moment

 private:
  mutable List<Ref<Player>> mPlayers;
  mutable std::vector<Ref<MatchPlayer>> mMatchPlayers;
};
