/*
 * Works out where carets and selections stand in a laid-out text, and which index a point means.
 * The constructor makes one cell for each character in text order, then spreads the glyphs' widths
 * over the cells; the queries search these cells and the layout's lines. The layout is held by
 * reference, so it must outlive this object and stay unchanged meanwhile, and it needs at least
 * one line.
 */
#include "engine/text_carets.h"

#include <algorithm>
#include <cmath>

#include "engine/characters.h"

TextCarets::TextCarets(const TextLayout& layout) : mLayout(layout) {
  std::vector<int> starts = FindCharacters(layout.GetText());
  // Neighbouring entries bound one character, so the last entry only closes the last cell.
  for (size_t i = 0; i + 1 < starts.size(); i++) {
    int line = FindLine(starts[i]);
    // Until a glyph says otherwise it has no width, at the end of its line: a line break, spaces where a line
    // wraps.
    const TextLayout::Line& place = layout.GetLines()[size_t(line)];
    float end = place.isRightToLeft ? place.left : place.left + place.width;
    mCells.push_back({starts[i], starts[i + 1], line, end, end, place.isRightToLeft});
  }
  PlaceCells();
}

void TextCarets::PlaceCells() {
  struct Cluster {
    int begin;
    float left, right;
    bool isRightToLeft;
  };
  std::vector<Cluster> clusters;
  for (const TextLayout::Glyph& glyph : mLayout.GetGlyphs()) {
    clusters.push_back({glyph.character, glyph.pen.x, glyph.pen.x + glyph.advance, glyph.isRightToLeft});
  }
  // Glyphs come in the order they are drawn, which can run against the text; the search for cells
  // below needs text order.
  std::stable_sort(clusters.begin(), clusters.end(),
                   [](const Cluster& a, const Cluster& b) { return a.begin < b.begin; });

  for (size_t i = 0; i < clusters.size();) {
    // Several glyphs may make one character, and one glyph several characters, which then share its width.
    Cluster cluster = clusters[i];
    // The last cell that begins at or before the cluster: with cells at 0, 1 and 3, a cluster at 2
    // belongs to the cell at 1.
    auto cell = std::upper_bound(mCells.begin(), mCells.end(), cluster.begin,
                                 [](int index, const Cell& other) { return index < other.begin; }) -
                1;
    for (; i < clusters.size() && clusters[i].begin < cell->end; i++) {
      cluster.left = std::min(cluster.left, clusters[i].left);
      cluster.right = std::max(cluster.right, clusters[i].right);
    }
    // Without a glyph of their own, the characters up to the next cluster belong to this one.
    // Clusters at 0 and 3 leave cells 0, 1 and 2 to share the first, 10 each if it is 30 wide.
    int end = i < clusters.size() ? clusters[i].begin : int(mLayout.GetText().size());
    auto last = std::find_if(cell, mCells.end(),
                             [&](const Cell& c) { return c.begin >= end || c.line != cell->line; });
    // Spaces and breaks behind the visible end of the line take no share and keep their zero
    // width. The search starts behind the first cell, so the division below is by one at least.
    last = std::find_if(cell + 1, last,
                        [&](const Cell& c) { return mLayout.GetLines()[size_t(c.line)].end <= c.begin; });
    float width = (cluster.right - cluster.left) / float(last - cell);
    for (auto each = cell; each != last; ++each) {
      // Read from the right, the first character is the rightmost: of three cells in a cluster
      // from 0 to 30, it has two before it and goes from 20 to 30.
      auto before = float(cluster.isRightToLeft ? last - each - 1 : each - cell);
      *each = {each->begin,
               each->end,
               each->line,
               cluster.left + before * width,
               cluster.left + (before + 1) * width,
               cluster.isRightToLeft};
    }
  }
}

int TextCarets::FindLine(int character) const {
  const std::vector<TextLayout::Line>& lines = mLayout.GetLines();
  auto after = std::upper_bound(lines.begin() + 1, lines.end(), character,
                                [](int index, const TextLayout::Line& line) { return index < line.begin; });
  return int(after - lines.begin()) - 1;
}

Rect TextCarets::GetPlace(int index, float x) const {
  const TextLayout::Line& line = mLayout.GetLines()[size_t(index)];
  float height = line.size * TextLayout::LINE_HEIGHT;
  // Puts the middle of the rectangle at half the capitals' height above the baseline; y is its
  // lower edge.
  return {x, line.baseline + (TextLayout::CAPITAL_HEIGHT * line.size - height) / 2, 0, height};
}

Rect TextCarets::Get(int index) const {
  auto next =
      std::lower_bound(mCells.begin(), mCells.end(), index, [](const Cell& c, int i) { return c.begin < i; });
  int line = FindLine(index);
  // The character before decides, but only on the same line. At the start of a line the caret
  // takes the near edge of the character that follows.
  if (next != mCells.begin() && std::prev(next)->line == line) {
    const Cell& before = *std::prev(next);
    return GetPlace(line, before.isRightToLeft ? before.left : before.right);
  }
  if (next != mCells.end()) return GetPlace(line, next->isRightToLeft ? next->right : next->left);
  return GetPlace(line, mLayout.GetLines()[size_t(line)].left);  // an empty last line
}

int TextCarets::Find(Vec2 point) const {
  const std::vector<TextLayout::Line>& lines = mLayout.GetLines();
  // A point above the text ends up in the first line, one below it in the last.
  int line = 0;
  while (line + 1 < int(lines.size()) && point.y < GetPlace(line, 0).y) line++;
  return FindInLine(line, point.x);
}

int TextCarets::FindInLine(int line, float x) const {
  const Cell* nearest = nullptr;
  auto distance = [x](const Cell& c) { return std::max({c.left - x, x - c.right, 0.f}); };
  for (const Cell& cell : mCells) {
    if (cell.line == line && (!nearest || distance(cell) < distance(*nearest))) nearest = &cell;
  }
  if (!nearest) return mLayout.GetLines()[size_t(line)].begin;
  bool isInLeftHalf = x < (nearest->left + nearest->right) / 2;
  // The left half means before a character read from the left, and after one read from the right.
  // In a cell from 10 to 20 read from the left, 12 gives its begin and 17 its end.
  bool isAfter = isInLeftHalf == nearest->isRightToLeft;
  // After a line's break or last space the caret would stand on the next line.
  bool isLineEnd =
      nearest->end >= mLayout.GetLines()[size_t(line)].next && line + 1 < int(mLayout.GetLines().size());
  return isAfter && !isLineEnd ? nearest->end : nearest->begin;
}

std::vector<Rect> TextCarets::GetSelection(int begin, int end) const {
  std::vector<Rect> places;
  for (const Cell& cell : mCells) {
    if (cell.end <= begin || cell.begin >= end || cell.left == cell.right) continue;
    Rect place = GetPlace(cell.line, cell.left);
    place.width = cell.right - cell.left;
    places.push_back(place);
  }
  return places;
}

int TextCarets::FindInNextLine(int index, int direction) const {
  int line = FindLine(index) + direction;
  if (line < 0) return 0;
  if (line >= int(mLayout.GetLines().size())) return int(mLayout.GetText().size());
  return FindInLine(line, Get(index).x);
}

Rect TextCarets::GetBounds() const {
  Vec2 min = GetPlace(0, mLayout.GetLines()[0].left).Min(), max = min;
  for (size_t i = 0; i < mLayout.GetLines().size(); i++) {
    const TextLayout::Line& line = mLayout.GetLines()[i];
    Rect place = GetPlace(int(i), line.left);
    min = {std::min(min.x, line.left), std::min(min.y, place.y)};
    max = {std::max(max.x, line.left + line.width), std::max(max.y, place.Max().y)};
  }
  return {min.x, min.y, max.x - min.x, max.y - min.y};
}
