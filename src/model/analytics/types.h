/*
 * Lists the events that the game reports, each with its category, and makes the type
 * AnalyticsEventType out of the list. The same list goes to ENUMERATION inside the struct and to
 * ENUMERATION_ROWS after it, so an event is added in one place only. What follows a name in a row
 * is the data of that event.
 */
#pragma once

#include "model/enumeration.h"

// What the game reports of itself. The services call an event by its name, some with the category before it.
#define ANALYTICS_EVENT_TYPES(V, T)              \
  V(T, SESSION, "INIT")                          \
  V(T, ASSETS_DOWNLOAD_STARTED, "INIT")          \
  V(T, ASSETS_DOWNLOAD_FINISHED, "INIT")         \
  V(T, ASSETS_DOWNLOAD_FAILED, "INIT")           \
  V(T, LOGIN, "AUTH")                            \
  V(T, CONNECT_SOCIAL_ACCOUNT, "AUTH")           \
  V(T, BUNDLE_VIEWED, "VIEW")                    \
  V(T, GAME_EVENT_VIEWED, "VIEW")                \
  V(T, TUTORIAL_STEP_STARTED, "TUTORIAL")        \
  V(T, TUTORIAL_STEP_FINISHED, "TUTORIAL")       \
  V(T, AD_IMPRESSION, "PURCHASE")                \
  V(T, INGAME_AD_IMPRESSION, "PURCHASE")         \
  V(T, SLOT_UNLOCK, "PURCHASE")                  \
  V(T, SLOT_SPEED_UP, "PURCHASE")                \
  V(T, SLOT_FREE_OPEN, "PURCHASE")               \
  V(T, SLOT_PAID_OPEN, "PURCHASE")               \
  V(T, BUY, "PURCHASE")                          \
  V(T, CARD_PACK_WATCH_AND_EARN, "PURCHASE")     \
  V(T, TROPHY_ROAD_REWARD_COLLECTED, "PURCHASE") \
  V(T, PASS_REWARD_COLLECTED, "PURCHASE")        \
  V(T, HERO_CLAIMED, "INVENTORY")                \
  V(T, HERO_UPGRADED, "INVENTORY")               \
  V(T, ACCESSORY_CLAIMED, "INVENTORY")           \
  V(T, CLUB_CREATED, "SOCIAL")                   \
  V(T, CLUB_JOINED, "SOCIAL")                    \
  V(T, COMMUNITY_CREATED, "SOCIAL")              \
  V(T, COMMUNITY_JOINED, "SOCIAL")               \
  V(T, ADD_FRIEND, "SOCIAL")                     \
  V(T, LOBBY_INVITATION_SENT, "SOCIAL")          \
  V(T, PARTY_INVITATION_SENT, "SOCIAL")          \
  V(T, SOCIAL_NETWORK_BUTTON_CLICK, "SOCIAL")    \
  V(T, LOBBY_CREATED, "GAME")                    \
  V(T, MATCH_STARTED, "GAME")                    \
  V(T, MATCH_FINISHED, "GAME")                   \
  V(T, MATCH_AVG_PING, "GAME")                   \
  V(T, MATCH_AVG_FPS, "GAME")                    \
  V(T, RANKED_MATCH_FAILED, "GAME")              \
  V(T, MATCH_MAKING_STARTED, "GAME")             \
  V(T, MATCH_MAKING_CANCELED, "GAME")            \
  V(T, MATCH_MAKING_BROKEN, "GAME")              \
  V(T, MATCH_MAKING_MATCH_FOUND, "GAME")         \
  V(T, LEAGUE_UP, "PROGRESSION")                 \
  V(T, LEVEL_UP, "PROGRESSION")                  \
  V(T, TROPHY_ROAD_BADGE_UP, "PROGRESSION")      \
  V(T, AD_BLOCKER_DETECTED, "DEVICE")            \
  V(T, RATE_VEXOKICK, "FEEDBACK")                \
  V(T, ERROR, "ERROR")                           \
  V(T, AD_LOAD_FAIL, "AD")                       \
  V(T, AD_SHOW_FAIL, "AD")                       \
  V(T, AD_LOADED, "AD")                          \
  V(T, AD_SHOWN, "AD")

// The values after the name in a row stand in the order of these fields: in the row of AD_LOADED,
// "AD" is the eventCategory. A field put before it would take its value, so a new one goes to the
// end, with a default for the rows that don't give it.
struct AnalyticsEventType {
  // The rows have no numbers, unlike those of a NAMED_ENUM list. An event is known by its name, so
  // renaming a row changes what the services are told.
  ENUMERATION(AnalyticsEventType, ANALYTICS_EVENT_TYPES)
  const char* eventCategory;
  // A row that stops at its category keeps false; a second value after the category would set it.
  bool isSendGlobalParameters = false;  // the player is described with it
};
// Stands after the closing brace because objects of a type can't be defined until it is complete.
// It has to be given the same list as ENUMERATION above.
ENUMERATION_ROWS(AnalyticsEventType, ANALYTICS_EVENT_TYPES)
