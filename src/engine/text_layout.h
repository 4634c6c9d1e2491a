#pragma once

#include <cstdint>
#include <limits>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/markup.h"
#include "engine/math.h"

class Font;
class Typeface;

enum class TextAlign { LEFT, CENTER, RIGHT };
enum class VerticalAlign { TOP, MIDDLE, BOTTOM };
enum class TextOverflow {
  VISIBLE,   // what doesn't fit reaches over the edges
  HIDDEN,    // it is cut off there
  ELLIPSIS,  // the text ends with "..." before
};

inline std::span<const char* const> AttributeNames(TextAlign*) {
  static constexpr const char* names[] = {"left", "center", "right"};
  return names;
}
inline std::span<const char* const> AttributeNames(VerticalAlign*) {
  static constexpr const char* names[] = {"top", "middle", "bottom"};
  return names;
}
inline std::span<const char* const> AttributeNames(TextOverflow*) {
  static constexpr const char* names[] = {"visible", "hidden", "ellipsis"};
  return names;
}

// The rectangle a text is fitted into, and how.
struct TextBox {
  Rect place;
  TextAlign align = TextAlign::CENTER;
  VerticalAlign verticalAlign = VerticalAlign::MIDDLE;
  TextOverflow overflow = TextOverflow::VISIBLE;
  bool isWrapped = false;
  float leastScale = 1;  // how small it may become so that it fits
  float lineSpacing = 1;
  bool operator==(const TextBox&) const = default;
};

// What a tapped <link> says.
struct TextLink {
  std::string target, text;
};

// Where each glyph of a text goes: any scripts in one text, mixed directions, emoji, lines.
//
// Shape turns the text into glyphs with their widths. It doesn't know yet how much room there is:
//   1. The markup's tags leave the text and become spans of style.
//   2. Each paragraph (up to a line break) gets an embedding level for every character: even ones are read
//      from left to right, odd ones from right to left. A paragraph is read the way of its first letter.
//   3. Each character gets the typeface that has it. Joiners, variation selectors, skin tones and accents
//      stay with the character before them, so that a family stays one picture.
//   4. Where level, typeface, script, size or weight changes, a run ends. HarfBuzz turns each run into
//      glyphs. Colours don't end runs: they may change within a joined Arabic word.
// Arrange puts the glyphs into a box. It is arithmetic on the widths, since glyphs scale with their size:
//   5. A text that is too wide shrinks to one line if its least size allows that. Otherwise it wraps, and
//      shrinks until the lines fit the height.
//   6. Lines are broken in the order in which they are read, and only then is each line put in the order in
//      which it is seen.
//
// A line is LINE_HEIGHT sizes high and its capitals stand in its middle, whatever the font: so that a label
// in the middle of a button looks as if it were there.
class TextLayout {
 public:
  static constexpr float LINE_HEIGHT = 1.3f, CAPITAL_HEIGHT = 0.7f;

  struct Glyph {
    const Typeface* face;  // null: a gap
    uint32_t id;
    int character;  // the first of those it stands for: an index into GetText
    Vec2 pen;       // on the base line, in the space of the box
    float size, advance;
    bool isBold, isRightToLeft;
  };
  struct Line {
    int begin, end;  // characters; `end` is before the spaces or the line break that end it
    int next;        // where the next line begins
    float width;
    float size;  // the greatest in it
    bool isRightToLeft;
    bool isCut = false;  // it ends with "..."
    float left = 0, baseline = 0;
  };

  void Shape(std::string_view text, const Font& font, float size, bool hasMarkup);
  void Arrange(const TextBox& box);

  // The room that the text takes, without shrinking; wrapped when it would be wider than maxWidth.
  Vec2 Measure(float maxWidth = std::numeric_limits<float>::infinity(), float lineSpacing = 1) const;

  const std::u32string& GetText() const { return mMarked.text; }  // without tags
  const std::vector<Glyph>& GetGlyphs() const { return mGlyphs; }
  const std::vector<Line>& GetLines() const { return mLines; }  // at least one
  float GetScale() const { return mScale; }                     // what shrinking left of the size
  const TextStyle& GetStyle(int character) const;
  int FindLink(Vec2 point) const;  // the link at a point of the box's space; -1: none
  TextLink GetLink(int index) const;

 private:
  struct Run {
    int begin, end;            // characters
    int firstGlyph, endGlyph;  // in mShaped, as they are seen from left to right
    const Typeface* face;
    float size;
    uint8_t level;
    bool isBold;
  };
  struct Shaped {
    uint32_t id;
    int character;
    float advance;
    Vec2 offset;
  };
  struct Paragraph {
    int begin, end;
    bool isRightToLeft;
  };

  void ShapeParagraph(int begin, int end);
  const Typeface* ChooseFace(int character) const;
  void ShapeRun(Run& run, uint32_t script);

  float GetWidth(int begin, int end) const { return mEdges[size_t(end)] - mEdges[size_t(begin)]; }
  std::vector<Line> BreakLines(float maxWidth) const;
  int FindLineEnd(int begin, int end, float maxWidth) const;
  Line MakeLine(const Paragraph& paragraph, int begin, int next) const;
  static float GetHeight(const std::vector<Line>& lines, float spacing);
  void ChooseLines(const TextBox& box);
  void CutLines(const TextBox& box);
  bool HasBrokenWord() const;
  Glyph GetEllipsis() const;
  void PlaceLine(const Line& line);

  const Font* mFont = nullptr;
  float mSize = 0;
  MarkedText mMarked;
  std::vector<Paragraph> mParagraphs;
  std::vector<Run> mRuns;
  std::vector<Shaped> mShaped;
  std::vector<float> mEdges;         // the widths of all characters before each one, summed up
  mutable std::vector<int> mBreaks;  // where lines may end; found when the first line is too long
  std::vector<Line> mLines;
  std::vector<Glyph> mGlyphs;
  float mScale = 1;
};
