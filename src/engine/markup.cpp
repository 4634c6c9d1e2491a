#include "engine/markup.h"

#include "common/from_chars.h"
#include "engine/characters.h"

namespace {

const char32_t NO_BREAK_SPACE = 0xA0;

// The number of "size=30" or "size=\"30\"".
bool ReadNumber(std::string_view text, float& value) {
  auto [end, error] = FromChars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size() && std::isfinite(value);
}

class Parser {
 public:
  MarkedText Run(std::string_view text) {
    mOut.spans.push_back({0, {}});
    size_t start = 0;  // of the text not yet taken
    for (size_t open = text.find('<'); open != std::string_view::npos; open = text.find('<', open)) {
      size_t close = FindEnd(text, open);
      if (close != std::string_view::npos &&
          Take(text.substr(open + 1, close - open - 1), text.substr(start, open - start))) {
        start = open = close + 1;
      } else {
        open++;
      }
    }
    Append(text.substr(start));
    return std::move(mOut);
  }

 private:
  struct Open {
    std::string_view name;
    TextStyle outside;
  };

  // Where the tag that may begin here is closed. A link's target may contain anything but a quotation mark.
  static size_t FindEnd(std::string_view text, size_t open) {
    const std::string_view link = "<link=\"";
    size_t quoted = text.substr(open).starts_with(link) ? text.find('"', open + link.size()) : open;
    size_t end = quoted == std::string_view::npos ? quoted : text.find_first_of("<>", quoted + 1);
    return end == std::string_view::npos || text[end] == '<' ? std::string_view::npos : end;
  }

  void Append(std::string_view text) { mOut.text += ToUtf32(text); }

  // Acts on a tag, after the text before it; false when it is none.
  bool Take(std::string_view tag, std::string_view before) {
    size_t equals = tag.find('=');
    std::string_view name = tag.substr(0, equals);
    std::string_view value = equals == std::string_view::npos ? "" : tag.substr(equals + 1);
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
      value = value.substr(1, value.size() - 2);

    if (!name.empty() && name[0] == '/') {
      // What was opened within and not closed ends too.
      for (size_t i = mOpen.size(); i-- > 0;) {
        if (mOpen[i].name != tag.substr(1)) continue;
        Append(before);
        SetStyle(mOpen[i].outside);
        mOpen.resize(i);
        return true;
      }
      return false;
    }
    if (tag == "br") {
      Append(before);
      mOut.text += U'\n';
      return true;
    }

    TextStyle style = mStyle;
    if (name == "space") {
      if (!ReadNumber(value, style.space)) return false;
      Append(before);
      if (mOut.text.empty()) {
        mOut.indent += style.space;
      } else {
        TextStyle outside = mStyle;
        SetStyle(style);
        mOut.text += NO_BREAK_SPACE;
        SetStyle(outside);
      }
      return true;
    }
    if (name == "color") {
      Color color;
      if (!Color::FromHex(value, color)) return false;
      style.color = color;
    } else if (name == "size") {
      if (!ReadNumber(value, style.size) || style.size <= 0) return false;
    } else if (tag == "b") {
      style.isBold = true;
    } else if (name == "link" && equals != std::string_view::npos) {
      style.link = int(mOut.links.size());
      mOut.links.emplace_back(value);
    } else {
      return false;
    }
    Append(before);
    mOpen.push_back({name, mStyle});
    SetStyle(style);
    return true;
  }

  void SetStyle(const TextStyle& style) {
    mStyle = style;
    int here = int(mOut.text.size());
    if (mOut.spans.back().begin == here) mOut.spans.pop_back();
    mOut.spans.push_back({here, style});
  }

  MarkedText mOut;
  TextStyle mStyle;
  std::vector<Open> mOpen;
};

}  // namespace

MarkedText MarkedText::Parse(std::string_view text) { return Parser().Run(text); }

MarkedText MarkedText::Plain(std::string_view text) { return {ToUtf32(text), {{0, {}}}, {}, 0}; }
