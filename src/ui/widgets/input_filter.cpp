/*
 * Splits a text into characters and joins again those that pass IsKept. The pattern is compiled
 * once in SetPattern and shared by copies of the filter.
 */
#include "ui/widgets/input_filter.h"

#include <unicode/regex.h>

#include "core/device/font_manager.h"
#include "engine/attribute.h"
#include "engine/characters.h"

void InputFilter::SetPattern(const std::string& regex) {
  mPattern = regex;
  // Stays null for an empty pattern, which IsKept takes as "all match".
  mRegex = nullptr;
  if (regex.empty()) return;
  UErrorCode status = U_ZERO_ERROR;
  UParseError place;
  mRegex = std::shared_ptr<const icu::RegexPattern>(
      icu::RegexPattern::compile(icu::UnicodeString::fromUTF8(regex), place, status));
  if (U_FAILURE(status)) throw LayoutError("\"" + regex + "\" is no pattern");
}

bool InputFilter::IsKept(std::string_view character) const {
  // Decided before the pattern is asked, so an allowed emoji needn't match it.
  if (FontManager::IsValidEmoji(character)) return isEmojiEnabled;
  char32_t first = ToUtf32(character)[0];
  if (FontManager::IsSpecialSymbol(first) || FontManager::IsMissingCharacter(first)) return false;
  if (!mRegex) return true;
  auto text = icu::UnicodeString::fromUTF8(icu::StringPiece(character.data(), int32_t(character.size())));
  UErrorCode status = U_ZERO_ERROR;
  std::unique_ptr<icu::RegexMatcher> matcher(
      static_cast<const icu::RegexPattern*>(mRegex.get())->matcher(text, status));
  // Looks for the pattern anywhere within this one character, so one that needs two letters, such
  // as "[a-z]{2}", lets no letter through.
  return U_SUCCESS(status) && matcher->find();
}

std::string InputFilter::Apply(std::string_view text) const {
  std::string kept;
  for (std::string_view character : SplitCharacters(text)) {
    if (IsKept(character)) kept += character;
  }
  return kept;
}
