#pragma once

#include "model/enumeration.h"
#include "model/named_enum.h"

// The operations of the REST API. Logs and the cache of answers know them by name.
#define API_METHOD_TYPES(V, T)                            \
  V(T, GET_INIT_CONFIG, 0)                                \
  V(T, GET_CONFIG, 1)                                     \
  V(T, GET_INIT_DATA, 2)                                  \
  V(T, GET_PLAYER_POWER_CONFIG, 3)                        \
  V(T, GET_ASSET_SERVERS, 4)                              \
  V(T, GET_TEST_USERS, 5)                                 \
  V(T, GUEST_REGISTER, 6)                                 \
  V(T, REFRESH_TOKEN, 7)                                  \
  V(T, GET_FRIENDS, 8)                                    \
  V(T, ADD_FRIEND, 9)                                     \
  V(T, ADD_FRIEND_BY_TAG, 10)                             \
  V(T, ANSWER_ADD_FRIEND, 11)                             \
  V(T, SEARCH_FOR_FRIEND, 12)                             \
  V(T, GET_PROFILE, 13)                                   \
  V(T, GET_FRIEND_REQUESTS, 14)                           \
  V(T, REMOVE_FRIEND, 15)                                 \
  V(T, SEARCH_CLUB, 16)                                   \
  V(T, CREATE_CLUB, 17)                                   \
  V(T, GET_INVENTORY, 18)                                 \
  V(T, GET_CLUB, 19)                                      \
  V(T, JOIN_CLUB, 20)                                     \
  V(T, LEAVE_CLUB, 21)                                    \
  V(T, JOIN_CLUB_REQUEST, 22)                             \
  V(T, CLUB_INVITATION, 23)                               \
  V(T, ANSWER_CLUB_REQUEST, 24)                           \
  V(T, ANSWER_CLUB_INVITATION, 25)                        \
  V(T, PUSH_TOKEN, 26)                                    \
  V(T, UPDATE_CLUB, 27)                                   \
  V(T, KICK_FROM_CLUB, 28)                                \
  V(T, KICK_FROM_COMMUNITY, 29)                           \
  V(T, GET_CLUB_INVITATIONS, 30)                          \
  V(T, GET_SUGGESTED_CLUBS, 31)                           \
  V(T, GET_FRIEND_SUGGESTIONS, 32)                        \
  V(T, GET_CLUB_MAILS, 33)                                \
  V(T, SEND_CLUB_MAIL, 34)                                \
  V(T, GET_SHOP, 35)                                      \
  V(T, GET_SYSTEM_NOTIFICATIONS, 36)                      \
  V(T, BUY, 37)                                           \
  V(T, BUY_STORE_ITEM, 38)                                \
  V(T, BUY_EXCLUSIVE_HERO, 39)                            \
  V(T, BUY_EXCLUSIVE_ACCESSORY, 40)                       \
  V(T, CHECK_USERNAME, 43)                                \
  V(T, GET_LEAGUES, 44)                                   \
  V(T, GET_TROPHY_ROAD_BADGES, 45)                        \
  V(T, SET_USER_SETTINGS, 46)                             \
  V(T, GET_USER_SETTINGS, 47)                             \
  V(T, SET_USER_PREFERENCES, 48)                          \
  V(T, GET_USER_PREFERENCES, 49)                          \
  V(T, GET_COUNTRIES, 50)                                 \
  V(T, SELECT_COUNTRY, 51)                                \
  V(T, GET_ALL_REGIONS_USER_LEADERBOARD, 52)              \
  V(T, GET_ALL_REGIONS_CLUB_LEADERBOARD, 53)              \
  V(T, GET_ALL_REGIONS_GOAL_LEADERBOARD, 54)              \
  V(T, GET_MY_REGION_USER_LEADERBOARD, 55)                \
  V(T, GET_MY_REGION_CLUB_LEADERBOARD, 56)                \
  V(T, GET_MY_REGION_GOAL_LEADERBOARD, 57)                \
  V(T, GET_MY_USER_LEADERBOARD, 58)                       \
  V(T, GET_MY_CLUB_LEADERBOARD, 59)                       \
  V(T, GET_MY_GOAL_LEADERBOARD, 60)                       \
  V(T, GET_STORE, 61)                                     \
  V(T, CHECK_SOCIAL_ACCOUNT, 62)                          \
  V(T, CONNECT_SOCIAL, 63)                                \
  V(T, LOGIN_WITH_SOCIAL, 64)                             \
  V(T, SET_NEW_APPLE_PROVIDER_ID, 65)                     \
  V(T, SET_EQUIPPED, 66)                                  \
  V(T, UNEQUIP_INVENTORY_ITEM, 67)                        \
  V(T, GET_MY_CLUB, 68)                                   \
  V(T, ADD_LAG_FEEDBACK, 69)                              \
  V(T, GET_RESOURCES, 70)                                 \
  V(T, GET_PROFILE_BY_TAG, 71)                            \
  V(T, SET_PUSH_NOTIFICATION_STATUS, 72)                  \
  V(T, LOGOUT, 73)                                        \
  V(T, DELETE_MY_ACCOUNT, 74)                             \
  V(T, SEND_GIFT, 75)                                     \
  V(T, CREATE_COMMUNITY, 76)                              \
  V(T, SEARCH_COMMUNITY, 77)                              \
  V(T, GET_MY_COMMUNITIES, 78)                            \
  V(T, GET_SUGGESTED_COMMUNITIES, 79)                     \
  V(T, GET_COMMUNITY, 80)                                 \
  V(T, JOIN_COMMUNITY, 81)                                \
  V(T, LEAVE_COMMUNITY, 82)                               \
  V(T, GET_COMMUNITY_MAILS, 83)                           \
  V(T, CHANGE_COMMUNITY_SETTINGS, 84)                     \
  V(T, GET_COMMUNITY_MEMBERS, 85)                         \
  V(T, SEND_COMMUNITY_MAIL, 86)                           \
  V(T, SET_USER_COMMUNITY_MEMBER_TYPE, 87)                \
  V(T, SET_USER_CLUB_MEMBER_TYPE, 88)                     \
  V(T, CHANGE_USER_MUTE_TYPE, 89)                         \
  V(T, BAN_USER_FROM_PUBLIC_ROOM, 90)                     \
  V(T, SET_USER_ROLE, 91)                                 \
  V(T, UPDATE_USERNAME, 92)                               \
  V(T, CHECK_SEASON, 93)                                  \
  V(T, GET_ACTIVE_SEASON, 94)                             \
  V(T, GET_TROPHY_ROAD_REWARDS, 95)                       \
  V(T, COLLECT_TROPHY_REWARD, 96)                         \
  V(T, GET_SOCIAL_MEDIA_REWARD, 97)                       \
  V(T, GET_GIFT_HISTORY, 98)                              \
  V(T, GET_USER_INVENTORY, 99)                            \
  V(T, ADD_INVENTORY_ITEM, 100)                           \
  V(T, VERIFY_RECEIVED_NEW_TOKEN, 101)                    \
  V(T, GET_PASS, 102)                                     \
  V(T, CLAIM_PASS_REWARD, 103)                            \
  V(T, GET_CHARACTERS, 104)                               \
  V(T, CLAIM_HERO, 105)                                   \
  V(T, CLAIM_ACCESSORY, 106)                              \
  V(T, UPGRADE_HERO, 107)                                 \
  V(T, GET_CLUB_BADGE_ITEMS, 108)                         \
  V(T, BUY_CLUB_BADGE, 109)                               \
  V(T, CHANGE_CLUB_BADGE, 110)                            \
  V(T, UNLOCK_CARD_PACK_SLOT, 111)                        \
  V(T, SPEED_UP_CARD_PACK_SLOT, 112)                      \
  V(T, COLLECT_SLOT, 113)                                 \
  V(T, CARD_PACK_WATCH_AND_EARN, 114)                     \
  V(T, GET_MATCH_HISTORY, 115)                            \
  V(T, GET_LAST_MATCH, 116)                               \
  V(T, SAVE_MATCH_RECORD, 117)                            \
  V(T, GET_MATCH_RECORD, 118)                             \
  V(T, SET_MATCH_REPLAY_EXISTS, 119)                      \
  V(T, SET_USER_METRICS, 120)                             \
  V(T, GET_USER_GEM_BANK, 121)                            \
  V(T, GET_USER_WATCH_AND_EARN, 122)                      \
  V(T, INCREASE_WATCH_AND_EARN_AD_WATCH_COUNT, 123)       \
  V(T, GET_GAME_EVENTS, 124)                              \
  V(T, GET_DIFFERENT_TARGET_EVENT_DETAILS, 125)           \
  V(T, CLAIM_DIFFERENT_TARGET_EVENT_REWARD, 126)          \
  V(T, GET_SINGLE_TARGET_EVENT_DETAILS, 127)              \
  V(T, CLAIM_SINGLE_TARGET_EVENT_REWARD, 128)             \
  V(T, GET_HERO_EVENT_DETAILS, 129)                       \
  V(T, CLAIM_HERO_EVENT_REWARD, 130)                      \
  V(T, GET_DAILY_EVENT_DETAILS, 131)                      \
  V(T, CLAIM_DAILY_EVENT_REWARD, 132)                     \
  V(T, GET_DAILY_LEAGUE_EVENT_DETAILS, 133)               \
  V(T, CLAIM_DAILY_LEAGUE_EVENT_REWARD, 134)              \
  V(T, JOIN_DAILY_LEAGUE_EVENT, 135)                      \
  V(T, DAILY_LEAGUE_EVENT_KEEP_STREAK, 136)               \
  V(T, SET_INSTALL_REFERRER, 137)                         \
  V(T, GET_SINGLE_TARGET_EVENT_LEADERBOARD, 138)          \
  V(T, GET_MY_USER_SINGLE_TARGET_EVENT_LEADERBOARD, 139)  \
  V(T, GET_HERO_EVENT_LEADERBOARD, 140)                   \
  V(T, GET_MY_USER_HERO_EVENT_LEADERBOARD, 141)           \
  V(T, CLAIM_SINGLE_TARGET_EVENT_LEADERBOARD_REWARD, 142) \
  V(T, CLAIM_HERO_EVENT_LEADERBOARD_REWARD, 143)          \
  V(T, ADD_VEXO_ANALYTICS_EVENT, 144)                     \
  V(T, BUY_SKIN, 145)                                     \
  V(T, GET_SKIN_ITEMS, 146)                               \
  V(T, UPDATE_SKIN_PROPERTY, 147)                         \
  V(T, GET_VEXO_TV_MATCH, 148)                            \
  V(T, USE_PROMO_CODE, 149)                               \
  V(T, REMOVE_CUSTOM_SKIN, 150)                           \
  V(T, GET_CUSTOM_SKIN_PROPERTY, 151)                     \
  V(T, GET_PICK_THE_WINNER_EVENT_DETAILS, 152)            \
  V(T, GUESS_MATCH_PICK_THE_WINNER_EVENT, 153)            \
  V(T, COLLECT_PICK_THE_WINNER_EVENT_REWARD, 154)         \
  V(T, GET_PICK_THE_WINNER_EVENT_LEADERBOARD, 155)        \
  V(T, BOOST_MATCH_END_REWARDS_BY_AD, 156)                \
  V(T, GET_ALL_STREAMING_BADGES, 157)
NAMED_ENUM(ApiMethodType, API_METHOD_TYPES)

// Why a call failed.
#define API_ERROR_TYPES(V, T) \
  V(T, NO_CONNECTION, 0)      \
  V(T, AUTH_FAILURE, 1)       \
  V(T, TIMEOUT, 2)            \
  V(T, SERVER, 3)             \
  V(T, PARSE, 4)              \
  V(T, UNKNOWN, 5)            \
  V(T, BAD_REQUEST, 6)        \
  V(T, BAD_GATEWAY, 7)        \
  V(T, NOT_ALLOWED, 8)        \
  V(T, NO_CONTENT, 9)         \
  V(T, WRONG_URL, 10)
NAMED_ENUM(ApiErrorType, API_ERROR_TYPES)

enum class HttpMethodType : int { GET = 0, POST = 1, PUT = 2, DELETE = 3 };

// Where a request's fields travel: in the address, or as the body, whichever form that is called.
enum class ParameterType : int { QUERY_STRING = 0, RAW = 1, FORM_DATA = 2, X_WWW_FORM_URL_ENCODED = 3 };

#define CONTENT_TYPES(V, T)                                                     \
  V(T, TEXT_PLAIN, "text/plain")                                                \
  V(T, APPLICATION_JSON, "application/json")                                    \
  V(T, APPLICATION_X_WWW_FORM_URL_ENCODED, "application/x-www-form-urlencoded") \
  V(T, MULTIPART_FORM_DATA, "multipart/form-data")

struct ContentType {
  ENUMERATION(ContentType, CONTENT_TYPES)
  const char* mValue;

  std::string GetValue() const { return mValue; }
};
ENUMERATION_ROWS(ContentType, CONTENT_TYPES)

// How an HTTP call ended. FINISHED means that an answer came, whatever its status.
enum class HttpRequestState : int { FINISHED, ERROR, ABORTED, CONNECTION_TIMED_OUT, TIMED_OUT };
