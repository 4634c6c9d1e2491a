#include "common/markup_text.h"

#include <algorithm>
#include <cctype>

namespace {

const char* const WORD_JOINER = "\u2060";  // never seen, but no tag has one
const std::string_view COLOR_END = "</color>";

// How long the letter is that begins or ends a line, or turns round the order of those behind it; 0 for any other.
size_t GetControlLength(std::string_view text) {
  if (uint8_t(text[0]) < ' ' || text[0] == '\x7F') return 1;
  if (text.starts_with("\u0085")) return 2;
  const bool isControl = (text >= "\u2028" && text < "\u202F") || (text >= "\u2066" && text < "\u206A");
  return isControl ? 3 : 0;
}

// How long the tag <color=#RRGGBB> is that stands here; 0 when there is none.
size_t GetColorLength(std::string_view text) {
  const std::string_view begin = "<color=#";
  const size_t end = begin.size() + 6;
  const bool isColor = text.starts_with(begin) && text.size() > end && text[end] == '>' &&
                       std::all_of(text.begin() + begin.size(), text.begin() + end,
                                   [](char c) { return std::isxdigit(uint8_t(c)); });
  return isColor ? end + 1 : 0;
}

std::string Escape(std::string_view text, bool isColorKept) {
  std::string escaped;
  int openCount = 0;
  for (size_t i = 0; i < text.size();) {
    const std::string_view rest = text.substr(i);
    if (const size_t length = GetControlLength(rest)) {
      escaped += ' ';
      i += length;
    } else if (const size_t color = isColorKept ? GetColorLength(rest) : 0) {
      escaped += rest.substr(0, color);
      i += color;
      openCount++;
    } else if (openCount > 0 && rest.starts_with(COLOR_END)) {
      escaped += COLOR_END;
      i += COLOR_END.size();
      openCount--;
    } else {
      escaped += text[i++];
      if (escaped.back() == '<') escaped += WORD_JOINER;
    }
  }
  while (openCount-- > 0) escaped += COLOR_END;
  return escaped;
}

}  // namespace

std::string Colorize(std::string_view value, std::string_view colorHex) {
  std::string text = colorHex.starts_with('#') ? "<color=" : "<color=#";
  return text.append(colorHex).append(">").append(value).append(COLOR_END);
}

std::string EscapeMarkup(std::string_view text) { return Escape(text, false); }
std::string EscapeAllButColors(std::string_view text) { return Escape(text, true); }
