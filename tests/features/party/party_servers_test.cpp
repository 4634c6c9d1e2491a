#include <set>

#include "features/party/party_manager.h"
#include "model/account/messages.h"
#include "model/collection/character.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/types.h"
#include "model/party/messages.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "net/mediator_socket_manager.h"
#include "tests/support/room_servers_test.h"

namespace {

using Type = MediatorSocketDataType;

struct PartyServersTest : RoomServersTest {
  static PartyManager& Parties() { return *PartyManager::GetInstance(); }

  void FindMatch() {
    Parties().Play();
    AwaitThat("a match", [] { return known.rankedLobby != nullptr; });
  }
};

void ExpectPlayable(const RankedLobby& lobby) {
  EXPECT_FALSE(lobby.isPlayingInGameServer);
  EXPECT_TRUE(lobby.IsBotMatch());
  EXPECT_TRUE(lobby.IsMeFirstPlayer());
  const MapType* map = lobby.matchOptions->GetMapType();
  ASSERT_TRUE(map);
  EXPECT_GT(lobby.matchOptions->scoreLimit, 0);
  for (Team team : {Team::RED, Team::BLUE})
    EXPECT_EQ(int(lobby.GetTeamPlayers(team).size()), map->GetTeamSize());
  for (const Ref<Player>& player : lobby.players) {
    EXPECT_TRUE(player->GetCharacter()->heroLevel) << "the catalogue knows the hero at that level";
    EXPECT_GT(player->GetPlayerPower()->playerSpeed, 10) << "more than a player without a hero";
    EXPECT_EQ(player->GetCountry() != nullptr, player->isBot) << "I haven't chosen mine";
    EXPECT_TRUE(!player->isBot || (player->botLevel >= 1 && player->botLevel <= 10)) << player->botLevel;
  }
}

ClientMatchResultData MakeVictory(const RankedLobby& lobby) {
  auto goal = std::make_shared<Score>();
  goal->scorePlayerId = lobby.players[0]->id;
  goal->scoreTeam = goal->scorePlayerTeam = Team::RED;
  goal->goalTeam = Team::BLUE;
  ClientMatchResultData result;
  result.mapTypeId = lobby.matchOptions->GetMapType()->id;
  result.scores = {goal};
  result.teamPoints = {{Team::RED, 1}, {Team::BLUE, 0}};
  result.teamRanks = {{Team::RED, 1}, {Team::BLUE, 2}};
  return result;
}

TEST_F(PartyServersTest, OnePlayerMeetsBotsIsRewardedAndPlaysOn) {
  FindMatch();
  const Ref<RankedLobby> lobby = known.rankedLobby;
  ExpectPlayable(*lobby);

  ClientMatchResultData result = MakeVictory(*lobby);
  SendMediatorSocketData(result);
  const auto end = Await<RankedMatchEndData>(Type::RANKED_LOBBY_MATCH_END);
  EXPECT_GT(end->rewardTrophy, 0);
  ASSERT_EQ(end->players.size(), lobby->players.size());
  EXPECT_EQ(ToJson(*end->players.back()->items.at(0)), ToJson(*lobby->players.back()->items.at(0)))
      << "dressed as they played";
  const int coin = GetInventory()->coin;
  const auto refreshed = Ask<RefreshTokenRequest>();
  const Ref<User> user = refreshed->user;
  token = refreshed->token;
  EXPECT_EQ(user->rankedTrophy, end->rewardTrophy);
  EXPECT_EQ(user->totalExperience, end->totalExperience);
  EXPECT_EQ(user->inventory->coin, coin + end->rewardCoin);

  SendMediatorSocketData(Type::GET_MY_ACTIVE_LOBBY_REQUEST);
  Await(Type::GET_MY_ACTIVE_LOBBY_RESPONSE);
  EXPECT_TRUE(GetParty()) << "a party outlives its match";
  EXPECT_FALSE(known.rankedLobby);
  FindMatch();

  // The game ends in the middle of a match and is started again.
  DisconnectMediatorSocket();
  Connect();
  SendMediatorSocketData(Type::GET_MY_ACTIVE_LOBBY_REQUEST);
  Await(Type::GET_MY_ACTIVE_LOBBY_RESPONSE);
  EXPECT_FALSE(GetParty());
  FindMatch();
}

TEST_F(PartyServersTest, APartyOfTwoGoesOnWithoutItsAdmin) {
  Parties().CreateParty("Sunday team", "1234", 0);
  AwaitThat("the party", [] { return GetParty() != nullptr; });
  Friend ann(friendToken);

  GetPartiesRequestData search;
  search.searchText = "sunday";
  ann.Say(search);
  const auto found = ann.Await<GetPartiesResponseData>(Type::GET_PARTIES_RESPONSE);
  ASSERT_EQ(found->parties.size(), 1u);
  const PartyListItem row = *found->parties[0];
  EXPECT_TRUE(row.IsPasswordExists());
  JoinPartyRequestData join;
  join.partyId = row.id;
  for (const char* password : {"4321", "1234"}) {
    join.password = password;
    ann.Say(join);
    EXPECT_EQ(ann.Await<JoinPartyResponseData>(Type::JOIN_PARTY_RESPONSE)->isSuccess,
              password == std::string("1234"));
  }
  AwaitThat("the second member", [] { return GetParty()->players.size() == 2; });
  const int annId = GetParty()->GetOtherPlayer(0)->id;
  const int myId = GetMyPlayerId();

  // All must be ready.
  Parties().SendReady();
  ann.Await(Type::PLAYER_SETTED_READY_FOR_PARTY);
  ann.Say(Type::PLAYER_SETTED_READY_FOR_PARTY);
  ann.Await(Type::PARTY_MATCH_MAKING_STARTED);
  AwaitThat("me to be ready", [] { return GetParty()->GetMyPlayer()->isReady; });
  ann.Say(Type::PLAYER_SETTED_UNREADY_FOR_PARTY);
  ann.Await(Type::PARTY_MATCH_MAKING_CANCELED);

  // Only the admin may kick; whoever stays inherits the party.
  KickPlayerFromPartyData kick;
  kick.userId = myId;
  ann.Say(kick);
  Parties().LeaveFromParty({});
  EXPECT_EQ(ann.Await<PlayerLeftFromPartyData>(Type::PLAYER_LEFT_FROM_PARTY)->newAdminUserId, annId);
  AwaitThat("no party", [] { return !GetParty(); });
  Parties().JoinToParty(row, "1234");
  AwaitThat("the party again", [] { return GetParty() != nullptr; });
  EXPECT_FALSE(Parties().IsMeAdmin());
  ann.Say(kick);
  AwaitThat("no party again", [] { return !GetParty(); });

  Try(R"({"searchTime": 100})");
  ann.Say(Type::PLAYER_SETTED_READY_FOR_PARTY);
  EXPECT_TRUE(ann.Await<PartyMatchFoundData>(Type::PARTY_MATCH_FOUND)->rankedLobby);
}

// Looks for a match, alone or with who joins first.
void LookForMatch(Friend& admin, Friend* member = nullptr) {
  CreatePartyRequestData create;
  create.isQuickPlay = true;
  admin.Say(create);
  JoinPartyRequestData join;
  join.partyId = admin.Await<CreatePartyResponseData>(Type::CREATE_PARTY_RESPONSE)->party->id;
  if (member) {
    member->Say(join);
    member->Await(Type::JOIN_PARTY_RESPONSE);
    member->Say(Type::PLAYER_SETTED_READY_FOR_PARTY);
  }
  admin.Say(Type::PLAYER_SETTED_READY_FOR_PARTY);
}

Ref<RankedLobby> AwaitServerMatch(std::initializer_list<Friend*> players) {
  Ref<RankedLobby> lobby;
  std::set<std::string> tokens;
  for (Friend* player : players) {
    lobby = player->Await<PartyMatchFoundData>(Type::PARTY_MATCH_FOUND)->rankedLobby;
    EXPECT_TRUE(lobby->isPlayingInGameServer);
    const auto server = player->Await<GameServerIsDedicatedForRankedLobbyData>(
        Type::GAME_SERVER_IS_DEDICATED_FOR_RANKED_LOBBY);
    EXPECT_GT(server->gameServer->port, 0);
    tokens.insert(server->gameServer->joinToken);
  }
  EXPECT_EQ(tokens.size(), players.size()) << "nobody can join as another";
  return lobby;
}

TEST_F(PartyServersTest, APartyPlaysOnOneSideAndGoesOnWhenSomebodyLeaves) {
  Try(R"({"searchTime": 100})");
  Friend ann(friendToken), bob(otherToken);
  LookForMatch(ann, &bob);
  const Ref<RankedLobby> lobby = AwaitServerMatch({&ann, &bob});
  EXPECT_EQ(lobby->players[0]->team, lobby->players[1]->team);
  EXPECT_EQ(lobby->GetBotPlayers().size(), lobby->players.size() - 2);

  ann.Say(Type::RANKED_LOBBY_PLAYER_CONNECTED_GAME_SERVER);
  bob.Say(Type::LEAVE_FROM_PARTY_REQUEST);
  ann.Await(Type::RANKED_LOBBY_MATCH_MAKING_BROKEN);
  const auto next = ann.Await<PartyMatchFoundData>(Type::PARTY_MATCH_FOUND);
  EXPECT_FALSE(next->rankedLobby->isPlayingInGameServer);
}

TEST_F(PartyServersTest, WhoCantConnectIsNamedToAll) {
  Try(R"({"searchTime": 60000})");
  Friend ann(friendToken), bob(otherToken);
  LookForMatch(ann);
  LookForMatch(bob);
  const Ref<RankedLobby> lobby = AwaitServerMatch({&ann, &bob});
  EXPECT_NE(lobby->players[0]->team, lobby->players.back()->team);
  bob.Say(Type::RANKED_LOBBY_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER);
  bob.Await(Type::GAME_SERVER_IS_DEDICATED_FOR_RANKED_LOBBY);
  bob.Say(Type::RANKED_LOBBY_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER);
  const auto failed = ann.Await<RankedLobbySomePlayersCouldNotConnectToGameServerData>(
      Type::RANKED_LOBBY_SOME_PLAYERS_COULD_NOT_CONNECT_TO_GAME_SERVER);
  EXPECT_EQ(failed->GetFailedPlayersUsernames(), lobby->GetTeamPlayers(Team::BLUE)[0]->username);
  ann.Await(Type::ALL_PLAYERS_SETTED_UNREADY_FOR_PARTY);

  // Nor who says nothing at all: the others don't wait for long.
  Try(R"({"searchTime": 60000, "connectingTime": 500})");
  ann.Say(Type::PLAYER_SETTED_READY_FOR_PARTY);
  bob.Say(Type::PLAYER_SETTED_READY_FOR_PARTY);
  AwaitServerMatch({&ann, &bob});
  ann.Say(Type::RANKED_LOBBY_PLAYER_CONNECTED_GAME_SERVER);
  const auto missing = ann.Await<RankedLobbySomePlayersCouldNotConnectToGameServerData>(
      Type::RANKED_LOBBY_SOME_PLAYERS_COULD_NOT_CONNECT_TO_GAME_SERVER);
  EXPECT_EQ(missing->failedPlayers, failed->failedPlayers);
}

}  // namespace
