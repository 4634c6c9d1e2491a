#include "core/tools/validation_utils.h"

#include <algorithm>
#include <cctype>
#include <vector>

#include "core/device/localization_manager.h"
#include "core/tools/word_filter.h"

namespace {

bool IsHex(char c) { return std::isxdigit((unsigned char)c); }
bool IsSpace(char c) { return std::isspace((unsigned char)c); }

std::vector<std::string> GetWordLists() {
  return {LocalizationManager::GetSelectedLanguageEnglishName(), "english"};
}

// The end of the colour block that begins at `start`; 0 when there is none. It lies on one line.
size_t FindColorBlockEnd(std::string_view text, size_t start) {
  const std::string_view open = "<color", close = "</color>";
  if (!text.substr(start).starts_with(open)) return 0;
  size_t at = start + open.size(), tagEnd = text.find('>', at);
  if (tagEnd == std::string::npos) return 0;
  if (at != tagEnd) {  // then "=" and something follow
    while (IsSpace(text[at])) at++;
    if (text[at] != '=' || at + 1 == tagEnd) return 0;
  }
  size_t end = text.find(close, tagEnd + 1);
  if (end == std::string::npos || text.substr(tagEnd, end - tagEnd).find('\n') != std::string::npos) return 0;
  return end + close.size();
}

}  // namespace

std::string ValidationUtils::ValidateColorHex(std::string_view colorHex) {
  if (colorHex.size() > 1 && colorHex.starts_with('#')) colorHex.remove_prefix(1);
  bool isColor = colorHex.size() == 6 && std::all_of(colorHex.begin(), colorHex.end(), IsHex);
  return isColor ? std::string(colorHex) : "";
}

bool ValidationUtils::IsContainsBadword(std::string_view text) {
  return WordFilter::Contains(text, GetWordLists());
}
std::string ValidationUtils::ClearBadwords(std::string_view text) {
  return WordFilter::Mask(text, GetWordLists());
}
std::string ValidationUtils::ClearUrl(std::string_view text) { return WordFilter::MaskDomains(text); }

std::string ValidationUtils::ClearHtmlTags(std::string_view text, bool isColorTagAllowed) {
  struct Span {
    size_t start, end;
  };
  std::vector<Span> blocks;  // stay whole, with the tags inside them
  for (size_t i = 0; isColorTagAllowed && (i = text.find('<', i)) != std::string::npos;) {
    size_t end = FindColorBlockEnd(text, i);
    if (end) blocks.push_back({i, end});
    i = end ? end : i + 1;
  }
  // The next place from `at` on with this character, outside of blocks.
  auto find = [&](char c, size_t at) {
    for (const Span& block : blocks) {
      size_t found = text.find(c, at);
      if (found < block.start) return found;
      at = std::max(at, block.end);
    }
    return text.find(c, at);
  };

  std::string clean;
  for (size_t done = 0;;) {
    size_t tag = find('<', done);
    size_t end = tag == std::string::npos ? tag : find('>', tag + 1);
    if (end == std::string::npos) return clean.append(text.substr(done));
    clean.append(text.substr(done, tag - done));
    // "<>" is no tag, but nothing to keep among colours either.
    if (end == tag + 1 && !isColorTagAllowed) clean += "<>";
    done = end + 1;
  }
}

bool ValidationUtils::IsValidUrl(std::string_view text) {
  for (size_t i = 0; i < text.size(); i++) {
    char c = text[i];
    if ((unsigned char)c <= ' ' || c == 127 || std::string_view("\"<>\\^`{|}").find(c) != std::string::npos) {
      return false;
    }
    if (c == '%' && (i + 2 >= text.size() || !IsHex(text[i + 1]) || !IsHex(text[i + 2]))) return false;
  }
  // What stands before a colon, in the first part of the path, is the scheme.
  size_t colon = text.find_first_of(":/?#");
  if (colon == std::string::npos || text[colon] != ':') return true;
  std::string_view scheme = text.substr(0, colon);
  return !scheme.empty() && std::isalpha((unsigned char)scheme[0]) &&
         std::all_of(scheme.begin(), scheme.end(), [](char c) {
           return std::isalnum((unsigned char)c) || c == '+' || c == '-' || c == '.';
         });
}
