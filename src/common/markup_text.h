#pragma once

#include <string>
#include <string_view>

// Writes texts with tags, as engine/markup.h reads them.

std::string Colorize(std::string_view value, std::string_view colorHex);

// What other players wrote goes through one of these before it stands in a text of a screen. Its letters stay as they are,
// and all of it on one line, in the order in which it is read.

// Names: no tag in them is obeyed.
std::string EscapeMarkup(std::string_view text);
// Messages and the names of clubs and rooms: colours are, but none reaches beyond the text.
std::string EscapeAllButColors(std::string_view text);
