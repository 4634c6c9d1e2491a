#include "engine/typeface.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb-ot.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

#include "engine/assets.h"
#include "engine/log.h"

namespace {

const uint32_t FIRST_COMPOSITE = 0x10000;  // fonts end below it
const float ACCENT_GAP = 0.02f;            // between a letter and an accent above it, in ems
const float BOLD = 0.035f;                 // by which bold letters grow, in ems
// Emoji fonts draw far larger than letters of the same size; this puts them level with the capitals around them.
const float EMOJI_SCALE = 0.85f, EMOJI_CENTER = 0.35f;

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

FT_Library GetLibrary() {
  static FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made)) throw std::runtime_error("FreeType doesn't start");
    return made;
  }();
  return library;
}

// An outline in our own memory, to which others can be added.
class Outline {
 public:
  void Append(const FT_Outline& other) {
    short first = short(mPoints.size());
    mPoints.insert(mPoints.end(), other.points, other.points + other.n_points);
    mTags.insert(mTags.end(), other.tags, other.tags + other.n_points);
    for (int i = 0; i < other.n_contours; i++) mContours.push_back(short(first + other.contours[i]));
    mFlags |= other.flags & ~FT_OUTLINE_OWNER;
  }

  FT_Outline Get() {
    return {short(mContours.size()), short(mPoints.size()), mPoints.data(), mTags.data(), mContours.data(), mFlags};
  }

 private:
  std::vector<FT_Vector> mPoints;
  std::vector<char> mTags;
  std::vector<short> mContours;
  int mFlags = 0;
};

GlyphPicture Fill(FT_Outline outline) {
  FT_BBox box;
  FT_Outline_Get_CBox(&outline, &box);
  GlyphPicture picture;
  picture.left = int(box.xMin >> 6);
  picture.top = int((box.yMax + 63) >> 6);
  picture.width = int((box.xMax + 63) >> 6) - picture.left;
  picture.height = picture.top - int(box.yMin >> 6);
  if (outline.n_points == 0 || picture.width <= 0 || picture.height <= 0) return {};

  FT_Outline_Translate(&outline, -picture.left * 64, -(picture.top - picture.height) * 64);
  std::vector<uint8_t> coverage(size_t(picture.width) * picture.height);
  FT_Bitmap bitmap{};
  bitmap.width = unsigned(picture.width);
  bitmap.rows = unsigned(picture.height);
  bitmap.pitch = picture.width;
  bitmap.buffer = coverage.data();
  bitmap.num_grays = 256;
  bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
  FT_Outline_Get_Bitmap(GetLibrary(), &outline, &bitmap);
  picture.pixels.assign(coverage.size() * 4, 255);
  for (size_t i = 0; i < coverage.size(); i++) picture.pixels[i * 4 + 3] = coverage[i];
  return picture;
}

// The same grown by `radius` pixels, round at its corners.
GlyphPicture FillGrown(FT_Outline outline, float radius) {
  static FT_Stroker stroker = [] {
    FT_Stroker made = nullptr;
    if (FT_Stroker_New(GetLibrary(), &made)) throw std::bad_alloc();
    return made;
  }();
  FT_Stroker_Set(stroker, FT_Fixed(radius * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  FT_Stroker_ParseOutline(stroker, &outline, false);
  FT_StrokerBorder border = FT_Outline_GetOutsideBorder(&outline);
  FT_UInt points = 0, contours = 0;
  FT_Stroker_GetBorderCounts(stroker, border, &points, &contours);
  FT_Outline grown;
  if (FT_Outline_New(GetLibrary(), points, int(contours), &grown)) throw std::bad_alloc();
  grown.n_points = grown.n_contours = 0;
  FT_Stroker_ExportBorder(stroker, border, &grown);
  GlyphPicture picture = Fill(grown);
  FT_Outline_Done(GetLibrary(), &grown);
  return picture;
}

}  // namespace

// ---- Which glyphs there are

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

const Typeface* Typeface::Open(const std::string& assetName, int member) {
  static std::map<std::pair<std::string, int>, std::unique_ptr<Typeface>> sOpened;
  auto [entry, isNew] = sOpened.try_emplace({assetName, member});
  if (isNew) {
    try {
      if (!Assets::Exists(assetName)) throw std::runtime_error("there is no such file");
      entry->second.reset(new Typeface(Assets::GetPath(assetName), member));
    } catch (const std::exception& error) {
      Log::Write(LogType::WARNING, "Font " + assetName + ": " + error.what());
    }
  }
  return entry->second.get();
}

Typeface::Typeface(const std::string& path, int member) {
  // Mapped, not read: of the large ones only a few pages are ever needed.
  hb_blob_t* file = hb_blob_create_from_file(path.c_str());
  unsigned length = 0;
  const char* bytes = hb_blob_get_data(file, &length);
  if (FT_New_Memory_Face(GetLibrary(), reinterpret_cast<const FT_Byte*>(bytes), length, member, &mFace)) {
    hb_blob_destroy(file);
    throw std::runtime_error("it is no font that can be used");
  }
  hb_face_t* face = hb_face_create(file, unsigned(member));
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
  if (mHasColors || !hb_unicode_decompose(hb_unicode_funcs_get_default(), character, &letter, &accent) || !accent) {
    return 0;
  }
  auto known = std::find_if(std::begin(ACCENTS), std::end(ACCENTS), [&](const Accent& a) { return a.combining == accent; });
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

float Typeface::GetAdvance(uint32_t glyph) const { return float(hb_font_get_glyph_h_advance(mShaper, glyph)) / UNITS; }

// ---- How they look

GlyphPicture Typeface::Draw(const GlyphShape& shape) const {
  return mHasColors ? DrawColors(shape) : DrawOutline(shape);
}

GlyphPicture Typeface::DrawOutline(const GlyphShape& shape) const {
  FT_Set_Char_Size(mFace, FT_F26Dot6(std::lround(shape.size * 64)), 0, 72, 72);
  // Unhinted, so that a text is as wide at every size as its layout says.
  const FT_Int32 flags = FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP;
  const Composite* composite =
      shape.glyph >= FIRST_COMPOSITE ? &mComposites[shape.glyph - FIRST_COMPOSITE] : nullptr;
  if (FT_Load_Glyph(mFace, composite ? composite->letter : shape.glyph, flags)) return {};
  Outline outline;
  outline.Append(mFace->glyph->outline);

  if (composite && !FT_Load_Glyph(mFace, composite->accent, flags)) {
    FT_Outline& accent = mFace->glyph->outline;
    const Affine& place = composite->place;
    auto fixed = [](float value) { return FT_Fixed(std::lround(value * 0x10000)); };
    FT_Matrix matrix{fixed(place.xx), fixed(place.xy), fixed(place.yx), fixed(place.yy)};
    FT_Outline_Transform(&accent, &matrix);
    if (place.xx * place.yy < place.xy * place.yx) FT_Outline_Reverse(&accent);
    float scale = shape.size * 64 / UNITS;
    FT_Outline_Translate(&accent, std::lround(place.tx * scale), std::lround(place.ty * scale));
    outline.Append(accent);
  }

  FT_Outline whole = outline.Get();
  FT_Outline_Translate(&whole, std::lround(shape.shift * 64), 0);
  float radius = shape.outline + (shape.isBold ? shape.size * BOLD / 2 : 0);
  return radius > 0 ? FillGrown(whole, radius) : Fill(whole);
}

GlyphPicture Typeface::DrawColors(const GlyphShape& shape) const {
  if (FT_Load_Glyph(mFace, shape.glyph, FT_LOAD_COLOR) || mFace->glyph->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return {};
  const FT_Bitmap& from = mFace->glyph->bitmap;
  int fromWidth = int(from.width), fromHeight = int(from.rows);
  // Never larger than the font has it: the rest is left to whoever shows the picture.
  float scale = shape.size * EMOJI_SCALE / float(mFace->size->metrics.y_ppem);
  GlyphPicture picture;
  picture.hasColors = true;
  picture.width = std::max(1, int(std::lround(float(fromWidth) * scale)));
  picture.height = std::max(1, int(std::lround(float(fromHeight) * scale)));
  picture.left = int(std::lround(float(mFace->glyph->bitmap_left) * scale + shape.shift));
  picture.top = int(std::lround(shape.size * EMOJI_CENTER + float(picture.height) / 2));
  picture.pixels.resize(size_t(picture.width) * picture.height * 4);

  // Each pixel is the mean of those it covers; they have their alpha multiplied in, ours don't.
  for (int y = 0; y < picture.height; y++) {
    int top = y * fromHeight / picture.height, bottom = std::max(top + 1, (y + 1) * fromHeight / picture.height);
    for (int x = 0; x < picture.width; x++) {
      int left = x * fromWidth / picture.width, right = std::max(left + 1, (x + 1) * fromWidth / picture.width);
      int sum[4] = {};
      for (int v = top; v < bottom; v++) {
        for (int u = left; u < right; u++) {
          for (int c = 0; c < 4; c++) sum[c] += from.buffer[v * from.pitch + u * 4 + c];
        }
      }
      uint8_t* to = &picture.pixels[(size_t(y) * picture.width + x) * 4];
      if (sum[3] == 0) continue;
      for (int c = 0; c < 3; c++) to[c] = uint8_t(std::min(255, sum[2 - c] * 255 / sum[3]));
      to[3] = uint8_t(sum[3] / ((right - left) * (bottom - top)));
    }
  }
  return picture;
}
