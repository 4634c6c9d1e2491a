#include "engine/scroll_view.h"
#include "features/rooms/lobby/lobby_player_popup.h"
#include "features/rooms/lobby/lobby_team_list_layout.h"
#include "tests/features/rooms/room_screens.h"

namespace {

// Who is in a list, by their ids.
std::string GetIds(const LobbyFragment& page, const std::string& list) {
  std::string ids;
  // Rows that are gone can still be children of the content, so they are skipped.
  for (Node* row : page.Find<Node>(list + "/List/Content").GetChildren()) {
    if (!row->IsGone())
      ids += std::to_string(row->GetComponent<LobbyTeamListItemLayout>()->GetPlayer()->id) + " ";
  }
  return ids;
}

struct LobbyTeamListsTest : RoomScreensTest {
  // The index counts the content's children, those that are gone included, unlike GetIds.
  static Vec2 PlaceOf(const LobbyFragment& page, const std::string& list, size_t index) {
    return MiddleOf(*page.Find<Node>(list + "/List/Content").GetChildren()[index]);
  }
  // A finger that rests before it moves.
  void Carry(Vec2 start, Vec2 end) {
    finger.Press(start);
    // The rest is what tells carrying from scrolling: without it the same movement would scroll
    // the list.
    Wait(0.3f);
    finger.MoveTo(end, 8);
    finger.Release();
  }
};

TEST_F(LobbyTeamListsTest, AMemberIsCarriedToTheSideWhereTheyAreDropped) {
  // Odd ids are on the red side and even ones on the blue, while the last member watches. The
  // tests rely on this when they turn a row's index into an id.
  LobbyFragment& page = OpenLobby(6, MapMode::STREETBALL, 2);
  EXPECT_EQ(GetIds(page, "Sides/Red") + "| " + GetIds(page, "Sides/Blue") + "| " +
                GetIds(page, "DuoTeams/Watching"),
            "1 3 5 | 2 4 | 6 ");
  // Index 1 in "1 3 5" is member 3. The place can be used again for each drop because the row
  // doesn't move by itself.
  const Vec2 third = PlaceOf(page, "Sides/Red", 1);
  const struct {
    const char* list;
    int team;
  } DROPS[] = {{"Sides/Blue", 2}, {"DuoTeams/Watching", 0}, {"Sides/Red", 1}};
  for (const auto& [list, team] : DROPS) {
    // The lower part of a list is free.
    const Rectangle& target = *page.Find<Node>(list).GetRectangle();
    // Two opposite corners give the middle of the list, and 200 below it is past the rows. A drop
    // has to count there as well, not just on a row.
    Carry(third, (target.GetWorldCorners()[0] + target.GetWorldCorners()[2]) / 2 + Vec2{0, -200});
    EXPECT_EQ(TakeSent(), "{\"type\":204,\"userId\":3,\"team\":" + std::to_string(team) + "}\n");
    EXPECT_EQ(GetIds(page, "Sides/Red"), "1 3 5 ") << "before the mediator has agreed";
  }
  Carry(third, {1280, 60});  // beside all lists
  EXPECT_EQ(TakeSent(), "");
  EXPECT_FALSE(Get<LobbyPlayerPopup>());

  // Members 3 and 6 change lists, and 77, who isn't in the room, is passed over. Rows keep the
  // order of the room: 3 goes between 2 and 4 instead of to the end.
  Say(R"({"type": 205, "playerTeamMap": {"3": 2, "6": 1, "77": 1}})");
  Wait(0.1f);
  EXPECT_EQ(GetIds(page, "Sides/Red") + "| " + GetIds(page, "Sides/Blue") + "| " +
                GetIds(page, "DuoTeams/Watching"),
            "1 5 6 | 2 3 4 | ");
}

TEST_F(LobbyTeamListsTest, WhoIsUnderTheFingerStaysThereWhateverTheOthersDo) {
  LobbyFragment& page = OpenLobby(6, MapMode::STREETBALL, 2);
  // Like Carry but without letting go, so that something can happen while the row is in the air.
  const auto lift = [&](Vec2 place) {
    finger.Press(place);
    Wait(0.3f);
    finger.MoveTo(MiddleOf(page.Find<Node>("Sides/Blue")), 8);
  };
  lift(PlaceOf(page, "Sides/Red", 1));
  // Member 5 leaves the red list while 3 is being carried. The list is updated around the carried
  // row, and the drop must still be about 3.
  Say(R"({"type": 205, "playerTeamMap": {"5": 2}})");
  Wait(0.1f);
  finger.Release();
  EXPECT_EQ(TakeSent(), "{\"type\":204,\"userId\":3,\"team\":2}\n");
  Wait(0.1f);
  EXPECT_EQ(GetIds(page, "Sides/Red") + "| " + GetIds(page, "Sides/Blue"), "1 3 | 2 4 5 ");

  // In a mode without sides the list is gone, and they with it.
  lift(PlaceOf(page, "Sides/Red", 1));
  EXPECT_TRUE(DragDropItemView::GetDraggingItem());
  // Mode 2 hides both sides, so the carried row loses its list before the finger is lifted. The
  // drop must then send nothing, and the shared dragging item must be cleared.
  Say(R"({"type": 209, "mapModeId": "2"})");
  Wait(0.1f);
  finger.Release();
  EXPECT_EQ(TakeSent(), "");
  EXPECT_FALSE(DragDropItemView::GetDraggingItem()) << "so that the next one can be carried";
}

TEST_F(LobbyTeamListsTest, ALongListScrollsUnderAQuickFingerAndATapOpensTheMenu) {
  LobbyFragment& page = OpenLobby(17, MapMode::REAL_SOCCER, 6);
  const auto& list = page.Find<ScrollView>("Sides/Red/List");
  const Vec2 fourth = PlaceOf(page, "Sides/Red", 3);
  finger.Press(fourth);
  finger.MoveTo(fourth + Vec2{0, 300}, 3);
  Wait(0.2f);  // so that it doesn't roll on
  finger.Release();
  EXPECT_GT(list.GetScrollPosition(), 200);
  EXPECT_EQ(TakeSent(), "");
  EXPECT_FALSE(Get<LobbyPlayerPopup>());

  Wait(1);
  // The second row on the blue side is member 4, whose id the referee message has to carry.
  Tap(*page.Find<Node>("Sides/Blue/List/Content").GetChildren()[1]);
  Wait(0.5f);
  auto* menu = Get<LobbyPlayerPopup>();
  ASSERT_TRUE(menu);
  EXPECT_TRUE(menu->Find<Node>("KickButton").IsActive());
  Tap(menu->Find<Node>("SetAsRefereeButton"));
  EXPECT_EQ(TakeSent(), "{\"type\":218,\"playerId\":4,\"isReferee\":true}\n");
  Wait(0.5f);
  EXPECT_FALSE(Get<LobbyPlayerPopup>());
}

TEST_F(LobbyTeamListsTest, WhoMayNotMoveOthersScrollsOnly) {
  LobbyFragment& page = OpenLobby(17, MapMode::REAL_SOCCER, 6, 2);
  const Vec2 fourth = PlaceOf(page, "Sides/Red", 3);
  Carry(fourth, MiddleOf(page.Find<Node>("Sides/Blue")));
  // Even after a rest the finger scrolls here, as there is nothing to carry. The move to the other
  // side before it must send nothing either, which is checked further down.
  Carry(fourth, fourth + Vec2{0, 300});
  EXPECT_GT(page.Find<ScrollView>("Sides/Red/List").GetScrollPosition(), 200);
  Wait(1);
  Tap(*page.Find<Node>("Sides/Blue/List/Content").GetChildren()[1]);
  Wait(0.5f);
  EXPECT_FALSE(Get<LobbyPlayerPopup>());
  PressBack();  // their profile has opened, or why it can't
  Wait(0.5f);
  EXPECT_EQ(TakeSent(), "");

  // The admin leaves, and I am the next.
  Say(R"({"type": 203, "userId": 2, "newAdminUserId": 1})");
  Wait(0.5f);
  // The first of those watching is member 17, the last to be placed.
  const Vec2 second = PlaceOf(page, "DuoTeams/Watching", 0);
  Carry(second, MiddleOf(page.Find<Node>("Sides/Blue")));
  EXPECT_EQ(TakeSent(), "{\"type\":204,\"userId\":17,\"team\":2}\n");
}

TEST_F(LobbyTeamListsTest, WithoutSidesAllWhoPlayAreInOneList) {
  LobbyFragment& page = OpenLobby(6, MapMode::STREETBALL, 2);
  Say(R"({"type": 209, "mapModeId": "2"})");
  Wait(0.1f);
  EXPECT_FALSE(page.Find<Node>("DuoTeams").IsActive());
  // Red "1 3 5" and blue "2 4" merge in the order of the room, and whoever watched goes on
  // watching.
  EXPECT_EQ(GetIds(page, "FFATeams/Playing") + "| " + GetIds(page, "FFATeams/Watching"), "1 2 3 4 5 | 6 ");
}

}  // namespace
