// The second half of TextLayout: from glyphs with their widths to lines in a box.
#include "engine/text_layout.h"

#include <algorithm>
#include <cmath>

#include "engine/characters.h"
#include "engine/font.h"

namespace {

const char32_t ELLIPSIS = 0x2026;
// Shrunk texts have one of few sizes, so that their glyphs can be shared.
const float SCALE_STEPS = 32;

bool IsSpace(char32_t c) { return c == ' ' || c == '\n' || c == 0x3000; }

}  // namespace

const TextStyle& TextLayout::GetStyle(int character) const {
  // Finds the last span that begins at or before the character, so the first span has to begin at
  // the text's start.
  auto after = std::upper_bound(mMarked.spans.begin(), mMarked.spans.end(), character,
                                [](int index, const MarkedText::Span& span) { return index < span.begin; });
  return std::prev(after)->style;
}

int TextLayout::FindLink(Vec2 point) const {
  for (const Glyph& glyph : mGlyphs) {
    // A glyph is hit within half a line's height above and below the middle of its capitals, and
    // the first one hit decides.
    float middle = glyph.pen.y + CAPITAL_HEIGHT / 2 * glyph.size;
    if (point.x < glyph.pen.x || point.x >= glyph.pen.x + glyph.advance) continue;
    if (std::abs(point.y - middle) > LINE_HEIGHT / 2 * glyph.size) continue;
    return GetStyle(glyph.character).link;
  }
  return -1;
}

TextLink TextLayout::GetLink(int index) const {
  TextLink link{mMarked.links.at(size_t(index)), ""};
  // A link whose style changes midway covers several spans; their texts are joined in order.
  for (size_t i = 0; i < mMarked.spans.size(); i++) {
    if (mMarked.spans[i].style.link != index) continue;
    size_t begin = size_t(mMarked.spans[i].begin);
    size_t end = i + 1 < mMarked.spans.size() ? size_t(mMarked.spans[i + 1].begin) : mMarked.text.size();
    link.text += ToUtf8(std::u32string_view(mMarked.text).substr(begin, end - begin));
  }
  return link;
}

// ---- Lines

TextLayout::Line TextLayout::MakeLine(const Paragraph& paragraph, int begin, int next) const {
  // The end is where the visible part stops, next is where the following line begins. If "ab cd"
  // wraps before the c, the first line has end 2 and next 3. The last line of a paragraph keeps
  // its trailing spaces.
  Line line{begin, next, next, 0, 0, paragraph.isRightToLeft};
  if (next < paragraph.end) {
    while (line.end > begin && IsSpace(mMarked.text[size_t(line.end) - 1])) line.end--;
  } else {
    line.next = paragraph.end + 1;  // after the line break
  }
  line.width = GetWidth(begin, line.end);
  for (const Run& run : mRuns) {
    if (run.face && run.begin < line.next && run.end > begin) line.size = std::max(line.size, run.size);
  }
  // A line without any run that has a face, such as an empty one, still gets a height.
  if (line.size == 0) line.size = mSize;
  return line;
}

int TextLayout::FindLineEnd(int begin, int end, float maxWidth) const {
  float room = maxWidth + mSize * 0.002f;  // widths that were measured and set come back rounded
  if (GetWidth(begin, end) <= room) return end;
  // Looked for only once a text is too wide, then kept for later calls.
  if (mBreaks.empty()) mBreaks = FindLineBreaks(mMarked.text);
  int fitting = begin;
  auto next = std::upper_bound(mBreaks.begin(), mBreaks.end(), begin);
  // Each break is measured without the spaces before it, so these may hang over the edge. In "ab
  // cd" with room for "ab" only, the break at 3 is measured up to 2 and fits, the one at 5
  // doesn't, and the line ends at 3.
  for (; next != mBreaks.end() && *next <= end; ++next) {
    int visible = *next;
    while (visible > begin && IsSpace(mMarked.text[size_t(visible) - 1])) visible--;
    if (GetWidth(begin, visible) > room) break;
    fitting = *next;
  }
  if (fitting > begin) return fitting;

  // A word wider than the line: as many characters as fit, but one at least.
  int wordEnd = next == mBreaks.end() ? end : std::min(*next, end);
  for (int character :
       FindCharacters(std::u32string_view(mMarked.text).substr(size_t(begin), size_t(wordEnd - begin)))) {
    // While nothing has been taken the width isn't checked. Otherwise a very narrow box would give
    // the same begin back, and BreakLines would never end.
    if (fitting > begin && GetWidth(begin, begin + character) > room) break;
    fitting = begin + character;
  }
  return fitting;
}

std::vector<TextLayout::Line> TextLayout::BreakLines(float maxWidth) const {
  std::vector<Line> lines;
  for (const Paragraph& paragraph : mParagraphs) {
    int begin = paragraph.begin;
    // Runs once even for an empty paragraph, which thus gets its line.
    do {
      int next = FindLineEnd(begin, paragraph.end, maxWidth);
      lines.push_back(MakeLine(paragraph, begin, next));
      begin = next;
    } while (begin < paragraph.end);
  }
  return lines;
}

float TextLayout::GetHeight(const std::vector<Line>& lines, float spacing) {
  float height = 0;
  // The spacing counts between lines, not below the last: two lines of size 10 with a spacing of
  // 1.5 make 25 times LINE_HEIGHT.
  for (const Line& line : lines) height += line.size * LINE_HEIGHT * (&line == &lines.back() ? 1 : spacing);
  return height;
}

Vec2 TextLayout::Measure(float maxWidth, float lineSpacing) const {
  // Works on lines of its own at full size, so a finished arrangement stays as it is.
  std::vector<Line> lines = BreakLines(maxWidth);
  float width = 0;
  for (const Line& line : lines) width = std::max(width, line.width);
  return {width, GetHeight(lines, lineSpacing)};
}

// ---- Fitting

void TextLayout::ChooseLines(const TextBox& box) {
  // Tries the cheapest way first: unwrapped at full size, then unwrapped but shrunk, then wrapped
  // and shrunk step by step. A least scale of 1 or more rules out shrinking.
  const float ENDLESS = std::numeric_limits<float>::infinity();
  Vec2 room = box.place.Size();
  // What stands above the first capitals and below the last ones may reach over the edge.
  auto isTooHigh = [&](float scale) {
    float padding = (LINE_HEIGHT - CAPITAL_HEIGHT) * mLines.back().size;
    return (GetHeight(mLines, box.lineSpacing) - padding) * scale > room.y;
  };

  mScale = 1;
  mLines = BreakLines(ENDLESS);
  float widest = 0;
  for (const Line& line : mLines) widest = std::max(widest, line.width);
  if (widest <= room.x + mSize * 0.002f) {
    if (box.leastScale >= 1 || mLines.size() == 1 || !isTooHigh(1)) return;
  } else if (box.leastScale < 1) {
    // Rounded down to a step so that the text still fits: a room of 100 for a width of 130 gives
    // 24.6 steps, so 24 of 32, or 0.75. The least scale can lift it above that, which is why the
    // width is checked again below.
    mScale = std::max(box.leastScale, std::floor(room.x / widest * SCALE_STEPS) / SCALE_STEPS);
    if (!box.isWrapped || (widest * mScale <= room.x && !isTooHigh(mScale))) return;
  }
  if (!box.isWrapped) return;

  mLines = BreakLines(room.x);
  // Ends at the least scale even if the text is still too high or a word still broken.
  for (mScale = 1; mScale > box.leastScale && (isTooHigh(mScale) || HasBrokenWord());) {
    mScale = std::max(box.leastScale, mScale - 1 / SCALE_STEPS);
    // Lines are measured at full size, so the room grows instead: at a scale of 0.5, a box 100
    // wide holds 200.
    mLines = BreakLines(room.x / mScale);
  }
}

bool TextLayout::HasBrokenWord() const {
  return std::any_of(mLines.begin(), mLines.end(), [this](const Line& line) {
    return line.next < int(mMarked.text.size()) &&
           !std::binary_search(mBreaks.begin(), mBreaks.end(), line.next);
  });
}

void TextLayout::CutLines(const TextBox& box) {
  // Widths are still unscaled here, hence the room is divided by the scale.
  float room = box.place.width / mScale + mSize * 0.002f;
  float sign = GetEllipsis().advance;
  auto cut = [&](Line& line, int end) {
    auto view = std::u32string_view(mMarked.text).substr(size_t(line.begin), size_t(end - line.begin));
    line.end = line.begin;
    // Keeps as many whole characters as fit together with the ellipsis. If none does, the ellipsis
    // stands alone.
    for (int character : FindCharacters(view)) {
      if (GetWidth(line.begin, line.begin + character) + sign > room) break;
      line.end = line.begin + character;
    }
    while (line.end > line.begin && IsSpace(mMarked.text[size_t(line.end) - 1])) line.end--;
    line.width = GetWidth(line.begin, line.end) + sign;
    line.isCut = true;
  };

  // Lines below the box go; the last one that stays tells so.
  std::vector<Line> all;
  all.swap(mLines);
  float used = 0;
  for (const Line& line : all) {
    float padding = (LINE_HEIGHT - CAPITAL_HEIGHT) * line.size;
    // The first line stays however low the box is. As in ChooseLines, the last line's padding may
    // reach over the edge.
    if (!mLines.empty() && (used + line.size * LINE_HEIGHT - padding) * mScale > box.place.height) break;
    used += line.size * LINE_HEIGHT * box.lineSpacing;
    mLines.push_back(line);
  }
  bool isShort = mLines.size() < all.size();
  for (Line& line : mLines) {
    if (isShort && &line == &mLines.back()) {
      int end = line.next;
      for (const Paragraph& paragraph : mParagraphs) {
        // The last line that stays may draw on the rest of its paragraph, so it is filled up to
        // the ellipsis instead of ending where it had wrapped. It doesn't reach into the next
        // paragraph.
        if (paragraph.begin <= line.begin && line.begin <= paragraph.end) end = paragraph.end;
      }
      cut(line, end);
    } else if (line.width > room) {
      cut(line, line.end);
    }
  }
}

TextLayout::Glyph TextLayout::GetEllipsis() const {
  const Typeface* face = mFont->Choose(ELLIPSIS, false);
  if (!face) return {};
  uint32_t glyph = face->GetGlyph(ELLIPSIS);
  return {face, glyph, 0, {}, mSize, face->GetAdvance(glyph) * mSize, false, false};
}

// ---- Placing

void TextLayout::Arrange(const TextBox& box) {
  ChooseLines(box);
  if (box.overflow == TextOverflow::ELLIPSIS) CutLines(box);

  // With a box 100 high and a text of 60, 40 are free and a text in the middle starts 20 below the
  // top. For a text that is too high this is negative, and it sticks out below, on both sides or
  // above, according to the alignment.
  float free = box.place.height - GetHeight(mLines, box.lineSpacing) * mScale;
  float top = box.place.Max().y - free * (box.verticalAlign == VerticalAlign::TOP      ? 0
                                          : box.verticalAlign == VerticalAlign::MIDDLE ? 0.5f
                                                                                       : 1);
  mGlyphs.clear();
  mGlyphs.reserve(mShaped.size());
  for (Line& line : mLines) {
    float height = line.size * mScale * LINE_HEIGHT;
    // From here on the line has its final size. This must happen once only, which holds because
    // ChooseLines makes new lines each time.
    line.width *= mScale;
    line.size *= mScale;
    // Centres the capitals in the line's height, the same middle that TextCarets::GetPlace uses.
    line.baseline = top - (height + CAPITAL_HEIGHT * line.size) / 2;
    line.left = box.place.x + (box.place.width - line.width) * (box.align == TextAlign::LEFT     ? 0
                                                                : box.align == TextAlign::CENTER ? 0.5f
                                                                                                 : 1);
    top -= height * box.lineSpacing;
    PlaceLine(line);
  }
}

void TextLayout::PlaceLine(const Line& line) {
  // A sequence of runs at or above a level is turned round once for each odd level up to theirs.
  static std::vector<const Run*> order;
  // The vector is kept between calls for its memory only; the pointers in it belong to one call.
  order.clear();
  uint8_t highest = 0;
  for (const Run& run : mRuns) {
    if (run.begin >= line.end || run.end <= line.begin) continue;
    order.push_back(&run);
    highest = std::max(highest, run.level);
  }
  // Levels 1 2 2 1 for runs A B C D become A C B D at level 2 and D B C A at level 1: the inner
  // pair reads from the left again, within a line read from the right.
  for (int level = highest; level > 0; level--) {
    auto isBelow = [level](const Run* run) { return run->level < level; };
    for (auto begin = order.begin(); begin != order.end();) {
      begin = std::find_if_not(begin, order.end(), isBelow);
      auto end = std::find_if(begin, order.end(), isBelow);
      std::reverse(begin, end);
      begin = end;
    }
  }

  Vec2 pen{line.left, line.baseline};
  // Only the line that begins the text is indented.
  if (line.begin == 0) pen.x += mMarked.indent * mScale;
  auto add = [&](Glyph glyph) {
    glyph.size *= mScale;
    glyph.advance *= mScale;
    // The glyph's own offset moves it alone; the next one starts from the advance.
    glyph.pen = pen + glyph.pen * mScale;
    pen.x += glyph.advance;
    mGlyphs.push_back(glyph);
  };
  Glyph ellipsis = line.isCut ? GetEllipsis() : Glyph{};
  // Counts as the last visible character, so that FindLink finds a style for it. In a line cut
  // down to nothing it takes the line's begin.
  ellipsis.character = std::max(line.begin, line.end - 1);
  // A line read from the right ends on the left, so its ellipsis is placed before the runs.
  if (line.isCut && line.isRightToLeft) add(ellipsis);
  for (const Run* run : order) {
    for (int i = run->firstGlyph; i < run->endGlyph; i++) {
      const Shaped& shaped = mShaped[size_t(i)];
      // A run can go on over several lines. Spaces and breaks behind the visible end get no glyph
      // either, which is why TextCarets gives them no width.
      if (shaped.character < line.begin || shaped.character >= line.end) continue;
      add({run->face, shaped.id, shaped.character, shaped.offset, run->size, shaped.advance, run->isBold,
           run->level % 2 != 0});
    }
  }
  if (line.isCut && !line.isRightToLeft) add(ellipsis);
}
