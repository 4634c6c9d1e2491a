#pragma once

#include "model/enumeration.h"

// The sounds of the game: file, the sound's own volume, which the files in assets/sounds are levelled for, and
// what is special about it.
#define AUDIO_TYPES(V, T)                                                 \
  V(T, BUTTON_CLICK, "button_click", 0.25f, T::NATIVE)                    \
  V(T, POPUP_OPEN, "popup_open", 0.25f, T::NATIVE)                        \
  V(T, DIALOG_OPEN, "dialog_open", 0.25f, T::NATIVE)                      \
  V(T, JOIN_ROOM, "join_room", 0.1f)                                      \
  V(T, LEFT_ROOM, "left_room", 0.1f)                                      \
  V(T, LOBBY, "lobby", 0.25f, T::LOOP)                                    \
  V(T, GAME_LOOP, "game_loop", 0.3f, T::LOOP | T::MUSIC)                  \
  V(T, PURCHASE, "purchase", 0.25f, T::NATIVE)                            \
  V(T, CLAIM, "claim", 0.2f, T::NATIVE)                                   \
  V(T, PACK_TEARING, "pack_tearing", 1.0f, T::NATIVE)                     \
  V(T, REWARD_CLAIM, "reward_claim", 1.0f, T::NATIVE)                     \
  V(T, CARD_OPEN, "card_open", 0.5f, T::NATIVE)                           \
  V(T, CARD_COUNTER, "card_counter", 1.0f, T::NATIVE)                     \
  V(T, COIN_COUNTER, "coin_counter", 1.0f, T::NATIVE)                     \
  V(T, HERO_EQUIP, "hero_equip", 1.0f, T::NATIVE)                         \
  V(T, ACCESSORY_EQUIP, "accessory_equip", 1.0f, T::NATIVE)               \
  V(T, ACCESSORY_UNEQUIP, "accessory_unequip", 1.0f, T::NATIVE)           \
  V(T, HERO_UPGRADE, "hero_upgrade", 1.0f, T::NATIVE)                     \
  V(T, LEAGUE_UP, "league_up", 1.0f, T::NATIVE)                           \
  V(T, LEVEL_UP, "level_up", 1.0f, T::NATIVE)                             \
  V(T, SEASON_OVER, "season_over", 1.0f, T::NATIVE)                       \
  V(T, SLOT_DROP, "slot_drop", 1.0f, T::NATIVE)                           \
  V(T, EMOJI, "emoji", 1.0f, T::NATIVE)                                   \
  V(T, HERO_UPGRADE_STAR, "hero_upgrade_star", 1.0f, T::NATIVE)           \
  V(T, BOX_OPEN, "box_open", 1.0f, T::NATIVE)                             \
  V(T, SCORE, "score", 0.5f)                                              \
  V(T, MATCH_START, "whistle_start", 0.3f)                                \
  V(T, SANTRA, "whistle_santra", 0.3f)                                    \
  V(T, MATCH_END, "whistle_end", 0.2f)                                    \
  V(T, STADIUM_CROWD, "stadium_crowd", 1.0f, T::LOOP)                     \
  V(T, BALL_HIT_WALL, "ball_hit_wall", 0.5f, T::NATIVE)                   \
  V(T, PLAYER_SPRINT, "player_sprint", 0.1f, T::NATIVE)                   \
  V(T, OPPONENT_PRESSURE_1, "opponent_pressure_1", 0.1f, T::LOOP, 0.001f) \
  V(T, OPPONENT_PRESSURE_2, "opponent_pressure_2", 0.2f, T::LOOP, 0.001f) \
  V(T, MISSED_GOAL_REACTION, "missed_goal_reaction", 1.0f)                \
  V(T, HIT_GOAL_POST_FAST, "hit_goal_post_fast", 1.0f, T::NATIVE)         \
  V(T, HIT_GOAL_POST_MEDIUM, "hit_goal_post_medium", 1.0f, T::NATIVE)     \
  V(T, HIT_GOAL_POST_SLOW, "hit_goal_post_slow", 1.0f, T::NATIVE)         \
  V(T, KICK, "kick", 0.5f, T::NATIVE)                                     \
  V(T, POWER_KICK, "power_kick", 0.5f, T::NATIVE)

struct AudioType {
  enum Trait : int {
    NATIVE = 1,  // short and frequent: phones play it at once, and over itself
    LOOP = 2,    // goes on until it is stopped, and fades in and out
    MUSIC = 4,   // follows the music setting, all others that of the effects
  };
  ENUMERATION(AudioType, AUDIO_TYPES)
  const char* fileName;
  float volume;
  int traits = 0;
  float fadeSpeed = 0.005f;  // a frame

  bool IsNative() const { return traits & NATIVE; }
  bool IsLoop() const { return traits & LOOP; }
  bool IsFade() const { return IsLoop(); }
  bool IsMusic() const { return traits & MUSIC; }
};
ENUMERATION_ROWS(AudioType, AUDIO_TYPES)
