#pragma once

#include <array>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/typeface.h"

// What texts are written in: a typeface, and those that help out where it lacks a character.
class Font {
 public:
  // "heading", "body", or a file in assets/fonts. Kept for good.
  static const Font& Get(const std::string& name);

  // Whether its own typeface has the character.
  bool HasGlyph(char32_t character) const;
  // Whether the emoji that begins with this character can be drawn. Digits and letters are none.
  static bool HasEmoji(char32_t character);

  // The typeface that draws a character; `asEmoji` says that it is meant as a picture. Null when there are no
  // fonts at all.
  const Typeface* Choose(char32_t character, bool asEmoji) const;

 private:
  Font(const std::string& own, const std::string& second);

  std::vector<const Typeface*> mFaces;  // its own first
  const Typeface* mOwn = nullptr;
  mutable std::unordered_map<char32_t, const Typeface*> mChoices;
};
