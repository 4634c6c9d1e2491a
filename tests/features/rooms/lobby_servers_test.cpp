/*
 * Plays lobby scenes against the mediator with members driven by hand: one says a message, awaits
 * the answer or announcement, and the test compares the lobby that comes back. Small helpers wrap
 * the messages the scenes share. In one scene the game itself joins through LobbyManager as a
 * third member, so that its own copy of the lobby can be compared, too. The lobby's state builds
 * up from step to step, which is why announcements are awaited between steps of different members.
 */
#include "features/rooms/lobby/lobby_manager.h"
#include "model/account/messages.h"
#include "model/known.h"
#include "model/match/types.h"
#include "model/party/messages.h"
#include "model/rooms/lobby_messages.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "net/mediator_socket_manager.h"
#include "net/zone_manager.h"
#include "tests/support/room_servers_test.h"

namespace {

// Whatever anybody sends by hand: the rights are the mediator's.
struct LobbyServersTest : RoomServersTest {
  static LobbyManager& Lobbies() { return *LobbyManager::GetInstance(); }

  // Map size 1 has one place a side while 17 may join, so two members on the same side are enough
  // to make a substitute.
  Ref<Lobby> OpenLobby(Friend& admin, const char* password = "") {
    CreateLobbyRequestData create;
    create.name = "Sunday room";
    create.password = password;
    create.maxPlayerCount = 17;
    create.mapSizeId = 1;
    create.time = 120;
    admin.Say(create);
    return admin.Await<CreateLobbyResponseData>(Type::CREATE_LOBBY_RESPONSE)->lobby;
  }
  // Gives back the whole response, because a refusal is a result the tests look at, too. Of the
  // lobby only the id is read, so one with nothing else filled in will do.
  static Ref<JoinLobbyResponseData> Join(Friend& guest, const Lobby& lobby, const char* password = "") {
    JoinLobbyRequestData join;
    join.lobbyId = lobby.id;
    join.password = password;
    guest.Say(join);
    return guest.Await<JoinLobbyResponseData>(Type::JOIN_LOBBY_RESPONSE);
  }
  // Asks the mediator afresh instead of using an older copy. The member asks after their own
  // earlier messages, so the answer also serves as the point where those have been dealt with.
  static Ref<Lobby> Look(Friend& member) {
    member.Say(Type::GET_MY_ACTIVE_LOBBY_REQUEST);
    return member.Await<GetMyActiveLobbyResponseData>(Type::GET_MY_ACTIVE_LOBBY_RESPONSE)->lobby;
  }
  static void Move(Friend& mover, int userId, Team team) {
    ChangeTeamData move;
    move.userId = userId;
    move.team = team;
    mover.Say(move);
  }
  // The member pointer picks the one setting to fill in; the others keep their defaults. Values
  // travel as text, numbers included, so nonsense can be sent the same way.
  static void Change(Friend& member, Text ChangeLobbySettingsData::* setting, const char* value) {
    ChangeLobbySettingsData change;
    change.*setting = value;
    member.Say(change);
  }
  // "1S 2 0": each member's side, and who is a substitute.
  static std::string GetSides(const Lobby& lobby) {
    // The order is that of the lobby's players, not of the sides. In a mode without sides the
    // number is the member's place, so it can go beyond 2.
    std::string sides;
    for (const Ref<Player>& player : lobby.players)
      sides += std::to_string(int(player->team)) + (player->isSubstitute ? "S " : " ");
    return sides;
  }
};

TEST_F(LobbyServersTest, OnlyWhoIsInChargeChangesAnything) {
  Friend ann(friendToken), bob(otherToken);
  const Ref<Lobby> lobby = OpenLobby(ann, "1234");
  EXPECT_TRUE(lobby->zone) << "its matches need a place";
  GetLobbiesRequestData search;
  // The search finds part of a name in either case: "DAY" is in "Sunday room".
  search.searchText = "DAY";
  bob.Say(search);
  const auto found = bob.Await<GetLobbiesResponseData>(Type::GET_LOBBIES_RESPONSE);
  ASSERT_EQ(found->lobbies.size(), 1u);
  EXPECT_TRUE(found->lobbies[0]->IsPasswordExists());
  EXPECT_NE(found->lobbies[0]->pass, "1234");
  EXPECT_FALSE(Join(bob, *lobby, "4321")->isSuccess);
  const Ref<Lobby> joined = Join(bob, *lobby, "1234")->lobby;
  ASSERT_TRUE(joined);
  // Players stand in the order they joined, so the admin who opened the room comes first.
  const int annId = joined->players[0]->id, bobId = joined->players[1]->id;

  // Goes through the rights one by one, with the other member as target. The referee message names
  // Bob whoever sends it, so when he sends it he is trying to promote himself.
  auto tryAll = [&](Friend& member, int other) {
    Move(member, other, Team::BLUE);
    KickPlayerFromLobbyData kick;
    kick.userId = other;
    member.Say(kick);
    SetLobbyPlayerRefereeData referee;
    referee.playerId = bobId;
    referee.isReferee = true;
    member.Say(referee);
    PlayerSettedReadyForLobbyMatchData ready;
    ready.playerId = other;
    member.Say(ready);
    Change(member, &ChangeLobbySettingsData::time, "300");
    Change(member, &ChangeLobbySettingsData::name, "Mine");
    StartLobbyMatchData start;
    member.Say(start);
    member.Say(Type::CANCEL_LOBBY_MATCH);
  };
  // The whole lobby is compared as text, so a change in any field that is written out would show,
  // not just in those tried.
  const std::string before = ToJson(*Look(bob));
  tryAll(bob, annId);
  EXPECT_EQ(ToJson(*Look(bob)), before);

  // A referee arranges the match, but the room stays the admin's.
  SetLobbyPlayerRefereeData referee;
  referee.playerId = bobId;
  referee.isReferee = true;
  ann.Say(referee);
  // Ann and Bob speak for themselves, so Bob has to hear of his new role before he uses it;
  // otherwise his attempts could arrive first and be refused.
  bob.Await(Type::LOBBY_PLAYER_REFEREE_CHANGED);
  tryAll(bob, annId);
  const Ref<Lobby> now = Look(bob);
  EXPECT_EQ(now->players.size(), 2u) << "nobody kicks the admin";
  // Of the same attempts, a referee's move and match time go through, while the kick, the room's
  // name and readiness on another's behalf still fail.
  EXPECT_EQ(now->players[0]->team, Team::BLUE);
  EXPECT_EQ(now->matchOptions->time, 300);
  EXPECT_EQ(now->name, "Sunday room");
  EXPECT_FALSE(now->players[0]->isReady);

  // The successor has all rights, and whoever is kicked stays out.
  ann.Say(Type::LEAVE_FROM_LOBBY_REQUEST);
  EXPECT_EQ(bob.Await<PlayerLeftFromLobbyData>(Type::PLAYER_LEFT_FROM_LOBBY)->newAdminUserId, bobId);
  EXPECT_TRUE(Join(ann, *lobby, "1234")->isSuccess);
  KickPlayerFromLobbyData kick;
  kick.userId = annId;
  kick.isBanned = true;
  bob.Say(kick);
  // She waits until she is out before trying again. The password was accepted a moment ago, so it
  // is the ban that refuses her now.
  ann.Await(Type::PLAYER_KICKED_FROM_LOBBY);
  EXPECT_FALSE(Join(ann, *lobby, "1234")->isSuccess);
}

TEST_F(LobbyServersTest, SidesFollowTheMapAndAStartNeedsThemAll) {
  Friend ann(friendToken), bob(otherToken);
  const Ref<Lobby> lobby = OpenLobby(ann);
  Join(bob, *lobby);
  LobbyListItem row;
  row.id = lobby->id;
  Lobbies().JoinToLobby(row, Text());
  // The game joins in its own time, and its lobby is null until then. It comes last, hence index
  // 2.
  AwaitThat("the lobby", [] { return GetLobby() != nullptr; });
  const Room::Players members = GetLobby()->players;
  const int annId = members[0]->id, bobId = members[1]->id, myId = members[2]->id;
  // Fits only a start that must be refused, since it waits for the failure message and returns its
  // reason.
  auto awaitReason = [&] {
    StartLobbyMatchData start;
    ann.Say(start);
    return ann.Await<LobbyMatchStartingFailedData>(Type::LOBBY_MATCH_STARTING_FAILED)->reason;
  };

  // Bob is moved before Ann, so he gets the one place on the red side and she becomes the
  // substitute, although she is first in the list.
  Move(ann, bobId, Team::RED);
  Move(ann, annId, Team::RED);
  EXPECT_EQ(GetSides(*Look(ann)), "1S 1 0 ") << "one a side: who came first plays";
  const std::string empty = awaitReason();
  // Now both sides have a player and the refusal has to be another one: it names Bob, who isn't
  // ready.
  Move(ann, myId, Team::BLUE);
  const std::string unready = awaitReason();
  EXPECT_NE(empty, unready);
  EXPECT_NE(unready.find(members[1]->username), std::string::npos) << unready;
  // Two places a side: Ann's "1S" becomes "1" without anybody moving her.
  Change(ann, &ChangeLobbySettingsData::mapSizeId, "2");
  EXPECT_EQ(GetSides(*Look(ann)), "1 1 2 ");

  // Everybody for themselves, whichever list they are dropped on.
  Change(ann, &ChangeLobbySettingsData::mapModeId, "2");
  for (int id : {annId, bobId, myId}) Move(ann, id, Team::NONE);
  for (int id : {myId, bobId, annId}) Move(ann, id, Team::RED);
  EXPECT_EQ(GetSides(*Look(ann)), "3S 2 1 ");
  // When the first place is freed the others move up: Bob from 2 to 1, Ann from 3 to 2, and she
  // plays again.
  Move(ann, myId, Team::NONE);
  EXPECT_EQ(GetSides(*Look(ann)), "2 1 0 ");
  Change(ann, &ChangeLobbySettingsData::mapSizeId, "1");
  EXPECT_NE(awaitReason().find("Japan"), std::string::npos);
  // The game learns of changes by messages, so its copy may lag behind what Ann has just been
  // told.
  AwaitThat("the same in the game", [] { return GetSides(*GetLobby()) == "2S 1 0 "; });
  for (const char* nonsense : {"", "99", "-1", "x", "2; DROP"})
    Change(ann, &ChangeLobbySettingsData::mapModeId, nonsense);
  EXPECT_EQ(Look(ann)->matchOptions->mapModeId, 2);
}

TEST_F(LobbyServersTest, AStartIsCalledOffByAnybodyAndLostWithItsServer) {
  Friend ann(friendToken), bob(otherToken);
  const Ref<Lobby> lobby = OpenLobby(ann);
  const Ref<Lobby> joined = Join(bob, *lobby)->lobby;
  const int annId = joined->players[0]->id, bobId = joined->players[1]->id;
  Move(ann, annId, Team::RED);
  Move(ann, bobId, Team::BLUE);
  // Bob's readiness has to reach Ann before she starts, or the start would be refused. When this
  // returns a game server is assigned, which the steps after it build on.
  auto start = [&] {
    PlayerSettedReadyForLobbyMatchData ready;
    ready.playerId = bobId;
    bob.Say(ready);
    ann.Await(Type::PLAYER_SETTED_READY_FOR_LOBBY_MATCH);
    StartLobbyMatchData start;
    ann.Say(start);
    EXPECT_FALSE(ann.Await<GameServerIsDedicatedForLobbyData>(Type::GAME_SERVER_IS_DEDICATED_FOR_LOBBY)
                     ->gameServer->joinToken.empty());
  };
  start();
  PlayerSettedUnreadyForLobbyMatchData unready;
  unready.playerId = bobId;
  // Bob has no special rights here; taking back his readiness is enough to cancel the start.
  bob.Say(unready);
  ann.Await(Type::LOBBY_MATCH_STARTING_CANCELED);

  start();
  // The first server lost is replaced, and the replacement is awaited so that there is one to kill
  // again. Losing the second ends the start with a reason.
  KillGameServer();
  ann.Await(Type::GAME_SERVER_IS_RELEASED_FROM_LOBBY);
  ann.Await(Type::GAME_SERVER_IS_DEDICATED_FOR_LOBBY);
  KillGameServer();
  ann.Await(Type::LOBBY_MATCH_STARTING_CANCELED);
  EXPECT_FALSE(ann.Await<LobbyMatchStartingFailedData>(Type::LOBBY_MATCH_STARTING_FAILED)->reason.empty());

  start();
  // Said twice on purpose: the list of those who failed must still hold Bob's name just once.
  bob.Say(Type::LOBBY_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER);
  bob.Say(Type::LOBBY_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER);
  const auto failed = ann.Await<LobbySomePlayersCouldNotConnectToGameServerData>(
      Type::LOBBY_SOME_PLAYERS_COULD_NOT_CONNECTED_TO_GAME_SERVER);
  EXPECT_EQ(failed->GetFailedPlayersUsernames(), joined->players[1]->username);
  EXPECT_FALSE(Look(bob)->gameServer);

  // A zone that closes takes its lobbies along.
  Try(R"({"inhabitants": false, "closedZones": [1]})");
  // The lobby stays but has no zone any more, which the message shows as a null zone.
  EXPECT_FALSE(ann.Await<LobbyZoneChangedData>(Type::LOBBY_ZONE_CHANGED)->zone);
  AwaitThat("two zones", [] { return ZoneManager::GetInstance()->GetAllZones().size() == 2; });
}

TEST_F(LobbyServersTest, SomebodyAloneFindsCompany) {
  Try(R"({"inhabitants": {"pace": 40}})");
  Friend ann(friendToken);
  GetLobbiesRequestData lobbies;
  GetPartiesRequestData parties;
  ann.Say(lobbies);
  ann.Say(parties);
  const auto rows = ann.Await<GetLobbiesResponseData>(Type::GET_LOBBIES_RESPONSE);
  EXPECT_GE(
      rows->lobbies.size() + ann.Await<GetPartiesResponseData>(Type::GET_PARTIES_RESPONSE)->parties.size(),
      12u);

  // In their room they find me a place, and start when I'm ready.
  Lobby theirs;
  // Join needs just the id, so a bare lobby stands for the row that was found.
  theirs.id = rows->lobbies[0]->id;
  const Ref<Lobby> joined = Join(ann, theirs)->lobby;
  ASSERT_TRUE(joined);
  // Whoever joined last is at the end of the list.
  const int annId = joined->players.back()->id;
  // Ann never asks for a side: the others have to move her out of NONE, and each try looks at the
  // lobby anew.
  AwaitThat("a place", [&] { return Look(ann)->GetPlayerById(annId)->team != Team::NONE; });
  PlayerSettedReadyForLobbyMatchData ready;
  ready.playerId = annId;
  ann.Say(ready);
  ann.Await(Type::GAME_SERVER_IS_DEDICATED_FOR_LOBBY);
  // She leaves before opening her own room, so what she hears next about joining is about that
  // one.
  ann.Say(Type::LEAVE_FROM_LOBBY_REQUEST);

  // Into mine they come by themselves, and bear being kicked; but not into a locked one.
  const Ref<Lobby> mine = OpenLobby(ann);
  const int guest = ann.Await<PlayerJoinedToLobbyData>(Type::PLAYER_JOINED_TO_LOBBY)->player->id;
  ann.Await(Type::PLAYER_SETTED_READY_FOR_LOBBY_MATCH);
  KickPlayerFromLobbyData kick;
  kick.userId = guest;
  kick.isBanned = true;
  ann.Say(kick);
  // The kicked guest is banned, so whoever comes next has to be somebody else.
  EXPECT_NE(ann.Await<PlayerJoinedToLobbyData>(Type::PLAYER_JOINED_TO_LOBBY)->player->id, guest);
  OpenLobby(ann, "1234");
  // That nobody comes can't be awaited, so some time is given before Ann is counted alone.
  Wait(1);
  EXPECT_EQ(Look(ann)->players.size(), 1u);
}

}  // namespace
