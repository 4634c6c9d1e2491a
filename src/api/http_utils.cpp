#include "api/http_utils.h"

#include <cctype>
#include <charconv>

#include "core/device/logger.h"

namespace {

std::string Unescape(std::string_view text) {
  std::string plain;
  for (size_t i = 0; i < text.size(); i++) {
    unsigned char code = 0;
    const char* digits = text.data() + i + 1;
    if (text[i] == '%' && i + 2 < text.size() &&
        std::from_chars(digits, digits + 2, code, 16).ptr == digits + 2) {
      plain += char(code);
      i += 2;
    } else {
      plain += text[i] == '+' ? ' ' : text[i];
    }
  }
  return plain;
}

}  // namespace

std::map<std::string, std::string> HttpUtils::ParseQueryString(std::string_view url) {
  std::map<std::string, std::string> values;
  if (url.find(':') == url.npos) {
    L::E("HttpUtils.ParseQueryString error: not an address");
    return values;
  }
  url = url.substr(0, url.find('#'));
  size_t at = url.find('?');
  while (at < url.size()) {
    std::string_view pair = url.substr(at + 1, url.find('&', at + 1) - at - 1);
    at += pair.size() + 1;
    size_t equals = pair.find('=');
    if (equals == pair.npos) continue;
    if (!values.emplace(Unescape(pair.substr(0, equals)), Unescape(pair.substr(equals + 1))).second) {
      L::E("HttpUtils.ParseQueryString error: a name is given twice");
      break;
    }
  }
  return values;
}

std::string HttpUtils::PercentEncode(std::string_view text) {
  std::string encoded;
  for (unsigned char c : text) {
    if (std::isalnum(c) || c == '-' || c == '.' || c == '_' || c == '~') {
      encoded += char(c);
    } else {
      const char* digits = "0123456789ABCDEF";
      encoded += {'%', digits[c >> 4], digits[c & 15]};
    }
  }
  return encoded;
}
