#include "core/font_manager.h"

#include "engine/characters.h"
#include "engine/font.h"

bool FontManager::IsValidEmoji(std::string_view grapheme) {
  return !grapheme.empty() && Font::HasEmoji(ToUtf32(grapheme)[0]);
}

bool FontManager::IsSpecialSymbol(char32_t character) {
  return (character >= 0x2190 && character <= 0x21FF) || (character >= 0x2300 && character <= 0x23FF) ||
         (character >= 0x2600 && character <= 0x27BF);
}

bool FontManager::IsMissingCharacter(char32_t character) {
  const Typeface* face = Font::Get("body").Choose(character, false);
  return !face || face->GetGlyph(character) == 0;
}
