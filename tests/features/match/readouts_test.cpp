// How well the match runs: ping, frame rate, and what the backend hears of them.
#include "core/controller/telling.h"
#include "features/match/hud/fps_layout.h"
#include "features/match/hud/ping_layout.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "tests/features/match/match_fixture.h"
#include "tests/support/event_ear.h"
#include "tests/support/game_test.h"
#include "tests/support/wait.h"

namespace {

struct ReadoutsTest : MatchTest {
  ReadoutsTest() {
    OpenMatch("LeagueMapX3");
    top = BaseController::CreatePrefab("MatchReadouts", activity->GetScreensParent(), true);
    Loop::Frame(TestFinger::FRAME);
  }
  const Label& Value(const char* name) const {
    return *top->FindChild(name)->FindChild("ValueText")->GetComponent<Label>();
  }
  Node* top;
};

TEST_F(ReadoutsTest, ColoursTellSlowFromBad) {
  auto& ping = *top->FindChild("Ping")->GetComponent<PingLayout>();
  EXPECT_EQ(Value("Ping").GetText(), "0");
  const std::pair<int, Color> pings[] = {{99, PingLayout::LOW_PING_COLOR},
                                         {100, PingLayout::MEDIUM_PING_COLOR},
                                         {149, PingLayout::MEDIUM_PING_COLOR},
                                         {150, PingLayout::HIGH_PING_COLOR}};
  for (const auto& [value, color] : pings) {
    ping.AddPing(value);
    EXPECT_EQ(Value("Ping").GetText(), std::to_string(value));
    EXPECT_EQ(Value("Ping").GetColor(), color) << value;
  }

  auto& fps = *top->FindChild("Fps")->GetComponent<FpsLayout>();
  const Color white = FpsLayout::NORMAL_DEVIATION_COLOR, yellow = FpsLayout::LOW_DEVIATION_COLOR,
              red = FpsLayout::HIGH_DEVIATION_COLOR;
  const std::pair<int, Color> rates[] = {{60, white}, {55, white},  {54, yellow}, {49, red},
                                         {30, white}, {36, yellow}, {37, red},    {10, white},
                                         {1, white},  {120, white}, {125, white}, {200, red}};
  for (const auto& [value, color] : rates) {
    fps.AddFps(value);
    EXPECT_EQ(Value("Fps").GetColor(), color) << value;
  }
}

TEST_F(ReadoutsTest, FramesAreCountedAndFiveBadSecondsAreNews) {
  EventEar& ear = EventEar::Listen({{FpsLayout::EVENT_BAD_FPS, "bad"},
                                    {FpsLayout::EVENT_FPS_HISTORY_IS_READY, "frames"},
                                    {PingLayout::EVENT_PING_HISTORY_IS_READY, "pings"}});
  const auto passSeconds = [](int seconds, int rate) {
    for (int i = 0; i < seconds * rate; i++) Loop::Frame(1 / float(rate));
  };
  Tell(&GameListener::OnGameMatchStarting);
  passSeconds(4, 32);
  EXPECT_EQ(ear.Take(), "");
  EXPECT_NEAR(std::stoi(Value("Fps").GetText()), 32, 1);
  passSeconds(2, 32);
  EXPECT_EQ(ear.Take().substr(0, 4), "bad ");
  passSeconds(8, 64);
  EXPECT_EQ(ear.Take(), "");
  Tell(&GameListener::OnGameMatchFinished, GameState::TIME_IS_OVER, Team::RED, List<Ref<Score>>());
  EXPECT_EQ(ear.Take(), "frames ") << "a match on this device has no ping";
  EXPECT_GE(std::get<0>(ear.GetLast<std::vector<int>>()).size(), 12u);
}

// ---- The lag report

struct LagFeedbackTest : GameTest {
  LagFeedbackTest() {
    SignInSamplePlayer();
    GetUser()->userLocation = std::make_shared<UserLocation>();
    GetUser()->userLocation->lat = 48.2, GetUser()->userLocation->lon = 16.4;
    auto machine = std::make_shared<GameServer>();
    machine->publicIp = "10.1.2.3", machine->version = 7, machine->machineZoneName = "Frankfurt";
    machine->machineLat = 50.1, machine->machineLon = 8.7;
    Tell(&PartyListener::OnRankedLobbyGameServerIsDedicated, machine);
    Tell(&PartyListener::OnRankedLobbyAllPlayersConnectedToGameServer, std::string("m77"));
    known.rankedLobby = std::make_shared<RankedLobby>();
  }
};

// Short ones and those of other rooms aren't.
TEST_F(LagFeedbackTest, ARankedMatchOfHundredSecondsIsReported) {
  const Ref<RankedLobby> room = std::exchange(known.rankedLobby, nullptr);
  known.publicRoom = std::make_shared<PublicRoom>();
  SendEvent(PingLayout::EVENT_PING_HISTORY_IS_READY, std::vector<int>(200, 45));
  known.rankedLobby = room;
  std::vector<int> pings(99, 45);
  SendEvent(PingLayout::EVENT_PING_HISTORY_IS_READY, pings);
  pings.front() = 30;
  pings.push_back(61);
  SendEvent(PingLayout::EVENT_PING_HISTORY_IS_READY, pings);
  ASSERT_TRUE(WaitFor([&] { return !server.asked.empty(); }, [&] { Pass(0.02f); }));
  Pass(0.1f);
  EXPECT_EQ(server.asked, "lagFeedback/add ");

  const std::string& report = server.bodies["lagFeedback/add"];
  for (const char* part : {R"("matchId":"m77")", R"("machineIp":"10.1.2.3")", R"("machineZone":"Frankfurt")",
                           R"("gameServerVersion":7)", R"("distance":598)", R"("minPing":30)",
                           R"("maxPing":61)", R"("avgPing":45)", R"("pings":"30,45,)", R"(,45,61")"})
    EXPECT_NE(report.find(part), report.npos) << part << " in " << report;
}

}  // namespace
