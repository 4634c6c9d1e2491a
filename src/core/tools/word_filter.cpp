/*
 * Finds listed words in a text and overwrites them with stars. The text is held twice: a
 * case-folded copy is searched, and the places found there are masked in a second copy that still
 * has its own capitals. Word lists are read from the assets at first use and kept, folded in the
 * same way, for later calls.
 */
#include "core/tools/word_filter.h"

#include <unicode/uchar.h>

#include <algorithm>
#include <map>
#include <set>

#include "engine/assets.h"
#include "engine/characters.h"
#include "model/value_type.h"

namespace {

using Words = std::vector<std::u32string>;

// Letter by letter, so that places in the folded text are places in the text.
std::u32string Fold(std::string_view text) {
  std::u32string letters = ToUtf32(text);
  for (char32_t& c : letters) c = char32_t(u_foldCase(UChar32(c), U_FOLD_CASE_DEFAULT));
  return letters;
}

const Words& GetWords(const std::string& list) {
  // A returned reference stays good while other lists are added, since a map doesn't move its
  // entries. A list without a file is kept as an empty one and matches nothing.
  static std::map<std::string, Words> sLists;
  auto [place, isNew] = sLists.try_emplace(list);
  std::string file = "words/" + list + ".json";
  if (isNew && Assets::Exists(file)) {
    for (const Text& word : FromJson<List<Text>>(Assets::Read(file))) {
      // An empty entry would be found at every place, and as a domain ending it would turn "end."
      // into an address.
      if (!word.empty()) place->second.push_back(Fold(word));
    }
  }
  return place->second;
}

bool IsLetter(char32_t c) { return u_isalnum(UChar32(c)); }

// Whether a word could go on across this place.
bool IsWithinWord(std::u32string_view text, size_t at) {
  // "cat" at 3 in "concat" is refused, as "n" and "c" are both letters; in "a cat!" both edges
  // pass. Digits count as letters.
  return at > 0 && at < text.size() && IsLetter(text[at - 1]) && IsLetter(text[at]);
}

// Calls `found` with the start and length of each listed word.
template <class F>
void FindWords(std::u32string_view folded, const std::vector<std::string>& languages, F&& found) {
  for (const std::string& language : std::set(languages.begin(), languages.end())) {
    for (const std::u32string& word : GetWords(language)) {
      // Moves on by one place, not by the word's length, so overlapping finds are reported too.
      for (size_t at = 0; (at = folded.find(word, at)) != std::string::npos; at++) {
        if (!IsWithinWord(folded, at) && !IsWithinWord(folded, at + word.size())) found(at, word.size());
      }
    }
  }
}

void MaskPart(std::u32string& text, size_t start, size_t length) {
  for (size_t i = start; i < start + length; i++) {
    // Spaces inside a listed phrase stay, so the text keeps its gaps.
    if (!u_isUWhiteSpace(UChar32(text[i]))) text[i] = '*';
  }
}

}  // namespace

bool WordFilter::Contains(std::string_view text, const std::vector<std::string>& languages) {
  bool isFound = false;
  FindWords(Fold(text), languages, [&](size_t, size_t) { isFound = true; });
  return isFound;
}

std::string WordFilter::Mask(std::string_view text, const std::vector<std::string>& languages) {
  std::u32string masked = ToUtf32(text);
  FindWords(Fold(text), languages, [&](size_t start, size_t length) { MaskPart(masked, start, length); });
  return ToUtf8(masked);
}

std::string WordFilter::MaskDomains(std::string_view text) {
  const Words& endings = GetWords("domains");
  std::u32string masked = ToUtf32(text), folded = Fold(text);
  for (size_t start = 0, end; start < folded.size(); start = end + 1) {
    end = start;  // the address is masked as far as there is no space
    while (end < folded.size() && !u_isUWhiteSpace(UChar32(folded[end]))) end++;
    std::u32string_view part = std::u32string_view(folded).substr(start, end - start);
    bool isAddress = false;
    // Tries one dot after another. With only "zz" listed, "a.b.zz/x" fails at "b", then fits at
    // "zz", which ends at the slash, and all eight characters are masked.
    for (size_t dot = part.find('.'); dot != std::string::npos && !isAddress; dot = part.find('.', dot + 1)) {
      size_t after = dot + 1;
      while (after < part.size() && IsLetter(part[after])) after++;
      isAddress =
          dot > 0 && IsLetter(part[dot - 1]) &&
          std::find(endings.begin(), endings.end(), part.substr(dot + 1, after - dot - 1)) != endings.end();
    }
    if (isAddress) MaskPart(masked, start, end - start);
  }
  return ToUtf8(masked);
}
