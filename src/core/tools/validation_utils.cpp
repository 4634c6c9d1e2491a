#include "core/tools/validation_utils.h"

#include <algorithm>
#include <cctype>
#include <vector>

#include "core/device/localization_manager.h"
#include "core/tools/string_extension.h"
#include "core/tools/word_filter.h"
#include "engine/characters.h"

namespace {

const std::string_view COLOR_END = "</color>";

bool IsHex(char c) { return std::isxdigit((unsigned char)c); }
bool IsSpace(char c) { return std::isspace((unsigned char)c); }

std::vector<std::string> GetWordLists() {
  return {LocalizationManager::GetSelectedLanguageEnglishName(), "english"};
}

// The end of the colour block that begins at `start`; 0 when there is none. It lies on one line.
size_t FindColorBlockEnd(std::string_view text, size_t start) {
  const std::string_view open = "<color";
  if (!text.substr(start).starts_with(open)) return 0;
  size_t at = start + open.size(), tagEnd = text.find('>', at);
  if (tagEnd == std::string::npos) return 0;
  if (at != tagEnd) {  // then "=" and something follow
    while (IsSpace(text[at])) at++;
    if (text[at] != '=' || at + 1 == tagEnd) return 0;
  }
  size_t end = text.find(COLOR_END, tagEnd + 1);
  if (end == std::string::npos || text.substr(tagEnd, end - tagEnd).find('\n') != std::string::npos) return 0;
  return end + COLOR_END.size();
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
  std::string clean;
  for (size_t i = 0;;) {
    const size_t tag = text.find('<', i);
    const size_t end = tag == std::string::npos ? tag : text.find('>', tag + 1);
    if (end == std::string::npos) return clean.append(text.substr(i));
    clean.append(text.substr(i, tag - i));
    i = end + 1;
    if (const size_t blockEnd = isColorTagAllowed ? FindColorBlockEnd(text, tag) : 0) {
      clean.append(text.substr(tag, i - tag));
      clean += ClearHtmlTags(text.substr(i, blockEnd - COLOR_END.size() - i), false);
      clean += COLOR_END;
      i = blockEnd;
    } else if (end == tag + 1 && !isColorTagAllowed) {
      clean += "<>";  // no tag, but nothing to keep among colours either
    }
  }
}

// A word is found although a colour begins within it: the letters are masked by themselves.
std::string ValidationUtils::ClearMessage(std::string_view text) {
  const std::string colored = Trim(ClearHtmlTags(text, true));
  struct Tag {
    size_t place;  // letters before it
    std::string text;
  };
  std::vector<Tag> tags;
  std::string plain;
  for (size_t i = 0; i < colored.size();) {
    const std::string_view rest = std::string_view(colored).substr(i);
    const bool isTag =
        rest.starts_with(COLOR_END) || (rest.starts_with("<color") && FindColorBlockEnd(colored, i));
    const size_t length = isTag ? rest.find('>') + 1 : 1;
    if (isTag)
      tags.push_back({ToUtf32(plain).size(), std::string(rest.substr(0, length))});
    else
      plain += rest[0];
    i += length;
  }
  if (Trim(plain).empty()) return "";

  const std::u32string letters = ToUtf32(ClearBadwords(ClearUrl(plain)));
  std::string clear;
  size_t done = 0;
  for (const Tag& tag : tags) {
    clear += ToUtf8(std::u32string_view(letters).substr(done, tag.place - done)) + tag.text;
    done = tag.place;
  }
  return clear + ToUtf8(std::u32string_view(letters).substr(done));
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
