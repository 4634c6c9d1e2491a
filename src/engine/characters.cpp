#include "engine/characters.h"

#include <unicode/ubrk.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <memory>
#include <numeric>
#include <stdexcept>

namespace {

const char32_t REPLACEMENT = 0xFFFD;

char32_t Next(std::string_view text, size_t& index) {
  int32_t i = int32_t(index);
  UChar32 c;
  U8_NEXT_OR_FFFD(text.data(), i, int32_t(text.size()), c);
  index = size_t(i);
  return char32_t(c);
}

// In these scripts every code point is a character; it spares nearly all texts the rules.
bool IsPlain(char32_t c) { return c < 0x300 && c != '\r'; }

using Rules = std::unique_ptr<UBreakIterator, decltype(&ubrk_close)>;

Rules OpenRules(UBreakIteratorType type) {
  UErrorCode error = U_ZERO_ERROR;
  Rules rules(ubrk_open(type, "", nullptr, 0, &error), ubrk_close);
  if (U_FAILURE(error))
    throw std::runtime_error(std::string("the rules for characters: ") + u_errorName(error));
  return rules;
}

std::vector<int> FindBoundaries(std::u32string_view text, UBreakIteratorType type) {
  thread_local Rules characters = OpenRules(UBRK_CHARACTER), lines = OpenRules(UBRK_LINE);
  UBreakIterator* rules = (type == UBRK_LINE ? lines : characters).get();

  std::u16string units;
  std::vector<int> codePoints;  // the code point that each unit belongs to, and the end
  for (size_t i = 0; i < text.size(); i++) {
    char32_t c = text[i];
    if (c > 0xFFFF) units += char16_t(U16_LEAD(c)), codePoints.push_back(int(i));
    units += c > 0xFFFF ? char16_t(U16_TRAIL(c)) : char16_t(c);
    codePoints.push_back(int(i));
  }
  codePoints.push_back(int(text.size()));

  UErrorCode error = U_ZERO_ERROR;
  ubrk_setText(rules, units.data(), int32_t(units.size()), &error);
  std::vector<int> boundaries;
  for (int32_t i = ubrk_first(rules); i != UBRK_DONE; i = ubrk_next(rules))
    boundaries.push_back(codePoints[size_t(i)]);
  return boundaries;
}

}  // namespace

std::u32string ToUtf32(std::string_view text) {
  std::u32string decoded;
  decoded.reserve(text.size());
  for (size_t i = 0; i < text.size();) decoded += Next(text, i);
  return decoded;
}

std::string ToUtf8(std::u32string_view text) {
  std::string encoded;
  encoded.reserve(text.size());
  for (char32_t c : text) {
    if (c > 0x10FFFF || U_IS_SURROGATE(c)) c = REPLACEMENT;
    char bytes[U8_MAX_LENGTH];
    int32_t length = 0;
    U8_APPEND_UNSAFE(bytes, length, c);
    encoded.append(bytes, size_t(length));
  }
  return encoded;
}

std::vector<int> FindCharacters(std::u32string_view text) {
  if (!std::all_of(text.begin(), text.end(), IsPlain)) return FindBoundaries(text, UBRK_CHARACTER);
  std::vector<int> starts(text.size() + 1);
  std::iota(starts.begin(), starts.end(), 0);
  return starts;
}

std::vector<int> FindLineBreaks(std::u32string_view text) { return FindBoundaries(text, UBRK_LINE); }

std::vector<std::string_view> SplitCharacters(std::string_view text) {
  std::vector<std::string_view> characters;
  std::vector<int> starts = FindCharacters(ToUtf32(text));
  size_t end = 0;
  for (size_t i = 0; i + 1 < starts.size(); i++) {
    size_t begin = end;
    for (int k = starts[i]; k < starts[i + 1]; k++) Next(text, end);
    characters.push_back(text.substr(begin, end - begin));
  }
  return characters;
}

size_t CountUtf16(std::string_view text) {
  size_t count = 0;
  for (size_t i = 0; i < text.size();) count += Next(text, i) > 0xFFFF ? 2 : 1;
  return count;
}

std::string CutToUtf16(std::string_view text, size_t limit) {
  if (text.size() <= limit) return std::string(text);  // no character has more units than bytes
  size_t units = 0, end = 0;
  for (std::string_view character : SplitCharacters(text)) {
    units += CountUtf16(character);
    if (units > limit) break;
    end += character.size();
  }
  return std::string(text.substr(0, end));
}
