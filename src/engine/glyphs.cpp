/*
 * Draws glyphs on demand and packs them into shared textures. Get looks a shape up by its rounded
 * key; if it is new, the typeface draws it, FindShelf finds room and the picture is copied there.
 * All bookkeeping sits in one state, which is replaced as a whole once the pages are too many.
 * Only the generation lives on, raised by one, so that holders of older glyphs can tell.
 */
#include "engine/glyphs.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "engine/clock.h"
#include "engine/texture.h"

namespace {

const int PAGE_EDGE = 1024;
const size_t MOST_PAGES = 12;  // 48 MB
const int GAP = 1;             // around each glyph, so that none bleeds into the next

// A glyph's shape in steps that can be told apart.
struct GlyphKey {
  // Sizes, outlines and shifts are rounded to sixteenths: 20 and 20.03 both become 320 and share
  // the picture that was drawn first.
  const Typeface* face;
  uint32_t glyph;
  uint16_t size, outline;
  uint8_t shift;
  bool isBold;

  GlyphKey(const Typeface& face, const GlyphShape& shape)
      : face(&face),
        glyph(shape.glyph),
        size(uint16_t(std::lround(shape.size * 16))),
        outline(uint16_t(std::lround(shape.outline * 16))),
        shift(uint8_t(std::lround(shape.shift * 16))),
        isBold(shape.isBold) {}
  bool operator==(const GlyphKey&) const = default;

  struct Hash {
    size_t operator()(const GlyphKey& key) const {
      // Fields may overlap or lose high bits here, which costs only time, as equal hashes are
      // still told apart by operator==.
      uint64_t bits = uint64_t(key.glyph) << 40 ^ uint64_t(key.size) << 24 ^ uint64_t(key.outline) << 8 ^
                      uint64_t(key.shift) << 1 ^ uint64_t(key.isBold);
      return (bits ^ reinterpret_cast<uintptr_t>(key.face)) * 0x9E3779B97F4A7C15ull >> 16;
    }
  };
};

// Glyphs stand side by side on shelves.
struct Shelf {
  std::shared_ptr<Texture> page;
  int top, height, used;
};

struct GlyphsState {
  std::unordered_map<GlyphKey, Glyph, GlyphKey::Hash> glyphs;
  std::vector<Shelf> shelves;
  std::vector<std::shared_ptr<Texture>> pages;
  // Starts as if a page were full, so the first glyph makes the first page.
  int lastPageUsed = PAGE_EDGE;
  int generation = 0;
  long fullSince = -1;  // the frame in which the last page was added; -1: there is room
};

// Never freed: textures must not outlive what frees them.
GlyphsState& sGlyphs = *new GlyphsState();

Shelf& FindShelf(int width, int height) {
  for (Shelf& shelf : sGlyphs.shelves) {
    // A height of 20 accepts shelves of 20 to 27, so low glyphs don't waste high shelves. Shelves
    // of earlier pages are tried too.
    if (shelf.height >= height && shelf.height <= height + height / 4 + 2 && shelf.used + width <= PAGE_EDGE)
      return shelf;
  }
  if (sGlyphs.lastPageUsed + height > PAGE_EDGE) {
    // White and transparent: edges blend with their own colour.
    std::vector<uint8_t> pixels(size_t(PAGE_EDGE) * PAGE_EDGE * 4, 255);
    for (size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 0;
    sGlyphs.pages.push_back(std::make_shared<Texture>(PAGE_EDGE, PAGE_EDGE, std::move(pixels)));
    sGlyphs.lastPageUsed = 0;
    if (sGlyphs.pages.size() >= MOST_PAGES && sGlyphs.fullSince < 0)
      sGlyphs.fullSince = Clock::GetFrameCount();
  }
  // The reference returned points into the vector and holds only until the next shelf is added.
  sGlyphs.shelves.push_back({sGlyphs.pages.back(), sGlyphs.lastPageUsed, height, 0});
  sGlyphs.lastPageUsed += height;
  return sGlyphs.shelves.back();
}

void StartAnewWhenFull() {
  // Waits for another frame, so that glyphs asked for within one frame belong to one generation;
  // until then pages may exceed the limit.
  if (sGlyphs.fullSince < 0 || sGlyphs.fullSince == Clock::GetFrameCount()) return;
  int generation = sGlyphs.generation + 1;
  sGlyphs = GlyphsState();
  sGlyphs.generation = generation;
}

}  // namespace

Glyph Glyphs::Get(const Typeface& face, const GlyphShape& shape) {
  // Has to come before the lookup: replacing the state would leave the reference to the entry
  // dangling.
  StartAnewWhenFull();
  auto [entry, isNew] = sGlyphs.glyphs.try_emplace(GlyphKey(face, shape));
  Glyph& glyph = entry->second;
  if (!isNew) return glyph;

  GlyphPicture picture = face.Draw(shape);
  // The empty entry stays in the map, so a space isn't drawn again.
  if (picture.width == 0) return glyph;

  Shelf& shelf = FindShelf(picture.width + GAP * 2, picture.height + GAP * 2);
  int x = shelf.used + GAP, y = shelf.top + GAP;
  shelf.page->Update(x, y, picture.width, picture.height, picture.pixels.data());
  shelf.used += picture.width + GAP * 2;
  glyph.page = shelf.page;
  glyph.uv = {float(x) / PAGE_EDGE, float(y) / PAGE_EDGE, float(picture.width) / PAGE_EDGE,
              float(picture.height) / PAGE_EDGE};
  // The shift is taken off again, as the place is relative to the unshifted pen: left 2, shift 0.5
  // and size 20 give 0.075.
  glyph.place = {(float(picture.left) - shape.shift) / picture.size,
                 float(picture.top - picture.height) / picture.size, float(picture.width) / picture.size,
                 float(picture.height) / picture.size};
  return glyph;
}

// Starts anew first if that is due, so a caller learns of the new generation before it asks for
// glyphs.
int Glyphs::GetGeneration() { return StartAnewWhenFull(), sGlyphs.generation; }
size_t Glyphs::GetPageCount() { return sGlyphs.pages.size(); }
