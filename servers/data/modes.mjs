// What is played on which sizes of pitch, by the modes' ids; `maps` are the ids of the smallest pitch, by the rules, after
// which the larger ones follow. See src/model/match/map_types.h.
export const MODES = [
  { name: 'Streetball', least: 1, most: 4, maps: [0, 100] },
  { name: 'Real Soccer', least: 4, most: 6, maps: [10, 13] },
  { name: 'Japan', least: 2, most: 8, isFFA: true, maps: [20, 30] },
  { name: 'League Field', least: 3, most: 6, maps: [40, 50] },
  { name: 'Heavy Ball', least: 1, most: 4, maps: [60, 70] },
  { name: 'Japan Elimination', least: 2, most: 8, isFFA: true, maps: [80, 90] },
  { name: 'Futsal', least: 1, most: 4, maps: [120, 131] },
];

// Of a room: everybody plays for themselves.
export const isFFA = ({ options }) => MODES[options.mapModeId].isFFA;

export const findMapType = ({ mapSizeId, mapModeId, gameModeId }) =>
  MODES[mapModeId].maps[gameModeId] + mapSizeId - MODES[mapModeId].least;
