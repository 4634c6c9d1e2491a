#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/math.h"
#include "engine/texture.h"

// How a drawable's pixels are changed on their way to the screen.
struct Effect {
  float grey = 0;      // 0 to 1: towards shades of grey
  float flash = 0;     // 0 to 1: towards white
  bool isAdditive = false;  // light: added to what is below
  Color key{0, 0, 0, 0};    // with an alpha: magenta in the picture becomes this colour (kits, skins)
  bool operator==(const Effect&) const = default;
};

struct Vertex {
  Vec2 position;
  Vec2 uv;  // 0 to 1, from the texture's upper left corner
  Color color;
};

// Collects what a frame shows, as few batches as its order allows. Drawables add their quads in their own space; the painter
// knows where that lies. It needs no window: tests and benchmarks build whole frames without one, the Renderer shows them.
class Painter {
 public:
  // ---- For drawables
  void Quad(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, const Color& color);
  void Mesh(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices, std::span<const uint16_t> indices);
  void Fill(const Rect& place, const Color& color);  // without a texture
  void SetEffect(const Effect& effect);              // for what follows in this drawable

  // ---- For what walks the hierarchy
  // Screen pixels, origin at the lower left.
  void SetTransform(const Affine& toScreen);
  const Affine& GetTransform() const { return mTransform; }
  void SetAlpha(float alpha);  // multiplies into every colour
  // Nothing outside the rectangle, and of the outer clips, is drawn until PopClip.
  void PushClip(const Rect& place);
  void PopClip();
  // What `mask` draws (where its alpha is above a half) is the only place where the following shows, until PopMask; or the only
  // place where it does not.
  void BeginMask();
  void EndMask(bool isInverted);
  void PopMask();

  void Clear();

 private:
  friend class Renderer;
  struct Batch;
  Affine mTransform;
  // The drawing colleague fills in the rest.
};
