#pragma once

#include "model/enumeration.h"
#include "model/hooks.h"
#include "model/named_enum.h"

#define CLUB_MEMBER_TYPES(V, T)            \
  V(T, OWNER, 0, "CLUB_MEMBER_TYPE_OWNER") \
  V(T, ADMIN, 1, "CLUB_MEMBER_TYPE_ADMIN") \
  V(T, MEMBER, 2, "CLUB_MEMBER_TYPE_MEMBER")

struct ClubMemberType {
  ENUMERATION(ClubMemberType, CLUB_MEMBER_TYPES)
  int id;
  const char* displayNameKey;

  static const ClubMemberType* GetById(int id) { return FindBy(&ClubMemberType::id, id); }
  std::string GetDisplayName() const { return GetText(displayNameKey); }
};
ENUMERATION_ROWS(ClubMemberType, CLUB_MEMBER_TYPES)

#define CLUB_TYPES(V, T)                \
  V(T, PUBLIC, 0, "CLUB_TYPE_PUBLIC")   \
  V(T, PRIVATE, 1, "CLUB_TYPE_PRIVATE") \
  V(T, INVITE_ONLY, 2, "CLUB_TYPE_INVITE_ONLY")

struct ClubType {
  ENUMERATION(ClubType, CLUB_TYPES)
  int id;
  const char* displayNameKey;

  static const ClubType* GetById(int id) { return FindBy(&ClubType::id, id); }
  std::string GetDisplayName() const { return GetText(displayNameKey); }
  static std::vector<std::string> GetAllDisplayNames() { return DisplayNamesOf<ClubType>(); }
};
ENUMERATION_ROWS(ClubType, CLUB_TYPES)

// Called like the ranks of a club, but with other ids.
#define COMMUNITY_MEMBER_TYPES(V, T)       \
  V(T, NONE, 0, "CLUB_MEMBER_TYPE_MEMBER") \
  V(T, OWNER, 1, "CLUB_MEMBER_TYPE_OWNER") \
  V(T, ADMIN, 2, "CLUB_MEMBER_TYPE_ADMIN") \
  V(T, MEMBER, 3, "CLUB_MEMBER_TYPE_MEMBER")

struct CommunityMemberType {
  ENUMERATION(CommunityMemberType, COMMUNITY_MEMBER_TYPES)
  int id;
  const char* displayNameKey;

  static const CommunityMemberType* GetById(int id) { return FindBy(&CommunityMemberType::id, id); }
  std::string GetDisplayName() const { return GetText(displayNameKey); }
  static std::vector<std::string> GetAllDisplayNames() { return DisplayNamesOf<CommunityMemberType>(); }
};
ENUMERATION_ROWS(CommunityMemberType, COMMUNITY_MEMBER_TYPES)

// The role of an account, from which its rights to moderate follow.
enum class RoleType : int { SYSTEM = 0, DEVELOPER = 1, USER = 2, GAME_ADMIN = 3, GAME_MODERATOR = 4 };

// How a user stands to the signed-in one.
enum class UserFriendshipStatus : int { DEFAULT = 0, FRIEND = 1, REQUEST_RECEIVED = 2, REQUEST_SENT = 3 };
enum class ClubMembershipStatus : int { DEFAULT = 0, CLUB_MEMBER = 1, INVITATION_SENT = 2 };

// Friends are listed by it, the highest first.
enum class UserOnlineStatus : int { OFFLINE = 1, ONLINE = 2, IN_PARTY = 3, IN_LOBBY = 4 };

// The answer to a friend request or to an invitation.
enum class AnswerStatus : int { NONE = -1, WAITING = 0, REJECT = 1, ACCEPT = 2 };

// The services that can sign a player in. The descriptions are the providers' names on the wire.
#define SOCIAL_LOGIN_TYPES(V, T) \
  V(T, NONE, 0, "none")          \
  V(T, FACEBOOK, 1, "facebook")  \
  V(T, GOOGLE, 2, "google")      \
  V(T, APPLE, 3, "apple")        \
  V(T, GAME_CENTER, 4, "game_center")
NAMED_ENUM(SocialLoginType, SOCIAL_LOGIN_TYPES)

// The channels that a player can follow for a reward.
#define SOCIAL_MEDIA_TYPES(V, T)  \
  V(T, DISCORD, 1, "Discord")     \
  V(T, TWITCH, 2, "Twitch")       \
  V(T, YOUTUBE, 3, "Youtube")     \
  V(T, TIKTOK, 4, "Tiktok")       \
  V(T, INSTAGRAM, 5, "Instagram") \
  V(T, VK, 6, "VK")               \
  V(T, NORTH_VPN, 7, "VPN")       \
  V(T, TELEGRAM, 8, "Telegram")
NAMED_ENUM(SocialMediaType, SOCIAL_MEDIA_TYPES)

// The kind of a chat room.
enum class ChatType : int {
  RANKED_LOBBY = 0,
  PARTY = 1,
  LOBBY = 2,
  PUBLIC = 3,
  GLOBAL = 4,
  COUNTRY = 5,
  CLUB = 6,
  COMMUNITY = 7
};

// The kind of a line in a chat.
enum class ChatItemType : int {
  MY_CHAT = 0,
  OTHER_USER_CHAT = 1,
  PLAYER_LEFT = 2,
  PLAYER_JOIN = 3,
  PLAYER_KICKED = 4,
  SYSTEM = 5
};

enum class PlayerChatStatus : int { IDLE = 1, TYPING = 2 };

// Names one room's list of messages: `id` tells rooms of one kind apart.
struct ChatList {
  int id = 0;
  ChatType chatType{};
};

// The tab that opens the list of the same room.
struct ChatListTab {
  int id = 0;
  std::string title;
  ChatType chatType{};
};
