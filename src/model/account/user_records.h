#pragma once

#include <string>
#include <vector>

#include "model/catalogue.h"
#include "model/hooks.h"
#include "model/record.h"

struct Character;
struct Club;
struct ClubMember;
struct Inventory;
struct Item;
struct League;
struct PlayerPower;
struct PlayerSocketDataUpdated;
struct Skin;
struct UserLeaderboard;
struct UserSeason;
enum class ClubMembershipStatus : int;
enum class RoleType : int;
enum class Team : int;
enum class UserFriendshipStatus : int;
enum class UserOnlineStatus : int;

// The people of the game: accounts, and the participants that rooms and matches make of them.

struct Country : Record {
  RECORD(Country)
  FIELD(int, id)
  FIELD(Text, name)
  FIELD(Text, countryCode)  // two capital letters
  FIELD(Text, languageCode)
  FIELD(Text, flagName)
  FIELD(double, lat)  // degrees
  FIELD(double, lon)
  bool isSelected = false;  // in the country picker

  // Whether the country shares the chat room of Europe.
  bool IsEuCountry() const;
};
std::string FlagNameOf(const Ref<Country>& country);  // empty without one

struct UserLocation : Record {
  RECORD(UserLocation)
  FIELD(double, lat)  // degrees
  FIELD(double, lon)
};

struct UserStatistics : Record {
  RECORD(UserStatistics)
  FIELD(int, winStreak)
  FIELD(int, maxWinStreak)
  FIELD(int, winRate)
  FIELD(int, totalMatch)
  FIELD(int, totalWin)
  FIELD(int, totalLose)
  FIELD(int, totalDraw)
  FIELD(int, totalGoal)
  FIELD(int, totalAssist)
  FIELD(int, seasonTotalGoal)
  FIELD(int, seasonTotalAssist)
};

struct Role : Record {
  RECORD(Role)
  FIELD(RoleType, type)

  // Users may only act on those whose weight is below their own.
  int GetRoleWeight() const;
};

// A kind of streamer badge, and one that a user holds.
struct StreamingBadge : Record {
  RECORD(StreamingBadge)
  FIELD(int, id)
  FIELD(Text, name)
  FIELD(Text, displayKey)  // names the badge's icons
  FIELD(bool, isActive)

  std::string GetChatIconKey() const { return "chat_streamer_" + displayKey; }
  std::string GetProfileIconKey() const { return "profile_dialog_streaming_" + displayKey; }
};

struct UserStreamerBadge : Record {
  RECORD(UserStreamerBadge)
  FIELD(int, id)
  FIELD(Text, socialMediaUrl)  // with or without a scheme
  FIELD(Text, title)
  FIELD(bool, isActive)
  FIELD(Ref<StreamingBadge>, badge)

  std::string GetSocialMediaUrl() const;  // empty when there is none
};

// An account: the signed-in one, or one that lists and profiles show.
struct User : Record {
  RECORD(User)
  FIELD(int, id)
  FIELD(int64_t, createDate)  // Unix seconds
  FIELD(Text, username)
  FIELD(Text, tag)
  FIELD(Ref<Inventory>, inventory)
  FIELD(Ref<ClubMember>, clubMember)
  FIELD(Ref<UserLeaderboard>, leaderboard)
  FIELD(int, rankedTrophy)
  FIELD(int, trophyRoadTrophy)
  FIELD(int, maxTrophyRoadTrophy)
  FIELD(int, level)
  FIELD(int, totalExperience)
  FIELD(int, currentLevelExperience)
  FIELD(int, nextLevelExperience)
  FIELD(UserFriendshipStatus, friendshipStatus)
  FIELD(ClubMembershipStatus, clubMembershipStatus)
  FIELD(UserOnlineStatus, onlineStatus)
  FIELD(int, countryId)
  FIELD(int, leagueId)
  FIELD(int, unreadClubNoticeCount)
  FIELD(int, unreadCommunityNoticeCount)
  FIELD(int, unreadNotificationCount)
  FIELD(int, unreadFriendRequestCount)
  FIELD(int, unreadClubRequestCount)
  FIELD(int, unreadClubInvitationCount)
  FIELD(int, unreadNewsCount)
  FIELD(Ref<UserLocation>, userLocation)
  FIELD(int, providerType)  // who signs the account in, in the server's own numbers
  FIELD(Text, providerName)
  FIELD(Text, providerId)
  FIELD(Ref<UserStatistics>, userStatistic)
  FIELD(bool, isGuest)
  FIELD(bool, isMuted)
  FIELD(bool, isBanned)
  FIELD(bool, isAppleProviderIdUpdated)
  FIELD(Ref<Role>, role)
  FIELD(Ref<UserSeason>, userSeason)  // the season that the league and the ranked trophies belong to
  FIELD(List<Ref<UserStreamerBadge>>, userStreamerBadges)
  bool isPartyInvitationSent = false;
  bool isLobbyInvitationSent = false;

  bool IsMe() const;
  Ref<Country> GetCountry() const { return mCountry.Get(countryId); }
  std::string GetFlagName() const;
  // No league when the user's own is of a season that has ended.
  Ref<League> GetLeague() const;

  Ref<Character> GetCharacter() const;  // the default one when nothing is known of the inventory

  // The signed-in user's club is the one that the club manager keeps, whatever the record says.
  bool IsMemberOfAnyClub() const;
  bool IsMemberOfMyClub() const;
  Ref<Club> GetClub() const;
  Ref<ClubMember> GetClubMember() const;
  std::string GetClubName() const;

  float GetLevelRatio() const;  // how much of the current level is done, from 0 to 1
  int GetDaysSinceCreation() const;
  bool IsUsernameChanged() const;  // since the account was made
  bool IsUserStreamerBadgeFound() const { return !userStreamerBadges.empty(); }

  // What keeps order: those of a lower role may be acted on, each according to the right.
  bool IsAbove(const User& other) const;
  bool IsCanMuteUsers() const;
  bool IsCanBanUsers() const { return IsCanMuteUsers(); }
  bool IsCanSetModerator() const;
  bool IsCanSetAdmin() const;

  // The levels of the players whom the user may invite to a party.
  int GetMinInvitationLevel() const;
  int GetMaxInvitationLevel() const;
  bool IsLevelOkForInvitation(int level) const;

 private:
  CatalogueEntry<Country> mCountry;
  CatalogueEntry<League> mLeague;
};

// A member of a room or a match, which may be a bot.
struct Player : Record {
  RECORD(Player)
  FIELD(int, id)
  FIELD(Text, username)
  FIELD(bool, isAdmin)
  FIELD(bool, isSubstitute)
  FIELD(bool, isReferee)
  FIELD(bool, isReady)
  FIELD(Team, team)
  FIELD(int, leagueId)
  FIELD(int, countryId)
  FIELD(bool, isMuted)
  FIELD(bool, isBot)
  FIELD(int, botLevel)
  FIELD(int, level)
  FIELD(int, trophy)
  FIELD(Ref<Club>, club)
  FIELD(List<Ref<Item>>, items)  // what the player wears and has equipped
  FIELD(List<Ref<UserStreamerBadge>>, userStreamerBadges)

  // The same participant, whatever else has changed.
  bool operator==(const Player& other) const { return id == other.id; }

  bool IsMe() const;
  bool IsDeveloper() const { return ModelHooks::sIsDeveloper(id); }
  Ref<Country> GetCountry() const { return mCountry.Get(countryId); }
  std::string GetFlagName() const;
  std::string GetClubName() const;
  // No league when the signed-in user's own is of a season that has ended: others are told of the same one.
  Ref<League> GetLeague() const;

  Ref<Item> GetEquippedGoalCelebrationItem() const;
  Ref<Item> GetEquippedGoalExplosionItem() const;
  Ref<Item> GetEquippedScoreBannerItem() const;
  Ref<Item> GetEquippedBallTrailItem() const;
  Ref<Skin> GetSkin() const;
  Ref<Character> GetCharacter() const;
  Ref<PlayerPower> GetPlayerPower() const;

  // Takes what the update tells; null means unchanged.
  void MergeItems(const PlayerSocketDataUpdated& update);

 private:
  CatalogueEntry<Country> mCountry;
  CatalogueEntry<League> mLeague;
};

// An account of the test list, with what signs it in.
struct UserToken : Record {
  RECORD(UserToken)
  FIELD(Ref<User>, user)
  FIELD(Text, token)
};
