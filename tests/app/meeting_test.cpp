#include "core/tools/string_key.h"
#include "engine/keyboard.h"
#include "features/match/game_manager.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pitch/player_controller.h"
#include "features/party/party_manager.h"
#include "features/start/network_error_dialog.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/mediator_socket_types.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "net/servers.h"
#include "net/transport/udp_relay.h"
#include "tests/support/game_with_rival.h"
#include "ui/alert_dialog.h"

namespace {

using Type = MediatorSocketDataType;

int FindFreePort() {
  struct Nobody : UdpHost::Listener {
    void OnPeerConnected(UdpHost::Peer) override {}
    void OnPeerDisconnected(UdpHost::Peer, const GameSocketDisconnectInfo&) override {}
    void OnReceive(UdpHost::Peer, std::string_view) override {}
  } nobody;
  return UdpHost::Listen(0, {.isOnLoopbackOnly = true}, nobody)->GetPort();
}

// The game, the servers and the game server as they run everywhere, and between them a line as bad as on the road. The
// rival searches first and so is RED.
struct MeetingTest : GameWithRival {
  MeetingTest() {
    SearchFor(60000);
    BringRival();
  }

  void SearchFor(int milliseconds) {
    Try(R"({"matchOptions": {"time": 60, "scoreLimit": 1},
            "config": {"matchStartCountdownForServerMatch": 3, "showMatchEndDialogDelayForRanked": 1},
            "gameServer": {"port": )" +
        std::to_string(serverPort) + R"(, "relayPort": )" + std::to_string(relay.GetPort()) +
        R"(}, "searchTime": )" + std::to_string(milliseconds) + "}");
  }
  void Meet() {
    rival->LookForMatch();
    TapOnMainScreen("PlayButton");
    rival->AwaitLobby();
    rival->GoToServer();
    AwaitInMatch("the match", IsInMatch);
  }
  // I run up from the middle line, and the rival sees it.
  void ExpectToBeSeen() {
    AwaitInMatch("my player", [] { return PlayerController::GetMe() && GamePadLayout::instance; });
    Keyboard::FeedDown({.key = Key::UP});
    AwaitInMatch("my run", [&] {
      const SimPlayer* me = rival->Find(GetMyPlayerId());
      return me && me->position.y > 5 && me->position.y < 100;  // newcomers wait far away
    });
    Keyboard::FeedUp({.key = Key::UP});
  }

  const int serverPort = FindFreePort();
  static constexpr UdpRelay::Line BAD{.minLatency = 50, .maxLatency = 110, .loss = 0.1f}, SILENT{.loss = 1};
  // For the way back into a match. The game tries it once, and 10% of loss now and then outlast that.
  static constexpr UdpRelay::Line SLOW{.minLatency = 50, .maxLatency = 110};
  UdpRelay relay{"127.0.0.1", serverPort, BAD};
};

TEST_F(MeetingTest, TwoPlayOneMatchAndEachIsRewarded) {
  Meet();
  EXPECT_EQ(rival->GetLobby()->players.size(), 2u);
  ExpectToBeSeen();
  rival->ShowEmoji(GetUserSettings()->emojiSlotSettings2->center);
  AwaitInMatch("the emoji over the rival", [&] {
    return PlayerController::GetById(rival->GetId())->Find<Node>("EmojiLayout/Bubble").IsActive();
  });
  AwaitWhistle();
  EXPECT_EQ(GetMatch()->GetTeamScore(Team::RED), 1);
  EXPECT_EQ(rival->Await<RankedMatchEndData>(Type::RANKED_LOBBY_MATCH_END)->rewardTrophy, 25);
  Await("the end screen", IsContinueButtonThere);
  EXPECT_EQ(Get<MatchEndDialog>()->Find<TextView>("ScoreBoard/Result").GetText(),
            GetString(StringKey::MATCH_END_DIALOG_YOU_LOSE));
  EXPECT_EQ(GameManager::GetInstance()->GetRankedMatchEndData()->rewardCoin, 15);
}

TEST_F(MeetingTest, AKilledGameComesBackIntoItsMatchButNotAfterTheWhistle) {
  rival->ownPort = serverPort;  // only my line falls silent
  Meet();
  ExpectToBeSeen();
  // Nothing is said on leaving, and the device has what it had written.
  TemporaryFolder written;
  std::filesystem::copy(myDevice.GetPath(), written.GetPath(), std::filesystem::copy_options::recursive);
  relay.SetLine(SILENT);
  End();
  relay.SetLine(SLOW);
  Begin(written);
  AwaitInMatch("the match again", IsInMatch);
  ExpectToBeSeen();
  AwaitWhistle();
  End();
  Begin(written);
  Await("the main screen", IsOnMainScreen);
  Wait(5);
  EXPECT_TRUE(IsOnMainScreen());
  EXPECT_FALSE(GetRankedLobby());
}

TEST_F(MeetingTest, WhoHasLostTheLineComesBackByTheButton) {
  rival->ownPort = serverPort;
  Meet();
  ExpectToBeSeen();
  relay.SetLine(SILENT);
  AwaitInMatch("the message", Get<NetworkErrorDialog>);
  relay.SetLine(SLOW);
  Wait(1);
  Tap(Get<NetworkErrorDialog>()->Find<Node>("ReconnectButton"));
  AwaitInMatch("the new start", [] { return !IsInMatch(); });
  AwaitInMatch("the match again", IsInMatch);
  ExpectToBeSeen();
}

// The main screen may have asked for it just before the match opened.
TEST_F(MeetingTest, AnAnswerThatComesLateLeadsBackIntoTheMatch) {
  Meet();
  relay.SetLine(SLOW);
  SendMediatorSocketData(Type::GET_MY_ACTIVE_LOBBY_REQUEST);
  AwaitInMatch("the main screen", [] { return !IsInMatch(); });
  AwaitInMatch("the match again", IsInMatch);
  ExpectToBeSeen();
}

TEST_F(MeetingTest, APartyPlaysOnOneSideAgainstBots) {
  SearchFor(100);
  PartyManager::GetInstance()->CreateParty("Sunday team", "", 0);
  Await("the party", IsPartyExists);
  rival->JoinParty(GetParty()->id);
  TapOnMainScreen("ReadyButton");
  rival->AwaitLobby();
  rival->GoToServer();
  AwaitInMatch("the match", IsInMatch);
  ExpectToBeSeen();
  std::map<int, Vec2> starts;
  for (const Ref<Player>& bot : rival->GetLobby()->GetBotPlayers())
    starts[bot->id] = rival->Find(bot->id)->position;
  ASSERT_GE(starts.size(), 2u);
  AwaitInMatch("all bots to run", [&] {
    return std::ranges::all_of(starts, [&](const auto& start) {
      return (rival->Find(start.first)->position - start.second).Length() > 5;
    });
  });
}

TEST_F(MeetingTest, AGameServerThatDiesEndsOnAScreenWithAWayOn) {
  relay.SetLine(SILENT);
  rival->LookForMatch();
  TapOnMainScreen("PlayButton");
  rival->AwaitLobby();
  rival->Await(Type::GAME_SERVER_IS_DEDICATED_FOR_RANKED_LOBBY);
  KillGameServer();
  relay.SetLine(BAD);
  rival->GoToServer();
  AwaitInMatch("the match on another server", IsInMatch);

  KillGameServer();
  Await("the message", Get<AlertDialog>);
  EXPECT_TRUE(IsOnMainScreen());
  Wait(1);
  Tap(Get<AlertDialog>()->Find<Node>("PositiveButton"));
  Meet();
  ExpectToBeSeen();
  AwaitWhistle();
  KillGameServer();
  Await("the end screen", IsContinueButtonThere);
}

}  // namespace
