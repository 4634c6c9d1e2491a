#include "features/match/controls/edit_controls_dialog.h"

#include "core/device/preference_helper.h"
#include "engine/scene.h"
#include "features/account/user_settings_manager.h"
#include "features/match/controls/input_settings_activity.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/samples/sample_world.h"
#include "model/account/settings_records.h"
#include "model/known.h"
#include "model/match/control_types.h"
#include "model/match/map_types.h"
#include "model/rooms/records.h"
#include "tests/features/match/match_fixture.h"
#include "tests/support/game_test.h"

namespace {

struct PracticeTest : GameTest {
  PracticeTest() { Open(); }
  void Open() {
    SignInSamplePlayer();
    Scenes::Load("InputSettingsScene", SceneMode::SINGLE);
    Pass(0.5f);
    TakeAsked();
  }
  static InputSettingsActivity& Practice() { return *Get<InputSettingsActivity>(); }
  static EditControlsDialog& Editor() { return *Get<EditControlsDialog>(); }
  void OpenEditor() {
    Tap(Practice().Find<Node>("EditModeButton"));
    Pass(0.5f);
  }
  void Press(const char* part) {
    Tap(Editor().Find<Node>(part));
    Pass(0.5f);
  }
  static GamePadLayout& EditedPad() { return Editor().Find<GamePadLayout>("GamePadLayout"); }
  static Vec2 PlaceOfKick() { return MiddleOf(GamePadLayout::instance->GetKickTransform()); }
};

TEST_F(PracticeTest, ControlsAreWhereTheyWereDraggedAlsoAfterARestart) {
  const Vec2 start = PlaceOfKick(), way{-300, 120};
  OpenEditor();
  EXPECT_FALSE(Practice().Find<Node>("EditModeButton").IsActive());
  EXPECT_FALSE(Editor().Find<Node>("PropertiesLayout").IsActive());
  finger.Drag(start, start + way, 5);
  Pass(0.1f);
  EXPECT_TRUE(Editor().Find<Node>("PropertiesLayout").IsActive());
  EXPECT_FALSE(Editor().Find<Node>("JoystickSettings").IsActive());
  EXPECT_EQ(Editor().Find<TextView>("Size/Slider/ValueText").GetText(), "50");
  EXPECT_EQ(PlaceOfKick(), start) << "nothing is stored yet";

  server.answers["userPrefs/setSettings"] = {R"({"success": false, "message": "later"})", 500};
  Press("SaveButton");
  ASSERT_TRUE(Get<EditControlsDialog>()) << "the player may try again";
  EXPECT_NEAR((PlaceOfKick() - start - way).Length(), 0, 1) << "or close it";
  PressBack();  // the alert
  Pass(0.5f);
  server.answers.clear();
  Press("SaveButton");
  EXPECT_FALSE(Get<EditControlsDialog>());
  EXPECT_NEAR((PlaceOfKick() - start - way).Length(), 0, 1);
  EXPECT_TRUE(Practice().Find<Node>("EditModeButton").IsActive());
  EXPECT_EQ(GetUserSettings()->inputButtonSettings3->buttonProperties.size(), 8u);
  EXPECT_TRUE(GetUserSettings()->inputButtonSettingsForEqualMode->buttonProperties.empty());

  Restart();
  Open();
  EXPECT_NEAR((PlaceOfKick() - start - way).Length(), 0, 1);
}

TEST_F(PracticeTest, AControlStaysOnANarrowerScreen) {
  auto& kick = GetUserSettings()->inputButtonSettings3->EditProperty(*GamePadButtonType::KICK);
  kick.x = -3000, kick.y = 1700;  // from a long, high one
  Scenes::Load("InputSettingsScene", SceneMode::SINGLE);
  Pass(0.5f);
  const Vec2 place = PlaceOfKick();
  EXPECT_TRUE(place.x > 50 && place.y < 1390) << place.x << " " << place.y;
}

TEST_F(PracticeTest, OnlyTheAnswerToItsOwnSaveClosesTheEditor) {
  UserSettingsManager::GetInstance()->SendSetUserSettingsRequest();
  Tap(Practice().Find<Node>("EditModeButton"));
  Loop::Frame(0.1f);
  Pass(0.5f);
  EXPECT_TRUE(Get<EditControlsDialog>());
  EXPECT_TRUE(PreferenceHelper::GetUserSettings());
}

TEST_F(PracticeTest, CancelBringsBackWhatWasPreviewed) {
  auto& camera = *MatchCameraController::instance;
  const float zoom = camera.GetCameraZoom();
  OpenEditor();
  EXPECT_EQ(camera.GetCameraZoom(), zoom);
  const Node& slider = Editor().Find<Node>("CameraZoom/Slider");
  finger.Drag(MiddleOf(*slider.FindChild("Handle")), MiddleOf(slider) + Vec2{1000, 0}, 5);
  Pass(0.1f);
  EXPECT_EQ(camera.GetCameraZoom(), EditControlsDialog::CAMERA_MAX_ZOOM);
  Press("CancelButton");
  EXPECT_EQ(camera.GetCameraZoom(), zoom);
  EXPECT_EQ(TakeAsked(), "");

  OpenEditor();
  Press("ResetButton");
  EXPECT_EQ(camera.GetCameraZoom(), UserSettings::DEFAULT_CAMERA_ZOOM);
  EXPECT_EQ(TakeAsked(), "");
}

TEST_F(PracticeTest, AnotherSizeBringsAnotherPitchOnce) {
  const float width = MapController::instance->GetBallAreaWidth();
  const Node& next = Practice().Find<Node>("MapSize/IncreaseButton");
  Tap(next);
  Pass(0.8f);
  EXPECT_EQ(MapController::instance->GetBallAreaWidth(), width);
  Tap(next);
  Pass(0.8f);
  EXPECT_EQ(MapController::instance->GetBallAreaWidth(), width) << "the second choice waits anew";
  Pass(1.5f);
  EXPECT_EQ(GetMapSize(), MapSize::X3);
  EXPECT_GT(MapController::instance->GetBallAreaWidth(), width);
  EXPECT_EQ(PlayerController::ALL.size(), 1u);
  EXPECT_TRUE(BallController::instance);
}

TEST_F(PracticeTest, AfterAGoalTheBallIsAtTheCentreAgain) {
  const Vec2 goal = MapController::instance->GetBlueGoalPosition();
  BallController& ball = *BallController::instance;
  ball.SetPosition(goal - Vec2{2, 0}, true);
  ball.SetVelocity({30, 0});
  Pass(1);
  EXPECT_GT(ball.GetPosition().x, goal.x);
  Pass(PracticePitch::GOAL_DELAY);
  EXPECT_EQ(ball.GetPosition(), Vec2());
}

// The wheel for goals, too, which a match shows after a goal only.
TEST_F(MatchTest, InAMatchEachControlCanBeMoved) {
  OpenMatch("FutsalMapX2");
  known.rankedLobby = MakeSampleRankedLobby(*MapType::FUTSAL_CLASSIC_2V2);
  EditControlsDialog::Show(*activity, GameMode::CLASSIC);
  Wait(0.5f);
  const Node& pad = Get<EditControlsDialog>()->Find<Node>("GamePadLayout");
  for (const char* name : {"Joystick", "Buttons/Kick", "Buttons/PowerKick", "Buttons/Sprint", "Shout",
                           "Emoji", "CancelArea", "GoalEmoji"}) {
    const Node& control = *pad.FindChild(name);
    const Vec2 start = MiddleOf(control), way{-50, -40};
    finger.Drag(start, start + way, 5);
    EXPECT_NEAR((MiddleOf(control) - start - way).Length(), 0, 1) << name;
    EXPECT_TRUE(control.FindBelow("SelectedBg")->IsActive()) << name;
  }
}

TEST_F(MatchTest, WhoOnlyWatchesFindsTheControlsInTheEditor) {
  OpenMatch("FutsalMapX2");
  known.publicRoom = std::make_shared<PublicRoom>();
  known.myMatchPlayer->team = Team::NONE;
  EditControlsDialog::Show(*activity, GameMode::CLASSIC);
  Wait(0.5f);
  EXPECT_TRUE(Get<EditControlsDialog>()->Find<Node>("GamePadLayout/Joystick").IsActiveInHierarchy());
}

}  // namespace
