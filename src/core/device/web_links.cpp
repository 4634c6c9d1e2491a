#include "core/device/web_links.h"

#include <unicode/uchar.h>

#include <functional>

#include "engine/characters.h"

// An address is, between two word boundaries:
//   1. perhaps a scheme, "http://" or "https://"
//   2. a host: letters, digits, dots and hyphens, of which the last part is a dot and two or more small
//   letters
//   3. perhaps a slash and all up to the next space
// The longest that fits counts.

namespace {

class LinkScanner {
 public:
  explicit LinkScanner(std::u32string_view text) : mText(text) {}

  // Calls `found` with the start and end of each address, in order.
  void Scan(const std::function<void(size_t, size_t)>& found) {
    for (size_t i = 0; i < mText.size();) {
      size_t end = IsBoundary(i) ? FindEnd(i) : 0;
      if (end) found(i, end);
      i = end ? end : i + 1;
    }
  }

 private:
  static bool IsWord(char32_t c) { return u_isalnum(UChar32(c)) || c == '_'; }
  static bool IsSmall(char32_t c) { return c >= 'a' && c <= 'z'; }
  static bool IsHost(char32_t c) {
    return IsSmall(c) || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '.' || c == '-';
  }
  bool IsBoundary(size_t at) const {
    bool isAfterWord = at > 0 && IsWord(mText[at - 1]), isBeforeWord = at < mText.size() && IsWord(mText[at]);
    return isAfterWord != isBeforeWord;
  }

  // Where the address that begins here ends; 0 when there is none.
  size_t FindEnd(size_t start) {
    for (std::u32string_view scheme : {U"http://", U"https://"}) {
      if (!mText.substr(start).starts_with(scheme)) continue;
      if (size_t end = FindHostEnd(start + scheme.size())) return end;
    }
    return FindHostEnd(start);
  }

  size_t FindHostEnd(size_t start) {
    if (start >= mText.size() || !IsHost(mText[start])) return 0;
    if (start >= mRunEnd) FindLastDot(start);
    // At least one letter stands before the last dot.
    return mLastDot > start ? mAddressEnd : 0;
  }

  // Of the run of host letters from here on, the last dot with which an address can end. One look a run: it
  // holds for every later start within it.
  void FindLastDot(size_t start) {
    mRunEnd = start;
    while (mRunEnd < mText.size() && IsHost(mText[mRunEnd])) mRunEnd++;
    mLastDot = 0;
    for (size_t dot = mRunEnd, smallEnd = mRunEnd; dot-- > start;) {
      if (mText[dot] == '.' && smallEnd - dot > 2 && IsBoundary(smallEnd)) {
        mLastDot = dot;
        mAddressEnd = FindPathEnd(smallEnd);
        return;
      }
      if (!IsSmall(mText[dot])) smallEnd = dot;
    }
  }

  size_t FindPathEnd(size_t hostEnd) const {
    if (hostEnd >= mText.size() || mText[hostEnd] != '/') return hostEnd;
    size_t end = hostEnd + 1;
    while (end < mText.size() && !u_isUWhiteSpace(UChar32(mText[end]))) end++;
    while (end > hostEnd && !IsBoundary(end)) end--;
    return end;
  }

  std::u32string_view mText;
  size_t mRunEnd = 0, mLastDot = 0, mAddressEnd = 0;
};

}  // namespace

std::vector<std::string> FindLinks(std::string_view text) {
  std::u32string letters = ToUtf32(text);
  std::vector<std::string> links;
  LinkScanner(letters).Scan([&](size_t start, size_t end) {
    links.push_back(ToUtf8(std::u32string_view(letters).substr(start, end - start)));
  });
  return links;
}

std::string ConvertUrlsToLinks(std::string_view input, std::string_view linkColor) {
  std::u32string letters = ToUtf32(input);
  std::u32string_view view = letters;
  std::string text;
  size_t done = 0;
  LinkScanner(letters).Scan([&](size_t start, size_t end) {
    std::string link = ToUtf8(view.substr(start, end - start));
    text += ToUtf8(view.substr(done, start - done));
    text += "<link=\"" + (link.starts_with("http") ? link : "http://" + link) + "\"><color=";
    text.append(linkColor).append(">").append(link).append("</color></link>");
    done = end;
  });
  return text + ToUtf8(view.substr(done));
}
