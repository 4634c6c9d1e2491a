#include "features/test_pitch/game_play_test_activity.h"

#include "engine/clock.h"
#include "engine/label.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/midfield_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/test_pitch/game_play_test_panel.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "tests/features/match/match_fixture.h"
#include "ui/toast.h"
#include "ui/widgets/text_view.h"

namespace {

using Panel = GamePlayTestPanel;

struct GamePlayTest : MatchTest {
  GamePlayTest() {
    ProjectSettings::GAMEPLAY_TEST_ENABLED = true;
    ProjectSettings::BOT_INDICATORS_ENABLED = true;  // so that names tell what the bots do
    Scenes::Load("GamePlayTestScene", SceneMode::SINGLE);
    Wait(0.1f);
  }
  ~GamePlayTest() override {
    ProjectSettings::GAMEPLAY_TEST_ENABLED = ProjectSettings::BOT_INDICATORS_ENABLED = false;
  }

  static Node& Find(const std::string& path) { return GamePlayTestActivity::instance->Find<Node>(path); }
  void Click(const std::string& path) {
    Tap(Find(path));
    Wait(0.3f);
  }
  static bool IsMarked() {
    return MapController::instance->GetMidfieldController()->Find<Node>("Lines").IsActive();
  }
  static std::string GetMovements() {
    std::string movements;
    for (PlayerController* bot : PlayerController::ALL)
      movements += bot->Find<Label>("Username/Text").GetText() + " ";
    return movements;
  }
  // Team, id and level of everybody, in their order.
  static std::string GetPlayers() {
    std::string players;
    for (PlayerController* player : PlayerController::ALL) {
      players += player->GetTeam() == Team::RED ? "red " : "blue ";
      players += player->IsMe() ? "me " : std::to_string(player->GetMatchPlayer()->id) + " ";
      if (player->GetPlayer()->isBot) players += "L" + std::to_string(player->GetPlayer()->botLevel) + " ";
    }
    return players;
  }
};

TEST_F(GamePlayTest, AKickOffLastsUntilSomebodyTouchesTheBall) {
  SendEvent(Panel::EVENT_ADD_ME_RED_CLICKED);
  Wait(0.1f);
  Ball().SetPosition({10, 10}, false);
  SendEvent(Panel::EVENT_RED_SANTRA_CLICKED);
  EXPECT_EQ(Ball().GetPosition(), Vec2());
  Wait(0.1f);
  EXPECT_TRUE(IsMarked());
  Me().SetPosition({-2.5f, 0});
  Wait(0.1f);
  EXPECT_FALSE(IsMarked());
}

TEST_F(GamePlayTest, AnotherFieldKeepsThePlayers) {
  ASSERT_EQ(GetPlayers(), "red 0 L10 blue 2 L10 ");  // I am number 1
  PlayerController::ALL[1]->SetBotLevel(4);
  PlayerController::ALL[1]->GetPlayerPower()->mass = 3;
  SendEvent(Panel::EVENT_ADD_ME_RED_CLICKED);
  SendEvent(Panel::EVENT_ADD_ME_BLUE_CLICKED);
  Wait(0.1f);

  // Not every mode has every size, and who steps through them may be quick.
  SendEvent(Panel::EVENT_MAP_MODE_CHANGED, MapMode::FUTSAL);
  Wait(0.5f);
  EXPECT_TRUE(PlayerController::ALL.empty());
  SendEvent(Panel::EVENT_MAP_MODE_CHANGED, MapMode::REAL_SOCCER);
  Wait(1.5f);
  EXPECT_FALSE(MapController::instance);
  SendEvent(Panel::EVENT_MAP_SIZE_CHANGED, MapSize::X4);
  Wait(1.5f);
  EXPECT_EQ(MapController::instance->GetMap()->GetName(), "RealSoccerMapX4");
  EXPECT_EQ(GetPlayers(), "red 0 L10 blue 2 L4 blue me ");
  EXPECT_EQ(PlayerController::ALL[1]->GetPlayerPower()->mass, 3);
}

TEST_F(GamePlayTest, BotsDoWhatThePanelSays) {
  EXPECT_FALSE(Find("Panel").IsActive());
  Wait(3);
  EXPECT_EQ(GetMovements(), "STOP STOP ");
  Click("ShowHideButton");
  for (const BotMovementType* type : BotMovementType::ALL) {
    if (type == BotMovementType::STOP) continue;
    const auto& buttons = Find("BotMovements").GetChildren();
    auto button = std::ranges::find_if(buttons, [&](const Node* node) {
      return node->FindChild("Text")->GetComponent<Label>()->GetText() == type->name;
    });
    ASSERT_NE(button, buttons.end()) << type->name;
    Tap(**button);
    Wait(0.3f);
    EXPECT_EQ(GetMovements(), type->name + std::string(" ") + type->name + " ");
  }

  SendEvent(Panel::EVENT_RED_SANTRA_CLICKED);  // the ball away from the walls
  Click("AutoPlay");
  Wait(1.5f);  // the least time of the last one
  EXPECT_EQ(GetMovements().find("PULL_BACK_FROM_RIGHT_WALL"), std::string::npos);
  Click("AutoPlay");
  EXPECT_EQ(GetMovements(), "PULL_BACK_FROM_RIGHT_WALL PULL_BACK_FROM_RIGHT_WALL ");
  Ball().SetVelocity({20, 0});
  Click("Stop");
  EXPECT_EQ(Ball().GetVelocity(), Vec2());
  EXPECT_EQ(GetMovements(), "STOP STOP ");
}

TEST_F(GamePlayTest, ThePanelAddsAndChangesPlayers) {
  Click("ShowHideButton");
  auto getName = [] { return Find("SelectedPlayer/Username").GetComponent<TextView>()->GetText(); };
  EXPECT_EQ(getName(), "bot 2");  // the newest

  // Who is tapped is chosen, and what is changed then is theirs alone.
  const Camera& camera = *GamePlayTestActivity::instance->GetMainCamera();
  PlayerController& first = *PlayerController::ALL[0];
  first.SetPosition({0, 6});  // not under the panel
  finger.Tap(camera.WorldToScreen(first.GetPosition()));
  EXPECT_EQ(getName(), "bot 0");
  Click("BotLevel/DecreaseButton");
  Click("Mass/IncreaseButton");
  EXPECT_EQ(GetPlayers(), "red 0 L9 blue 2 L10 ");
  EXPECT_FLOAT_EQ(first.GetSimPlayer()->power.mass,
                  PlayerController::ALL[1]->GetSimPlayer()->power.mass + 0.01f);

  // A new one is like the one that is chosen.
  Click("AddBotBlue");
  EXPECT_EQ(GetPlayers(), "red 0 L9 blue 2 L10 blue 3 L9 ");
  EXPECT_EQ(getName(), "bot 3");
  Click("RemoveBotBlue");
  Click("RemoveSelectedPlayer");
  EXPECT_EQ(GetPlayers(), "red 0 L9 ");
  EXPECT_FALSE(Find("SelectedPlayer").IsActive());

  // A human has no level to give.
  Click("AddMeRed");
  Click("AddBotRed");
  EXPECT_TRUE(Toast::GetCurrent());
  EXPECT_EQ(GetPlayers(), "red 0 L9 red me ");

  Click("TimeScale/IncreaseButton");
  EXPECT_FLOAT_EQ(Clock::GetScale(), 1.1f);
  Find("Panel").Destroy();
  Wait(0.1f);
  EXPECT_EQ(Clock::GetScale(), 1);
}

TEST_F(GamePlayTest, TheKeyIShowsWhereBotsWantToGo) {
  auto countMarkers = [] {
    const auto& nodes = GamePlayTestActivity::instance->GetSceneRoot()->GetChildren();
    return std::ranges::count_if(
        nodes, [](const Node* node) { return node->GetName() == "BotTarget" && node->IsActive(); });
  };
  auto press = [] {
    Keyboard::FeedDown({.letter = 'i'});
    Keyboard::FeedUp({.letter = 'i'});
    Wait(0.1f);
  };
  EXPECT_EQ(countMarkers(), 0);
  press();
  EXPECT_EQ(countMarkers(), 8);
  PlayerController::ALL[0]->Destroy();
  Wait(0.1f);
  EXPECT_EQ(countMarkers(), 4);
  press();
  EXPECT_EQ(countMarkers(), 0);
}

TEST_F(GamePlayTest, BotsAndTheBallAreDragged) {
  Wait(1.5f);  // the camera comes closer
  const Camera& camera = *GamePlayTestActivity::instance->GetMainCamera();
  auto drag = [&](Vec2 from, Vec2 way) {
    finger.Drag(camera.WorldToScreen(from), camera.WorldToScreen(from + way), 4);
  };
  const PlayerController& bot = *PlayerController::ALL[0];
  const Vec2 place = bot.GetPosition();
  drag(place, {3, 4});
  EXPECT_LT((bot.GetPosition() - place - Vec2{3, 4}).Length(), 0.5f);
  drag({}, {2, -5});
  EXPECT_LT((Ball().GetPosition() - Vec2{2, -5}).Length(), 0.5f);

  // Not through what lies over them.
  Ball().SetPosition(camera.ScreenToWorld(MiddleOf(Find("ShowHideButton"))), true);
  const Vec2 under = Ball().GetPosition();
  drag(under, {-5, -5});
  EXPECT_EQ(Ball().GetPosition(), under);
}

}  // namespace
