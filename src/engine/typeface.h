#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/math.h"

struct hb_font_t;
struct FT_FaceRec_;
struct FT_LibraryRec_;

// What a glyph looks like at a size: pixels as in a Picture, white unless the font has colours of its own.
struct GlyphPicture {
  float size = 0;  // the text's, in pixels: less than what was asked for when the font has nothing larger
  int left = 0, top = 0;  // of its upper left corner, from the pen; y up
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;
};

struct GlyphShape {
  uint32_t glyph = 0;
  float size = 0;     // pixels
  float shift = 0;    // to the right, a part of a pixel
  float outline = 0;  // how far it is grown on all sides
  bool isBold = false;
};

// One font file: which characters it has, how wide they are, and how they look. Where it lacks a letter with
// an accent but has the letter and the accent, it puts them together: a heading in Turkish or Polish then
// keeps its looks.
class Typeface {
 public:
  // Opened once and kept. Null when there is no such file, which leaves a line in the log.
  static const Typeface* Open(const std::string& assetName);
  ~Typeface();

  uint32_t GetGlyph(char32_t character) const;  // 0: it has none
  float GetAdvance(uint32_t glyph) const;       // in ems
  GlyphPicture Draw(const GlyphShape& shape) const;

  // For shaping. Its unit is 1/UNITS of the text's size.
  static constexpr int UNITS = 1 << 14;
  hb_font_t* GetShaper() const { return mShaper; }
  bool HasColors() const { return mHasColors; }

 private:
  struct Composite {
    uint32_t letter, accent;
    Affine place;  // of the accent, in UNITS
  };
  struct ShaperFunctions;
  static constexpr uint32_t FIRST_COMPOSITE = 0x10000;  // the glyphs of fonts end below it
  // Emoji fonts draw far larger than letters of the same size; this puts them level with the capitals.
  static constexpr float EMOJI_SCALE = 0.85f, EMOJI_CENTER = 0.35f;

  Typeface(const std::string& path);
  static FT_LibraryRec_* GetLibrary();
  uint32_t FindGlyph(char32_t character) const;
  uint32_t Compose(char32_t character) const;
  GlyphPicture DrawOutline(const GlyphShape& shape) const;
  GlyphPicture DrawColors(const GlyphShape& shape) const;

  hb_font_t* mPlain = nullptr;   // what the file says
  hb_font_t* mShaper = nullptr;  // the same with our composites
  FT_FaceRec_* mFace = nullptr;
  bool mHasColors = false;
  mutable std::unordered_map<char32_t, uint32_t> mGlyphs;
  mutable std::vector<Composite> mComposites;
};
