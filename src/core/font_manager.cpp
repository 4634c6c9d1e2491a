#include "core/font_manager.h"

#include <algorithm>

#include "core/addressable_manager.h"
#include "engine/characters.h"
#include "engine/font.h"

REGISTER_MANAGER(FontManager);

// The first screens have inputs too, long before the downloaded assets are ready.
void FontManager::OnAwake() {
  BaseManager::OnAwake();
  LoadFonts();
}

void FontManager::OnEventReceive(int e, const EventData& datas) {
  if (e == AddressableManager::EVENT_LOCAL_ADDRESSABLE_GET_READY) LoadFonts();
}

void FontManager::LoadFonts() {
  mFontAssets.clear();
  for (const FontType* type : FontType::ALL) {
    const Typeface* font = GetAsset<Typeface>(type->assetName);
    if (type == FontType::EMOJI) {
      mEmojiSpriteAsset = font;
    } else if (font) {
      mFontAssets.push_back(font);
    }
  }
}

bool FontManager::IsMissingCharacter(char32_t character) const {
  return std::none_of(mFontAssets.begin(), mFontAssets.end(),
                      [character](const Typeface* font) { return font->GetGlyph(character) != 0; });
}

bool FontManager::IsValidEmoji(std::string_view grapheme) const {
  std::u32string characters = ToUtf32(grapheme);
  return mEmojiSpriteAsset && !characters.empty() && Font::HasEmoji(characters[0]);
}

bool FontManager::IsSpecialSymbol(char32_t character) {
  auto isWithin = [character](char32_t first, char32_t last) {
    return character >= first && character <= last;
  };
  return isWithin(0x2190, 0x21FF) || isWithin(0x2300, 0x23FF) || isWithin(0x2600, 0x27BF);
}
