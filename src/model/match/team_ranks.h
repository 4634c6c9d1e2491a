#pragma once

#include "model/match/types.h"
#include "model/values.h"

// The only team of rank 1; none when several share it.
inline Team GetWinnerOf(const Map<Team, int>& teamRanks) {
  Team winner = Team::NONE;
  for (const auto& [team, rank] : teamRanks) {
    if (rank != 1) continue;
    if (winner != Team::NONE) return Team::NONE;
    winner = team;
  }
  return winner;
}
