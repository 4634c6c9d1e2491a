#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/math.h"
#include "engine/painter.h"
#include "engine/picture.h"

// Shows what a painter collected, with OpenGL ES 3 and one shader. Lives as long as the context that is
// current when it is made.
//
// Additive and ordinary pixels share batches: colours leave the shader with their alpha multiplied in, and
// light with an alpha of 0, so that "source + destination * (1 - alpha)" is right for both.
class Renderer {
 public:
  Renderer();
  ~Renderer();
  Renderer(const Renderer&) = delete;

  // Brings up the pictures that a frame needs, some in each call. False while there are more to come: who can wait
  // shows the last frame meanwhile. Draw itself waits for them.
  bool Prepare(const Painter& painter);
  void Draw(const Painter& painter, int width, int height);
  // True when a texture of the frame has changed since it was drawn.
  static bool HasNews(const Painter& painter);

  // What pictures take on the graphics processor, in bytes. Those of files that aren't shown give way beyond a limit.
  size_t GetTextureSize() const;
  void MakeRoom(size_t limit, unsigned unusedFrames);
  // Draws with this many pixels, which are then stretched over the screen. 0: with the screen's own.
  void SetDrawnSize(int width, int height);
  std::pair<int, int> GetDrawnSize() const { return {mDrawnWidth, mDrawnHeight}; }
  Picture ReadBack(int width, int height) const;  // what the last Draw showed
  static void Finish();                           // waits until all is drawn

  // Frees a texture's name at the next Draw. From any thread; names of renderers that are gone need nothing.
  static void Discard(int renderer, unsigned name);

 private:
  bool IsUp(const Texture& texture) const;
  void BringUp(const std::shared_ptr<Texture>& texture);
  void Use(const std::shared_ptr<Texture>& texture);
  void Use(const Painter::Stencil& stencil);
  void FreeDiscarded();
  void ReleaseCanvas();

  int mId;
  unsigned mProgram = 0, mVertexArray = 0, mVertices = 0, mIndices = 0;
  int mScale = 0, mCutoff = 0, mFadeSlopes = 0, mFadeStarts = 0;  // uniforms
  int mScreen = 0, mScreenBuffer = 0;  // what is seen: an iPhone's window has a framebuffer of its own
  int mDrawnWidth = 0, mDrawnHeight = 0;
  unsigned mCanvas = 0, mCanvasBuffers[2] = {};  // where it is drawn before it is stretched
  std::vector<uint32_t> mAllIndices;
  std::vector<std::weak_ptr<Texture>> mTextures;  // all that were brought up and are still there
  unsigned mFrame = 0;
};
