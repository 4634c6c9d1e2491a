// What is played on which sizes of pitch, by the modes' ids: see src/model/match/map_types.h.
export const MODES = [
  { name: 'Streetball', least: 1, most: 4 },
  { name: 'Real Soccer', least: 4, most: 6 },
  { name: 'Japan', least: 2, most: 8, isFFA: true },
  { name: 'League Field', least: 3, most: 6 },
  { name: 'Heavy Ball', least: 1, most: 4 },
  { name: 'Japan Elimination', least: 2, most: 8, isFFA: true },
  { name: 'Futsal', least: 1, most: 4 },
];

// Of a room: everybody plays for themselves.
export const isFFA = ({ options }) => MODES[options.mapModeId].isFFA;
