/*
 * Checks the messages of chat, party, lobby and match in both directions. Outgoing records are
 * compared as whole JSON texts, which fixes the field order, the defaults and what is left out;
 * incoming ones are read from JSON, and one that lacks its subject is refused. The other tests
 * call getters that turn raw fields into values, team lists or chat lines. The chat test swaps a
 * shared text hook and has to put it back.
 */
#include <gtest/gtest.h>

#include "model/account/messages.h"
#include "model/chat/messages.h"
#include "model/chat/records.h"
#include "model/friends/types.h"
#include "model/hooks.h"
#include "model/match/types.h"
#include "model/mediator_socket_types.h"
#include "model/party/messages.h"
#include "model/rooms/lobby_messages.h"
#include "model/rooms/match_messages.h"
#include "tests/support/catalogue_test.h"

namespace {

class RoomMessagesTest : public CatalogueTest {
 protected:
  // Keeps the order of the list, so the comparisons below check sorting as well as membership.
  static std::vector<int> IdsOf(const List<Ref<Player>>& players) {
    std::vector<int> ids;
    for (const Ref<Player>& player : players) ids.push_back(player->id);
    return ids;
  }
};

TEST_F(RoomMessagesTest, OnlyWhatIsSetTravels) {
  ChangeLobbySettingsData settings;
  // Fields that are never set, such as the other settings, don't appear, while errorType is
  // written with its default of -1. A receiver can thus tell a changed setting from an untouched
  // one.
  settings.type = 208;
  settings.mapSizeId = "3";
  EXPECT_EQ(ToJson(settings), R"({"type":208,"errorType":-1,"mapSizeId":"3"})");

  UpdatePlayerChatData levelUp;
  levelUp.type = 35;
  levelUp.level = 12;
  EXPECT_EQ(ToJson(levelUp), R"({"type":35,"isPremium":false,"level":12})");

  CreatePartyRequestData quickParty;
  // An empty password is set, not missing, and must be written as an empty text.
  quickParty.password = "";
  quickParty.isQuickPlay = true;
  EXPECT_EQ(ToJson(quickParty),
            R"({"type":-1,"errorType":-1,"password":"","minTrophy":0,"isQuickPlay":true})");

  ClientMatchResultData result;
  // As a key of a map a team is written by name, but as a plain field, in the message below, by
  // number: BLUE becomes 2.
  result.teamPoints = {{Team::RED, 2}, {Team::TEAM_3, 1}};
  EXPECT_EQ(ToJson(result), R"({"type":-1,"errorType":-1,"mapTypeId":0,"teamPoints":{"RED":2,"TEAM_3":1}})");

  ChangeTeamData change;
  change.team = Team::BLUE;
  EXPECT_EQ(ToJson(change), R"({"type":-1,"errorType":-1,"userId":0,"team":2})");
}

TEST_F(RoomMessagesTest, WithoutWhatItIsAboutThereIsNoMessage) {
  // Presence is what counts, so an empty object is enough for player and gameServer. Type 414
  // needs one step more: the rankedLobby must hold matchOptions. Otherwise the reader returns
  // null, and callers don't get a half-filled message.
  const struct {
    const char* json;
    bool isComplete;
  } cases[] = {
      {R"({"type": 414, "rankedLobby": {"matchOptions": {}}})", true},
      {R"({"type": 414, "rankedLobby": {}})", false},
      {R"({"type": 414})", false},
      {R"({"type": 403, "player": {}})", true},
      {R"({"type": 403})", false},
      {R"({"type": 500, "gameServer": {}})", true},
      {R"({"type": 500})", false},
  };
  for (const auto& [json, isComplete] : cases)
    EXPECT_EQ(ReadMediatorSocketData(json) != nullptr, isComplete) << json;
}

TEST_F(RoomMessagesTest, SettingsAreReadFromTexts) {
  const struct {
    const char* text;
    // Just the two spellings of true switch a setting on; other texts, the empty one included,
    // mean off.
    bool isEnabled;
  } cases[] = {{"True", true}, {"true", true}, {"False", false}, {"yes", false}, {"", false}};
  for (const auto& [text, isEnabled] : cases) {
    LobbySettingsChangedData data;
    data.isGoldenGoalEnable = text;
    EXPECT_EQ(data.IsGoldenGoalEnable(), isEnabled) << text;
  }
  LobbySettingsChangedData data;
  data.time = "300";
  // A text that isn't a number reads as 0 and doesn't fail.
  data.mapModeId = "none";
  EXPECT_EQ(data.Time(), 300);
  EXPECT_EQ(data.MapModeId(), 0);
}

TEST_F(RoomMessagesTest, AMatchEndKnowsItsTeams) {
  const char* players = R"({"players":[{"id":4,"team":1,"isSubstitute":true},{"id":1,"team":1},)"
                        R"({"id":2,"team":2},{"id":3,"team":1},{"id":5}]})";
  auto lobby = FromJson<LobbyMatchEndData>(players);
  auto ranked = FromJson<RankedMatchEndData>(players);
  // The lobby moves the substitute 4 behind 1 and 3, while the ranked match keeps the order of the
  // message. Player 5 has no team and is missing from the list for free-for-all too.
  EXPECT_EQ(IdsOf(lobby->GetTeamPlayers(Team::RED)), (std::vector{1, 3, 4}));
  EXPECT_EQ(IdsOf(ranked->GetTeamPlayers(Team::RED)), (std::vector{4, 1, 3}));
  EXPECT_EQ(IdsOf(ranked->GetFFATeamPlayers()), (std::vector{4, 1, 2, 3}));
  EXPECT_EQ(ranked->GetMyPlayer()->id, 1);
  EXPECT_EQ(ranked->GetMyTeam(), Team::RED);
  // Without players in the message the list is null; with players but none in that team it is
  // empty and not null. Callers have to allow for both.
  EXPECT_TRUE(LobbyMatchEndData().GetTeamPlayers(Team::RED).IsNull());
  EXPECT_FALSE(lobby->GetTeamPlayers(Team::TEAM_9).IsNull());
  EXPECT_EQ(RankedMatchEndData().GetMyTeam(), Team::NONE);
}

TEST_F(RoomMessagesTest, NamesThoseWhoCouldNotConnect) {
  LobbySomePlayersCouldNotConnectToGameServerData data;
  EXPECT_EQ(data.GetFailedPlayersUsernames(), "");
  data.failedPlayers = {"a"};
  EXPECT_EQ(data.GetFailedPlayersUsernames(), "a");
  data.failedPlayers = {"a", "b", "c"};
  EXPECT_EQ(data.GetFailedPlayersUsernames(), "a, b, c");
}

TEST_F(RoomMessagesTest, ClubNoticesBecomeLinesOfTheChat) {
  auto text = std::exchange(ModelHooks::sText, [](std::string_view key, std::span<const std::string> names) {
    return std::string(key) + ":" + names[0];
  });
  PlayerLeftClubData left;
  // Without a username the line says "null" and gets no colour tag, even though colour is asked
  // for.
  EXPECT_EQ(left.GetChatNoticeData(true)->text, "CHAT_LAYOUT_PLAYER_LEFT_CLUB_MESSAGE:null");
  left.username = "Ada";
  EXPECT_EQ(left.GetChatNoticeData(false)->text, "CHAT_LAYOUT_PLAYER_LEFT_CLUB_MESSAGE:Ada");
  Ref<ChatMessage> line = left.GetChatNoticeData(true);
  EXPECT_EQ(line->text, "CHAT_LAYOUT_PLAYER_LEFT_CLUB_MESSAGE:<color=#4ADDF7>Ada</color>");
  EXPECT_EQ(line->type, ChatItemType::PLAYER_LEFT);
  EXPECT_EQ(PlayerKickedFromClubChatRoomData().GetChatNoticeData(false)->type, ChatItemType::PLAYER_KICKED);
  ModelHooks::sText = text;
}

TEST_F(RoomMessagesTest, TheLastLineOfACountryIsByWhoeverMaySpeak) {
  auto data = FromJson<JoinCountryChatData>(
      R"({"messages":[{"id":"a","p":{}},{"id":"b","p":{"isMuted":true}},{"id":"c"}]})");
  // The search runs from the end: "c" has no sender, the sender of "b" is muted, so "a" is left.
  EXPECT_EQ(data->GetLastChatMessage()->id, "a");
  EXPECT_FALSE(JoinCountryChatData().GetLastChatMessage());
}

}  // namespace
