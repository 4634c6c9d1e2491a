#include "ui/endless_recycler_view.h"

#include "engine/canvas.h"
#include "engine/label.h"
#include "tests/support/screen_test.h"

namespace {

struct NumberRow : BaseListItemLayout {
  Child<Label> tvNumber{this, ""};
  void SetData(int number) { tvNumber->SetText(std::to_string(number)); }
};
REGISTER(NumberRow, BaseListItemLayout);

// A list of numbers whose pages a test hands out.
struct RecyclerViewTest : ScreenTest, EndlessRecyclerView::OnLoadMoreListener {
  RecyclerViewTest() {
    WriteLayout("NumberRow", "<Label with='NumberRow'/>");
    canvas.AddComponent<Canvas>();
    view.GetNode().GetRectangle()->SetSizeDelta({800, 1000});  // five rows
    view.SetListener(this);
    view.SetAdapter(adapter);
    Loop::Frame(0);
  }
  void OnLoadMore(int page, EndlessRecyclerView&) override { asked += std::to_string(page) + " "; }
  void Arrive(int count) {
    for (int i = 0; i < count; i++) numbers.push_back(int(numbers.size()));
    view.NotifyDataSetChanged();
    Loop::Frame(0);
  }
  std::string ScrollTo(int lastVisible) {
    view.SetScrollPosition(float(lastVisible - 4) * 200);
    Loop::Frame(0);
    return std::exchange(asked, "");
  }
  std::vector<int> numbers;
  ListAdapter<NumberRow, int> adapter{numbers, 200};
  std::string asked;
  Node& canvas = Node::Create("canvas");
  EndlessRecyclerView& view = Node::Create("list", &canvas).AddComponent<EndlessRecyclerView>();
};

TEST_F(RecyclerViewTest, PagesAreAskedForNearTheEnd) {
  Arrive(20);
  EXPECT_EQ(dynamic_cast<NumberRow&>(*view.GetCell(3)).tvNumber->GetText(), "3");
  EXPECT_EQ(ScrollTo(15), "");
  EXPECT_EQ(ScrollTo(16), "1 ");
  EXPECT_EQ(ScrollTo(17), "");  // it is on its way
  view.OnError();
  EXPECT_EQ(ScrollTo(16), "1 ");
  Arrive(20);
  EXPECT_EQ(ScrollTo(35), "");
  EXPECT_EQ(ScrollTo(39), "2 ");
  Arrive(19);
  EXPECT_EQ(ScrollTo(58), "");  // a short page was the last

  view.ClearItems();
  Loop::Frame(0);
  EXPECT_EQ(view.GetNumberOfCells(), 0);
  Arrive(20);
  EXPECT_EQ(ScrollTo(19), "1 ");
}

TEST_F(RecyclerViewTest, OlderItemsInFrontLeaveTheRowsInSightWhereTheyAre) {
  Arrive(10);
  ScrollTo(6);
  float place = MiddleOf(dynamic_cast<NumberRow&>(*view.GetCell(4)).GetNode()).y;
  numbers.insert(numbers.begin(), {-2, -1});
  view.NotifyDataSetChanged(true);
  Loop::Frame(0);
  auto& row = dynamic_cast<NumberRow&>(*view.GetCell(6));
  EXPECT_EQ(row.tvNumber->GetText(), "4");
  EXPECT_EQ(MiddleOf(row.GetNode()).y, place);
}

}  // namespace
