/*
 * Lists what an ad can be shown for and which kinds of ad there are, and holds the states and the
 * data of a single ad. The two lists are macros that pass each row to a macro V together with the
 * type name T, so a name, its number and its description stay in one place and NAMED_ENUM gets
 * them all from there. AdInfo is a plain value that starts with no revenue and empty texts.
 */
#pragma once

#include <string>

#include "model/named_enum.h"

// What an ad is shown for. Reports call it by its description.
#define AD_TAGS(V, T)                         \
  V(T, NONE, 0, "NULL")                       \
  V(T, JOIN_PUBLIC, 1)                        \
  V(T, JOIN_LOBBY, 2)                         \
  V(T, CREATE_PARTY, 3)                       \
  V(T, CREATE_LOBBY, 4)                       \
  V(T, LEAVE_PUBLIC, 5)                       \
  V(T, LEAVE_LOBBY, 6)                        \
  V(T, RANKED_MATCH_END, 7)                   \
  V(T, PUBLIC_MATCH_END, 8)                   \
  V(T, LOBBY_MATCH_END, 9)                    \
  V(T, SLOT_SPEED_UP, 10)                     \
  V(T, FREE_CARD_PACK, 11)                    \
  V(T, MATCH_END_BOOST_TROPHY, 12)            \
  V(T, MATCH_END_BOOST_EXP, 13)               \
  V(T, MATCH_END_BOOST_PASS_TOKEN, 14)        \
  V(T, MATCH_END_BOOST_GEM, 15)               \
  V(T, MATCH_END_BOOST_COIN, 16)              \
  V(T, MATCH_END_BOOST_2X, 17)                \
  V(T, CARD_PACK_WATCH_AND_EARN, 18)          \
  V(T, BUNDLE, 19)                            \
  V(T, WATCH_AND_EARN, 20)                    \
  V(T, PICK_THE_WINNER, 21)                   \
  V(T, CHAT, 22)                              \
  V(T, ROOMS, 23)                             \
  V(T, LOBBY_MATCH_STARTING, 24)              \
  V(T, PARTY_MATCH_STARTING, 25)              \
  V(T, LEADERBOARD, 26)                       \
  V(T, SEARCH_CLUB, 27)                       \
  V(T, SEARCH_COMMUNITY, 28)                  \
  V(T, CLUB, 29)                              \
  V(T, COMMUNITY, 30)                         \
  V(T, FRIENDS, 31)                           \
  V(T, IN_GAME, 32)                           \
  V(T, LOBBY, 33)                             \
  V(T, RIGHT_MENU, 34)                        \
  V(T, WATCH_AD_FOR_BUY_EMOJI, 35)            \
  V(T, WATCH_AD_FOR_BUY_GOAL_EMOJI, 36)       \
  V(T, WATCH_AD_FOR_BUY_BALL, 37)             \
  V(T, WATCH_AD_FOR_BUY_BALL_TRAIL, 38)       \
  V(T, WATCH_AD_FOR_BUY_GOAL_CELEBRATION, 39) \
  V(T, WATCH_AD_FOR_BUY_GOAL_EXPLOSION, 40)   \
  V(T, WATCH_AD_FOR_BUY_SCORE_BANNER, 41)
// Each row writes its number out, so a row can be moved without changing the others. A new tag
// needs a number of its own; 0 to 41 are taken. The description may be left out, and the one of
// NONE is a text of four letters, not a null pointer.
NAMED_ENUM(AdTag, AD_TAGS)

// The log calls them by their descriptions.
#define AD_TYPES(V, T)                  \
  V(T, INTERSTITIAL, 0, "Interstitial") \
  V(T, REWARDED, 1, "Rewarded")         \
  V(T, INGAME, 2)                       \
  V(T, BANNER, 3, "Banner")             \
  V(T, MREC, 4, "MRec")
NAMED_ENUM(AdType, AD_TYPES)

enum class AdState { LOAD, READY, LOAD_FAIL, SHOW, SHOWN, SHOW_FAIL, HIDE };

// An ad as the service that finds them describes it.
struct AdInfo {
  // Belongs to the type and not to one ad. No field says a currency, so an amount in another one
  // couldn't be told apart.
  static constexpr const char* CURRENCY = "USD";

  std::string networkName;
  // Covers a single showing, so a total is a sum over showings: 1000 of them at 0.002 make 2.
  double revenue = 0;  // of having been seen once
  std::string adUnitIdentifier;
  std::string placement;
};
