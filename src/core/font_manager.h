#pragma once

#include <string_view>

// What the game's fonts can show, for those who take in what players type.
class FontManager {
 public:
  // Whether a character as the player sees it (maybe several in the text) is a picture that the game has.
  static bool IsValidEmoji(std::string_view grapheme);
  // Arrows, technical signs, dingbats: they look like nothing else in a text.
  static bool IsSpecialSymbol(char32_t character);
  static bool IsMissingCharacter(char32_t character);  // no font can draw it
};
