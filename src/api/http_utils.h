#pragma once

#include <map>
#include <string>
#include <string_view>

class HttpUtils {
 public:
  // The query of an address, unescaped. Pairs without "=" are passed over; a name that comes twice ends the
  // reading, with a line in the log.
  static std::map<std::string, std::string> ParseQueryString(std::string_view url);

  // As a part of an address: everything but letters, digits and -._~ becomes %XX.
  static std::string PercentEncode(std::string_view text);
};
