#include "engine/text_input.h"

#include <gtest/gtest.h>

#include "engine/canvas.h"
#include "engine/label.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/platform.h"
#include "engine/rectangle.h"
#include "engine/screen.h"
#include "engine/text_carets.h"
#include "tests/support/finger.h"

namespace {

TEST(TextEditorTest, CharactersStayWhole) {
  TextEditor editor;
  editor.SetText("a👨‍👩‍👧‍👦e\u0301");
  editor.Erase(-1);
  EXPECT_EQ(editor.GetText(), "a👨‍👩‍👧‍👦");
  editor.Step(-1, false);
  EXPECT_EQ(editor.GetCaret(), 1);
  editor.Insert("b");
  EXPECT_EQ(editor.GetText(), "ab👨‍👩‍👧‍👦");
  editor.Erase(1);
  EXPECT_EQ(editor.GetText(), "ab");
  editor.MoveTo(1);
  editor.Insert("\u0301");  // joins the letter before
  editor.Erase(-1);
  EXPECT_EQ(editor.GetText(), "b");
}

TEST(TextEditorTest, TypingReplacesTheSelectionWithinTheLimit) {
  TextEditor editor;
  editor.SetLimit(6);
  editor.SetText("one two three");
  EXPECT_EQ(editor.GetText(), "one tw");
  editor.SelectWord(1);
  EXPECT_EQ(editor.GetSelected(), "one");
  editor.Insert("👍🏽");  // four units, three are free
  EXPECT_EQ(editor.GetText(), " tw");
  editor.Insert("a\nb\tc");
  EXPECT_EQ(editor.GetText(), "a b tw");
  editor.SetLimit(2);
  EXPECT_EQ(editor.GetText(), "a ");
}

struct TextInputTest : testing::Test {
  TextInputTest() {
    Screen::SetSize(2560, 1440);
    Node& canvas = Node::Create("Canvas");
    canvas.AddComponent<Canvas>();
    Node& node = Node::Create("Input", &canvas);
    node.AddComponent<Rectangle>().SetSize({400, 100});
    input = &node.AddComponent<TextInput>();
    input->SetOnChanged([this](const std::string& text) { heard += "[" + text + "]"; });
    input->SetOnSubmitted([this](const std::string& text) { heard += "<" + text + ">"; });
    label = node.GetComponent<Label>();
    label->SetAlign(TextAlign::LEFT);
    Loop::Frame(0);
  }
  ~TextInputTest() override { Loop::Shutdown(); }

  // A point of the screen in the middle of a character.
  Vec2 At(int character, float share = 0.5f) {
    TextCarets carets(label->GetLayout());
    Rect place = carets.GetSelection(character, character + 1).at(0);
    return input->GetNode().GetTransform() * (place.Min() + place.Size() * Vec2{share, 0.5f});
  }
  void Press(Key key, bool isShift = false) { input->KeyPressed(key, 0, isShift, false); }
  void PressControl(char letter) { input->KeyPressed(Key::OTHER, letter, false, true); }

  TextInput* input;
  Label* label;
  std::string heard;
  TestFinger finger;
};

TEST_F(TextInputTest, IsWrittenIntoOnceItIsTapped) {
  finger.Tap({1280, 720});
  ASSERT_TRUE(input->IsFocused());
  input->TextEntered("<b>Le");
  input->TextEntered("na");
  Press(Key::ENTER);
  EXPECT_EQ(heard, "[<b>Le][<b>Lena]<<b>Lena>");
  EXPECT_EQ(label->GetLayout().GetText(), U"<b>Lena");  // tags are just text here
  finger.Tap({100, 100});
  EXPECT_FALSE(input->IsFocused());
  input->SetFocused(true);
  Press(Key::ESCAPE);
  EXPECT_FALSE(input->IsFocused());
  input->SetFocused(true);
  input->GetNode().SetActive(false);
  EXPECT_FALSE(input->IsFocused());
}

TEST_F(TextInputTest, FingersPlaceTheCaretAndSelect) {
  input->SetText("ab דה 👍🏽 word");
  finger.Tap(At(1, 0.2f));
  EXPECT_EQ(input->GetEditor().GetCaret(), 1);
  finger.Tap(At(3, 0.8f));  // the right half of a letter that is read from the right
  EXPECT_EQ(input->GetEditor().GetCaret(), 3);
  finger.Tap(At(3, 0.2f));
  EXPECT_EQ(input->GetEditor().GetCaret(), 4);
  Loop::Frame(0.2f), Loop::Frame(0.2f);
  finger.Drag(At(0, 0.2f), At(6, 0.9f), 5);
  EXPECT_EQ(input->GetEditor().GetSelected(), "ab דה 👍🏽");
  Loop::Frame(0.2f), Loop::Frame(0.2f);
  finger.Tap(At(10)), finger.Tap(At(10));
  EXPECT_EQ(input->GetEditor().GetSelected(), "word");
}

TEST_F(TextInputTest, KeysMoveTheWayTheyPoint) {
  input->SetText("אבג");
  input->MoveCaret(0);
  Press(Key::LEFT);
  EXPECT_EQ(input->GetEditor().GetCaret(), 1);
  input->SetText("abc");
  Press(Key::LEFT), Press(Key::LEFT, true);
  EXPECT_EQ(input->GetEditor().GetSelected(), "b");
  PressControl('x');
  EXPECT_EQ(Platform::GetClipboard(), "b");
  Press(Key::HOME), PressControl('v');
  EXPECT_EQ(input->GetText(), "bac");
}

TEST_F(TextInputTest, SeveralLinesAreWalkedUpAndDown) {
  input->SetMultiline(true);
  input->SetText("abc");
  Press(Key::ENTER, true);
  input->TextEntered("abcdef");
  Press(Key::UP);
  EXPECT_EQ(input->GetEditor().GetCaret(), 3);
  Press(Key::HOME), Press(Key::DOWN);
  EXPECT_EQ(input->GetEditor().GetCaret(), 4);
}

TEST_F(TextInputTest, TheCaretStaysInView) {
  auto getCaret = [&] { return TextCarets(label->GetLayout()).Get(input->GetEditor().GetCaret()).x; };
  input->SetFocused(true);
  input->SetText("A text that is far longer than the field in which it is written");
  Loop::Frame(0);
  EXPECT_LT(getCaret(), 200);
  EXPECT_GT(getCaret(), 150);
  Press(Key::HOME);
  Loop::Frame(0);
  EXPECT_NEAR(getCaret(), -200, 1);
}

}  // namespace
