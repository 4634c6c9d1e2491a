#pragma once

#include <string>
#include <string_view>
#include <vector>

// Web addresses within what players write, with or without a scheme: "vexokick.example/cup".
std::vector<std::string> FindLinks(std::string_view text);
// The same text with markup that colours each address and makes it a link. The colour is "#" and hex digits.
std::string ConvertUrlsToLinks(std::string_view input, std::string_view linkColor);
