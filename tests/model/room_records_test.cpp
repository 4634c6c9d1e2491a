/*
 * Checks how the room types find players, order teams, recognise a match against bots, limit
 * invitations and describe the rows of the public list. The tests build players by hand and put
 * them straight into the room. Who "I" am comes from the shared known.user, which the fixture sets
 * to id 1 before each test and clears afterwards.
 */
#include "model/rooms/records.h"

#include <gtest/gtest.h>

#include "model/account/user_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/match/types.h"

namespace {

struct RoomRecordsTest : testing::Test {
  RoomRecordsTest() {
    known.user = std::make_shared<User>();
    known.user->id = 1;
  }
  // known is global, so the user is removed here and doesn't leak into tests of other fixtures.
  ~RoomRecordsTest() override { known.user = nullptr; }

  static Ref<Player> Make(int id, Team team = Team::RED, bool isSubstitute = false, bool isBot = false) {
    auto player = std::make_shared<Player>();
    player->id = id, player->team = team, player->isSubstitute = isSubstitute, player->isBot = isBot;
    return player;
  }
  static std::vector<int> IdsOf(const Room::Players& players) {
    std::vector<int> ids;
    for (const auto& player : players) ids.push_back(player->id);
    return ids;
  }

  static inline User me;
};

TEST_F(RoomRecordsTest, IAmFoundOnceIAmThere) {
  Party party;
  EXPECT_FALSE(party.GetMyPlayer());
  EXPECT_FALSE(party.GetOtherPlayer(0));
  party.players = {Make(5), Make(1), Make(7)};
  EXPECT_EQ(party.GetMyPlayer(), party.players[1]);
  // The number counts the others only, in room order with me skipped: of 5, 1 and 7 the others are
  // 5 at 0 and 7 at 1, and 2 is past the end and gives null.
  EXPECT_EQ(party.GetOtherPlayer(1), party.players[2]);
  EXPECT_FALSE(party.GetOtherPlayer(2));
}

TEST_F(RoomRecordsTest, ALobbyPutsItsSubstitutesLast) {
  Lobby lobby;
  lobby.players = {Make(10, Team::RED, true), Make(11), Make(12, Team::BLUE), Make(13), Make(14, Team::NONE)};
  // Substitutes go to the end of a team, while the regular players keep their room order.
  // GetTeamedPlayers doesn't sort and merely drops 14, who has no team.
  EXPECT_EQ(IdsOf(lobby.GetTeamPlayers(Team::RED)), (std::vector{11, 13, 10}));
  EXPECT_EQ(IdsOf(lobby.GetTeamedPlayers()), (std::vector{10, 11, 12, 13}));
  EXPECT_EQ(lobby.GetPlayerIndexInTeam(*lobby.players[3]), 2);
}

TEST_F(RoomRecordsTest, AMatchAgainstBotsHasNobodyElse) {
  RankedLobby lobby;
  EXPECT_FALSE(lobby.IsMeFirstPlayer());
  lobby.players = {Make(1), Make(2, Team::BLUE, false, true)};
  EXPECT_TRUE(lobby.IsBotMatch());
  EXPECT_TRUE(lobby.IsMeFirstPlayer());
  // One more human ends the bot match. The answer follows the current players, so removing 3
  // brings it back.
  lobby.AddPlayer(Make(3));
  EXPECT_FALSE(lobby.IsBotMatch());
  lobby.RemovePlayerById(3);
  EXPECT_TRUE(lobby.IsBotMatch());
}

TEST_F(RoomRecordsTest, ThePartyInvitesByItsAdminsLevel) {
  Party party;
  party.players = {Make(1), Make(2)};
  party.players[1]->isAdmin = true;
  party.players[1]->level = 3;
  // The admin is player 2 with level 3, and his level counts, not mine. Level 8 is five above and
  // passes, 9 is too far; a lower level is fine.
  EXPECT_TRUE(party.IsLevelOkForInvitation(1));
  EXPECT_TRUE(party.IsLevelOkForInvitation(8));
  EXPECT_FALSE(party.IsLevelOkForInvitation(9));
}

TEST_F(RoomRecordsTest, RowsOfPublicRoomsTellHowFullAndHowFar) {
  struct Case {
    const char* size;
    bool isEmpty, isFull;
  };
  // The text is read as players over capacity. One that can't be read is neither empty nor full.
  for (const Case& c :
       {Case{"10/10", false, true}, {"9/10", false, false}, {"0/8", true, false}, {"x", false, false}}) {
    PublicRoomListItem row;
    row.size = c.size;
    EXPECT_EQ(row.IsEmpty(), c.isEmpty) << c.size;
    EXPECT_EQ(row.IsFull(), c.isFull) << c.size;
  }
  auto now = std::exchange(ModelHooks::sNow, [] { return int64_t(1000); });
  PublicRoomListItem row;
  // 3725 seconds are 1 hour, 2 minutes and 5 seconds; the seconds are dropped. At 59 seconds no
  // whole minute is left, and the text for extra time takes the place of the clock.
  row.met = 1000 + 3725;
  EXPECT_EQ(row.GetMatchTime(), "01 : 02");
  row.met = 1059;
  EXPECT_EQ(row.GetMatchTime(), "ROOMS_FRAGMENT_AUTO_MATCH_EXTRA_TIME");
  ModelHooks::sNow = now;
}

}  // namespace
