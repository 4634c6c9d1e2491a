#pragma once

#include <string_view>
#include <vector>

#include "core/controller/base_manager.h"
#include "model/enumeration.h"

class Typeface;

#define FONT_TYPES(V, T)                          \
  V(T, LATIN, "Font/Latin", "Latin_SDF")          \
  V(T, EMOJI, "Font/Emoji", "EmojiTMP")           \
  V(T, ARABIC, "Font/Arabic", "Arabic_SDF")       \
  V(T, JAPANESE, "Font/Japanese", "Japanese_SDF") \
  V(T, HANGUL, "Font/Hangul", "Hangul_SDF")       \
  V(T, HEBREW, "Font/Hebrew", "Hebrew_SDF")

// The fonts by what they are for. All but EMOJI are letters.
struct FontType {
  ENUMERATION(FontType, FONT_TYPES)
  const char* path;
  const char* assetName;
};
ENUMERATION_ROWS(FontType, FONT_TYPES)

// Knows what the game's fonts can show, so that inputs drop what nobody could read.
class FontManager final : public BaseManager<FontManager> {
 public:
  // Whether no font of letters has it. While none is loaded nothing is missing: the first screens have inputs too.
  static bool IsMissingCharacter(char32_t character);
  // Whether a character as the player sees it (maybe several in the text) is an emoji that can be drawn.
  static bool IsValidEmoji(std::string_view grapheme);
  // Arrows, technical signs, dingbats: they look like nothing else in a text.
  static bool IsSpecialSymbol(char32_t character);

  void Hear(Ears& on) override;

 private:
  void LoadFonts();

  std::vector<const Typeface*> mFontAssets;
};
