#pragma once

#include "model/enumeration.h"
#include "model/hooks.h"

// The kind of a catalogue item.
enum class ItemType : int {
  NONE = -1,
  GEM = 0,
  COIN = 1,
  CASH = 2,
  NO_ADS = 7,
  BOOSTER_EXP_2X = 8,
  BOOSTER_TROPHY_2X = 9,
  BOOSTER_PASS_2X = 10,
  EMOJI = 12,
  CLUB_BADGE = 18,
  SKIN = 19,
  SKIN_BASE = 20,
  SKIN_BORDER = 21,
  SKIN_AVATAR = 22,
  SKIN_PRE_DESIGNED = 23,
  BALL_TRAIL = 48,
  BALL = 49,
  GOAL_CELEBRATION = 63,
  CLUB_BADGE_BASE = 70,
  CLUB_BADGE_BORDER = 71,
  CLUB_BADGE_AVATAR = 72,
  GOAL_EMOJI = 73,
  GOAL_EXPLOSION = 74,
  HERO = 75,
  ACCESSORY = 76,
  HERO_CARD = 77,
  ACCESSORY_CARD = 78,
  SCORE_BANNER = 92
};

enum class AccessoryType : int { COLLAR = 1, GLASSES = 2 };

// The tabs of the inventory screen.
enum class InventoryTabType : int {
  EMOJI = 0,
  GOAL_EMOJI = 1,
  BALL = 2,
  BALL_TRAIL = 3,
  GOAL_CELEBRATION = 4,
  GOAL_EXPLOSION = 5,
  SCORE_BANNER = 6
};

// The places of the emoji wheel.
enum class EmojiSlotType : int { NONE = 0, CENTER = 1, LEFT = 2, RIGHT = 3, UP = 4, DOWN = 5 };

// The emoji families.
#define EMOJI_TYPES(V, T)                          \
  V(T, NONE, -1, "NULL")                           \
  V(T, ANGRY, 1, "EMOJI_ANGRY")                    \
  V(T, COOL, 2, "EMOJI_COOL")                      \
  V(T, LOL, 3, "EMOJI_LOL")                        \
  V(T, SHOCKED, 4, "EMOJI_SHOCKED")                \
  V(T, SAD, 5, "EMOJI_SAD")                        \
  V(T, LIME, 6, "EMOJI_LIME")                      \
  V(T, TEXT, 7, "EMOJI_TEXT")                      \
  V(T, PEPE, 8, "EMOJI_PEPE")                      \
  V(T, ANIMATED_PEPE, 9, "EMOJI_ANIMATED_PEPE")    \
  V(T, ANIMATED_FUNNY, 10, "EMOJI_ANIMATED_FUNNY") \
  V(T, MOAI, 11, "EMOJI_MOAI")                     \
  V(T, TROLLFACE, 12, "EMOJI_TROLLFACE")           \
  V(T, SANTA, 13, "EMOJI_SANTA")

struct EmojiType {
  ENUMERATION(EmojiType, EMOJI_TYPES)
  int id;
  const char* displayStringKey;

  static const EmojiType* GetById(int id) { return FindBy(&EmojiType::id, id); }
  std::string GetDisplayName() const { return GetText(displayStringKey); }
};
ENUMERATION_ROWS(EmojiType, EMOJI_TYPES)

// The reward boxes.
#define BOX_TYPES(V, T)        \
  V(T, NONE, -1, "")           \
  V(T, COMMON, 100, "box_1")   \
  V(T, UNCOMMON, 101, "box_2") \
  V(T, RARE, 102, "box_3")     \
  V(T, EPIC, 103, "box_4")     \
  V(T, LEGENDARY, 104, "box_5")

struct BoxType {
  ENUMERATION(BoxType, BOX_TYPES)
  int id;
  const char* spriteName;

  static const BoxType* GetById(int id) { return FindBy(&BoxType::id, id); }
  std::string GetSpriteName(bool isLocked) const {
    return std::string(spriteName) + (isLocked ? "_locked" : "_unlocked");
  }
};
ENUMERATION_ROWS(BoxType, BOX_TYPES)
