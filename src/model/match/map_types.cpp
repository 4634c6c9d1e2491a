#include "model/match/map_types.h"

std::vector<std::string> MapSize::GetAllDisplayNames(int idLimit) {
  std::vector<std::string> names;
  for (const MapSize* size : ALL) {
    if (size->id <= idLimit) names.push_back(size->displayName);
  }
  return names;
}

std::vector<std::string> MapMode::GetAllDisplayNames() {
  std::vector<std::string> names;
  for (const MapMode* mode : ALL) names.push_back(mode->displayName);
  return names;
}

std::string MapMode::GetNameWith(const GameMode* rules) const {
  return displayName + (rules ? " " + rules->GetDisplayName() : "");
}

const MapSize* MapMode::GetMinMapSize() const {
  const MapType* first = FindBy(&MapType::mapMode, this);
  return first ? first->mapSize : nullptr;
}

const MapSize* MapMode::GetMaxMapSize() const {
  const std::vector<const MapType*> maps = MapType::GetAllByMapMode(this);
  return maps.empty() ? nullptr : maps.back()->mapSize;
}

const MapType* MapType::Get(const MapSize* mapSize, const MapMode* mapMode, const GameMode* gameMode) {
  for (const MapType* map : ALL) {
    if (map->mapSize == mapSize && map->mapMode == mapMode && map->gameMode == gameMode) return map;
  }
  return nullptr;
}

std::vector<const MapType*> MapType::GetAllByMapMode(const MapMode* mapMode) {
  std::vector<const MapType*> maps;
  for (const MapType* map : ALL) {
    if (map->mapMode == mapMode) maps.push_back(map);
  }
  return maps;
}
