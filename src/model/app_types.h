#pragma once

#include "model/enumeration.h"
#include "model/hooks.h"
#include "model/named_enum.h"

// The descriptions are what the servers call the platforms.
#define DEVICE_TYPES(V, T)    \
  V(T, IOS, 1, "ios")         \
  V(T, ANDROID, 2, "android") \
  V(T, EDITOR, 3, "editor")
NAMED_ENUM(DeviceType, DEVICE_TYPES)

// The servers that a build talks to.
enum class EnvType : int { PROD = 0, TEST = 1, DEV = 2 };

enum class MaintenanceStatus : int { NONE = 0, FUTURE = 1, SOFT = 2, HARD = 3 };

// How far the first-run tutorial has come.
enum class TutorialState : int {
  CHARACTER = 2,
  CONTROLS = 3,
  KICK_1 = 4,
  KICK_2 = 5,
  END_OF_GAME_PLAY = 6,
  START_FIRST_MATCH = 7,
  DONE = 1000
};

// How finely the game is drawn: the share of the screen's own width and height.
#define RESOLUTION_TYPES(V, T)                                       \
  V(T, LOW, 1, "SETTINGS_FRAGMENT_RESOLUTION_TYPE_LOW", 0.5F)        \
  V(T, MEDIUM, 2, "SETTINGS_FRAGMENT_RESOLUTION_TYPE_MEDIUM", 0.75F) \
  V(T, HIGH, 3, "SETTINGS_FRAGMENT_RESOLUTION_TYPE_HIGH", 1.0F)

struct ResolutionType {
  ENUMERATION(ResolutionType, RESOLUTION_TYPES)
  int id;
  const char* displayNameKey;
  float coef;

  static const ResolutionType* GetById(int id) { return FindBy(&ResolutionType::id, id, HIGH); }
  std::string GetDisplayName() const { return GetText(displayNameKey); }
  static std::vector<std::string> GetAllDisplayNames() { return DisplayNamesOf<ResolutionType>(); }
};
ENUMERATION_ROWS(ResolutionType, RESOLUTION_TYPES)

struct CustomColor {
  float r = 0, g = 0, b = 0, a = 1;
};
