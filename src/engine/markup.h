#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math.h"

// How a stretch of a text differs from the rest of it.
struct TextStyle {
  std::optional<Color> color;
  float size = 0;  // 0: the label's
  bool isBold = false;
  int link = -1;    // index into MarkedText::links
  float space = 0;  // a gap of this width stands in place of the character
  bool operator==(const TextStyle&) const = default;
};

// A text without its tags, and what they said. The tags, which may lie within each other:
//   <color=#FFE14A>..</color>  <size=30>..</size>  <b>..</b>  <link="target">..</link>
//   <br> starts a line, <space=40> leaves a gap.
// What is no such tag, or closes what was never opened, is text.
struct MarkedText {
  struct Span {
    int begin;  // index into text; it lasts until the next span
    TextStyle style;
  };

  std::u32string text;
  std::vector<Span> spans;  // at least one, the first from 0 on
  std::vector<std::string> links;
  float indent =
      0;  // a gap at the very start: it moves the first line to the right, whatever way that line is read

  static MarkedText Parse(std::string_view text);
  static MarkedText Plain(std::string_view text);
};
