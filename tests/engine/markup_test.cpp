#include "engine/markup.h"

#include <gtest/gtest.h>

#include "common/markup_text.h"
#include "engine/characters.h"

namespace {

// The text, with a letter for each style that differs: [b:one] is bold.
std::string Show(std::string_view source) {
  MarkedText marked = MarkedText::Parse(source);
  std::string shown;
  for (size_t i = 0; i < marked.spans.size(); i++) {
    size_t begin = size_t(marked.spans[i].begin);
    size_t end = i + 1 < marked.spans.size() ? size_t(marked.spans[i + 1].begin) : marked.text.size();
    const TextStyle& style = marked.spans[i].style;
    std::string marks;
    if (style.color) marks += style.color->r == 1 ? "red " : "colour ";
    if (style.size > 0) marks += std::to_string(int(style.size)) + " ";
    if (style.isBold) marks += "bold ";
    if (style.link >= 0) marks += marked.links[size_t(style.link)] + " ";
    if (style.space != 0) marks += "gap ";
    std::string text = ToUtf8(std::u32string_view(marked.text).substr(begin, end - begin));
    if (text.empty()) continue;
    shown += marks.empty() ? text : "[" + marks + text + "]";
  }
  return shown;
}

TEST(MarkupTest, TagsBecomeStyles) {
  const struct {
    const char *source, *shown;
  } cases[] = {
      {"plain", "plain"},
      {"a <color=#FF0000>b</color> c", "a [red b] c"},
      {"<color=#FF0000>a<b>b<size=30>c</size></b></color>d", "[red a][red bold b][red 30 bold c]d"},
      {"<color=\"#00FF00\">a<color=#FF0000>b</color>c</color>", "[colour a][red b][colour c]"},
      {"<color=#FF0000>a<b>b</color>c", "[red a][red bold b]c"},  // the outer tag ends the inner one
      {"<b>never closed", "[bold never closed]"},
      {"<link=\"http://a.b/?x>y=1\">here</link>", "[http://a.b/?x>y=1 here]"},
      {"a<br>b<space=20>c", "a\nb[gap \u00A0]c"},
      // What is no tag is text.
      {"1 < 2 > 0 <3 <foo> <color=blue>x</color> </b> <b",
       "1 < 2 > 0 <3 <foo> <color=blue>x</color> </b> <b"},
      {"a < <b>b</b>", "a < [bold b]"},
      {"<size=-1>a<size=nan>b<size=1e99>", "<size=-1>a<size=nan>b<size=1e99>"},
  };
  for (const auto& c : cases) EXPECT_EQ(Show(c.source), c.shown);
}

// What stands behind a foreign text is as it was before.
TEST(MarkupTest, ForeignTextKeepsToItself) {
  const struct {
    const char *source, *name, *message;
  } cases[] = {
      {"Lena <3 :>", "Lena <3 :>", "Lena <3 :>"},
      {"</color><size=900>Lena", "</color><size=900>Lena", "</color><size=900>Lena"},
      {"<color=#FF0000>a<color=#0000FF>b", "<color=#FF0000>a<color=#0000FF>b", "[red a][colour b]"},
      {"<color=#FF0000>a</color></color>b", "<color=#FF0000>a</color></color>b", "[red a]</color>b"},
      {"<color=red>a</color><color=#FF00", "<color=red>a</color><color=#FF00",
       "<color=red>a</color><color=#FF00"},
      {"<link=\"http://a.b\">a<br>b<b>", "<link=\"http://a.b\">a<br>b<b>", "<link=\"http://a.b\">a<br>b<b>"},
      {"1\n2\u2028\u202E3", "1 2  3", "1 2  3"},
      {"مرحبا สวัสดี 👨‍👩‍👧‍👦",
       "مرحبا สวัสดี 👨‍👩‍👧‍👦",
       "مرحبا สวัสดี 👨‍👩‍👧‍👦"},
  };
  auto show = [](const std::string& escaped) {
    EXPECT_EQ(MarkedText::Parse("<b>" + escaped + "</b>!").spans.back().style, TextStyle()) << escaped;
    std::string shown = Show(escaped);
    for (size_t at; (at = shown.find("\u2060")) != std::string::npos;) shown.erase(at, 3);
    return shown;
  };
  for (const auto& c : cases) {
    EXPECT_EQ(show(EscapeMarkup(c.source)), c.name);
    EXPECT_EQ(show(EscapeAllButColors(c.source)), c.message);
  }
}

TEST(CharactersTest, AreCountedAsPlayersAndServersSeeThem) {
  const struct {
    const char* text;
    size_t characters, utf16;
  } cases[] = {
      {"", 0, 0},
      {"Lena", 4, 4},
      {"ğ", 1, 1},
      {"e\u0301", 1, 2},
      {"👍🏽", 1, 4},
      {"👨‍👩‍👧‍👦", 1, 11},
      {"🇹🇷🇧🇷", 2, 8},
      {"a\xFF"
       "b",
       3, 3},
      {"안녕", 2, 2},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(SplitCharacters(c.text).size(), c.characters) << c.text;
    EXPECT_EQ(CountUtf16(c.text), c.utf16) << c.text;
  }
}

TEST(CharactersTest, ACutSplitsNone) {
  EXPECT_EQ(CutToUtf16("Lena", 3), "Len");
  EXPECT_EQ(CutToUtf16("a👍🏽b", 4), "a");
  EXPECT_EQ(CutToUtf16("a👍🏽b", 5), "a👍🏽");
  EXPECT_EQ(CutToUtf16("a👍🏽b", 6), "a👍🏽b");
  EXPECT_EQ(CutToUtf16("ae\u0301", 2), "a");
  EXPECT_EQ(CutToUtf16("👍", 0), "");
}

}  // namespace
