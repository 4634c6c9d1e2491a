#pragma once

#include "model/enumeration.h"
#include "model/hooks.h"

// The league ladder: five main leagues of three sub-leagues each, AMATEUR with AMATEUR_1 to AMATEUR_3 and
// so on. Players stand in sub-leagues, so only these have ids of their own.
#define LEAGUE(V, T, NAME, index, firstId, icon, color)                                                \
  V(T, NAME, -1, index, 0, "LEAGUE_TYPE_" #NAME, "league_" icon, "", color)                            \
  V(T, NAME##_1, firstId, index, 1, "LEAGUE_TYPE_" #NAME, "league_" icon, "sub_league_" icon "_1")     \
  V(T, NAME##_2, firstId + 1, index, 2, "LEAGUE_TYPE_" #NAME, "league_" icon, "sub_league_" icon "_2") \
  V(T, NAME##_3, firstId + 2, index, 3, "LEAGUE_TYPE_" #NAME, "league_" icon, "sub_league_" icon "_3")
#define LEAGUE_TYPES(V, T)                                         \
  V(T, NO_LEAGUE, 1, -1, 0, "LEAGUE_TYPE_NULL", "", "", "#FFFFFF") \
  LEAGUE(V, T, AMATEUR, 0, 2, "amateur", "#FFA9A5")                \
  LEAGUE(V, T, YOUTH, 1, 5, "youth", "#CED5FF")                    \
  LEAGUE(V, T, PROFESSIONAL, 2, 8, "professional", "#FFEA7C")      \
  LEAGUE(V, T, SUPER, 3, 11, "super", "#79E5FF")                   \
  LEAGUE(V, T, CHAMPIONS, 4, 14, "champions", "#FB80FF")

struct LeagueType {
  ENUMERATION(LeagueType, LEAGUE_TYPES)
  int id;
  int mainLeagueIndex;  // along the ladder from 0; -1 without a league
  int subLeagueIndex;   // 1 to 3; 0 for a main league
  const char* nameStringKey;
  const char* icon;
  const char* subLeagueIcon = "";
  const char* nameColor = "";  // of main leagues

  static const LeagueType* GetById(int id) { return FindBy(&LeagueType::id, id, NO_LEAGUE); }
  // The main league of that rung, which comes before its sub-leagues.
  static const LeagueType* GetByMainLeagueIndex(int index) {
    return FindBy(&LeagueType::mainLeagueIndex, index, NO_LEAGUE);
  }
  static std::vector<const LeagueType*> GetAllMainLeagueTypes();

  std::string GetName() const { return GetText(nameStringKey); }
  std::string GetIcon(bool isHighRes) const { return std::string(icon) + (isHighRes ? "_512" : "_128"); }
  const LeagueType* GetMainLeagueType() const { return GetByMainLeagueIndex(mainLeagueIndex); }
  // The league of the same rung with that index; none when there is none.
  const LeagueType* GetSubLeagueType(int subLeagueIndex) const;
};
ENUMERATION_ROWS(LeagueType, LEAGUE_TYPES)
#undef LEAGUE

// The badges of the trophy road: nine families of three tiers, NOOB_1 to NOOB_3 and so on.
#define BADGE(V, T, NAME, firstId, icon)                                      \
  V(T, NAME##_1, firstId, 1, "TROPHY_BADGE_" #NAME, "trophy_badge_" icon)     \
  V(T, NAME##_2, firstId + 1, 2, "TROPHY_BADGE_" #NAME, "trophy_badge_" icon) \
  V(T, NAME##_3, firstId + 2, 3, "TROPHY_BADGE_" #NAME, "trophy_badge_" icon)
#define TROPHY_BADGE_TYPES(V, T)                              \
  V(T, NONE, 1, 0, "TROPHY_BADGE_NONE", "")                   \
  BADGE(V, T, NOOB, 2, "noob")                                \
  BADGE(V, T, AMATOR, 5, "amator")                            \
  BADGE(V, T, PRO, 8, "pro")                                  \
  BADGE(V, T, MASTER, 11, "master")                           \
  BADGE(V, T, GOAL_KING, 14, "goal_king")                     \
  BADGE(V, T, GOLDEN_FOOT, 17, "golden_foot")                 \
  BADGE(V, T, TROPHY_KING, 20, "trophy_king")                 \
  BADGE(V, T, KING_OF_THE_PITCHES, 23, "king_of_the_pitches") \
  BADGE(V, T, UNSTOPPABLE, 26, "unstoppable")

struct TrophyBadgeType {
  ENUMERATION(TrophyBadgeType, TROPHY_BADGE_TYPES)
  int id;
  int subIndex;  // the tier, 1 to 3
  const char* nameStringKey;
  const char* icon;
  const char* analyticsName = name;

  static const TrophyBadgeType* GetById(int id) { return FindBy(&TrophyBadgeType::id, id, NONE); }
  std::string GetName() const { return GetText(nameStringKey); }
  std::string GetTier() const { return std::string(subIndex, 'I'); }  // "II"; empty for NONE
};
ENUMERATION_ROWS(TrophyBadgeType, TROPHY_BADGE_TYPES)
#undef BADGE

// What a step of a game event counts.
#define GAME_EVENT_TARGET_TYPES(V, T)              \
  V(T, DAY, 0, "GAME_EVENT_DIALOG_TARGET_DAY")     \
  V(T, MATCH, 1, "GAME_EVENT_DIALOG_TARGET_MATCH") \
  V(T, GOAL, 2, "GAME_EVENT_DIALOG_TARGET_GOAL")   \
  V(T, WIN, 3, "GAME_EVENT_DIALOG_TARGET_WIN")     \
  V(T, TROPHY, 4, "GAME_EVENT_DIALOG_TARGET_TROPHY")

struct GameEventTargetType {
  ENUMERATION(GameEventTargetType, GAME_EVENT_TARGET_TYPES)
  int id;
  const char* displayStringKey;

  static const GameEventTargetType* GetById(int id) { return FindBy(&GameEventTargetType::id, id); }
  std::string GetDisplayName() const { return GetText(displayStringKey); }
};
ENUMERATION_ROWS(GameEventTargetType, GAME_EVENT_TARGET_TYPES)

#define GAME_EVENT_TYPES(V, T)     \
  V(T, HERO, 1, false)             \
  V(T, DIFFERENT_TARGET, 2, false) \
  V(T, SINGLE_TARGET, 3, false)    \
  V(T, DAILY, 4, false)            \
  V(T, DAILY_LEAGUE, 5, true)      \
  V(T, PICK_THE_WINNER, 6, false)

struct GameEventType {
  ENUMERATION(GameEventType, GAME_EVENT_TYPES)
  int id;
  bool isJoinable;  // players take part only once they have joined

  static const GameEventType* GetById(int id) { return FindBy(&GameEventType::id, id); }
};
ENUMERATION_ROWS(GameEventType, GAME_EVENT_TYPES)

// The outcome of a real match, or a player's guess at it.
enum class PickTheWinnerMatchResult : int { NONE = -1, HOME_TEAM = 0, AWAY_TEAM = 1, DRAW = 2 };
