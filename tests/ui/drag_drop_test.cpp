#include "engine/image.h"
#include "engine/scroll_view.h"
#include "tests/support/widget_test.h"
#include "ui/widgets/drag_drop_item_view.h"
#include "ui/widgets/drag_drop_slot_view.h"

namespace {

// Two items in a list that scrolls sideways, and two slots below, the second for other things.
struct DragDropTest : WidgetTest, DragDropItemView::Listener, DragDropSlotView::Listener {
  void OnDragBegin(Node& copy) override { Note("begin"); }
  void OnDragEnd() override { Note("end"); }
  void OnDrop(DragDropSlotView& slot, DragDropItemView& item) override { Note("drop"); }

  DragDropTest() {
    for (DragDropItemView* item : {&first, &second}) {
      item->SetListener(this);
      item->SetClickAction([this] { Note("click"); });
    }
    for (DragDropSlotView* slot : {&emojis, &cards}) slot->SetDropListener(this);
  }
  void Rest(Vec2 place) {
    finger.Press(place);
    Wait(0.1f);
  }
  Node* GetCopy() { return canvas.FindChild("TempDragItemView"); }

  Node& screen = Make<Rectangle>(R"(<Rectangle anchor="stretch">
      <ScrollView name="List" axis="horizontal" size="600 200">
        <Node name="Content" anchor="left" size="2000 200">
          <Image name="First" with="DragDropItemView" DragDropItemView.slot-type="emoji" anchor="left" size="200 200"/>
          <Image name="Second" with="DragDropItemView" DragDropItemView.slot-type="emoji" anchor="left" x="200" size="200 200"/>
        </Node>
      </ScrollView>
      <Node name="Emojis" style="drop-slot" pos="-300 -400" DragDropSlotView.slot-type="emoji"/>
      <Node name="Cards" style="drop-slot" pos="300 -400" DragDropSlotView.slot-type="card"/>
    </Rectangle>)")
                     .GetNode();
  DragDropItemView& first = *screen.FindBelow("First")->GetComponent<DragDropItemView>();
  DragDropItemView& second = *screen.FindBelow("Second")->GetComponent<DragDropItemView>();
  DragDropSlotView& emojis = *screen.FindBelow("Emojis")->GetComponent<DragDropSlotView>();
  DragDropSlotView& cards = *screen.FindBelow("Cards")->GetComponent<DragDropSlotView>();
};

TEST_F(DragDropTest, AnItemThatRestsUnderTheFingerIsLifted) {
  Vec2 start = MiddleOf(first.GetNode());
  Rest(start);
  finger.MoveTo(start + Vec2{0, -200}, 3);
  ASSERT_TRUE(GetCopy());
  EXPECT_LT((MiddleOf(*GetCopy()) - start - Vec2{0, -200}).Length(), 0.1f);
  EXPECT_EQ(MiddleOf(first.GetNode()), start);

  TestFinger other(1);  // can't lift another one meanwhile
  other.Press(MiddleOf(second.GetNode()));
  Wait(0.1f);
  other.MoveTo(MiddleOf(second.GetNode()) + Vec2{0, 100}, 3);
  other.Release();
  EXPECT_EQ(DragDropItemView::GetDraggingItem(), &first);

  finger.Release();
  EXPECT_FALSE(GetCopy());
  EXPECT_EQ(Taken(), "begin end ");
}

TEST_F(DragDropTest, AQuickFingerScrollsTheList) {
  Vec2 start = MiddleOf(first.GetNode());
  finger.Press(start);
  finger.MoveTo(start + Vec2{-100, 0}, 2);
  EXPECT_FALSE(GetCopy());
  EXPECT_LT(MiddleOf(first.GetNode()).x, start.x - 90);
  Wait(0.2f);  // so that it doesn't roll on
  finger.Release();
  EXPECT_EQ(Taken(), "");
  Tap(second.GetNode());
  EXPECT_EQ(Taken(), "click ");
}

TEST_F(DragDropTest, ASlotTakesOnlyItsOwnKind) {
  auto drag = [&](const DragDropSlotView& slot) {
    Rest(MiddleOf(first.GetNode()));
    finger.MoveTo({1280, 300});
    finger.MoveTo(MiddleOf(slot.GetNode()), 3);
    finger.Release();
  };
  Vec2 start = MiddleOf(first.GetNode());
  drag(cards);
  EXPECT_EQ(Taken(), "begin end ");
  EXPECT_EQ(MiddleOf(first.GetNode()), start);

  emojis.SetChangeParentOfDraggingItemWhenDrop(true);
  drag(emojis);
  EXPECT_EQ(Taken(), "begin drop end ");
  EXPECT_EQ(first.GetSlotView(), &emojis);
  drag(emojis);  // it is there already
  EXPECT_EQ(Taken(), "begin end ");
  EXPECT_EQ(first.GetSlotView(), &emojis);
}

TEST_F(DragDropTest, AnItemThatIsGoneIsDraggedNoMore) {
  Rest(MiddleOf(first.GetNode()));
  finger.MoveTo({1280, 300}, 3);
  first.GetNode().Destroy();
  Loop::Frame(0);
  EXPECT_FALSE(DragDropItemView::GetDraggingItem());
  Loop::Frame(0);
  EXPECT_FALSE(GetCopy());
  finger.Release();
  EXPECT_EQ(Taken(), "begin ");
}

}  // namespace
