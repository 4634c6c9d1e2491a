#include "engine/renderer.h"

#ifdef __APPLE__
#include <OpenGLES/ES3/gl.h>
#else
#include <GLES3/gl3.h>
#endif

#include <algorithm>
#include <bit>
#include <cstddef>
#include <cstring>
#include <mutex>
#include <stdexcept>

#include "engine/log.h"
#include "engine/platform.h"
#include "engine/texture.h"

namespace {

const char* const VERTEX_SHADER = R"(#version 300 es
layout(location = 0) in vec2 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aColor;
layout(location = 3) in vec4 aKey;
layout(location = 4) in vec4 aEffect;
uniform vec2 uScale;
out vec2 vPixel;
out vec2 vUv;
out vec4 vColor;
flat out vec4 vKey;
flat out vec4 vEffect;
void main() {
  vPixel = aPosition;
  vUv = aUv;
  vColor = aColor;
  vKey = aKey;
  vEffect = aEffect;
  gl_Position = vec4(aPosition * uScale - 1.0, 0.0, 1.0);
}
)";

// Textures have their alpha multiplied in, so every step works on colours that have it too.
const char* const FRAGMENT_SHADER = R"(#version 300 es
precision mediump float;
uniform sampler2D uTexture;
uniform float uCutoff;
uniform highp vec4 uFadeSlopes;
uniform highp vec4 uFadeStarts;
in highp vec2 vPixel;
in highp vec2 vUv;
in vec4 vColor;
flat in vec4 vKey;
flat in vec4 vEffect;  // grey, flash, additive, without texture
out vec4 oColor;
void main() {
  vec4 c = mix(texture(uTexture, vUv), vec4(1.0), vEffect.w);
  float magenta = max(min(c.r, c.b) - c.g, 0.0) * vKey.a;
  c.rgb += magenta * (vKey.rgb - vec3(1.0, 0.0, 1.0));
  c *= vec4(vColor.rgb * vColor.a, vColor.a);
  c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.299, 0.587, 0.114))), vEffect.x);
  c.rgb = mix(c.rgb, vec3(c.a), vEffect.y);
  if (c.a < uCutoff) discard;
  vec4 fade = clamp(vec4(vPixel, -vPixel) * uFadeSlopes + uFadeStarts, 0.0, 1.0);
  c *= fade.x * fade.y * fade.z * fade.w;
  oColor = vec4(c.rgb, c.a * (1.0 - vEffect.z));
}
)";

struct Discarded {
  int renderer;
  unsigned name;
};
std::mutex sMutex;
std::vector<Discarded> sDiscarded;
int sLastId = 0;

unsigned Compile(GLenum kind, const char* source) {
  unsigned shader = glCreateShader(kind);
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  int isFine = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
  if (!isFine) {
    char message[1000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    throw std::runtime_error(std::string("the shader doesn't compile: ") + message);
  }
  return shader;
}

// OpenGL's names of the packed forms in use, with blocks of 5 x 5, 6 x 6 and 8 x 8 pixels.
GLenum GetPackedFormat(int block) { return block == 5 ? 0x93B2 : block == 6 ? 0x93B4 : 0x93B7; }

bool HasPackedFormats() {
  int count = 0;
  glGetIntegerv(GL_NUM_EXTENSIONS, &count);
  for (int i = 0; i < count; i++) {
    auto* name = reinterpret_cast<const char*>(glGetStringi(GL_EXTENSIONS, unsigned(i)));
    if (name == std::string_view("GL_KHR_texture_compression_astc_ldr")) return true;
  }
  return false;
}

// Sends all that a file has to the bound texture. Returns its size there.
size_t Upload(const TexturePixels& pixels, int levels) {
  if (!pixels.block) {
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, pixels.width, pixels.height);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels.bytes.data());
    if (levels > 1) glGenerateMipmap(GL_TEXTURE_2D);
    return pixels.bytes.size() * (levels > 1 ? 4 : 3) / 3;
  }
  const GLenum format = GetPackedFormat(pixels.block);
  glTexStorage2D(GL_TEXTURE_2D, pixels.sizes, format, pixels.width, pixels.height);
  size_t at = 0;
  for (int level = 0; level < pixels.sizes; level++) {
    const int width = std::max(1, pixels.width >> level), height = std::max(1, pixels.height >> level);
    auto count = [&](int side) { return size_t((side + pixels.block - 1) / pixels.block); };
    const size_t size = count(width) * count(height) * 16;
    if (at + size > pixels.bytes.size()) throw std::runtime_error("a packed picture is broken");
    glCompressedTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, width, height, format, int(size),
                              &pixels.bytes[at]);
    at += size;
  }
  return at;
}

// Sends rows of a picture to the bound texture, with their alpha multiplied in. A piece at a time: it needs
// no second picture.
void Upload(const Picture& picture, int from, int to) {
  const int PIECE = std::max(1, 65536 / picture.width);
  std::vector<uint8_t> pixels(size_t(PIECE) * picture.width * 4);
  for (int row = from; row < to; row += PIECE) {
    int rows = std::min(PIECE, to - row);
    const uint8_t* source = picture.At(0, row);
    for (size_t i = 0, end = size_t(rows) * picture.width * 4; i < end; i += 4) {
      int alpha = source[i + 3];
      for (size_t c = i; c < i + 3; c++) pixels[c] = uint8_t((source[c] * alpha + 127) / 255);
      pixels[i + 3] = uint8_t(alpha);
    }
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, row, picture.width, rows, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  }
}

}  // namespace

Renderer::Renderer() : mId(++sLastId) {
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &mScreen);
  glGetIntegerv(GL_RENDERBUFFER_BINDING, &mScreenBuffer);
  // On a desk drivers only pretend to know them, and unpack them slowly.
  Texture::sIsPackedUsed = Platform::IsPhone() && HasPackedFormats();
  unsigned vertexShader = Compile(GL_VERTEX_SHADER, VERTEX_SHADER);
  unsigned fragmentShader = Compile(GL_FRAGMENT_SHADER, FRAGMENT_SHADER);
  mProgram = glCreateProgram();
  glAttachShader(mProgram, vertexShader);
  glAttachShader(mProgram, fragmentShader);
  glLinkProgram(mProgram);
  glDeleteShader(vertexShader);
  glDeleteShader(fragmentShader);
  int isFine = 0;
  glGetProgramiv(mProgram, GL_LINK_STATUS, &isFine);
  if (!isFine) throw std::runtime_error("the shader doesn't link");
  mScale = glGetUniformLocation(mProgram, "uScale");
  mCutoff = glGetUniformLocation(mProgram, "uCutoff");
  mFadeSlopes = glGetUniformLocation(mProgram, "uFadeSlopes");
  mFadeStarts = glGetUniformLocation(mProgram, "uFadeStarts");

  glGenVertexArrays(1, &mVertexArray);
  glGenBuffers(1, &mVertices);
  glGenBuffers(1, &mIndices);
  glBindVertexArray(mVertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, mVertices);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mIndices);
  using Vertex = Painter::PackedVertex;
  auto attribute = [](unsigned index, int count, GLenum type, size_t offset) {
    glEnableVertexAttribArray(index);
    glVertexAttribPointer(index, count, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                          reinterpret_cast<void*>(offset));
  };
  attribute(0, 2, GL_FLOAT, offsetof(Vertex, position));
  attribute(1, 2, GL_FLOAT, offsetof(Vertex, uv));
  attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
  attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, key));
  attribute(4, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, effect));
}

Renderer::~Renderer() {
  ReleaseCanvas();
  glDeleteBuffers(1, &mVertices);
  glDeleteBuffers(1, &mIndices);
  glDeleteVertexArrays(1, &mVertexArray);
  glDeleteProgram(mProgram);
}

void Renderer::ReleaseCanvas() {
  glDeleteFramebuffers(1, &mCanvas);
  glDeleteRenderbuffers(2, mCanvasBuffers);
  mCanvas = 0;
}

void Renderer::SetDrawnSize(int width, int height) {
  if (mCanvas) ReleaseCanvas();
  mDrawnWidth = width;
  mDrawnHeight = height;
  if (!width || !height) return;
  glGenFramebuffers(1, &mCanvas);
  glGenRenderbuffers(2, mCanvasBuffers);
  glBindFramebuffer(GL_FRAMEBUFFER, mCanvas);
  glBindRenderbuffer(GL_RENDERBUFFER, mCanvasBuffers[0]);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, mCanvasBuffers[0]);
  glBindRenderbuffer(GL_RENDERBUFFER, mCanvasBuffers[1]);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, mCanvasBuffers[1]);
  glBindFramebuffer(GL_FRAMEBUFFER, unsigned(mScreen));
  glBindRenderbuffer(GL_RENDERBUFFER, unsigned(mScreenBuffer));
}

void Renderer::Draw(const Painter& painter, int width, int height) {
  FreeDiscarded();
  mFrame++;
  const Color& background = painter.GetBackground();
  int drawnWidth = mCanvas ? mDrawnWidth : width, drawnHeight = mCanvas ? mDrawnHeight : height;
  Vec2 stretch{float(drawnWidth) / float(width), float(drawnHeight) / float(height)};
  glBindFramebuffer(GL_FRAMEBUFFER, mCanvas ? mCanvas : unsigned(mScreen));
  glViewport(0, 0, drawnWidth, drawnHeight);
  glDisable(GL_SCISSOR_TEST);
  glStencilMask(0xFF);
  glClearColor(background.r, background.g, background.b, 1);
  glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  glEnable(GL_SCISSOR_TEST);
  glEnable(GL_STENCIL_TEST);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

  mAllIndices.clear();
  for (const Painter::Batch& batch : painter.GetBatches()) {
    mAllIndices.insert(mAllIndices.end(), batch.indices.begin(), batch.indices.end());
  }
  glBindVertexArray(mVertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, mVertices);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(painter.GetVertices().size_bytes()), painter.GetVertices().data(),
               GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(mAllIndices.size() * sizeof(uint32_t)), mAllIndices.data(),
               GL_STREAM_DRAW);
  glUseProgram(mProgram);
  glUniform2f(mScale, 2.f / float(width), 2.f / float(height));

  const Painter::Batch* last = nullptr;
  const Texture* texture = nullptr;
  size_t at = 0;
  for (const Painter::Batch& batch : painter.GetBatches()) {
    if (batch.cleared) {
      glDisable(GL_SCISSOR_TEST);
      glStencilMask(batch.cleared);
      glClear(GL_STENCIL_BUFFER_BIT);
      glEnable(GL_SCISSOR_TEST);
    }
    if (!last || batch.cleared || !(batch.stencil == last->stencil)) Use(batch.stencil);
    if (!last || batch.fade != last->fade) {
      glUniform4fv(mFadeSlopes, 1, batch.fade.slopes.data());
      glUniform4fv(mFadeStarts, 1, batch.fade.starts.data());
    }
    if (!last || batch.clip != last->clip) {
      glScissor(int(batch.clip.x * stretch.x), int(batch.clip.y * stretch.y),
                int(batch.clip.width * stretch.x), int(batch.clip.height * stretch.y));
    }
    if (batch.texture && batch.texture.get() != texture) {
      Use(batch.texture);
      texture = batch.texture.get();
    }
    glDrawElements(GL_TRIANGLES, int(batch.indices.size()), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(at * sizeof(uint32_t)));
    at += batch.indices.size();
    last = &batch;
  }
  if (!mCanvas) return;
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, unsigned(mScreen));
  glDisable(GL_SCISSOR_TEST);
  glBlitFramebuffer(0, 0, drawnWidth, drawnHeight, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_LINEAR);
  glBindFramebuffer(GL_FRAMEBUFFER, unsigned(mScreen));
}

void Renderer::Use(const Painter::Stencil& stencil) {
  bool isMask = stencil.written != 0;
  glStencilFunc(GL_EQUAL, stencil.reference, stencil.compared);
  glStencilMask(stencil.written);
  glStencilOp(GL_KEEP, GL_KEEP, isMask ? GL_REPLACE : GL_KEEP);
  glColorMask(!isMask, !isMask, !isMask, !isMask);
  glUniform1f(mCutoff, isMask ? 0.5f : 0.f);
}

bool Renderer::IsUp(const Texture& texture) const { return texture.mName && texture.mRenderer == mId; }

bool Renderer::Prepare(const Painter& painter) {
  const size_t MOST = 8 << 20;  // bytes in one frame: more would be felt
  size_t size = 0;
  bool isReady = true;
  for (const Painter::Batch& batch : painter.GetBatches()) {
    if (!batch.texture || IsUp(*batch.texture)) continue;
    if (!batch.texture->IsRead() || size > MOST) {
      isReady = false;
      continue;
    }
    BringUp(batch.texture);
    size += batch.texture->mSize;
  }
  return isReady;
}

bool Renderer::HasNews(const Painter& painter) {
  return std::ranges::any_of(painter.GetBatches(), [](const Painter::Batch& batch) {
    return batch.texture && batch.texture->mStaleFrom != batch.texture->mStaleTo;
  });
}

void Renderer::BringUp(const std::shared_ptr<Texture>& texture) {
  const Picture& picture = texture->mPicture;
  const int levels = std::min(texture->mHalvings + 1,
                              int(std::bit_width(unsigned(std::max(picture.width, picture.height)))));
  glGenTextures(1, &texture->mName);
  glBindTexture(GL_TEXTURE_2D, texture->mName);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  texture->mRenderer = mId;
  texture->mIsWrapStale = true;
  texture->mLastFrame = mFrame;
  mTextures.push_back(texture);
  if (texture->mFile.empty()) {
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, picture.width, picture.height);
    texture->mSize = size_t(picture.width) * size_t(picture.height) * 4;
    texture->mStaleFrom = 0;
    texture->mStaleTo = picture.height;
    return;
  }
  texture->IsRead();  // asks for it
  Guarded("Renderer.BringUp", [&] { texture->mSize = Upload(texture->mReading.get(), levels); });
}

void Renderer::Use(const std::shared_ptr<Texture>& held) {
  Texture& texture = *held;
  if (IsUp(texture)) {
    glBindTexture(GL_TEXTURE_2D, texture.mName);
  } else {
    BringUp(held);
  }
  texture.mLastFrame = mFrame;
  if (texture.mStaleFrom != texture.mStaleTo) {
    Upload(texture.mPicture, texture.mStaleFrom, texture.mStaleTo);
    texture.mStaleFrom = texture.mStaleTo = 0;
    if (texture.mHalvings) glGenerateMipmap(GL_TEXTURE_2D);
  }
  if (texture.mIsWrapStale) {
    int wrap = texture.mIsRepeated ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    texture.mIsWrapStale = false;
  }
}

size_t Renderer::GetTextureSize() const {
  size_t size = 0;
  for (const std::weak_ptr<Texture>& held : mTextures) {
    if (auto texture = held.lock()) size += texture->mSize;
  }
  return size;
}

void Renderer::MakeRoom(size_t limit, unsigned unusedFrames) {
  std::erase_if(mTextures, [](const std::weak_ptr<Texture>& held) { return held.expired(); });
  size_t size = GetTextureSize();
  if (size <= limit) return;
  std::ranges::sort(mTextures, {},
                    [](const std::weak_ptr<Texture>& held) { return held.lock()->mLastFrame; });
  std::erase_if(mTextures, [&](const std::weak_ptr<Texture>& held) {
    const std::shared_ptr<Texture> texture = held.lock();
    if (size <= limit || texture->mFile.empty() || mFrame - texture->mLastFrame < unusedFrames) return false;
    size -= texture->mSize;
    glDeleteTextures(1, &texture->mName);
    texture->mName = 0;
    return true;
  });
}

Picture Renderer::ReadBack(int width, int height) const {
  std::vector<uint8_t> rows(size_t(width) * height * 4);
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
  Picture picture{width, height, std::vector<uint8_t>(rows.size())};
  size_t row = size_t(width) * 4;
  for (int y = 0; y < height; y++) std::memcpy(&picture.pixels[y * row], &rows[(height - 1 - y) * row], row);
  for (size_t i = 3; i < rows.size(); i += 4) picture.pixels[i] = 255;
  return picture;
}

void Renderer::Finish() { glFinish(); }

void Renderer::Discard(int renderer, unsigned name) {
  std::lock_guard lock(sMutex);
  sDiscarded.push_back({renderer, name});
}

void Renderer::FreeDiscarded() {
  std::lock_guard lock(sMutex);
  for (const Discarded& texture : sDiscarded) {
    if (texture.renderer == mId) glDeleteTextures(1, &texture.name);
  }
  sDiscarded.clear();
}
