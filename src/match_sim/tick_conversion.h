#pragma once

#include "match_sim/match_world.h"

struct PlayerInput;
struct PlayerPower;
struct Snapshot;

// Between what the simulation calculates with and the records that travel.

SimPower ToSimPower(const PlayerPower& power);

SimInput ToSimInput(const PlayerInput& input);
Ref<PlayerInput> ToPlayerInput(const SimInput& input, int playerId);

Ref<Snapshot> ToSnapshot(const MatchWorld& world);
// Leaves areas and touches empty: no snapshot knows them. Players without an input are left out.
void ReadSnapshot(const Snapshot& snapshot, MatchState* state);
