#include "core/font_manager.h"

#include <gtest/gtest.h>

#include "engine/loop.h"

namespace {

TEST(FontManagerTest, KnowsWhatCanBeWritten) {
  auto& fonts = FontManager::InitSingleton();  // at once: the first screens have inputs
  for (char32_t character : std::u32string_view(U"aZ9çğışİñœЖю?מاん漢한")) {
    EXPECT_FALSE(fonts.IsMissingCharacter(character)) << std::hex << uint32_t(character);
  }
  EXPECT_TRUE(fonts.IsMissingCharacter(0xE123));  // for private use
  EXPECT_TRUE(fonts.IsMissingCharacter(0x1F600));

  for (const char* emoji : {"😀", "👍🏽", "👨‍👩‍👧", "🇹🇷", "❤️"})
    EXPECT_TRUE(fonts.IsValidEmoji(emoji)) << emoji;
  for (const char* other : {"", "a", "7", "©", " ", "漢", "\xED\xA0\xBD", "\xF0"}) {
    EXPECT_FALSE(fonts.IsValidEmoji(other)) << other;
  }
  EXPECT_TRUE(FontManager::IsSpecialSymbol(0x2764));
  EXPECT_TRUE(FontManager::IsSpecialSymbol(0x2190));
  EXPECT_FALSE(FontManager::IsSpecialSymbol(0x2800));
  EXPECT_FALSE(FontManager::IsSpecialSymbol('a'));
  Loop::Shutdown();
}

}  // namespace
