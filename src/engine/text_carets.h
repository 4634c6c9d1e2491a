#pragma once

#include <vector>

#include "engine/text_layout.h"

// Where a caret can stand in a laid-out text: around each character as a player sees it. Places are indices
// into the layout's text; between two characters that are read in different directions the caret stands where
// the first of them ends.
class TextCarets {
 public:
  explicit TextCarets(const TextLayout& layout);

  Rect Get(int index) const;  // a line's height, no width
  int Find(Vec2 point) const;
  std::vector<Rect> GetSelection(int begin, int end) const;
  // On the line above (-1) or below (1), at about the same distance from the left; the text's start or end
  // beyond them.
  int FindInNextLine(int index, int direction) const;
  int FindLine(int index) const;
  Rect GetBounds() const;  // of all lines

 private:
  struct Cell {  // of one character
    int begin, end;
    int line;
    float left, right;
    bool isRightToLeft;
  };

  void PlaceCells();
  int FindInLine(int line, float x) const;
  Rect GetPlace(int line, float x) const;

  const TextLayout& mLayout;
  std::vector<Cell> mCells;
};
