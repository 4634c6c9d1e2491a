#pragma once

#include "model/values.h"

struct Player;
enum class Team : int;

// What rooms and the ends of matches ask their lists of players. Of a list that is null the answer is null, too.
using PlayerList = List<Ref<Player>>;

PlayerList FilterByTeam(const PlayerList& players, Team team);
PlayerList FilterPlaying(const PlayerList& players);  // whoever is on a side
PlayerList PutSubstitutesLast(PlayerList players);
Ref<Player> FindSignedIn(const PlayerList& players);  // null when the user is not among them
