// From no league through three steps each of five leagues, 100 trophies a step.
export const LEAGUES = Array.from({ length: 16 }, (_, index) => ({
  id: index + 1,
  priority: index + 1,
  minTrophy: 100 * index,
  maxTrophy: index === 15 ? 1000000 : 100 * index + 99,
  isSubLeague: index > 0,
}));
export const findLeague = (trophy) => LEAGUES.findLast((league) => league.minTrophy <= trophy);

// From a level to the next.
export const getNextLevelExperience = (level) => 100 + 50 * (level - 1);
