#include "core/device/font_manager.h"

#include <gtest/gtest.h>

#include "core/device/addressable_manager.h"
#include "core/device/main_thread.h"
#include "engine/loop.h"

namespace {

TEST(FontManagerTest, KnowsWhatCanBeWritten) {
  EXPECT_FALSE(FontManager::IsMissingCharacter(0xE123));  // for private use; nothing is loaded yet
  MainThread::InitSingleton();
  AddressableManager::InitSingleton();
  FontManager::InitSingleton();
  Loop::Frame(0);
  for (char32_t character : std::u32string_view(U"aZ9çğışİñœЖю?מاん漢한Ωไहবதგհአខမ")) {
    EXPECT_FALSE(FontManager::IsMissingCharacter(character)) << std::hex << uint32_t(character);
  }
  EXPECT_TRUE(FontManager::IsMissingCharacter(0xE123));
  EXPECT_TRUE(FontManager::IsMissingCharacter(0x1F600));

  for (const char* emoji : {"😀", "👍🏽", "👨‍👩‍👧", "🇹🇷", "❤️"})
    EXPECT_TRUE(FontManager::IsValidEmoji(emoji)) << emoji;
  for (const char* other : {"", "a", "7", "©", " ", "漢", "\xED\xA0\xBD", "\xF0"}) {
    EXPECT_FALSE(FontManager::IsValidEmoji(other)) << other;
  }
  EXPECT_TRUE(FontManager::IsSpecialSymbol(0x2764));
  EXPECT_TRUE(FontManager::IsSpecialSymbol(0x2190));
  EXPECT_FALSE(FontManager::IsSpecialSymbol(0x2800));
  EXPECT_FALSE(FontManager::IsSpecialSymbol('a'));
  Loop::Shutdown();
}

}  // namespace
