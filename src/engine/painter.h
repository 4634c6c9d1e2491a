#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/coverage.h"
#include "engine/math.h"

class Texture;

// How a drawable's pixels are changed on their way to the screen, in this order.
struct Effect {
  Color key{0, 0, 0, 0};    // with an alpha: magenta in the picture becomes this colour (kits, skins)
  float grey = 0;           // 0 to 1: towards shades of grey
  float flash = 0;          // 0 to 1: towards white
  bool isAdditive = false;  // light: added to what is below
  bool operator==(const Effect&) const = default;
};

struct Vertex {
  Vec2 position;
  Vec2 uv;  // 0 to 1, from the texture's upper left corner
  Color color;
};

struct Geometry;

// Where things show, seen from the innermost mask.
enum class MaskUse { IGNORED, INSIDE, OUTSIDE };

// Collects what a frame shows, as few batches as its order allows. Drawables add their quads in their own
// space; the painter knows where that lies. It needs no window: tests and benchmarks build whole frames
// without one, the Renderer shows them.
//
// How batches stay few:
//   1. All that differs between drawables travels with their vertices: colour, effect, additive or not.
//   2. Only the texture, the clip and the mask make a batch. What no clip cuts needs none.
//   3. Each batch remembers the places that it covers. What comes next joins an older batch of its kind,
//      unless one in between covers its place: a list's texts join one batch, and its rows another.
class Painter {
 public:
  // Empties it for a frame of that many pixels.
  void Begin(Vec2 screenSize);
  void SetBackground(const Color& color) { mBackground = color; }  // below everything
  const Color& GetBackground() const { return mBackground; }

  // ---- For drawables
  void Quad(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, const Color& color);
  // Triangles. Without a texture, they have their colours only.
  void Mesh(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices,
            std::span<const uint16_t> indices);
  void Fill(const Rect& place, const Color& color);  // without a texture
  void SetEffect(const Effect& effect);              // for what follows in this drawable
  float GetPixelSize() const;                        // of a screen pixel, in the drawable's space

  // ---- For what walks the hierarchy
  // Screen pixels, origin at the lower left.
  void SetTransform(const Affine& toScreen) { mTransform = toScreen; }
  const Affine& GetTransform() const { return mTransform; }
  void SetAlpha(float alpha) { mAlpha = alpha; }  // multiplies into every colour
  // Until it is called with null, only light shows: white, in the shape of what is drawn, brightest at the
  // band's middle.
  struct Band {
    Vec2 across;              // a unit vector in the drawable's space
    float middle, halfWidth;  // along it
    float brightness;         // of the middle; the edges have none
  };
  void SetBand(const Band* band);
  // Nothing outside the rectangle, and of the outer clips, is drawn until PopClip. Turned ones clip to their
  // upright bounds. `fade` is the way (left, bottom, right, top) on which things grow pale towards an edge; an edge
  // without one leaves that of the outer clips as it is.
  void PushClip(const Rect& place, const Rect& fade = {});
  void PopClip();
  // What is drawn between BeginMask and EndMask doesn't show. Where its alpha is above a half is the only
  // place where the following shows, until PopMask; or the only place where it does not. Masks within masks:
  // up to eight.
  void BeginMask();
  void EndMask(MaskUse use);
  void SetMaskUse(MaskUse use);  // changes the innermost mask's meaning for what follows
  void PopMask();

  // ---- For the renderer
  struct PackedVertex {
    Vec2 position, uv;
    std::array<uint8_t, 4> color, key, effect;  // effect: grey, flash, additive, without texture
    bool operator==(const PackedVertex&) const = default;
  };
  // A pixel shows where the stencil's `compared` bits equal those of `reference`; masks write the `written`
  // bits.
  struct Stencil {
    uint8_t reference = 0, compared = 0, written = 0;
    bool operator==(const Stencil&) const = default;
  };
  // What is left of the alpha at (x, y): the product of x, y, -x and -y, each times its slope and plus its start, and
  // kept between 0 and 1.
  struct Fade {
    std::array<float, 4> slopes{0, 0, 0, 0}, starts{1, 1, 1, 1};  // left, bottom, right, top
    bool Touches(const Bounds& place) const;
    bool operator==(const Fade&) const = default;
  };
  struct Batch {
    std::shared_ptr<Texture> texture;  // null: nothing in it needs one
    Rect clip;
    Fade fade;
    Stencil stencil;
    uint8_t cleared = 0;  // the stencil's bits to clear before it
    std::vector<uint32_t> indices;
    Coverage coverage;
  };
  std::span<const Batch> GetBatches() const { return {mBatches.data(), mBatchCount}; }
  std::span<const PackedVertex> GetVertices() const { return mVertices; }
  bool ShowsTheSameAs(const Painter& other) const;

 private:
  struct Mask {
    Stencil outside;  // the state around it
    uint8_t bit;
  };

  // The batch for the last vertices, from `first` on; null when they can't be seen.
  Batch* FindBatch(const std::shared_ptr<Texture>& texture, size_t first);
  void AddBand(const std::shared_ptr<Texture>& texture, const Geometry& geometry);
  void AddVertex(Vec2 position, Vec2 uv, const Color& color, bool isTextured);
  Batch& StartBatch();

  Vec2 mScreenSize;
  Color mBackground;
  Affine mTransform;
  float mAlpha = 1;
  std::array<uint8_t, 4> mKey{}, mEffect{};
  std::optional<Band> mBand;
  struct Clip {
    Rect place;
    Fade fade;
  };
  std::vector<Clip> mClips;
  std::vector<Mask> mMasks;
  Stencil mStencil;
  uint8_t mUsedBits = 0;  // of the stencil, since it was last cleared
  uint8_t mToBeCleared = 0;

  std::vector<PackedVertex> mVertices;
  std::vector<Batch> mBatches;  // kept from frame to frame for their memory
  size_t mBatchCount = 0, mFirstOpen = 0;
};
