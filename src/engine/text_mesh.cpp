#include "engine/text_mesh.h"

#include <algorithm>
#include <cmath>

#include "engine/glyphs.h"

namespace {

const float SMALL =
    48;  // pixels; letters below it stand on quarters of pixels, or their distances would be uneven
const float LARGEST = 256;        // pixels; letters beyond it are magnified, which nobody sees at that size
const float TOLERANCE = 1.2f;     // by which glyphs may be magnified or shrunk while a text changes its scale
const size_t MOST_QUADS = 16000;  // that 16-bit indices reach

bool IsUpright(const Affine& t) { return t.xy == 0 && t.yx == 0 && t.xx > 0 && t.yy > 0; }

bool IsSameScale(const Affine& a, const Affine& b) {
  return a.xx == b.xx && a.xy == b.xy && a.yx == b.yx && a.yy == b.yy;
}

// Two triangles for every four vertices.
std::span<const uint16_t> GetIndices(size_t quads) {
  static std::vector<uint16_t> indices;
  for (size_t i = indices.size() / 6; i < quads; i++) {
    for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(uint16_t(i * 4 + size_t(corner)));
  }
  return {indices.data(), quads * 6};
}

}  // namespace

void TextMesh::Draw(Painter& painter, const TextLayout& layout, const TextPaint& paint) {
  const Affine transform = painter.GetTransform();
  float scale = std::max(std::hypot(transform.xx, transform.yx), std::hypot(transform.xy, transform.yy));
  if (scale <= 0) return;
  bool isScaling = mLastTransform && !IsSameScale(*mLastTransform, transform);
  bool isStill = !mLastTransform || *mLastTransform == transform;
  mLastTransform = transform;

  bool isStale = mScale == 0 || !(paint == mPaint) || mGeneration != Glyphs::GetGeneration();
  if (isScaling) {
    float ratio = mScale > 0 ? scale / mScale : 0;
    if (ratio > TOLERANCE || ratio < 1 / TOLERANCE) {
      Build(layout, paint, std::exp2(std::ceil(std::log2(scale) * 4) / 4), false);
    } else if (isStale) {
      Build(layout, paint, mScale, false);
    }
  } else if (isStale || scale != mScale || mIsAtRest != IsUpright(transform)) {
    Build(layout, paint, scale, IsUpright(transform));
  }

  if (mIsAtRest && isStill) {
    Affine snapped = transform;
    snapped.tx = std::round(snapped.tx);
    snapped.ty = std::round(snapped.ty);
    painter.SetTransform(snapped);
  }
  for (const Part& part : mParts)
    painter.Mesh(part.page, part.vertices, GetIndices(part.vertices.size() / 4));
  painter.SetTransform(transform);
}

void TextMesh::Build(const TextLayout& layout, const TextPaint& paint, float scale, bool isAtRest) {
  mPaint = paint;
  mScale = scale;
  mIsAtRest = isAtRest;
  mGeneration = Glyphs::GetGeneration();
  mParts.clear();

  // All rims first: they never cover a neighbour's letter.
  if (paint.outline.a > 0 && paint.outlineWidth > 0) {
    Color rim = paint.outline.WithAlpha(paint.outline.a * paint.color.a);
    for (float drop : {paint.outlineDrop, 0.f}) {
      for (const TextLayout::Glyph& glyph : layout.GetGlyphs())
        AddGlyph(glyph, paint.outlineWidth / 2, drop, rim, rim);
      if (paint.outlineDrop == 0) break;
    }
  }
  for (const TextLayout::Glyph& glyph : layout.GetGlyphs()) {
    Color top = paint.color,
          bottom = paint.gradient ? paint.gradient->WithAlpha(top.a * paint.gradient->a) : top;
    if (const auto& own = layout.GetStyle(glyph.character).color)
      top = bottom = own->WithAlpha(own->a * top.a);
    AddGlyph(glyph, 0, 0, top, bottom);
  }
}

void TextMesh::AddGlyph(const TextLayout::Glyph& from, float outline, float drop, const Color& top,
                        const Color& bottom) {
  float size = from.size * mScale;
  if (!from.face || size <= 0 || (from.face->HasColors() && outline > 0)) return;
  Vec2 pen = (from.pen - Vec2{0, drop * from.size}) * mScale;
  float shift = 0;
  if (mIsAtRest) {
    float step = size < SMALL && !from.face->HasColors() ? 0.25f : 1;
    pen = {std::round(pen.x / step) * step, std::round(pen.y)};
    shift = pen.x - std::floor(pen.x);
  }
  float drawn = std::min(size, LARGEST);
  Glyph glyph = Glyphs::Get(*from.face, {from.id, drawn, shift, outline * drawn, from.isBold});
  if (!glyph.page) return;

  if (mParts.empty() || mParts.back().page != glyph.page || mParts.back().vertices.size() >= MOST_QUADS * 4) {
    mParts.push_back({glyph.page, {}});
  }
  // From the letters' heads to their feet; what reaches further keeps the colour there.
  auto colorAt = [&](float y) {
    if (from.face->HasColors()) return Color{1, 1, 1, top.a};
    return Lerp(bottom, top, std::clamp(y / TextLayout::CAPITAL_HEIGHT, 0.f, 1.f));
  };
  Color head = colorAt(glyph.place.Max().y), foot = colorAt(glyph.place.y);
  Vec2 min = (pen + glyph.place.Min() * size) / mScale, max = (pen + glyph.place.Max() * size) / mScale;
  Vec2 start = glyph.uv.Min(), end = glyph.uv.Max();
  std::vector<Vertex>& vertices = mParts.back().vertices;
  vertices.push_back({{min.x, max.y}, start, head});
  vertices.push_back({max, {end.x, start.y}, head});
  vertices.push_back({{max.x, min.y}, end, foot});
  vertices.push_back({min, {start.x, end.y}, foot});
}
