#pragma once

#include "model/enumeration.h"
#include "model/named_enum.h"

// The side a player plays on. In free-for-all modes everyone is a side of their own, from RED to TEAM_16.
#define TEAMS(V, T) \
  V(T, NONE, 0)     \
  V(T, RED, 1)      \
  V(T, BLUE, 2)     \
  V(T, TEAM_3, 3)   \
  V(T, TEAM_4, 4)   \
  V(T, TEAM_5, 5)   \
  V(T, TEAM_6, 6)   \
  V(T, TEAM_7, 7)   \
  V(T, TEAM_8, 8)   \
  V(T, TEAM_9, 9)   \
  V(T, TEAM_10, 10) \
  V(T, TEAM_11, 11) \
  V(T, TEAM_12, 12) \
  V(T, TEAM_13, 13) \
  V(T, TEAM_14, 14) \
  V(T, TEAM_15, 15) \
  V(T, TEAM_16, 16)
NAMED_ENUM(Team, TEAMS)

// The kick and sprint buttons as a player's input carries them; UP is released.
enum class KickState : int { UP = 1, KICK = 2, POWER_KICK = 3 };
enum class SprintState : int { UP = 0, DOWN = 1 };

// Whether a running match is paused.
#define GAME_PLAY_STATES(V, T) \
  V(T, NONE, 0, "NULL")        \
  V(T, RESUMED, 1)             \
  V(T, RESUMING, 2)            \
  V(T, PAUSED, 3)
NAMED_ENUM(GamePlayState, GAME_PLAY_STATES)

// Reports call them by their descriptions.
#define ROOM_TYPES(V, T) V(T, NONE, -1, "NULL") V(T, PUBLIC, 0) V(T, RANKED, 1) V(T, LOBBY, 2)
NAMED_ENUM(RoomType, ROOM_TYPES)

// What a match is doing. SANTRA is the kick-off.
#define GAME_STATES(V, T)   \
  V(T, NONE, 0, "NULL")     \
  V(T, IDLE, 1)             \
  V(T, WAITING_TO_START, 2) \
  V(T, COUNTDOWN, 3)        \
  V(T, STARTING, 4)         \
  V(T, SANTRA, 5)           \
  V(T, PLAYING, 6)          \
  V(T, GOAL, 7)             \
  V(T, WIN, 8)              \
  V(T, TIME_IS_OVER, 9)     \
  V(T, TOUCH, 10)           \
  V(T, OUT, 11)             \
  V(T, CORNER, 12)

struct GameState {
  ENUMERATION(GameState, GAME_STATES)
  int id;
  const char* displayName = name;

  static const GameState* GetById(int id) { return FindBy(&GameState::id, id, IDLE); }
  bool IsEndOfMatch() const { return this == WIN || this == TIME_IS_OVER; }
  // A dead ball that restarts play.
  bool IsTouchOrOutOrCorner() const { return this == TOUCH || this == OUT || this == CORNER; }
};
ENUMERATION_ROWS(GameState, GAME_STATES)

// The shout wheel of a match: a value's name is its place on the wheel, its key the shouted text.
#define SHOUT_TYPES(V, T)         \
  V(T, CENTER, 1, "SHOUT_PASS")   \
  V(T, UP, 2, "SHOUT_YOU_GET_IT") \
  V(T, DOWN, 3, "SHOUT_I_GOT_IT") \
  V(T, LEFT, 4, "SHOUT_DEFENCE")  \
  V(T, RIGHT, 5, "SHOUT_PRESS")

struct ShoutType {
  ENUMERATION(ShoutType, SHOUT_TYPES)
  int id;
  const char* displayTextKey;

  static const ShoutType* GetById(int id) { return FindBy(&ShoutType::id, id); }
};
ENUMERATION_ROWS(ShoutType, SHOUT_TYPES)

// The physics layers of the pitch's objects. An area that keeps one side out carries the locker layer.
enum class GameObjectLayer : int {
  DEFAULT = 0,
  BALL = 8,
  RED_PLAYER = 9,
  BLUE_PLAYER = 10,
  PLAYER_AREA = 11,
  BALL_AREA = 12,
  GOAL_LINE = 13,
  RED_PLAYER_LOCKER = 14,
  BLUE_PLAYER_LOCKER = 15
};

// The tags by which the pitch's objects know each other on contact.
struct GameObjectTag {
  static constexpr char BALL[] = "Ball";
  static constexpr char PLAYER[] = "Player";
  static constexpr char GOAL_POST[] = "GoalPost";
  static constexpr char GOAL_WALL[] = "GoalWall";
  static constexpr char RED_PRESSURE_AREA[] = "RedPressureArea";
  static constexpr char BLUE_PRESSURE_AREA[] = "BluePressureArea";
  static constexpr char BALL_AREA_WALL[] = "BallAreaWall";
};
