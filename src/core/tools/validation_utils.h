#pragma once

#include <string>
#include <string_view>

// What players type, before others read it.
class ValidationUtils {
 public:
  // The six digits of a colour, with or without "#" in front; empty when it is none.
  static std::string ValidateColorHex(std::string_view colorHex);

  // Bad words of the selected language and of English.
  static bool IsContainsBadword(std::string_view text);
  static std::string ClearBadwords(std::string_view text);
  static std::string ClearUrl(std::string_view text);

  // Takes out all markup, or all but whole colour blocks: <color=#FF0000>...</color>.
  static std::string ClearHtmlTags(std::string_view text, bool isColorTagAllowed);

  // A line for others to read: without bad words, addresses and markup other than colours. Empty when nothing is left.
  static std::string ClearMessage(std::string_view text);

  static bool IsValidUrl(std::string_view text);  // a well-formed address, absolute or relative
};
