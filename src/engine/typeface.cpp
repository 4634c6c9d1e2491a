// Half of Typeface: which glyphs there are and how wide they are.
#include "engine/typeface.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/assets.h"
#include "engine/log.h"

namespace {

const float ACCENT_GAP = 0.02f;  // between a letter and an accent above it, in ems

// What stands in for an accent that a font has no glyph of its own for, and how it is bent into shape.
struct Accent {
  char32_t combining, substitute;
  Affine shape = {};
};
const Accent ACCENTS[] = {
    {0x300, '`'},
    {0x301, 0xB4},
    {0x302, 0x2C6},
    {0x303, 0x2DC},
    {0x306, '(', {0, -0.45f, 0.8f, 0}},  // a breve: a bracket on its back
    {0x307, '.'},
    {0x308, 0xA8},
    {0x30A, 0x2DA},
    {0x30B, '"'},
    {0x30C, 0x2C7},
    {0x327, 0xB8},
    {0x328, 0xB8, {-1, 0, 0, 1}},  // an ogonek: a cedilla in the mirror
};

}  // namespace

FT_LibraryRec_* Typeface::GetLibrary() {
  static FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made)) throw std::runtime_error("FreeType doesn't start");
    return made;
  }();
  return library;
}

struct Typeface::ShaperFunctions {
  static hb_bool_t Find(hb_font_t*, void* data, hb_codepoint_t character, hb_codepoint_t* glyph, void*) {
    *glyph = static_cast<const Typeface*>(data)->GetGlyph(character);
    return *glyph != 0;
  }

  static hb_position_t Advance(hb_font_t*, void* data, hb_codepoint_t glyph, void*) {
    auto face = static_cast<const Typeface*>(data);
    if (glyph >= FIRST_COMPOSITE) glyph = face->mComposites[glyph - FIRST_COMPOSITE].letter;
    return hb_font_get_glyph_h_advance(face->mPlain, glyph);
  }

  static hb_font_funcs_t* Get() {
    static hb_font_funcs_t* functions = [] {
      hb_font_funcs_t* made = hb_font_funcs_create();
      hb_font_funcs_set_nominal_glyph_func(made, Find, nullptr, nullptr);
      hb_font_funcs_set_glyph_h_advance_func(made, Advance, nullptr, nullptr);
      hb_font_funcs_make_immutable(made);
      return made;
    }();
    return functions;
  }
};

const Typeface* Typeface::Open(const std::string& assetName) {
  static std::map<std::string, std::unique_ptr<Typeface>> sOpened;
  auto [entry, isNew] = sOpened.try_emplace(assetName);
  if (isNew) {
    try {
      if (!Assets::Exists(assetName)) throw std::runtime_error("there is no such file");
      entry->second.reset(new Typeface(Assets::GetPath(assetName)));
    } catch (const std::exception& error) {
      Log::Write(LogType::WARNING, "Font " + assetName + ": " + error.what());
    }
  }
  return entry->second.get();
}

Typeface::Typeface(const std::string& path) {
  // Mapped, not read: of the large ones only a few pages are ever needed.
  hb_blob_t* file = hb_blob_create_from_file(path.c_str());
  unsigned length = 0;
  const char* bytes = hb_blob_get_data(file, &length);
  if (FT_New_Memory_Face(GetLibrary(), reinterpret_cast<const FT_Byte*>(bytes), length, 0, &mFace)) {
    hb_blob_destroy(file);
    throw std::runtime_error("it is no font that can be used");
  }
  hb_face_t* face = hb_face_create(file, 0);
  hb_blob_destroy(file);
  mHasColors = FT_HAS_COLOR(mFace) && FT_HAS_FIXED_SIZES(mFace);
  if (mHasColors) FT_Select_Size(mFace, 0);
  mPlain = hb_font_create(face);
  hb_face_destroy(face);
  int units = mHasColors ? int(UNITS * EMOJI_SCALE) : UNITS;
  hb_font_set_scale(mPlain, units, units);
  mShaper = hb_font_create_sub_font(mPlain);
  hb_font_set_funcs(mShaper, ShaperFunctions::Get(), this, nullptr);
}

Typeface::~Typeface() {
  hb_font_destroy(mShaper);
  FT_Done_Face(mFace);
  hb_font_destroy(mPlain);  // frees the file, which the face reads
}

uint32_t Typeface::GetGlyph(char32_t character) const {
  auto [entry, isNew] = mGlyphs.try_emplace(character, 0);
  if (!isNew) return entry->second;
  uint32_t glyph = FindGlyph(character);
  if (!glyph) glyph = Compose(character);
  return mGlyphs[character] = glyph;
}

uint32_t Typeface::FindGlyph(char32_t character) const {
  hb_codepoint_t glyph = 0;
  return hb_font_get_nominal_glyph(mPlain, character, &glyph) ? glyph : 0;
}

uint32_t Typeface::Compose(char32_t character) const {
  hb_codepoint_t letter, accent;
  if (mHasColors || !hb_unicode_decompose(hb_unicode_funcs_get_default(), character, &letter, &accent) ||
      !accent) {
    return 0;
  }
  auto known = std::find_if(std::begin(ACCENTS), std::end(ACCENTS),
                            [&](const Accent& a) { return a.combining == accent; });
  if (known == std::end(ACCENTS)) return 0;
  Composite composite{FindGlyph(letter), FindGlyph(known->substitute), known->shape};
  if (!composite.letter || !composite.accent) return 0;

  hb_glyph_extents_t below, above;
  hb_font_get_glyph_extents(mPlain, composite.letter, &below);
  hb_font_get_glyph_extents(mPlain, composite.accent, &above);
  Affine& place = composite.place;
  Vec2 corner = place * Vec2{float(above.x_bearing), float(above.y_bearing)};
  Vec2 opposite = place * Vec2{float(above.x_bearing + above.width), float(above.y_bearing + above.height)};
  place.tx = float(below.x_bearing) + float(below.width) / 2 - (corner.x + opposite.x) / 2;
  bool isBelow = accent == 0x327 || accent == 0x328;  // these hang from the letter as they are drawn
  if (!isBelow) place.ty = float(below.y_bearing) + ACCENT_GAP * UNITS - std::min(corner.y, opposite.y);
  mComposites.push_back(composite);
  return FIRST_COMPOSITE + uint32_t(mComposites.size()) - 1;
}

float Typeface::GetAdvance(uint32_t glyph) const {
  return float(hb_font_get_glyph_h_advance(mShaper, glyph)) / UNITS;
}
