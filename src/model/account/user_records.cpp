#include "model/account/user_records.h"

#include <algorithm>
#include <string_view>

#include "model/account/messages.h"
#include "model/clubs/records.h"
#include "model/collection/character.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/skin_records.h"
#include "model/friends/types.h"
#include "model/hooks.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/leagues/types.h"
#include "model/match/records.h"
#include "model/record_table.h"
#include "model/start/config_records.h"

RECORD_TABLE(Country, UserLocation, UserStatistics, Role, StreamingBadge, UserStreamerBadge, User, Player,
             UserToken)

namespace {

// Leagues are of use only until the season ends that they were won in.
bool IsOfCurrentSeason(const Ref<UserSeason>& userSeason) {
  Ref<Season> current = known.season;
  return current && userSeason && userSeason->season && userSeason->season->seasonKey >= current->seasonKey;
}

Ref<League> NoLeague() { return known.leagues.GetById(LeagueType::NO_LEAGUE->id); }

Ref<Item> FirstOfType(const List<Ref<Item>>& items, ItemType type) {
  for (const Ref<Item>& item : items) {
    if (item->type == type) return item;
  }
  return nullptr;
}

}  // namespace

bool Country::IsEuCountry() const {
  static constexpr std::string_view CODES[] = {
      "AL", "AD", "AT", "BA", "BE", "BG", "CH", "CZ", "DE", "DK", "EE", "ES", "FI", "FR", "GB",
      "GR", "HR", "HU", "IE", "IS", "IT", "LI", "LT", "LU", "LV", "MC", "MD", "ME", "MK", "MT",
      "NL", "NO", "PL", "PT", "RO", "RS", "SE", "SI", "SK", "SM", "UA", "VA", "XK"};
  return std::ranges::find(CODES, std::string_view(countryCode)) != std::end(CODES);
}

std::string UserStreamerBadge::GetSocialMediaUrl() const {
  const bool isWhole = socialMediaUrl.empty() || socialMediaUrl.starts_with("http://") ||
                       socialMediaUrl.starts_with("https://");
  return (isWhole ? "" : "http://") + socialMediaUrl;
}

int Role::GetRoleWeight() const {
  switch (type) {
    case RoleType::DEVELOPER:
      return 400;
    case RoleType::GAME_ADMIN:
      return 300;
    case RoleType::GAME_MODERATOR:
      return 200;
    case RoleType::USER:
      return 100;
    default:
      return 9999;
  }
}

std::string FlagNameOf(const Ref<Country>& country) { return country ? country->flagName : ""; }

bool User::IsMe() const {
  const User* me = GetUser();
  return me && me->id == id;
}

std::string User::GetFlagName() const { return FlagNameOf(GetCountry()); }

Ref<Character> User::GetCharacter() const {
  return inventory ? inventory->GetCharacter() : GetCharacterByItems({});
}

Ref<League> User::GetLeague() const {
  return IsOfCurrentSeason(userSeason) ? mLeague.Get(leagueId) : NoLeague();
}

Ref<Club> User::GetClub() const {
  if (IsMe()) return known.club;
  return clubMember ? clubMember->club : nullptr;
}

Ref<ClubMember> User::GetClubMember() const {
  if (!IsMe()) return clubMember;
  Ref<Club> club = GetClub();
  return club ? club->GetClubMember(id) : nullptr;
}

std::string User::GetClubName() const {
  Ref<Club> club = GetClub();
  return club ? club->name : "";
}

bool User::IsMemberOfAnyClub() const { return IsMe() ? GetClub() != nullptr : clubMember != nullptr; }

bool User::IsMemberOfMyClub() const {
  Ref<Club> myClub = known.club;
  return myClub && clubMember && clubMember->club && clubMember->club->id == myClub->id;
}

float User::GetLevelRatio() const {
  return nextLevelExperience == 0 ? 0 : float(currentLevelExperience) / nextLevelExperience;
}

int User::GetDaysSinceCreation() const {
  constexpr int SECONDS_PER_DAY = 24 * 60 * 60;
  return int((ModelHooks::sNow() - createDate) / SECONDS_PER_DAY);
}

// An account starts with a name made of its tag.
bool User::IsUsernameChanged() const { return username != "g" + tag; }

bool User::IsAbove(const User& other) const {
  return role && other.role && role->GetRoleWeight() > other.role->GetRoleWeight();
}
bool User::IsCanMuteUsers() const {
  return IsCanSetModerator() || (role && role->type == RoleType::GAME_MODERATOR);
}
bool User::IsCanSetModerator() const {
  return IsCanSetAdmin() || (role && role->type == RoleType::GAME_ADMIN);
}
bool User::IsCanSetAdmin() const { return role && role->type == RoleType::DEVELOPER; }

int User::GetMinInvitationLevel() const {
  return std::max(1, level - GetConfig().partyInvitationMaxLevelDiff);
}
int User::GetMaxInvitationLevel() const { return level + GetConfig().partyInvitationMaxLevelDiff; }
bool User::IsLevelOkForInvitation(int level) const {
  return level >= GetMinInvitationLevel() && level <= GetMaxInvitationLevel();
}

bool Player::IsMe() const {
  const User* me = GetUser();
  return me && me->id == id;
}

std::string Player::GetFlagName() const { return FlagNameOf(GetCountry()); }
std::string Player::GetClubName() const { return club ? club->name : ""; }

Ref<League> Player::GetLeague() const {
  const User* me = GetUser();
  return me && IsOfCurrentSeason(me->userSeason) ? mLeague.Get(leagueId) : NoLeague();
}

Ref<Item> Player::GetEquippedGoalCelebrationItem() const {
  return FirstOfType(items, ItemType::GOAL_CELEBRATION);
}
Ref<Item> Player::GetEquippedGoalExplosionItem() const {
  return FirstOfType(items, ItemType::GOAL_EXPLOSION);
}
Ref<Item> Player::GetEquippedScoreBannerItem() const { return FirstOfType(items, ItemType::SCORE_BANNER); }
Ref<Item> Player::GetEquippedBallTrailItem() const { return FirstOfType(items, ItemType::BALL_TRAIL); }

Ref<Skin> Player::GetSkin() const {
  Ref<Item> item = FirstOfType(items, ItemType::SKIN);
  return item ? Skin::Create(item->skinProperty) : nullptr;
}

Ref<Character> Player::GetCharacter() const { return GetCharacterByItems(items); }

Ref<PlayerPower> Player::GetPlayerPower() const {
  Ref<Character> character = GetCharacter();
  return character ? character->GetPlayerPower() : nullptr;
}

void Player::MergeItems(const PlayerSocketDataUpdated& update) {
  if (!update.username.IsNull()) username = update.username;
  if (!update.items.IsNull()) items = update.items;
}
