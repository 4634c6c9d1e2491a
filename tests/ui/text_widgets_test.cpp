/*
 * Builds text views, input fields and text areas from templates, drives them with taps and fed
 * keys, and checks what they hold and report. The fixture itself listens to fields and areas and
 * notes their texts in one record. Taken hands that over and empties it, so an expectation covers
 * what came since the one before.
 */
#include "engine/keyboard.h"
#include "engine/platform.h"
#include "tests/support/widget_test.h"
#include "ui/widgets/input_field.h"
#include "ui/widgets/text_area.h"
#include "ui/widgets/text_view.h"

namespace {

struct TextWidgetsTest : WidgetTest, InputField::ValueChangeListener, TextArea::ValueChangeListener {
  // The quotes make an empty text visible: a cleared field leaves "" in the record, silence leaves
  // nothing.
  void OnInputValueChange(InputField& field, const std::string& text) override { Note("\"" + text + "\""); }
  void OnInputValueChange(TextArea& area, const std::string& text) override { Note("\"" + text + "\""); }
  static void Type(const std::string& text) {
    Keyboard::FeedText(text);
    Wait(0.05f);
  }
};

TEST_F(TextWidgetsTest, ATextIsThereWhenItsViewIsFirstSeen) {
  Node& node = Templates::FromText("<TextView key='GLOBAL_BUTTON_OK'/>", "test", &canvas);
  auto& view = *node.GetComponent<TextView>();
  EXPECT_EQ(view.GetText(), "OK");
  view.SetText("Lena");
  Loop::Frame(0);  // nothing was drawn before its end
  EXPECT_EQ(view.GetText(), "Lena");

  // A text set while the node is inactive is held back: GetText returns the old one until the node
  // is active again.
  node.SetActive(false);
  view.SetText("Mirela");
  EXPECT_EQ(view.GetText(), "Lena");
  node.SetActive(true);
  EXPECT_EQ(view.GetText(), "Mirela");
}

TEST_F(TextWidgetsTest, GreyIsTakenBackUnlessAColourWasSetMeanwhile) {
  auto& view = Make<TextView>("<TextView color='#FF0000'/>");
  view.SetGrayscale(true);
  // The second call must not take the grey for the colour to go back to. Pure red gives 0.299, its
  // weight in the brightness.
  view.SetGrayscale(true);
  EXPECT_NEAR(view.GetColor().g, 0.299f, 1e-4f);
  view.SetGrayscale(false);
  EXPECT_EQ(view.GetColor(), Color::Rgb(0xFF0000));
  view.SetGrayscale(true);
  view.SetColor("00FF00");
  view.SetGrayscale(false);
  EXPECT_EQ(view.GetColor(), Color::Rgb(0x00FF00));
}

TEST_F(TextWidgetsTest, OnlyTheLinkOfATextIsTapped) {
  auto& view = Make<TextView>(
      "<TextView size='800 100' font-size='60' text='Read our &lt;link=\"terms\">terms of use&lt;/link>'/>");
  view.SetOnLinkClickAction([this](const TextLink& link) { Note(link.target + ":" + link.text); });
  finger.Tap(MiddleOf(view.GetNode()) + Vec2{120, 0});
  EXPECT_EQ(Taken(), "terms:terms of use ");
  finger.Tap(MiddleOf(view.GetNode()) - Vec2{250, 0});
  EXPECT_EQ(Taken(), "");
}

TEST_F(TextWidgetsTest, AFieldKeepsOnlyWhatItWants) {
  // Characters are judged one by one: "aB1c" loses just B and 1. Pictures and arrows go by default
  // but the spaces between them stay, hence three before the "!". With emoji='true' the joined
  // family stays whole, while the arrow still goes.
  const struct {
    const char *options, *typed, *kept;
  } cases[] = {
      {"regex='[a-z]'", "aB1c", "ac"},
      {"", "hi 😀 → ✈!", "hi   !"},
      {"emoji='true'", "hi 👨‍👩‍👧 →", "hi 👨‍👩‍👧 "},
      {"validated='false' regex='[a-z]'", "aB→", "aB→"},
      {"", "<b>Ünal</b> 小龙", "<b>Ünal</b> 小龙"},
  };
  for (const auto& c : cases) {
    auto& field = Make<InputField>("<InputField style='input-field' " + std::string(c.options) + "/>");
    Tap(field.GetNode());
    Type(c.typed);
    EXPECT_EQ(field.GetText(false), c.kept) << c.typed;
    field.GetNode().Destroy();
  }
}

TEST_F(TextWidgetsTest, AFieldTellsOfEachAcceptedTextOnce) {
  auto& field = Make<InputField>("<InputField style='input-field' regex='[a-z]'/>");
  Node& clear = Find(field, "ClearButton");
  field.SetValueChangeListener(this);
  EXPECT_FALSE(clear.IsActive());
  Tap(field.GetNode());
  // No wait lies between these, so the field reports them as one change, without the refused 1.
  Keyboard::FeedText("a");
  Keyboard::FeedText("c");
  Type("1");
  EXPECT_EQ(Taken(), "\"ac\" ");
  EXPECT_TRUE(clear.IsActive());
  Type("1");
  EXPECT_EQ(Taken(), "");

  // What isn't wanted leaves the caret where it was.
  Keyboard::FeedDown({.key = Key::LEFT});
  Type("1b");
  EXPECT_EQ(Taken(), "\"abc\" ");
  Type("x");
  EXPECT_EQ(Taken(), "\"abxc\" ");

  field.SetText("silent");
  Wait(0.1f);
  EXPECT_EQ(Taken(), "");
  Tap(clear);
  Wait(0.1f);
  EXPECT_EQ(Taken(), "\"\" ");
  EXPECT_FALSE(clear.IsActive());
  EXPECT_TRUE(field.IsFocused());
  field.SetEnable(false);
  EXPECT_FALSE(field.IsFocused());
}

TEST_F(TextWidgetsTest, AnAreaTakesSeveralLinesAsTheyAre) {
  auto& area = Make<TextArea>("<TextArea style='text-area'/>");
  area.SetValueChangeListener(this);
  area.SetEnabled(true);
  Type("Hi →");
  Keyboard::FeedDown({.key = Key::ENTER, .isShift = true});
  Type(" you ");
  // The listener got the space at the end, GetText leaves it out. Unlike a field, the area reports
  // the line break and the text after it apart, though no wait lies between.
  EXPECT_EQ(area.GetText(), "Hi →\n you");
  EXPECT_EQ(Taken(), "\"Hi →\" \"Hi →\n\" \"Hi →\n you \" ");
}

// A phone's keyboard may have no other key that closes it.
TEST_F(TextWidgetsTest, OnAPhoneTheReturnKeyEndsTypingWhereItSendsNothing) {
  struct Sent : InputField::SubmitListener {
    void OnInputSubmit(InputField&, const std::string& text) override { last = text; }
    std::string last;
  } sent;
  auto& field = Make<InputField>("<InputField style='input-field'/>");
  auto& area = Make<TextArea>("<TextArea style='text-area' y='300'/>");
  // Each call adds an a, so the third one on the field submits "aaa".
  const auto staysAfterReturn = [this](View& widget) {
    Tap(widget.GetNode());
    Type("a");
    Keyboard::FeedDown({.key = Key::ENTER});
    Wait(0.05f);
    return Keyboard::GetTarget() != nullptr;
  };
  EXPECT_TRUE(staysAfterReturn(field));
  Platform::SetDevice(Device::IOS);
  EXPECT_FALSE(staysAfterReturn(field));
  EXPECT_FALSE(staysAfterReturn(area));
  field.SetSubmitListener(&sent);
  EXPECT_TRUE(staysAfterReturn(field));
  EXPECT_EQ(sent.last, "aaa");
  // The device outlives the test, so later ones would run as on a phone. A failed EXPECT doesn't
  // return, so this is reached.
  Platform::Reset();
}

}  // namespace
