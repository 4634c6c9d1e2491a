#pragma once

#include <string>
#include <string_view>
#include <vector>

// Finds and masks words that players shouldn't read. The lists are in assets/words: one a language, named
// "english", "turkish" and so on, and the endings of domain names. A word counts when it stands alone, in
// small or capital letters.
class WordFilter {
 public:
  static bool Contains(std::string_view text, const std::vector<std::string>& languages);
  static std::string Mask(std::string_view text, const std::vector<std::string>& languages);  // with "*"
  static std::string MaskDomains(std::string_view text);  // with the rest of their address
};
