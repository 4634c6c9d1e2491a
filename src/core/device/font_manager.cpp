#include "core/device/font_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/addressable_manager.h"
#include "engine/characters.h"
#include "engine/font.h"

REGISTER_MANAGER(FontManager);

void FontManager::Hear(Ears& on) {
  on(AddressableManager::EVENT_LOCAL_ADDRESSABLE_GET_READY, &FontManager::LoadFonts);
}

void FontManager::LoadFonts() {
  mFontAssets.clear();
  for (const FontType* type : FontType::ALL) {
    if (type == FontType::EMOJI) continue;  // the engine has those
    if (const Typeface* font = GetAsset<Typeface>(type->assetName)) mFontAssets.push_back(font);
  }
}

bool FontManager::IsMissingCharacter(char32_t character) {
  if (!GetInstance() || GetInstance()->mFontAssets.empty()) return false;
  const auto& fonts = GetInstance()->mFontAssets;
  if (std::any_of(fonts.begin(), fonts.end(),
                  [character](const Typeface* font) { return font->GetGlyph(character) != 0; }))
    return false;
  // Texts have more fonts to fall back on: what can be shown can be typed.
  const Typeface* other = Font::Get("body").Choose(character, false);
  return !other || other->HasColors() || other->GetGlyph(character) == 0;
}

bool FontManager::IsValidEmoji(std::string_view grapheme) {
  return !grapheme.empty() && Font::HasEmoji(ToUtf32(grapheme)[0]);
}

bool FontManager::IsSpecialSymbol(char32_t character) {
  return (character >= 0x2190 && character <= 0x21FF) || (character >= 0x2300 && character <= 0x23FF) ||
         (character >= 0x2600 && character <= 0x27BF);
}
