#pragma once

#include <memory>

#include "engine/math.h"
#include "engine/typeface.h"

class Texture;

// A glyph on a page, ready to be drawn.
struct Glyph {
  std::shared_ptr<Texture> page;  // null: there is nothing to see (a space)
  Rect uv;                        // x, y: the upper left corner
  Rect place;                     // around the pen; its unit is the text's size
};

// Every glyph that texts have needed so far, at every size they needed it in, on pages that all texts share.
//
//   1. A glyph is drawn when it is first asked for, and put beside others of about its height.
//   2. When all pages are full, another one is added.
//   3. When they are too many (a long chat in Chinese at many sizes), all start anew in the next frame: texts
//      see that the generation has changed and ask again for what they still show.
class Glyphs {
 public:
  static Glyph Get(const Typeface& face, const GlyphShape& shape);

  static int GetGeneration();
  static size_t GetPageCount();
};
