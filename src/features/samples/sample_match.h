#pragma once

#include "features/samples/sample_world.h"

struct MapType;
struct MatchHistoryItem;
struct RankedLobby;
enum class RoomType : int;

// The first is me. They are shared out among the teams in turn.
List<Ref<Player>> MakeSamplePlayers(int count, int teamCount);

// A ranked match against bots on that map, as matchmaking forms it; I am in it.
Ref<RankedLobby> MakeSampleRankedLobby(const MapType& map);
// A match that is over; its id says how it ended.
Ref<MatchHistoryItem> MakeSamplePastMatch(int id, const MapType& map, RoomType type);
// Matchmaking has found it: what the mediator says then brings the match onto the screen.
void FindSampleMatch(const Ref<RankedLobby>& rankedLobby);

// With all teams before the kick-off, in the running activity: first the whole field, after some seconds what I see
// of it.
void CreateSampleMatch(const MapType& map);
