#include "engine/log.h"
#include "tests/support/widget_test.h"
#include "ui/base_activity.h"
#include "ui/widgets/check_box.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/dropdown.h"
#include "ui/widgets/selection_view.h"
#include "ui/widgets/switch.h"
#include "ui/widgets/tab_view.h"

namespace {

struct ChoiceWidgetsTest : WidgetTest,
                           Switch::StatusChangeListener,
                           CheckBox::Listener,
                           TabView::OnTabSelectListener,
                           SelectionView::OnSelectionChangeListener,
                           Dropdown::Listener {
  void OnStatusChange(Switch& view, bool isOn) override { Note(isOn ? "on" : "off"); }
  void OnCheckboxCheckedChange(CheckBox& box, bool isChecked) override {
    Note(isChecked ? "checked" : "empty");
  }
  void OnTabSelect(int index) override {
    Note("tab" + std::to_string(index));
    if (index == 2) throw std::runtime_error("no luck");
  }
  void OnSelectionChange(SelectionView& view, int index) override { Note(view.GetValue()); }
  void OnDropdownItemSelect(Dropdown& view, int index) override { Note("line" + std::to_string(index)); }
};

TEST_F(ChoiceWidgetsTest, AButtonIsPressedInForAsLongAsTheFingerIsOnIt) {
  auto& button = Make<DefaultButton>(
      "<DefaultButton style='button-green' key='GLOBAL_BUTTON_CLAIM' icon='sticker_gift'/>");
  const Image& bg = Find<Image>(button, "Bg");
  EXPECT_EQ(Find<Label>(button, "Text").GetText(), "Claim");
  EXPECT_TRUE(Find(button, "Icon").IsActive());
  button.SetOnClickAction([this] { Note("click"); });
  finger.Press(MiddleOf(button.GetNode()));
  EXPECT_EQ(bg.GetSprite()->name, "button_green_pressed");
  finger.Release();
  EXPECT_EQ(Taken(), "click ");
  EXPECT_EQ(bg.GetSprite()->name, "button_green");

  // Somebody may disable or hide it meanwhile.
  Wait(0.3f);
  finger.Press(MiddleOf(button.GetNode()));
  button.SetEnable(false);
  Wait(0.2f);
  EXPECT_EQ(bg.GetSprite()->name, "button_green");
  EXPECT_EQ(button.GetNode().GetScale().x, 1);
  EXPECT_TRUE(Find(button, "DisableLayer").IsActive());
  finger.Release();
  EXPECT_EQ(Taken(), "");
}

TEST_F(ChoiceWidgetsTest, AButtonMayTurnGreyWithoutADisableLayer) {
  auto& button =
      Make<DefaultButton>("<DefaultButton><Image name='Bg' sprite='button_green_small'/></DefaultButton>");
  const Image& bg = Find<Image>(button, "Bg");
  button.SetInteractionEnabled(false, false);
  EXPECT_EQ(bg.GetSprite()->name, "button_green_small");
  button.SetInteractionEnabled(false, true);
  EXPECT_EQ(bg.GetSprite()->name, "button_grey_small");
  button.SetInteractionEnabled(true, true);
  EXPECT_EQ(bg.GetSprite()->name, "button_green_small");
}

// What is seen of them is lower than a thumb needs.
TEST_F(ChoiceWidgetsTest, LowThingsAreTappedAroundThem) {
  const struct {
    const char *layout, *part;
    Vec2 outside;  // of its upper right corner
  } CASES[] = {
      {"<Node><DefaultButton name='A' style='button-secondary-small'/></Node>", "A", {-5, 13}},
      {"<Node><SelectionView name='A' style='setting-stepper'/></Node>", "A/DecreaseButton", {11, 13}},
      {"<TabView style='tabs'><Node name='A' style='tab'/></TabView>", "A", {-5, 12}},
      {"<TabView style='tabs'><Node name='A' style='icon-tab'/></TabView>", "A", {-5, 12}},
  };
  for (const auto& [layout, part, outside] : CASES) {
    Node& node = Templates::FromText(layout, "test", &canvas);
    Loop::Frame(0);
    Node& low = *node.FindBelow(part);
    low.GetComponent<View>()->SetOnClickAction([this] { Note("click"); });
    finger.Tap(low.GetRectangle()->GetWorldCorners()[2] + outside);
    EXPECT_EQ(Taken(), "click ") << layout;
    node.Destroy();
    Wait(0.5f);
  }
}

TEST_F(ChoiceWidgetsTest, ATapFlipsASwitchAndACheckBox) {
  auto& view = Make<Switch>("<Switch style='switch'/>");
  view.SetListener(this);
  view.SetStatus(false);
  EXPECT_EQ(Taken(), "");
  Tap(view.GetNode());
  EXPECT_EQ(Taken(), "on ");
  EXPECT_TRUE(Find(view, "On").IsActive());
  EXPECT_FALSE(Find(view, "Off").IsActive());
  view.GetNode().Destroy();
  Wait(0.4f);

  auto& box = Make<CheckBox>("<CheckBox style='check-box' checked='false'/>");
  box.SetListener(this);
  EXPECT_FALSE(Find(box, "CheckIcon").IsActive());
  Tap(box.GetNode());
  EXPECT_EQ(Taken(), "checked ");
  EXPECT_TRUE(Find(box, "CheckIcon").IsActive());
}

TEST_F(ChoiceWidgetsTest, TheChosenTabLooksChosenWhateverItsListenerDoes) {
  auto& tabs = Make<TabView>(
      "<TabView style='tabs'><Node name='A' style='tab'/><Node name='B' style='tab'/><Node name='C' "
      "style='tab'/></TabView>");
  tabs.SetListener(this);
  Log::SetPrinted(false);
  Tap(Find(tabs, "C"));
  Log::SetPrinted(true);
  EXPECT_EQ(tabs.GetSelectedIndex(), 2);
  EXPECT_EQ(Find<Image>(tabs, "C").GetSprite()->name, "button_blue_small");
  Tap(Find(tabs, "A"));
  EXPECT_EQ(Taken(), "tab2 tab0 ");
  EXPECT_EQ(Find<Image>(tabs, "C").GetSprite()->name, "empty");
}

TEST_F(ChoiceWidgetsTest, AStepperGoesRoundWithEveryTap) {
  auto& view = Make<SelectionView>("<SelectionView style='stepper'/>");
  view.SetSelectionChangeListener(this);
  Node &plus = Find(view, "IncreaseButton"), &minus = Find(view, "DecreaseButton");
  Tap(plus);  // nothing to choose from
  view.SetItems({"one", "two", "three"}, 1);
  EXPECT_EQ(Find<Label>(view, "ValueText").GetText(), "two");
  Tap(plus);
  Tap(plus);
  Tap(minus);
  EXPECT_EQ(Taken(), "three one three ");
  view.SetSelectedValue("four", false);
  EXPECT_EQ(view.GetSelectedIndex(), -1);
  EXPECT_EQ(Find<Label>(view, "ValueText").GetText(), "");
  Tap(minus);
  EXPECT_EQ(Taken(), "three ");
}

TEST_F(ChoiceWidgetsTest, ADropDownOpensChoosesAndCloses) {
  auto& view = Make<Dropdown>("<Dropdown style='dropdown' y='300'/>");
  view.SetListener(this);
  view.SetData({"old"}, 0);
  view.SetData({"Europe", "Asia", "America"}, 1);
  Loop::Frame(0);
  Node &panel = Find(view, "Panel"), &lines = Find(view, "Content");
  EXPECT_EQ(lines.GetChildren().size(), 3u);
  EXPECT_EQ(Find<Label>(view, "Text").GetText(), "Asia");
  EXPECT_FALSE(panel.IsActive());

  Tap(view.GetNode());
  EXPECT_TRUE(panel.IsActive());
  Wait(0.3f);
  Tap(*lines.GetChildren()[2]);
  EXPECT_EQ(Taken(), "line2 ");
  EXPECT_EQ(view.GetSelectedIndex(), 2);
  EXPECT_EQ(Find<Label>(view, "Text").GetText(), "America");
  EXPECT_FALSE(panel.IsActive());

  Tap(view.GetNode());
  Tap(view.GetNode());  // it is still opening
  EXPECT_TRUE(panel.IsActive());
  Wait(0.3f);
  finger.Tap({100, 100});
  EXPECT_FALSE(panel.IsActive());
  EXPECT_EQ(Taken(), "");
}

// Of a page that is as high as the screen.
TEST_F(ChoiceWidgetsTest, ADropDownOpensWhereItHasRoom) {
  Node& root = Templates::Instantiate("SceneRoot");
  root.FindChild("Activity")->AddComponent<BaseActivity>();
  Node& page = *root.FindChild("Activity/PageContainer");
  for (bool isLow : {false, true}) {
    Node& node = Templates::FromText("<Dropdown style='dropdown'/>", "test", &page);
    node.GetRectangle()->SetAnchoredPosition({0, isLow ? -500.f : 300});
    auto& view = *node.GetComponent<Dropdown>();
    view.SetData({"Europe", "Asia", "America"}, 0);
    Loop::Frame(0);
    Tap(node);
    Wait(0.3f);
    EXPECT_EQ(MiddleOf(Find(view, "Panel")).y > MiddleOf(node).y, isLow);
    node.Destroy();
  }
}

}  // namespace
