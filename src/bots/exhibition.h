#pragma once

#include <cstdint>

#include "model/match/history_records.h"

struct MapType;

// A match of bots for whoever wants to watch one: its record, from the kick-off to the celebration. The players are as many
// as the map takes, with their ids and teams.
Ref<MatchRecordData> PlayExhibition(const MapType& map, const List<Ref<Player>>& players, int seconds,
                                    uint64_t seed);
