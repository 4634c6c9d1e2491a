#include "features/party/versus_dialog.h"

#include "core/controller/telling.h"
#include "core/tools/layout_extension.h"
#include "engine/layout_group.h"
#include "engine/scroll_view.h"
#include "features/samples/sample_match.h"
#include "features/start/network_error_dialog.h"
#include "model/collection/character.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "tests/support/event_ear.h"
#include "tests/support/sample_room.h"
#include "tests/support/screen_test.h"
#include "ui/base_activity.h"

namespace {

struct VersusDialogTest : ScreenTest {
  VersusDialogTest() { SignInSamplePlayer(); }

  Ref<RankedLobby> MakeRoom(int count, const MapMode* mapMode, const GameMode* gameMode = GameMode::CLASSIC) {
    auto room = std::make_shared<RankedLobby>();
    room->matchOptions = MakeOptions(mapMode, gameMode);
    room->players = MakePlayers(count, mapMode);
    return room;
  }
  static void TellJoined() { Tell(&GameListener::OnGameMeJoined, std::make_shared<Match>()); }
};

TEST_F(VersusDialogTest, TheGridSuitsTheNumberOfPlayers) {
  struct {
    int count;  // of a team, or of all
    const MapMode* mapMode;
    int columns;
    Vec2 cell;
    float scale;  // 0: that of the template
    bool isScrolling;
  } cases[] = {
      {1, MapMode::FUTSAL, 1, {720, 600}, 2, false},     {2, MapMode::FUTSAL, 1, {630, 525}, 1.75f, false},
      {6, MapMode::FUTSAL, 2, {430, 360}, 0, false},     {9, MapMode::FUTSAL, 3, {338, 299}, 0.95f, false},
      {10, MapMode::FUTSAL, 3, {338, 299}, 0.95f, true}, {3, MapMode::JAPAN, 3, {700, 600}, 1.7f, false},
      {4, MapMode::JAPAN, 2, {550, 450}, 1.4f, false},   {5, MapMode::JAPAN, 3, {550, 450}, 1.4f, false},
      {8, MapMode::JAPAN, 4, {500, 450}, 1.3f, false},
  };
  for (const auto& [count, mapMode, columns, cell, scale, isScrolling] : cases) {
    SCOPED_TRACE(std::to_string(count) + " " + mapMode->name);
    auto& dialog = VersusDialog::Show(MakeRoom(mapMode->isFFA ? count : 2 * count, mapMode));
    Wait(0.7f);
    auto& grid = dialog.Find<GridGroup>(mapMode->isFFA ? "FFATeam" : "BlueTeam/ScrollRect/Content");
    const auto cards = grid.GetNode().GetChildren();
    ASSERT_EQ(int(cards.size()), count);
    EXPECT_EQ(grid.columns, columns);
    EXPECT_EQ(grid.cell, cell);
    if (scale > 0) {
      EXPECT_EQ(cards[0]->GetScale().x, scale);
    }
    if (!mapMode->isFFA) {
      auto& view = dialog.Find<ScrollView>("BlueTeam/ScrollRect");
      EXPECT_EQ(view.GetScrollSize() > 0, isScrolling);
      Wait(2);
      if (isScrolling) {
        EXPECT_EQ(view.GetNormalizedPosition(), 0) << "the last ones are seen, too";
      }
    }
    dialog.Hide();
    Wait(0.1f);
  }
}

TEST_F(VersusDialogTest, BothHalvesReachTheEdgesOfAWideScreen) {
  Screen::SetSize(4320, 1440);
  auto& dialog = VersusDialog::Show(MakeRoom(2, MapMode::FUTSAL));
  Wait(0.7f);
  EXPECT_LE(GetScreenCoordinatesAsRect(*dialog.Find<Node>("Bg/Red").GetRectangle()).x, 0);
  const Rect blue = GetScreenCoordinatesAsRect(*dialog.Find<Node>("Bg/Blue").GetRectangle());
  EXPECT_GE(blue.x + blue.width, 4320);
}

TEST_F(VersusDialogTest, ItStaysLongEnoughToBeReadAndThenGoesWithTheJoin) {
  EventEar& ear =
      EventEar::Listen({{VersusDialog::EVENT_HIDE, "hide"}, {VersusDialog::EVENT_DESTROYED, "gone"}});
  const float CLOSING = 0.7f;
  VersusDialog::Show(MakeRoom(2, MapMode::FUTSAL));
  Wait(1);
  TellJoined();
  Wait(1.9f);
  EXPECT_TRUE(VersusDialog::instance);
  PressBack();
  EXPECT_EQ(ear.Take(), "");
  Wait(0.1f + CLOSING);
  EXPECT_FALSE(VersusDialog::instance);
  EXPECT_EQ(ear.Take(), "hide gone ");

  VersusDialog::Show(MakeRoom(5, MapMode::JAPAN));
  Wait(5);
  TellJoined();
  Wait(CLOSING);
  EXPECT_EQ(ear.Take(), "hide gone ");

  VersusDialog::Show(MakeRoom(2, MapMode::FUTSAL));
  Wait(0.5f);
  VersusDialog::instance->OnGameMatchFailed();
  Wait(CLOSING);
  EXPECT_EQ(ear.Take(), "hide gone ");
}

TEST_F(VersusDialogTest, AJoinThatNeverComesIsALostConnection) {
  VersusDialog::Show(MakeRoom(2, MapMode::FUTSAL));
  Wait(VersusDialog::JOIN_PATIENCE - 1);
  EXPECT_FALSE(Get<NetworkErrorDialog>());
  Wait(1.5f);
  ASSERT_TRUE(Get<NetworkErrorDialog>());
  Get<NetworkErrorDialog>()->Hide();
  Get<VersusDialog>()->Hide();
  Wait(0.1f);

  VersusDialog::Show(MakeRoom(2, MapMode::FUTSAL));
  Wait(VersusDialog::JOIN_PATIENCE - 0.3f);
  TellJoined();
  Wait(1);
  EXPECT_FALSE(Get<NetworkErrorDialog>());
}

TEST_F(VersusDialogTest, CardsShowWhomTheyMean) {
  User& me = *GetUser();
  me.tag = "4711";
  me.username = "g4711";  // never changed
  for (const GameMode* gameMode : {GameMode::CLASSIC, GameMode::EQUAL}) {
    auto room = MakeRoom(2, MapMode::FUTSAL, gameMode);
    auto skin = std::make_shared<Item>();
    skin->type = ItemType::SKIN;
    skin->skinProperty = R"({"preDesignedKey": "skin_fr"})";
    skin->hero = room->players[0]->GetCharacter()->hero;
    room->players[1]->items = {skin};
    auto& dialog = VersusDialog::Show(room);
    Wait(0.5f);
    Node& mine = *dialog.Find<Node>("RedTeam/ScrollRect/Content").GetChildren()[0];
    Node& other = *dialog.Find<Node>("BlueTeam/ScrollRect/Content").GetChildren()[0];
    EXPECT_EQ(mine.FindBelow("Username")->GetComponent<Label>()->GetText(), "You");
    EXPECT_EQ(other.FindBelow("Username")->GetComponent<Label>()->GetText(), "player 2");
    EXPECT_EQ(other.FindBelow("SkinLayout")->IsActive(), gameMode == GameMode::EQUAL);
    EXPECT_EQ(other.FindBelow("CharacterLayout")->IsActive(), gameMode == GameMode::CLASSIC);
    EXPECT_FALSE(mine.FindBelow("SkinLayout")->IsActive());
    dialog.Hide();
    Wait(0.1f);
  }
}

}  // namespace
