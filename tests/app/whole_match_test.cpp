#include <map>

#include "common/random.h"
#include "core/controller/ears.h"
#include "core/controller/listeners.h"
#include "features/match/game_manager.h"
#include "features/match/pitch/player_controller.h"
#include "features/samples/sample_match.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"
#include "model/party/messages.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "net/json_socket.h"
#include "net/servers.h"
#include "tests/support/local_servers.h"
#include "tests/support/screen_test.h"
#include "tests/support/wait.h"
#include "ui/activity_type.h"

namespace {

struct Reporter : BaseController, GameListener {
  void OnGameStateChanged(const GameState*, const GameState* state, Team) override { states[state]++; }
  void OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& data, const Ref<ScoresData>&) override {
    trophies = data->rewardTrophy;
  }
  void Hear(Ears& on) override {
    on([this](const Ref<ClientMatchResultData>& message) { result = message; });
  }

  std::map<const GameState*, int> states;
  Ref<ClientMatchResultData> result;
  int trophies = 0;
};
REGISTER(Reporter, BaseController);

// The running game, and a mediator that says back whatever it is told: so the test speaks for it.
struct WholeMatchTest : LocalServers, ScreenTest {
  WholeMatchTest() : LocalServers("tests/net/echo_servers.mjs") {
    ProjectSettings::MEDIATOR_SOCKET_URL = addresses[0];
    SignInSamplePlayer();
    Random::ForSpreading() = Random(1);  // of the bots
    reporter.GetNode().SurviveSceneChanges();
    Frame();
    ConnectMediatorSocket("me");
    EXPECT_TRUE(WaitFor([] { return GetMediatorSocketConnectionState() == SocketConnectionState::CONNECTED; },
                        Frame));
  }
  static void Frame() { Loop::Frame(0.001f); }

  Reporter& reporter = Node::Create("Reporter").AddComponent<Reporter>();
};

TEST_F(WholeMatchTest, GoesFromTheFoundOpponentsToTheMainScreen) {
  PartyMatchFoundData found;
  found.rankedLobby = MakeSampleRankedLobby(*MapType::REAL_SOCCER_CLASSIC_4V4);
  found.rankedLobby->matchOptions->time = 40;
  found.rankedLobby->matchOptions->isGoldenGoalEnable = false;
  CreatePartyResponseData created;
  created.isSuccess = true;
  created.party = std::make_shared<Party>();
  created.party->players.push_back(found.rankedLobby->GetMyPlayer());
  SendMediatorSocketData(created);
  SendMediatorSocketData(found);
  ASSERT_TRUE(WaitFor([] { return GetMatch() != nullptr; }, [] { Loop::Frame(0.01f); }));

  const Ref<Match> match = GetMatch();
  EXPECT_EQ(match->GetMyMatchPlayer(), match->matchPlayers[0]);
  Wait(1);
  EXPECT_EQ(PlayerController::ALL.size(), 8u);
  float seconds = 1;
  for (; !match->IsFinished() && seconds < 1200; seconds++) Wait(1);
  ASSERT_TRUE(match->IsFinished());
  EXPECT_TRUE(match->IsTimeOver() || match->GetTeamScore(match->gameStateTeam) == 3);
  EXPECT_EQ(reporter.states[GameState::GOAL], int(match->scores.size()));
  EXPECT_GT(reporter.states[GameState::SANTRA], 0);
  EXPECT_GT(reporter.states[GameState::TOUCH], 0);

  ASSERT_TRUE(WaitFor([&] { return reporter.result != nullptr; }, Frame));
  EXPECT_EQ(reporter.result->teamPoints, match->teamPoints);
  EXPECT_EQ(reporter.result->scores.size(), match->scores.size());
  RankedMatchEndData end;
  end.rewardTrophy = 8;
  SendMediatorSocketData(end);
  ASSERT_TRUE(WaitFor([&] { return reporter.trophies == 8; }, Frame));
  Wait(8);
  EXPECT_TRUE(BaseController::IsCurrentActivity(ActivityType::MAIN));
  EXPECT_TRUE(PlayerController::ALL.empty());
}

}  // namespace
