/*
 * Turns drawing calls into packed vertices in screen pixels and batches of indices into them. Quad
 * and Mesh append vertices using the current transform, alpha and effect; FindBatch then drops
 * them, adds them to an earlier batch or starts a new one, depending on the current clip and
 * stencil. Begin has to come first, since it lays the whole screen at the bottom of the clip
 * stack, and each push or BeginMask needs its pop.
 */
#include "engine/painter.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <utility>

#include "engine/geometry.h"

namespace {

const size_t LONGEST_SEARCH = 24;  // batches looked at for one to join

// Rounds to the nearest step: 0.5 gives 128.
uint8_t Byte(float value) { return uint8_t(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); }

Rect Intersect(const Rect& a, const Rect& b) {
  Vec2 min{std::max(a.x, b.x), std::max(a.y, b.y)};
  Vec2 max{std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y)};
  // Rectangles that don't meet give a size of 0, not a negative one.
  return {min.x, min.y, std::max(max.x - min.x, 0.f), std::max(max.y - min.y, 0.f)};
}

}  // namespace

void Painter::Begin(Vec2 screenSize) {
  mScreenSize = screenSize;
  mBackground = {0, 0, 0, 1};
  mTransform = {};
  mAlpha = 1;
  // Before SetEffect, which does nothing while there is a band.
  mBand.reset();
  SetEffect({});
  mClips.assign(1, {{0, 0, screenSize.x, screenSize.y}, {}});
  mMasks.clear();
  mStencil = {};
  mUsedBits = mToBeCleared = 0;
  mVertices.clear();
  // Batches are kept for their memory, but must not keep last frame's textures alive.
  for (size_t i = 0; i < mBatchCount; i++) mBatches[i].texture = nullptr;
  mBatchCount = mFirstOpen = 0;
}

bool Painter::ShowsTheSameAs(const Painter& other) const {
  // Coverage is left out, as it only steers the batching. Textures are compared by pointer, not by
  // content.
  return mScreenSize == other.mScreenSize && mBackground == other.mBackground &&
         mVertices == other.mVertices &&
         std::ranges::equal(GetBatches(), other.GetBatches(), [](const Batch& a, const Batch& b) {
           return a.texture == b.texture && a.clip == b.clip && a.fade == b.fade && a.stencil == b.stencil &&
                  a.cleared == b.cleared && a.indices == b.indices;
         });
}

void Painter::SetEffect(const Effect& effect) {
  if (mBand) return;
  mKey = {Byte(effect.key.r), Byte(effect.key.g), Byte(effect.key.b), Byte(effect.key.a)};
  mEffect = {Byte(effect.grey), Byte(effect.flash), uint8_t(effect.isAdditive ? 255 : 0), 0};
}

float Painter::GetPixelSize() const {
  // The determinant tells how much areas grow: a scale of 2 both ways gives 4, so a screen pixel
  // is 0.5 units wide. A flattened transform gives 0.
  float area = std::abs(mTransform.xx * mTransform.yy - mTransform.xy * mTransform.yx);
  return area > 0 ? 1 / std::sqrt(area) : 0;
}

// ---- Drawing

void Painter::AddVertex(Vec2 position, Vec2 uv, const Color& color, bool isTextured) {
  // Masks are made of shapes: faders make what they let through pale, not them.
  float alpha = mStencil.written ? color.a : color.a * mAlpha;
  mVertices.push_back(
      {mTransform * position, uv, {Byte(color.r), Byte(color.g), Byte(color.b), Byte(alpha)}, mKey, mEffect});
  // Marked in each vertex, so that plain and textured shapes can share a batch.
  mVertices.back().effect[3] = isTextured ? 0 : 255;
}

void Painter::Quad(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv,
                   const Color& color) {
  if (mBand) {
    Geometry geometry;
    geometry.AddQuad(place, uv, color);
    return AddBand(texture, geometry);
  }
  size_t first = mVertices.size();
  bool isTextured = texture != nullptr;
  // Positions count upwards but uv downwards, so the lower corners get the larger v.
  AddVertex(place.Min(), {uv.x, uv.y + uv.height}, color, isTextured);
  AddVertex({place.x, place.Max().y}, {uv.x, uv.y}, color, isTextured);
  AddVertex(place.Max(), {uv.x + uv.width, uv.y}, color, isTextured);
  AddVertex({place.Max().x, place.y}, {uv.x + uv.width, uv.y + uv.height}, color, isTextured);
  if (Batch* batch = FindBatch(texture, first)) {
    uint32_t i = uint32_t(first);
    batch->indices.insert(batch->indices.end(), {i, i + 1, i + 2, i, i + 2, i + 3});
  }
}

void Painter::Fill(const Rect& place, const Color& color) { Quad(nullptr, place, {}, color); }

void Painter::Mesh(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices,
                   std::span<const uint16_t> indices) {
  if (indices.empty()) return;
  if (mBand) return AddBand(texture, {{vertices.begin(), vertices.end()}, {indices.begin(), indices.end()}});
  size_t first = mVertices.size();
  for (const Vertex& vertex : vertices)
    AddVertex(vertex.position, vertex.uv, vertex.color, texture != nullptr);
  if (Batch* batch = FindBatch(texture, first)) {
    // Indices count from the mesh's own first vertex and are shifted to where it lies in the
    // frame's list.
    for (uint16_t index : indices) batch->indices.push_back(uint32_t(first + index));
  }
}

void Painter::SetBand(const Band* band) {
  mBand.reset();
  // Has to stand between the reset and the new band, as SetEffect is ignored while a band is set.
  SetEffect({.flash = 1, .isAdditive = true});
  if (band) mBand = *band;
}

void Painter::AddBand(const std::shared_ptr<Texture>& texture, const Geometry& geometry) {
  // The band is taken out while Mesh runs, which would otherwise call AddBand again without end.
  Band band = *std::exchange(mBand, std::nullopt);
  for (float side : {-1.f, 1.f}) {
    Geometry half = geometry;
    Vec2 outwards = band.across * side;
    // The light peaks at the middle, which blending between vertices can't show inside a triangle,
    // so the shape is cut there. With a middle of 10 and a half width of 4, one half spans 6 to 10
    // and the other 10 to 14; at 12 the distance is 2 and half the brightness is left.
    half.Cut(outwards, band.middle * side);
    half.Cut(-outwards, -(band.middle * side + band.halfWidth));
    for (Vertex& vertex : half.vertices) {
      float distance = Dot(vertex.position, outwards) - band.middle * side;
      vertex.color.a *= band.brightness * std::clamp(1 - distance / band.halfWidth, 0.f, 1.f);
    }
    Mesh(texture, half.vertices, half.indices);
  }
  mBand = band;
}

Painter::Batch* Painter::FindBatch(const std::shared_ptr<Texture>& texture, size_t first) {
  Bounds bounds{mVertices[first].position, mVertices[first].position};
  bool isVisible = false;
  for (size_t i = first; i < mVertices.size(); i++) {
    Vec2 p = mVertices[i].position;
    bounds.min = {std::min(bounds.min.x, p.x), std::min(bounds.min.y, p.y)};
    bounds.max = {std::max(bounds.max.x, p.x), std::max(bounds.max.y, p.y)};
    isVisible |= mVertices[i].color[3] != 0;
  }
  // What no clip cuts needs none: a list's rows in view then join what lies around the list.
  auto [clip, fade] = mClips.back();
  if (clip.Contains(bounds.min) && clip.Contains(bounds.max)) clip = mClips.front().place;
  bounds.min = {std::max(bounds.min.x, clip.x), std::max(bounds.min.y, clip.y)};
  bounds.max = {std::min(bounds.max.x, clip.Max().x), std::min(bounds.max.y, clip.Max().y)};
  // Masks are made of shapes, which nothing makes pale.
  if (mStencil.written || !fade.Touches(bounds)) fade = {};
  if (!isVisible || bounds.IsEmpty()) {
    // Takes the new vertices back, so callers must add no indices when they get null.
    mVertices.resize(first);
    return nullptr;
  }

  Batch* found = nullptr;
  // Goes from the newest batch back, but not past mFirstOpen.
  for (size_t i = mBatchCount; i > mFirstOpen && mBatchCount - i < LONGEST_SEARCH && !found; i--) {
    Batch& batch = mBatches[i - 1];
    bool isSameKind = batch.clip == clip && batch.fade == fade && batch.stencil == mStencil &&
                      (batch.texture == texture || !batch.texture || !texture);
    // Joining means being drawn at that batch's turn. A batch of another kind that covers the
    // place ends the search, since anything older would be drawn beneath it.
    if (isSameKind) {
      found = &batch;
    } else if (batch.coverage.Touches(bounds, mScreenSize)) {
      break;
    }
  }
  if (!found) {
    found = &StartBatch();
    found->clip = clip;
    found->fade = fade;
  }
  // A batch begun with plain shapes takes on the first texture that joins it.
  if (texture && !found->texture) found->texture = texture;
  if (!mStencil.written) found->coverage.Add(bounds, mScreenSize);
  return found;
}

Painter::Batch& Painter::StartBatch() {
  // Growing may move the batches, so a pointer to one holds only until the next is started.
  if (mBatchCount == mBatches.size()) mBatches.emplace_back();
  Batch& batch = mBatches[mBatchCount++];
  batch.texture = nullptr;
  batch.stencil = mStencil;
  batch.cleared = std::exchange(mToBeCleared, 0);
  // Earlier batches belong to the old meaning of the cleared bits, so nothing may join them any
  // more.
  if (batch.cleared) mFirstOpen = mBatchCount - 1;
  batch.indices.clear();
  batch.coverage.Clear();
  return batch;
}

// ---- Clips and masks

bool Painter::Fade::Touches(const Bounds& place) const {
  // For each edge, the coordinate of the place that lies furthest towards it, where the fade is
  // strongest. Right and top are negated, so that all four grow inwards.
  const float ends[] = {place.min.x, place.min.y, -place.max.x, -place.max.y};
  for (size_t i = 0; i < 4; i++) {
    if (ends[i] * slopes[i] + starts[i] < 1) return true;
  }
  return false;
}

void Painter::PushClip(const Rect& place, const Rect& fade) {
  // Under a turn any corner can become the outermost, so all four are needed.
  Vec2 corners[] = {mTransform * place.Min(), mTransform * Vec2{place.x, place.Max().y},
                    mTransform * place.Max(), mTransform * Vec2{place.Max().x, place.y}};
  Vec2 min = corners[0], max = corners[0];
  for (Vec2 p : corners) {
    min = {std::min(min.x, p.x), std::min(min.y, p.y)};
    max = {std::max(max.x, p.x), std::max(max.y, p.y)};
  }
  min = {std::round(min.x), std::round(min.y)};
  max = {std::round(max.x), std::round(max.y)};
  Clip clip{Intersect(mClips.back().place, {min.x, min.y, max.x - min.x, max.y - min.y}), mClips.back().fade};
  const float edges[] = {min.x, min.y, -max.x, -max.y}, ways[] = {fade.x, fade.y, fade.width, fade.height};
  for (size_t i = 0; i < 4; i++) {
    // The outer clip's fade towards this edge stays in force.
    if (ways[i] <= 0) continue;
    // The way is in the drawable's units, the slope per screen pixel. A left edge at 100 with a
    // way of 20 pixels gives a slope of 0.05 and a start of -5: nothing is left at 100, half at
    // 110 and all at 120.
    clip.fade.slopes[i] = GetPixelSize() / ways[i];
    clip.fade.starts[i] = -edges[i] * clip.fade.slopes[i];
  }
  mClips.push_back(clip);
}

// The bottom entry is the whole screen, which FindBatch reads, so it must never be popped.
void Painter::PopClip() { mClips.pop_back(); }

// Each mask has a bit of the stencil for itself until all eight were used; only then are those of past masks
// cleared.
void Painter::BeginMask() {
  uint8_t live = 0;
  for (const Mask& mask : mMasks) live |= mask.bit;
  if (mUsedBits == 0xFF) {
    // If two masks are open with bits 1 and 2, the other six are cleared and the new mask gets bit
    // 4.
    mToBeCleared = uint8_t(mUsedBits & ~live);
    mUsedBits = live;
    // Closes all earlier batches, so the next visible shape has to start one, and that one carries
    // the clearing.
    mFirstOpen = mBatchCount;
  }
  uint8_t bit = uint8_t(1 << std::countr_one(mUsedBits));  // 0, a mask without effect, when eight are live
  mUsedBits |= bit;
  mMasks.push_back({mStencil, bit});
  // The new bit is written but not yet compared, so the shape itself is held back by the outer
  // masks only.
  mStencil.reference |= bit;
  mStencil.written = bit;
}

void Painter::EndMask(MaskUse use) { SetMaskUse(use); }

void Painter::SetMaskUse(MaskUse use) {
  const Mask& mask = mMasks.back();
  // Starts from the state outside the mask each time, so the use can be changed repeatedly without
  // old bits piling up.
  mStencil = mask.outside;
  if (use == MaskUse::IGNORED) return;
  mStencil.compared |= mask.bit;
  // For OUTSIDE the reference bit stays 0, which matches pixels that the shape didn't mark.
  if (use == MaskUse::INSIDE) mStencil.reference |= mask.bit;
}

void Painter::PopMask() {
  mStencil = mMasks.back().outside;
  mMasks.pop_back();
}
