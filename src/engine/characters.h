#pragma once

#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8 everywhere. Players see characters (a flag, a family, a letter with its accents); servers
// and input limits count UTF-16 units. Bytes that are no UTF-8 count and show as U+FFFD.

// The characters as a player sees them, in order. They point into `text`.
std::vector<std::string_view> SplitCharacters(std::string_view text);
// Where those characters begin, and the end: indices into decoded text.
std::vector<int> FindCharacters(std::u32string_view text);
// Where a line may end, the start and the end included: after spaces and hyphens, between Chinese characters.
std::vector<int> FindLineBreaks(std::u32string_view text);

size_t CountUtf16(std::string_view text);
// As much of the text's start as fits into `limit` UTF-16 units without splitting a character.
std::string CutToUtf16(std::string_view text, size_t limit);

std::u32string ToUtf32(std::string_view text);
std::string ToUtf8(std::u32string_view text);
