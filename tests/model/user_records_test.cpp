/*
 * Checks what account, club, league, player and zone records work out from their own fields
 * together with shared state. That state is the catalogue, which Add fills, and known, whose user,
 * club and season stand for the signed-in side; ModelHooks supplies the clock. Lookups have to
 * follow later changes, so tests alter an id, the catalogue or known between two calls and expect
 * the new answer. Records come from JSON text where nesting matters and are built directly
 * otherwise.
 */
#include "model/account/user_records.h"

#include <cstdlib>
#include <ctime>

#include "model/account/location.h"
#include "model/account/messages.h"
#include "model/collection/skin_records.h"
#include "model/friends/types.h"
#include "model/hooks.h"
#include "model/leagues/types.h"
#include "model/rooms/records.h"
#include "tests/support/catalogue_test.h"

namespace {

// Empty fixtures over one setup, so that each group of tests reports under its own suite name.
class UserTest : public CatalogueTest {};
class PlayerTest : public CatalogueTest {};
class ZoneTest : public CatalogueTest {};

TEST_F(UserTest, DaysSinceCreationAreTheSameEverywhere) {
  // Static, because the hook's lambda captures nothing and could not reach an ordinary local.
  static int64_t sNow;
  auto now = ModelHooks::sNow;
  ModelHooks::sNow = [] { return sNow; };
  User user;
  user.createDate = 1'700'000'000;
  for (const char* zone : {"UTC0", "A-14", "B12"}) {
    setenv("TZ", zone, 1);
    tzset();
    // Whole spans of 24 hours count, not midnights. The start is 22:13:20 UTC, so 23 hours later
    // the UTC date has changed but the answer is still 0; 30 hours give 1 and 49 give 2.
    for (auto [hours, days] : {std::pair(0, 0), {23, 0}, {24, 1}, {30, 1}, {49, 2}}) {
      sNow = user.createDate + hours * 3600;
      EXPECT_EQ(user.GetDaysSinceCreation(), days) << zone << " " << hours;
    }
  }
  // Time zone and clock hook belong to the whole process. The checks above are EXPECT, which carry
  // on after a failure, so this restoring is reached either way.
  unsetenv("TZ");
  tzset();
  ModelHooks::sNow = now;
}

TEST_F(UserTest, ALeagueLastsAsLongAsItsSeason) {
  Add<League>(R"({"id":1})");
  Add<League>(R"({"id":9})");
  Ref<User> user = FromJson<User>(R"({"id":2,"leagueId":9,"userSeason":{"season":{"seasonKey":5}}})");
  Ref<Player> player = FromJson<Player>(R"({"id":2,"leagueId":9})");
  // Only the user's JSON carries a season. The signed-in user shares it, and the player, who has
  // none, is expected to follow the same rule below.
  known.user->userSeason = user->userSeason;
  EXPECT_EQ(user->GetLeague()->id, 1);  // before the season is known
  // The stored league holds while the season key kept with the user is not behind the current one:
  // 5 against 5 or 4 gives league 9, 5 against 6 falls back to league 1.
  for (auto [seasonKey, leagueId] : {std::pair(5, 9), {4, 9}, {6, 1}}) {
    known.season = std::make_shared<Season>();
    known.season->seasonKey = seasonKey;
    EXPECT_EQ(user->GetLeague()->id, leagueId) << seasonKey;
    EXPECT_EQ(player->GetLeague()->id, leagueId) << seasonKey;
  }
  known.season->seasonKey = 5;
  Add<League>(R"({"id":10})");
  user->leagueId = 10;
  EXPECT_EQ(user->GetLeague()->id, 10);
}

TEST_F(UserTest, MyClubIsTheOneThatTheClubManagerKeeps) {
  Ref<User> other = FromJson<User>(R"({"id":2,"clubMember":{"type":1,"club":{"id":7,"name":"Seven"}}})");
  EXPECT_TRUE(other->IsMemberOfAnyClub());
  EXPECT_FALSE(other->IsMemberOfMyClub());
  EXPECT_EQ(other->GetClubName(), "Seven");
  // For the signed-in user a membership on the user record doesn't count; without known.club there
  // is no club, no name and no member.
  known.user->clubMember = other->clubMember;  // outdated
  EXPECT_FALSE(known.user->IsMemberOfAnyClub());
  EXPECT_EQ(known.user->GetClubName(), "");
  EXPECT_FALSE(known.user->GetClubMember());

  // Member 3 has no user and must be passed over; member 4 is found through user id 1, the id of
  // the signed-in user. The other user now shares the club through id 7, although the names Seven
  // and New differ.
  known.club = FromJson<Club>(R"({"id":7,"name":"New","clubMembers":[{"id":3},{"id":4,"user":{"id":1}}]})");
  EXPECT_TRUE(other->IsMemberOfMyClub());
  EXPECT_EQ(known.user->GetClubName(), "New");
  EXPECT_EQ(known.user->GetClubMember()->id, 4);
}

TEST_F(UserTest, RightsFollowTheRole) {
  User user;
  EXPECT_FALSE(user.IsCanMuteUsers() || user.IsCanSetModerator() || user.IsCanSetAdmin());
  // Rights can't be read off the weight: SYSTEM weighs most, 9999, and has none of them. Banning
  // has no column since it goes with muting.
  const struct {
    RoleType type;
    bool isCanMute, isCanSetModerator, isCanSetAdmin;
    int weight;
  } cases[] = {
      {RoleType::SYSTEM, false, false, false, 9999},       {RoleType::DEVELOPER, true, true, true, 400},
      {RoleType::USER, false, false, false, 100},          {RoleType::GAME_ADMIN, true, true, false, 300},
      {RoleType::GAME_MODERATOR, true, false, false, 200},
  };
  user.role = std::make_shared<Role>();
  for (const auto& [type, isCanMute, isCanSetModerator, isCanSetAdmin, weight] : cases) {
    user.role->type = type;
    EXPECT_EQ(user.IsCanMuteUsers(), isCanMute) << int(type);
    EXPECT_EQ(user.IsCanBanUsers(), isCanMute) << int(type);
    EXPECT_EQ(user.IsCanSetModerator(), isCanSetModerator) << int(type);
    EXPECT_EQ(user.IsCanSetAdmin(), isCanSetAdmin) << int(type);
    EXPECT_EQ(user.role->GetRoleWeight(), weight) << int(type);
  }
}

TEST_F(UserTest, InvitesPlayersOfAboutTheSameLevel) {
  // Five levels either way, but not below 1: level 20 allows 15 to 25, while level 3 allows 1 to 8
  // because 3 - 5 would be negative.
  for (auto [level, min, max] : {std::tuple(3, 1, 8), {20, 15, 25}}) {
    User user;
    user.level = level;
    EXPECT_TRUE(user.IsLevelOkForInvitation(min) && user.IsLevelOkForInvitation(max)) << level;
    EXPECT_FALSE(user.IsLevelOkForInvitation(min - 1) || user.IsLevelOkForInvitation(max + 1)) << level;
  }
}

TEST_F(UserTest, ANameIsNewOnceItDiffersFromTheTags) {
  Ref<User> user = FromJson<User>(R"({"username":"gA1","tag":"A1"})");
  EXPECT_FALSE(user->IsUsernameChanged());
  // Only the case of one letter changes, which is enough to count as a new name.
  user->username = "ga1";
  EXPECT_TRUE(user->IsUsernameChanged());
}

TEST_F(UserTest, TheFlagIsThatOfTheCountry) {
  Add<Country>(R"({"id":90,"flagName":"flag_tr","countryCode":"TR"})");
  Ref<User> user = FromJson<User>(R"({"countryId":90})");
  EXPECT_EQ(user->GetFlagName(), "flag_tr");
  // An unknown country gives an empty name, and that miss isn't remembered: adding country 91
  // afterwards is enough.
  user->countryId = 91;
  EXPECT_EQ(user->GetFlagName(), "");
  Add<Country>(R"({"id":91,"flagName":"late"})");
  EXPECT_EQ(user->GetFlagName(), "late");
  // The list is the game's own and not a table of EU members: XK and UA count, CY does not.
  for (auto [code, isEu] :
       {std::pair("XK", true), {"UA", true}, {"CY", false}, {"TR", false}, {"de", false}}) {
    Country country;
    country.countryCode = code;
    EXPECT_EQ(country.IsEuCountry(), isEu) << code;
  }
}

TEST_F(PlayerTest, ShowsWhatIsEquipped) {
  // Items 1 and 2 share type 48, and the first in the list wins. skinProperty is JSON text inside
  // JSON, hence the escaped quotes.
  Ref<Player> player = FromJson<Player>(R"({"id":1,"items":[{"id":1,"type":48},{"id":2,"type":48},
      {"id":3,"type":63},{"id":4,"type":19,"skinProperty":"{\"preDesignedKey\":\"skin_de\"}"}]})");
  EXPECT_EQ(player->GetEquippedBallTrailItem()->id, 1);
  EXPECT_EQ(player->GetEquippedGoalCelebrationItem()->id, 3);
  EXPECT_FALSE(player->GetEquippedScoreBannerItem());
  EXPECT_EQ(player->GetSkin()->preDesignedKey, "skin_de");
  player->items.back()->skinProperty = {};
  EXPECT_FALSE(player->GetSkin());

  PlayerSocketDataUpdated update;
  update.username = "new";
  player->MergeItems(update);
  EXPECT_EQ(player->username, "new");
  EXPECT_EQ(player->items.size(), 4U);
  // A list that was never set left the player's four items alone, while a cleared one is an answer
  // of its own and takes them away.
  update.items.clear();
  player->MergeItems(update);
  EXPECT_FALSE(player->GetEquippedBallTrailItem());
}

TEST_F(PlayerTest, NobodyIsMeWhileNobodyIsSignedIn) {
  Player player;
  player.id = 1;
  EXPECT_TRUE(player.IsMe());
  known.user = nullptr;
  EXPECT_FALSE(player.IsMe());
}

TEST_F(ZoneTest, MeasuresPingsAndDistances) {
  Zone zone;
  // Readings of -1 are dropped before averaging; with none left the average is -1 itself. Below,
  // (30 + 45) / 2 = 37.5 is cut to 37.
  zone.SetPings({-1, -1});
  EXPECT_EQ(zone.avgPing, -1);
  zone.SetPings({30, -1, 45});
  EXPECT_EQ(zone.pings, (std::vector{30, 45}));
  EXPECT_EQ(zone.avgPing, 37);

  zone.lat = 39.9334, zone.lon = 32.8597;
  EXPECT_EQ(zone.GetDistance(), -1);
  known.user->userLocation = FromJson<UserLocation>(R"({"lat":41.0082,"lon":28.9784})");
  EXPECT_EQ(zone.GetDistance(), 349);
  // One degree of longitude close to the equator is about 111 km. A coordinate of exactly 0 counts
  // as unknown and gives -1, and opposite points of the globe give half its circumference, 3.14159
  // * 6371 = 20015.
  EXPECT_EQ(CalculateDistanceBetweenTwoLocations(0.5, 0.5, 0.5, 1.5), 111);
  EXPECT_EQ(CalculateDistanceBetweenTwoLocations(0, 0.5, 0.5, 1.5), -1);
  EXPECT_EQ(CalculateDistanceBetweenTwoLocations(45, 10, -45, -170), 20015);
}

}  // namespace
