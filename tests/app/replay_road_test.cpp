#include "core/device/project_settings.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/pad/game_pad_shout_layout.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/match/replay/match_history_dialog.h"
#include "features/match/replay/match_replay_activity.h"
#include "features/party/main_fragment_character_layout.h"
#include "features/start/network_error_dialog.h"
#include "model/account/user_records.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "tests/support/game_on_main_screen.h"

namespace {

// What is seen of a match in a tick, from its kick-off on.
struct Moment {
  int tick;
  std::map<int, Vec2> players;
  Vec2 ball;
  std::string clock, score;

  static Moment Of(int tick) {
    const MatchWorld& world = MapController::instance->GetWorld();
    Moment moment{tick, {}, world.ball.position, "", ""};
    for (const SimPlayer& player : world.players) moment.players[player.id] = player.position;
    const auto& board = *OnScreen::Get<ScoreBoardLayout>();
    moment.clock = board.Find<Label>("Time/Text").GetText();
    for (const char* side : {"LeftScores", "RightScores"})
      moment.score +=
          board.Find<Node>(side).GetChildren().at(0)->FindChild("Score")->GetComponent<Label>()->GetText();
    return moment;
  }
};

struct ReplayRoadTest : GameOnMainScreen {
  static int GetFrame() { return MapController::instance->GetWorld().frame; }
};

// The whole road: a match against bots, the end screen, the history, and the match again.
TEST_F(ReplayRoadTest, TheMatchOfAMinuteAgoRunsAsItWas) {
  Try(R"({"searchTime": 100, "presents": [], "matchOptions": {"time": 20, "extraTime": 0, "isGoldenGoalEnable": false}})");
  TapOnMainScreen("PlayButton");
  Await("the kick-off", [] { return IsInMatch() && GetGameState() == GameState::SANTRA; });
  const int kickOff = GetFrame();
  auto shout = std::make_shared<ShoutData>();
  shout->playerId = GetMyPlayerId(), shout->shoutType = ShoutType::LEFT->id;
  SendEvent(GamePadShoutLayout::EVENT_SHOUT_DATA_SENT, shout);
  std::vector<Moment> moments;
  while (!IsMatchFinished()) {
    Wait(0.01f);
    const int tick = GetFrame() - kickOff;
    if (tick >= 100 * (int(moments.size()) + 1)) moments.push_back(Moment::Of(tick));
  }
  ASSERT_GE(moments.size(), 10u);
  Await("the end screen", IsContinueButtonThere);
  const auto& end = *Get<MatchEndDialog>();
  const std::string score = end.Find<TextView>("ScoreBoard/Scores/Red/Text").GetText() + " " +
                            end.Find<TextView>("ScoreBoard/Scores/Blue/Text").GetText();
  Wait(1);
  Tap(end.Find<Node>("ContinueButton"));
  Await("the main screen", [] { return !Get<MatchEndDialog>() && IsOnMainScreen(); });
  Wait(3);

  const Node* name = nullptr;
  BaseController::sAllControllers.ForEach([&](BaseUtilityController& controller) {
    auto* place = dynamic_cast<MainFragmentCharacterLayout*>(&controller);
    if (place && place->isMe) name = &place->Find<Node>("UserInfo");
  });
  Tap(*name);
  Await("the history", Get<MatchHistoryListItemLayout>);
  Wait(1);
  const auto& row = *Get<MatchHistoryListItemLayout>();
  EXPECT_EQ(row.Find<TextView>("Scores/Red/Text").GetText() + " " +
                row.Find<TextView>("Scores/Blue/Text").GetText(),
            score);
  Tap(row.Find<Node>("ReplayButton"));
  Await("the replay", [] { return MapController::instance && Get<MatchReplayActivity>(); });

  // One snapshot stands from the beginning, and is shown again when it starts.
  bool isShoutSeen = false;
  for (const Moment& then : moments) {
    SCOPED_TRACE(then.tick);
    Await("the moment", [&] {
      const PlayerController* me = PlayerController::GetMe();
      isShoutSeen |= me && me->Find<Node>("ShoutLayout/Bubble").IsActive();
      return GetFrame() >= then.tick + 2;
    });
    ASSERT_EQ(GetFrame(), then.tick + 2);
    const Moment now = Moment::Of(then.tick);
    EXPECT_EQ(now.clock, then.clock);
    EXPECT_EQ(now.score, then.score);
    EXPECT_LT((now.ball - then.ball).Length(), 0.003f);
    ASSERT_EQ(now.players.size(), then.players.size());
    for (const auto& [id, place] : then.players) EXPECT_LT((now.players.at(id) - place).Length(), 0.001f);
  }
  EXPECT_TRUE(isShoutSeen);
}

// Nobody is there to press a button.
TEST_F(ReplayRoadTest, TheWatchingScreenComesBackWithItsServers) {
  End();
  ProjectSettings::IS_VEXO_TV_INSTANCE = true;
  const TemporaryFolder newDevice;  // which asks anybody else for a country
  Begin(newDevice);
  for (const char* moment : {"the first match", "the next one"}) {
    Await(moment, [] { return MapController::instance && Get<MatchReplayActivity>(); });
    Stop();
    Await("the message", Get<NetworkErrorDialog>);
    Wait(15);
    EXPECT_FALSE(Get<MatchReplayActivity>());
    Start();
  }
  Await("a match", [] { return MapController::instance && Get<MatchReplayActivity>(); });
  ProjectSettings::IS_VEXO_TV_INSTANCE = false;
}

}  // namespace
