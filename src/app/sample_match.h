#pragma once

#include <string>

#include "model/values.h"

class BaseActivity;
class Node;
struct MapType;
struct RankedLobby;

// The samples' player, with a hero of medium strength.
void SignInSamplePlayer();

// Plays a little in a scene of which a picture is taken, if there is something to play.
void PlaySampleInput(const std::string& scene);

// A ranked match against bots on that map, as matchmaking forms it; I am in it.
Ref<RankedLobby> MakeSampleRankedLobby(const MapType& map);
// Matchmaking has found it: what the mediator says then brings the match onto the screen.
void FindSampleMatch(const Ref<RankedLobby>& rankedLobby);

// A map by the name of its template (LeagueMapX5) or of its type (FUTSAL_EQUAL_1V1), with both teams before the
// kick-off: first the whole field, after some seconds what I see of it. Null when there is no such map.
Node* CreateSampleMatch(const std::string& map, BaseActivity& activity);
