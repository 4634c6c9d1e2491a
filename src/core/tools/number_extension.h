#pragma once

#include <string>

// Numbers as the player reads them: 1,234.50, and 1.234,50 in Turkish.

std::string ToShortenedString(int value);  // 1.23K, 12.3M: cut, never rounded up
std::string ToStringFormatted(int value);  // 12,345
std::string ToStringFormatted(float value);
std::string ToStringFormattedPrice(float value);   // 12345.00
std::string ToStringFormattedWithSign(int value);  // +12,345
bool IsMyUserId(int value);                        // of the signed-in player
