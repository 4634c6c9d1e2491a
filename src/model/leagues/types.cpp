#include "model/leagues/types.h"

std::vector<const LeagueType*> LeagueType::GetAllMainLeagueTypes() {
  std::vector<const LeagueType*> leagues;
  for (const LeagueType* league : ALL) {
    if (league->id == -1) leagues.push_back(league);
  }
  return leagues;
}

const LeagueType* LeagueType::GetSubLeagueType(int subLeagueIndex) const {
  for (const LeagueType* league : ALL) {
    if (league->mainLeagueIndex == mainLeagueIndex && league->subLeagueIndex == subLeagueIndex) return league;
  }
  return nullptr;
}
