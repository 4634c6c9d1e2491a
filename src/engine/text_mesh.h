#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/math.h"
#include "engine/painter.h"
#include "engine/text_layout.h"

struct TextPaint {
  Color color;
  std::optional<Color> gradient;  // the colour at the letters' feet; `color` is then the one at their heads
  // For texts on pictures: a rim around the letters, none while it is transparent. The width counts both
  // sides of the letters' edge; the rim is repeated lower by the drop, which makes them look thick. Both are
  // shares of the text's size.
  Color outline{0, 0, 0, 0};
  float outlineWidth = 0.15f, outlineDrop = 0.07f;
  bool operator==(const TextPaint&) const = default;
};

// A laid-out text as triangles, kept from frame to frame.
//
//   1. A text at rest gets glyphs of exactly the pixels that they cover, and lies on whole pixels: it is
//      sharp on any screen.
//   2. While it moves, it keeps its triangles and moves smoothly.
//   3. While its scale changes, it keeps them too as long as they are about the right size. Beyond that it
//      takes glyphs from a few fixed sizes, so that an animation fills no pages.
class TextMesh {
 public:
  // In the painter's present space, which is that of the layout.
  void Draw(Painter& painter, const TextLayout& layout, const TextPaint& paint);
  void Forget() { mScale = 0; }  // the layout has changed

 private:
  struct Part {
    std::shared_ptr<Texture> page;
    std::vector<Vertex> vertices;  // four a quad
  };

  void Build(const TextLayout& layout, const TextPaint& paint, float scale, bool isAtRest);
  void AddGlyph(const TextLayout::Glyph& glyph, float outline, float drop, const Color& top,
                const Color& bottom);

  std::vector<Part> mParts;
  TextPaint mPaint;
  float mScale = 0;  // pixels in a unit, as the glyphs were made; 0: nothing is built
  bool mIsAtRest = false;
  int mGeneration = 0;
  std::optional<Affine> mLastTransform;
};
